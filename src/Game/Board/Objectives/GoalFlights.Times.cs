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
    [PerStep]
    private float flightTime = 0.6f;

    internal float CurrentTime => flightTime;

    /// <summary>All sweets take the same time. Things that fly later in the step go on from there.</summary>
    /// <returns>That time.</returns>
    internal float SetSweetTime()
    {
        const float sweetTime = 0.8f;
        flightTime = sweetTime;
        return flightTime;
    }

    /// <summary>Lets the next thing fly longer than the one before.</summary>
    /// <param name="beginsAnew">After the longest time comes the shortest.</param>
    internal float AdvanceTime(float step, bool beginsAnew)
    {
        const float longest = 2.4f,
            shortest = 0.6f;
        if (flightTime < longest)
            flightTime += step;
        else if (beginsAnew)
            flightTime = shortest;
        return flightTime;
    }

    // ---- In a line ----

    [PerMove]
    private int inLine;

    /// <summary>
    /// How many cookies and locker cakes have set out in this move. They leave one after the other, as if in a line.
    /// </summary>
    internal int InLine => inLine;

    /// <summary>One more sets out.</summary>
    /// <returns>Its place in that line, from 1.</returns>
    internal int NextInLine() => ++inLine;
}
