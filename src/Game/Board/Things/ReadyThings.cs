using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lists of things that wait for their turn to act, such as full jars that leave the board one after the other.
/// </summary>
internal static class ReadyThings
{
    /// <summary>Puts those of all things that are ready on the list, each once.</summary>
    internal static void Add<T>(List<T> all, List<T> ready, Func<T, bool> isReady)
        where T : class
    {
        foreach (var one in all)
        {
            // An object of the scene that has been removed equals null.
            var isRemoved = one is SceneObject piece && piece == null;
            if (!isRemoved && isReady(one))
                ready.AddOnce(one);
        }
    }

    /// <summary>
    /// Empties the list, and returns what was on it. What gets ready while these act is on the list for the next time.
    /// </summary>
    internal static List<T> Take<T>(List<T> ready)
    {
        List<T> taken = [.. ready];
        ready.Clear();
        return taken;
    }
}
