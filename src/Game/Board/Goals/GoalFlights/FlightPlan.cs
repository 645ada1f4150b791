using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How something flies to its goal (<see cref="GoalFlights.SendToGoal"/>).</summary>
/// <param name="Path">The places that it passes after its start, and at last the goal.</param>
/// <param name="Time">Seconds from the start to the goal.</param>
internal readonly record struct FlightPlan(Vector3[] Path, float Time, Ease Ease)
{
    /// <summary>Seconds until it sets out.</summary>
    internal float Delay { get; init; }
}
