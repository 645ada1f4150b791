using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The flights of ordered sweets to their goal. The order is counted when a sweet is cleared; its number on the screen
/// follows when the copy lands.
/// </summary>
public sealed class SweetFlights : BoardPart
{
    private BossSweets BossSweets => field ??= Create<BossSweets>();

    /// <summary>Sends a copy of the sweet on a cell to the goal that asks for it, or to the boss.</summary>
    internal void Send(Cell cell)
    {
        if (cell.Piece == null)
            return;
        if (Board.Goals.IsOpen(Objective.Orders))
            FlyToGoal(cell.Piece);
        else
            BossSweets.Send(cell.Piece);
    }

    private void FlyToGoal(SceneObject sweet)
    {
        var colour = sweet.Colour();
        if (colour == 0)
            return;
        var order = OrderId.OfSweet(colour);
        if (!Board.OpenOrders.Has(order) || Board.GoalPanel.IconOf(order) is not { } icon)
            return;
        if (Board.SweetCopies.ReplaceWithTrail(sweet) is not { } copy)
            return;

        // BurstSounds leaves out ordered sweets. So a match of these alone is heard here. Its step is counted by now.
        if (!Board.BoardSounds.IsMatchHeard)
            Board.BoardSounds.PlayMatchSound(Board.Cascade.ClearedSteps - 1);

        var path = GoalPaths.OfSweet(copy.Position, icon.Position);
        var plan = new FlightPlan(path, Board.FlightTimes.ChooseForSweet(), Ease.OutSine);
        Board.GoalFlights.SendToGoal(copy, icon, plan, Land);
        GrowAndTurn(copy, colour);
    }

    private static void GrowAndTurn(SceneObject copy, int colour)
    {
        const int orange = 2;
        const float growthTime = FlightTimes.OfSweets - 0.25f,
            quarterTurn = -90;
        FlightMotion.GrowAndShrink(copy, growthTime);
        // The orange sweet is half a ball, and stays upright.
        if (colour != orange)
            FlightMotion.Rotate(copy, quarterTurn, growthTime);
    }

    /// <summary>A sweet, or the ice of a tray, has landed on its goal.</summary>
    internal void Land(FlightArrival arrival)
    {
        PlaySound(Board.BoardSounds.NextArrivalSound());
        if (arrival.FlyingCopy is not { } copy || copy == null)
            return;
        Board.SweetRows.Land(copy);
        Board.GoalArrivals.PulseGoalIcon(arrival.Target);
        SweetCopies.Return(copy);
        var rows = Board.GoalPanel.Root;
        if (rows != null && rows.Parent is { } panel)
            ShakePanel(panel);
    }

    private static void ShakePanel(SceneObject panel) =>
        Tween.PunchScale(
            panel,
            new TweenArgs
            {
                Scale = new Vector3(0.05f, -0.035f, 0),
                Time = 1,
                Delay = 0.25f,
            }
        );
}
