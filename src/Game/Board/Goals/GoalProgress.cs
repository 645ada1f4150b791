using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Closes the objectives and orders that are met, after every fall of the board. None of them ever opens again.
/// </summary>
public sealed class GoalProgress : BoardPart
{
    /// <summary>
    /// Closes the objectives for points, jelly, stones, ingredients and trays, where they are met. Birds, dolls and the
    /// boss close their own. The orders wait until generators and large things have acted, too.
    /// </summary>
    internal void CloseObjectives()
    {
        if (Board.Score.Points >= Board.Score.Target)
            Board.Goals.MarkMet(Objective.Score);
        Board.Jelly.UpdateGoal();
        Board.Stones.UpdateGoal();
        Board.Ingredients.UpdateGoal();
        if (Board.Goals.IsOpen(Objective.Tray))
            Board.Trays.UpdateGoal();
    }

    /// <summary>Shows how much is left. With nothing left the objective is met, and its row gets a tick.</summary>
    internal void ShowLeft(int objective, int left, TextView? text)
    {
        if (!Board.Goals.IsOpen(objective))
            return;
        if (left < 1)
        {
            Board.Goals.MarkMet(objective);
            Board.GoalTicks.TickObjective(text);
        }
        else
            GoalPanel.ShowNumber(text, left);
    }

    // ---- Orders ----

    /// <summary>Shows what all orders still need, and closes those that are finished.</summary>
    internal void CloseOrders()
    {
        // Also with none finished: a level whose list is empty has met this objective.
        if (Board.Goals.IsOpen(Objective.Orders))
            RemoveOrders(UpdateRows(Board.OpenOrders.All));
    }

    /// <summary>Closes a single order if it is finished, between two falls of the board.</summary>
    internal void CloseOrder(int id)
    {
        if (!Board.Goals.IsOpen(Objective.Orders))
            return;
        var finished = UpdateRows(Board.OpenOrders.All.Where(order => order.Id == id));
        if (finished.Count > 0)
            RemoveOrders(finished);
    }

    /// <summary>Shows what each order still needs, or ticks its row.</summary>
    /// <returns>The finished ones.</returns>
    private List<OpenOrder> UpdateRows(IEnumerable<OpenOrder> orders)
    {
        List<OpenOrder> finished = [];
        foreach (var order in orders)
        {
            var left = order.CountLeft(Board);

            // The number of sweets is lowered by each one that lands in the row.
            var isSweet = OrderId.SweetColour(order.Id) is not null;
            if (left <= 0)
            {
                Board.GoalTicks.TickOrder(order.Definition);
                finished.Add(order);
            }
            else if (!isSweet)
                GoalPanel.ShowNumber(order.Definition.TallyOn(Board).Text, left);
        }

        return finished;
    }

    /// <summary>Takes finished orders off the list. With the last one, the objective is met.</summary>
    internal void RemoveOrders(List<OpenOrder> finished)
    {
        finished.ForEach(Board.OpenOrders.Remove);
        if (Board.OpenOrders.All.Count > 0)
            return;
        Board.Goals.MarkMet(Objective.Orders);
        // What was ordered may have landed between two moves, when nobody else looks whether the level is won.
        StartRoutine(Board.Winning.WinBetweenMoves());
    }
}
