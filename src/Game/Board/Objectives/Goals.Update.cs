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
            RemoveOrders(UpdateRows(_ => true));
    }

    /// <summary>Brings a single order up to date, between two falls of the board.</summary>
    internal void UpdateOrdersOf(int order)
    {
        if (!IsOpen(Objective.Orders))
            return;
        var finished = UpdateRows(id => id == order);
        if (finished.Count > 0)
            RemoveOrders(finished);
    }

    /// <param name="isMeant">Chooses orders by their id.</param>
    /// <returns>The places of finished orders in the list.</returns>
    private List<int> UpdateRows(Predicate<int> isMeant)
    {
        List<int> finished = [];
        for (var place = 0; place < orderIds.Count; place++)
            if (isMeant(orderIds[place]) && UpdateOrder(place))
                finished.Add(place);
        return finished;
    }

    /// <summary>Shows what an order still needs, or ticks its row.</summary>
    /// <returns>Whether it is finished.</returns>
    private bool UpdateOrder(int place)
    {
        if (place >= orderCounts.Count || Order.Find(orderIds[place]) is not { } order)
            return false;
        var left = orderCounts[place] - order.Counter(Board);
        var text = order.Text(Board);
        if (left <= 0)
        {
            TickOrder(text);
            return true;
        }

        // The number of sweets is lowered by each one that lands in the row.
        var isSweet = orderIds[place] <= OrderId.Sweet7;
        if (!isSweet)
            ShowNumber(text, left);
        return false;
    }

    /// <summary>
    /// Takes finished orders off the list. The last one may land between two moves, when nobody else looks for the win.
    /// </summary>
    /// <param name="finished">Places in the list, in rising order.</param>
    internal void RemoveOrders(List<int> finished)
    {
        // From the end, so that the others keep their places.
        finished.Reverse();
        foreach (var place in finished)
        {
            orderIds.RemoveAt(place);
            if (place < orderCounts.Count)
                orderCounts.RemoveAt(place);
        }

        if (orderIds.Count > 0)
            return;
        objectives[Objective.Orders] = false;
        StartRoutine(Board.WinBetweenMoves());
    }
}
