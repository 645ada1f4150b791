using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a small figure jump out of the door of one of the <see cref="Cages"/> or <see cref="Ovens"/>, and fly to its
/// goal.
/// </summary>
public sealed class DoorFlight : BoardThing
{
    /// <param name="scale">How large the figure gets as it jumps.</param>
    internal void Send(Cell cell, int order, string template, float scale)
    {
        const float delay = 0.1f,
            timeToJump = 0.3f,
            timeToShrink = 0.5f;
        // Otherwise there is no goal to which it could fly.
        if (!IsOrdered(order))
            return;
        var flight = new SmallFlight(cell, order, template, GoalArrivals.EndHeavyFlight) { Delay = delay };
        if (GoalFlights.SendSmall(flight) is not { } small)
            return;
        small.DoScale(scale, timeToJump).SetDelay(delay).OnComplete(() => small.DoScale(1, timeToShrink));
    }
}
