using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Measures how fast a dragged content moves, so that it runs on when the finger is lifted. Slow machines tell of a
/// finger's way only once in several steps: then it is measured from one such step to another.
/// </summary>
internal sealed class DragSpeed
{
    /// <summary>A finger that has not moved for more steps than these has rested: its speed is measured anew.</summary>
    internal const int RestSteps = 10;

    /// <summary>Over how many steps the speed is measured.</summary>
    private const int MeasuredSteps = 5;

    /// <summary>
    /// A quick flick may be over in fewer steps. Two places next to each other could make it far too fast, so it
    /// counts as at least this long.
    /// </summary>
    private const int MinFlickSteps = 3;

    /// <summary>Where the content has been lately, and since which step; the oldest place first.</summary>
    private readonly List<(Vector2 Place, long Step)> trail = [];

    private Vector2 LastPlace => trail[^1].Place;

    internal void Start(Vector2 place, long step)
    {
        trail.Clear();
        trail.Add((place, step));
    }

    /// <summary>Notes where the content is.</summary>
    /// <returns>Its speed in units a second.</returns>
    internal Vector2 Follow(Vector2 place, long step)
    {
        if (place != LastPlace)
            AddPlace(place, step);
        // The last place from before the measured steps stays: there the content was when they began.
        while (trail.Count > 1 && trail[1].Step <= step - MeasuredSteps)
            trail.RemoveAt(0);

        var (startPlace, startStep) = trail[0];
        // A finger that was seen in no more than two places may have taken any time from one to the other.
        var canBeFlick = trail.Count > 2;
        var leastSteps = canBeFlick ? MinFlickSteps : MeasuredSteps;
        var steps = Math.Max(step - startStep, leastSteps);
        return (place - startPlace) / (steps * Clock.FrameTime);
    }

    /// <summary>
    /// The speed of a content that is let go. A finger is often lifted one step after it has moved last.
    /// </summary>
    internal Vector2 FollowToRelease(Vector2 place, long step)
    {
        var hasJustMoved = place != LastPlace;
        return Follow(place, hasJustMoved ? step : step - 1);
    }

    private void AddPlace(Vector2 place, long step)
    {
        var hasRested = step - trail[^1].Step > RestSteps;
        // It stood still until the step before this one: the rest must not count as a part of the way.
        if (hasRested)
            Start(LastPlace, step - 1);
        trail.Add((place, step));
    }
}
