using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Measures how fast a dragged content moves, so that it runs on when the finger is lifted. Slow machines tell of a
/// finger's way only once in several steps: then it is measured from one such step to another.
/// </summary>
internal sealed class DragSpeed
{
    /// <summary>A finger that has not moved for so many steps begins anew.</summary>
    internal const int RestSteps = 10;

    /// <summary>Over how many steps the speed is measured.</summary>
    private const int SpeedSteps = 5;

    /// <summary>
    /// A short way may have taken fewer steps than that. One that was told of at once has taken
    /// <see cref="SpeedSteps"/>.
    /// </summary>
    private const int LeastSteps = 3;

    /// <summary>Where the content has been lately, and since which step; the oldest place first.</summary>
    private readonly List<(Vector2 Place, long Step)> trail = [];

    internal Vector2 LastPlace => trail[^1].Place;

    internal void Begin(Vector2 place, long step)
    {
        trail.Clear();
        trail.Add((place, step));
    }

    /// <summary>Notes where the content is.</summary>
    /// <returns>Its speed in units a second.</returns>
    internal Vector2 Follow(Vector2 place, long step)
    {
        if (place != LastPlace)
        {
            var hasRested = step - trail[^1].Step > RestSteps;
            if (hasRested)
                Begin(LastPlace, step - 1);
            trail.Add((place, step));
        }

        while (trail.Count > 1 && trail[1].Step <= step - SpeedSteps)
            trail.RemoveAt(0);
        var (startPlace, startStep) = trail[0];
        var leastSteps = trail.Count > 2 ? LeastSteps : SpeedSteps;
        return (place - startPlace) / (Math.Max(step - startStep, leastSteps) * Clock.FrameTime);
    }
}
