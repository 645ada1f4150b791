using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Objects on their way. Whoever sends one off adds it, and takes it out as it lands.
/// <see cref="Board.PendingFlights"/> has those that can meet a goal or bring moves: while there is one, the level is
/// not lost. Keys and ice bags have lists of their own.
/// </summary>
public sealed class PendingFlights
{
    /// <summary>No flight takes this long: one that has not landed by then never will.</summary>
    private const float LongestFlight = 5;

    private readonly List<(SceneObject Flying, float Start)> flights = [];

    public void Add(SceneObject flying) => flights.Add((flying, Clock.GameTime));

    public void Land(SceneObject flying) => flights.RemoveAll(flight => flight.Flying == flying);

    /// <summary>
    /// Forgets what is gone or back among the spares, which may use the same object for something else, and counts the
    /// rest.
    /// </summary>
    public int CountFlying()
    {
        flights.RemoveAll(flight =>
            flight.Flying == null || !flight.Flying.ActiveInTree || Clock.GameTime > flight.Start + LongestFlight
        );
        return flights.Count;
    }

    public IEnumerator<Wait> WaitUntilLanded()
    {
        while (CountFlying() > 0)
            yield return Wait.Frame;
    }
}
