using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Objects on their way whose landing can meet a goal or bring moves or time. A level is not lost while there is one:
/// whoever sends such an object off enters it here and takes it out as it lands.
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
