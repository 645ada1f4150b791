using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Closes the objectives and orders that are met, after every fall of the board. None of them ever opens again.
/// </summary>
public sealed partial class Goals
{
    /// <summary>All but the orders. Those wait until generators and large things have acted, too.</summary>
    internal void UpdateObjectives()
    {
        if (IsOpen(Objective.Score) && Board.Score.Points >= Board.Score.Target)
            objectives[Objective.Score] = false;
        Board.Jelly.UpdateAmount();
        Board.Stones.UpdateAmount();
        Board.Ingredients.UpdateAmount();
        if (IsOpen(Objective.Tray))
            Board.Trays.UpdateTraysLeft();
    }

    /// <summary>Shows how much is left. With nothing left the objective is met, and its row gets a tick.</summary>
    internal void UpdateAmount(int objective, int left, TextView? text)
    {
        if (!IsOpen(objective))
            return;
        if (left < 1)
        {
            objectives[objective] = false;
            TickRow(text);
        }
        else
            ShowNumber(text, left);
    }

    // ---- Orders ----

    internal void UpdateOrders()
    {
        // Also with none finished: a level whose list is empty has met this objective.
        if (IsOpen(Objective.Orders))
            RemoveOrders(ShowProgress(Board.OpenOrders.All));
    }

    /// <summary>Brings a single order up to date, between two falls of the board.</summary>
    internal void UpdateOrdersOf(int order)
    {
        if (!IsOpen(Objective.Orders))
            return;
        var finished = ShowProgress(Board.OpenOrders.All.Where(open => open.Id == order));
        if (finished.Count > 0)
            RemoveOrders(finished);
    }

    /// <summary>Shows what each order still needs, or ticks its row.</summary>
    /// <returns>The finished ones.</returns>
    private List<OpenOrder> ShowProgress(IEnumerable<OpenOrder> orders)
    {
        List<OpenOrder> finished = [];
        foreach (var order in orders)
        {
            var left = order.LeftOn(Board);
            var text = order.Rules.TallyOn(Board).Text;
            // The number of sweets is lowered by each one that lands in the row.
            var isSweet = order.Id <= OrderId.Sweet7;
            if (left <= 0)
            {
                TickOrder(text);
                finished.Add(order);
            }
            else if (!isSweet)
                ShowNumber(text, left);
        }

        return finished;
    }

    /// <summary>
    /// Takes finished orders off the list. The last one may land between two moves, when nobody else looks for the win.
    /// </summary>
    internal void RemoveOrders(List<OpenOrder> finished)
    {
        finished.ForEach(Board.OpenOrders.Remove);
        if (Board.OpenOrders.All.Count > 0)
            return;
        objectives[Objective.Orders] = false;
        StartRoutine(Board.WinBetweenMoves());
    }
}
