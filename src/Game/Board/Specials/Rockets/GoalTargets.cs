namespace Pelloria.Game;

/// <summary>
/// Says what the open goals of the level want hit. Rockets strike it, and frogs don't jump onto things of these kinds.
/// </summary>
public sealed class GoalTargets : BoardPart
{
    private IEnumerable<Order> OpenOrders =>
        Board.Goals.IsOpen(Objective.Orders) ? Board.Goals.Orders.Select(Order.Find).OfType<Order>() : [];

    /// <summary>Kinds of objects (<see cref="PieceKind"/>).</summary>
    internal List<int> WantedKinds()
    {
        List<int> kinds = [.. OpenOrders.Select(order => order.RocketTargetKind).OfType<int>()];
        if (Board.Goals.IsOpen(Objective.Tray) || Board.Goals.IsOpen(Objective.Flowers))
            kinds.AddRange([PieceKind.Flower, PieceKind.CookieDoll]);
        return kinds;
    }

    /// <summary>Codes of covers and other cells (<see cref="CellCode"/>).</summary>
    internal List<int> WantedCodes()
    {
        List<int> codes = [];
        if (Board.Goals.IsOpen(Objective.Jelly))
            codes.AddRange(CellCode.All(code => CellLook.Of(code).JellyCount > 0));
        foreach (var order in OpenOrders)
            if (order.IsRocketTargetCode is { } wanted)
                codes.AddRange(CellCode.All(wanted));
        if (Board.Goals.IsOpen(Objective.Stone))
            codes.AddRange(CellCode.All(CellCode.CountsAsStone));
        return codes;
    }

    /// <summary>The cells of objects that cover several, such as birds.</summary>
    internal List<Cell> WantedCells()
    {
        List<List<Cell>> things = [.. OpenOrders.SelectMany(order => order.FindRocketTargetShapes?.Invoke(Board) ?? [])];
        if (Board.Goals.IsOpen(Objective.Birds))
            things.AddRange(Board.Birds.CellsWithGlass);
        if (Board.Goals.IsOpen(Objective.Bears) || Board.Goals.IsOpen(Objective.BossHealth))
            things.AddRange(Board.JellyBears.CellsWithJelly);
        return [.. things.SelectMany(cells => cells)];
    }
}
