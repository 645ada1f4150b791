namespace Pelloria.Game;

/// <summary>Knows where objects lie that cover several cells, such as cake boxes and big bombs.</summary>
public sealed class LargeThings : BoardPart
{
    /// <summary>Any of them, birds too.</summary>
    internal bool AnyOn(Cell cell) => Board.Birds.AreBlocking(cell) || AnyOn(cell, LargeKinds.All);

    /// <summary>One of these kinds.</summary>
    internal bool AnyOn(Cell cell, LargeKinds which) =>
        (which.HasFlag(LargeKinds.CakeBox) && Board.CakeBoxes.AnyOn(cell))
        || (which.HasFlag(LargeKinds.BigWorm) && Board.BigWorms.AnyOn(cell))
        || (which.HasFlag(LargeKinds.SlottedBomb) && Board.SlottedBombs.AnyOn(cell))
        || (which.HasFlag(LargeKinds.BigBomb) && Board.BigBombs.AnyOn(cell))
        || (which.HasFlag(LargeKinds.Cone) && Board.Cones.AnyOn(cell))
        || (which.HasFlag(LargeKinds.Popsicle) && Board.Popsicles.AnyOn(cell));

    /// <summary>
    /// Whether a cake box or a bomb with slots lies there, and nothing else covers it. Hits do nothing to it: it waits
    /// for sweets.
    /// </summary>
    internal bool IsBareBox(Cell cell) =>
        cell.Code == CellCode.UnderLargeThing && (Board.CakeBoxes.AnyOn(cell) || Board.SlottedBombs.AnyOn(cell));
}
