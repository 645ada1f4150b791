namespace Pelloria.Engine;

/// <summary>The services of a stage, in the order in which they were first used.</summary>
internal sealed class ServiceList(Stage stage)
{
    private readonly List<StageService> all = [];

    internal T Get<T>()
        where T : StageService, new()
    {
        foreach (var service in all)
            if (service is T found)
                return found;
        var made = new T { Stage = stage };
        all.Add(made);
        made.OnAttach();
        return made;
    }

    /// <summary>Calls a step of each service, also of those that are made meanwhile.</summary>
    /// <param name="notInFastForward">Calls none of them in a <see cref="Stage.FastForward"/>, and no further one if a
    /// service begins that.</param>
    internal void CallEach(Action<StageService> step, bool notInFastForward = false)
    {
        for (var i = 0; i < all.Count; i++)
        {
            if (notInFastForward && stage.IsFastForwarding)
                return;
            try
            {
                step(all[i]);
            }
            catch (Exception e)
            {
                Log.Fault(e, all[i].GetType().Name);
            }
        }
    }
}
