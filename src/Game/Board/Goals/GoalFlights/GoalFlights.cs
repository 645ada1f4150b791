using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets collected things fly to the icon of their goal. Most things count at once, and the flight only shows it.
/// Ingredients count when they land. Whoever sends something off gives a method that is called when it lands, such as
/// <see cref="GoalArrivals.EndFlight"/>.
/// </summary>
public sealed class GoalFlights : BoardPart
{
    /// <summary>Flies something to its goal. The level is not lost while it is in the air.</summary>
    /// <param name="land">Called when it has arrived. This has to remove it, as
    /// <see cref="GoalArrivals.EndFlight"/> does.</param>
    internal void SendToGoal(SceneObject flying, SceneObject icon, FlightPlan plan, Action<FlightArrival> land)
    {
        PendingFlights.Add(flying);
        var movement = new TweenArgs
        {
            Path = plan.Path,
            Time = plan.Time,
            Delay = plan.Delay,
            Ease = plan.Ease,
            IgnoreTimeScale = true,
        };
        var arrival = new FlightArrival(flying, icon);
        Tween.MoveTo(flying, movement).OnComplete(MakeLanding(flying, () => land(arrival)));
    }

    /// <returns>None if the goal shows no icon for it.</returns>
    internal SceneObject? SendSmall(SmallFlight flight)
    {
        if (Board.GoalPanel.IconOf(flight.Order) is not { } icon)
            return null;
        var small = Templates.Load("Prefabs/GamePlay/" + flight.Template)?.Spawn(Object);
        if (small == null)
            return null;
        small.Position = flight.From.Tile.Position with { Z = FlightDepth };
        var path = GoalPaths.OfSmallCopy(icon, small.Position);
        SendToGoal(small, icon, new FlightPlan(path, flight.Time, Ease.Linear) { Delay = flight.Delay }, flight.Land);
        return small;
    }

    /// <summary>
    /// Flies straight to a target on the screen or the board, such as a lock. If the level is to wait for it, the
    /// caller adds it to the <see cref="PendingFlights"/>.
    /// </summary>
    internal void FlyTo(SceneObject flying, SceneObject target, Action land)
    {
        var straight = new TweenArgs
        {
            X = target.Position.X,
            Y = target.Position.Y,
            Time = 0.5f,
            Ease = Ease.Linear,
        };
        Tween.MoveTo(flying, straight).OnComplete(MakeLanding(flying, land));
    }

    /// <summary>
    /// What a flight does at its end. It is no longer pending, and lands, unless the player has left the level
    /// meanwhile.
    /// </summary>
    internal Action MakeLanding(SceneObject flying, Action land) =>
        () =>
        {
            PendingFlights.Land(flying);
            // What lands now must not count on the next board.
            var isBoardGone = Board == null;
            if (isBoardGone)
                SweetCopies.Return(flying);
            else
                land();
        };
}
