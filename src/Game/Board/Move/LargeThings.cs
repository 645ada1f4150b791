namespace Pelloria.Game;

/// <summary>Knows where objects lie that cover several cells, such as rings and big bombs.</summary>
public sealed class LargeThings : PartOfBoard
{
    /// <summary>Any of them, birds too.</summary>
    internal bool AreOn(Cell cell) => Board.Birds.KeepClosed(cell) || AreOn(cell, LargeKinds.All);

    /// <summary>One of these kinds.</summary>
    internal bool AreOn(Cell cell, LargeKinds which) =>
        (which.HasFlag(LargeKinds.Ring) && Board.Rings.AreOn(cell))
        || (which.HasFlag(LargeKinds.BigWorm) && Board.BigWorms.AreOn(cell))
        || (which.HasFlag(LargeKinds.BigBombRing) && Board.BigBombRings.AreOn(cell))
        || (which.HasFlag(LargeKinds.BigBomb) && Board.BigBombs.AreOn(cell))
        || (which.HasFlag(LargeKinds.Cone) && Board.Cones.AreOn(cell))
        || (which.HasFlag(LargeKinds.Popsicle) && Board.Popsicles.AreOn(cell));

    /// <summary>
    /// Whether a ring lies there, and nothing else covers it. Hits do nothing to it: it waits for sweets.
    /// </summary>
    internal bool IsBareRing(Cell cell) =>
        cell.Code == CellCode.UnderLargeThing && (Board.Rings.AreOn(cell) || Board.BigBombRings.AreOn(cell));
}
