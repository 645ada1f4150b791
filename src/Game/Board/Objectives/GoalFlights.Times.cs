using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// How long collected things fly, and when they set out. Of many that are collected at once, each takes a little longer
/// than the one before, so that the player sees and hears them arrive one by one.
/// </summary>
public sealed partial class GoalFlights
{
    /// <summary>
    /// Seconds that the latest collected thing flies. In one step of a cascade, most things take longer than the one
    /// before.
    /// </summary>
    [field: PerStep]
    internal float CurrentTime { get; private set; } = ShortestTime;

    private const float ShortestTime = 0.6f,
        LongestTime = 2.4f;

    /// <summary>All sweets take the same time. Things that fly later in the step go on from there.</summary>
    /// <returns>That time.</returns>
    internal float SetSweetTime()
    {
        const float sweetTime = 0.8f;
        CurrentTime = sweetTime;
        return CurrentTime;
    }

    /// <summary>Lets the next thing fly longer than the one before.</summary>
    /// <param name="beginsAnew">After the longest time comes the shortest.</param>
    internal float AdvanceTime(float step, bool beginsAnew)
    {
        if (CurrentTime < LongestTime)
            CurrentTime += step;
        else if (beginsAnew)
            CurrentTime = ShortestTime;
        return CurrentTime;
    }

    // ---- In a line ----

    /// <summary>
    /// How many cookies and locker cakes have set out in this move. They leave one after the other, as if in a line.
    /// </summary>
    [field: PerMove]
    internal int InLine { get; private set; }

    /// <summary>One more sets out.</summary>
    /// <returns>Its place in that line, from 1.</returns>
    internal int NextInLine() => ++InLine;
}
