using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the films about other games take turns: by chance, but none twice before all have been shown.
/// </summary>
internal sealed class HouseVideoRotation
{
    /// <summary>The films that must be shown before any may return.</summary>
    private readonly List<HouseVideo> remaining = [];

    /// <param name="playable">All films that can be shown now. They may have changed since the last turn.</param>
    /// <returns>Null if there is none.</returns>
    internal HouseVideo? TakeNext(List<HouseVideo> playable)
    {
        remaining.RemoveAll(video => !playable.Contains(video));
        if (remaining.Count == 0)
            remaining.AddRange(playable);
        if (remaining.Count == 0)
            return null;
        var next = Chance.Pick(remaining);
        remaining.Remove(next);
        return next;
    }
}
