using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings the objectives up to date after every fall and notices the win. A flag that is cleared stays cleared.
/// </summary>
public sealed partial class Goals
{
    /// <summary>All but the orders: those wait for the generators and for the objects of several cells.</summary>
    internal void UpdateObjectives()
    {
        if (IsOpen(Objective.Score) && Board.Score.Points >= Board.Score.Target) objectives[Objective.Score] = false;
        Board.Jelly.UpdateAmount();
        Board.Stones.UpdateAmount();
        Board.Ingredients.UpdateAmount();
        if (IsOpen(Objective.Tray)) Board.Trays.UpdateTraysLeft();
    }

    internal void UpdateAmount(int objective, int left, TextView? text)
    {
        if (!IsOpen(objective)) return;
        if (left < 1)
        {
            objectives[objective] = false;
            TickRow(text);
        }
        else ShowNumber(text, left);
    }

    internal void UpdateOrders()
    {
        if (!IsOpen(Objective.Orders)) return;
        List<int> finished = [];
        for (var row = 0; row < orderIds.Count; row++)
            // Sweets are taken off the text as they land in their row.
            if (Order.Find(orderIds[row]) is { } order)
                UpdateOrderStatus(row, order.Counter(Board), order.Text(Board), finished, orderIds[row] > OrderId.Sweet7);
        RemoveOrders(finished);
    }

    /// <summary>Takes finished orders off the list. The last one may land between two moves, when nobody else looks for the win.</summary>
    internal void RemoveOrders(List<int> finished)
    {
        // From the highest row down, so that the others keep their places.
        finished.Reverse();
        foreach (var row in finished)
        {
            orderIds.RemoveAt(row);
            if (row < orderCounts.Count) orderCounts.RemoveAt(row);
        }

        if (orderIds.Count > 0) return;
        objectives[Objective.Orders] = false;
        StartRoutine(Board.CloseIfWonWhenIdle());
    }

    /// <summary>Two of the flags are no objectives of their own.</summary>
    public bool AreObjectivesMet()
    {
        for (var objective = 0; objective < objectives.Length; objective++)
            if (objectives[objective] && objective is not (Objective.FirstBoss or Objective.Bears)) return false;
        return true;
    }
}
