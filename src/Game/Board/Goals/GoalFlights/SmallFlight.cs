namespace Pelloria.Game;

/// <summary>
/// A small copy of something that stood on a cell, and flies to the goal that orders it. See
/// <see cref="GoalFlights.SendSmall"/>.
/// </summary>
/// <param name="Order">Of <see cref="OrderId"/>.</param>
/// <param name="Template">In content/templates/GamePlay.</param>
/// <param name="Land">
/// Called when it arrives. Has to remove the copy, like <see cref="GoalArrivals.EndFlight"/>.
/// </param>
internal sealed record SmallFlight(Cell From, int Order, string Template, Action<FlightArrival> Land)
{
    internal float Time { get; init; } = 1;

    internal float Delay { get; init; }
}
