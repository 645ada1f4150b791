namespace Pelloria.Game;

/// <summary>
/// Says how long sweets, ingredients and candy bags fly to their goals. Sweets all take the same time. Each further
/// ingredient of a cascade step takes a little longer, so that they arrive one by one.
/// </summary>
public sealed class FlightTimes : BoardPart
{
    private const float Shortest = 0.6f;

    // The board waits no longer than PendingFlights.LongestFlight.
    private const float Longest = 2.4f;

    internal const float OfSweets = 0.8f;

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

    /// <summary>An ingredient or a candy bag sets out. It flies longer than the one before, up to a limit.</summary>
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
