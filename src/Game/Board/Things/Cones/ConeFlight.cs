using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// <see cref="Cones"/> of ice cream are free once the ice over them is broken. This shows how one flies from the board
/// to its goal.
/// </summary>
public sealed class ConeFlight : BoardThing
{
    /// <param name="cone">Its picture. The part that flies is taken out of it.</param>
    internal IEnumerator<Wait> FlyToGoal(SceneObject cone)
    {
        const float timeToGrow = 0.5f,
            untilFlight = 1,
            timeToFly = 0.5f;
        var flying = cone.Require("ConeObjective");
        flying.SetParent(Object);
        flying.SetActive(true);
        flying.SetLayer(FlightLayer, withChildren: true);
        flying.Position -= new Vector3(0, 0, 0.1f);
        Destroy(cone);
        flying.DoScale(flying.LocalScale.X * 1.3f, timeToGrow).SetEase(Ease.OutBack);
        yield return Wait.Seconds(untilFlight);

        flying.DoScale(0.4f, timeToFly).SetEase(Ease.Linear);
        if (IconOf(OrderId.Cone) is not { } icon)
        {
            // The level has cones, but doesn't ask for them.
            Destroy(flying, timeToFly);
            yield break;
        }

        // It ends above the icon, which then drops into its place.
        var end = (icon.Position + Vector3.UnitY) with { Z = flying.Position.Z };
        var way = new FlightPlan([flying.Position, end], timeToFly, Ease.Linear);
        GoalFlights.SendToGoal(flying, icon, way, landed => StartRoutine(Land(landed)));
    }

    /// <summary>The icon of the goal drops into its place, as if it were the cone.</summary>
    private IEnumerator<Wait> Land(FlightArrival arrival)
    {
        const float untilIconDrops = 0.2f;
        yield return Wait.Seconds(untilIconDrops);
        yield return StartRoutine(GoalArrivals.DropOntoGoal(arrival));
    }
}
