namespace Pelloria.Engine;

/// <summary>A component that moves with the tweens, while it is shown and at work.</summary>
internal interface IAnimated
{
    /// <summary>False when it needs no more steps.</summary>
    bool Advance(float step);
}

/// <summary>Runs the animations of a stage.</summary>
internal sealed class AnimationService : StageService
{
    /// <summary>In the order in which they have begun.</summary>
    private readonly List<IAnimated> running = [];

    /// <summary>The same animations, so that none runs twice.</summary>
    private readonly HashSet<IAnimated> known = [];

    internal void Run(IAnimated item)
    {
        if (known.Add(item))
            running.Add(item);
    }

    protected internal override void OnMotion()
    {
        // Those that go on move up in the list. What begins meanwhile comes behind them, and has its first step in the
        // next frame.
        var count = running.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var item = running[i];
            // What it sets off may wake it again: then it has a new place in the list.
            known.Remove(item);
            if (TryAdvance(item) && known.Add(item))
                running[kept++] = item;
        }

        running.RemoveRange(kept, count - kept);
    }

    /// <returns>Whether it goes on in the next frame.</returns>
    private bool TryAdvance(IAnimated item)
    {
        var component = (Component)item;
        if (!component.IsActiveAndEnabled)
            return false;
        try
        {
            return item.Advance(Stage.StepTime);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{component.GetType().Name} on {component.Object.Path}");
            return false;
        }
    }
}
