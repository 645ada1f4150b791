namespace Pelloria.Game;

/// <summary>Knows where objects lie that cover several cells, such as rings and big bombs.</summary>
public sealed class LargeThings : BoardPart
{
    /// <summary>Any of them, birds too.</summary>
    internal bool AnyOn(Cell cell) => Board.Birds.AreBlocking(cell) || AnyOn(cell, LargeKinds.All);

    /// <summary>One of these kinds.</summary>
    internal bool AnyOn(Cell cell, LargeKinds which) =>
        (which.HasFlag(LargeKinds.Ring) && Board.Rings.AnyOn(cell))
        || (which.HasFlag(LargeKinds.BigWorm) && Board.BigWorms.AnyOn(cell))
        || (which.HasFlag(LargeKinds.BigBombRing) && Board.BigBombRings.AnyOn(cell))
        || (which.HasFlag(LargeKinds.BigBomb) && Board.BigBombs.AnyOn(cell))
        || (which.HasFlag(LargeKinds.Cone) && Board.Cones.AnyOn(cell))
        || (which.HasFlag(LargeKinds.Popsicle) && Board.Popsicles.AnyOn(cell));

    /// <summary>
    /// Whether a ring lies there, and nothing else covers it. Hits do nothing to it: it waits for sweets.
    /// </summary>
    internal bool IsBareRing(Cell cell) =>
        cell.Code == CellCode.UnderLargeThing && (Board.Rings.AnyOn(cell) || Board.BigBombRings.AnyOn(cell));
}
