namespace Pelloria.Game;

/// <summary>
/// Says how long collected things fly to their goals. Sweets all take the same time. Of other things that are collected
/// at once, each takes a little longer than the one before, so that the player sees and hears them arrive one by one.
/// </summary>
public sealed class FlightTimes : BoardPart
{
    private const float Shortest = 0.6f,
        Longest = 2.4f,
        OfSweets = 0.8f;

    /// <summary>Seconds that the latest collected thing flies.</summary>
    [field: PerStep]
    internal float Latest { get; private set; } = Shortest;

    /// <summary>
    /// A sweet sets out. All sweets take the same time, and things that fly later in the step go on from there.
    /// </summary>
    internal float ChooseForSweet()
    {
        Latest = OfSweets;
        return Latest;
    }

    /// <summary>Something else sets out. It flies longer than the one before, up to a limit.</summary>
    /// <param name="beginsAnew">After the longest time comes the shortest.</param>
    internal float ChooseLonger(float step, bool beginsAnew)
    {
        if (Latest < Longest)
            Latest += step;
        else if (beginsAnew)
            Latest = Shortest;
        return Latest;
    }
}
