namespace Pelloria.Game;

/// <summary>Hits a number of cells at once, such as those of a match or a rocket's targets.</summary>
public partial class Board
{
    /// <summary>
    /// Hits what covers the cells and, for a match, what is beside them. What stands on them is queued: the caller
    /// clears it with <see cref="ClearQueuedCells"/>.
    /// </summary>
    /// <param name="cause">A blast, if it is left out.</param>
    public void HitAndQueue(List<Cell> cells, HitCause? cause = null)
    {
        var hit = (cause ?? HitCause.Blast).AsMatch();
        foreach (var cell in cells)
        {
            if (Unsettled.CellsToClear.Contains(cell))
                continue;

            var isCleared = cell.IsPlayable && !IsOnlyCollected(cell);
            // Flowers and dolls have felt the rocket before (PowerEffects.StrikeLocked): a flower is a doll now, and
            // stays; a doll is being collected.
            var hasFeltRocket = hit.ByRocket && Flowers.IsOn(cell);
            if (isCleared && !hasFeltRocket)
                Unsettled.AddToClear(cell);

            var stopsRocket = hit.ByRocket && isCleared && StopsRocket(cell);
            if (!stopsRocket)
                HitCell(cell, hit);
        }
    }

    /// <summary>
    /// An ingredient leaves the board only by its exit, and a pineapple by a slicer. If a hit cleared them, they could
    /// never be collected.
    /// </summary>
    private static bool IsOnlyCollected(Cell cell) =>
        HoldsKind(cell, PieceKind.Ingredient) || HoldsKind(cell, PieceKind.Pineapple);

    /// <summary>
    /// Whether a rocket hits only what stands on the cell, and not the jelly or other layers of the cell itself. So it
    /// is with specials and with things that react to hits.
    /// </summary>
    private static bool StopsRocket(Cell cell)
    {
        var kind = KindOn(cell);
        var isPlain = kind is PieceKind.None or PieceKind.Sweet or PieceKind.WaterDrop;
        return !isPlain && RulesOf(kind).Hit is not null;
    }
}
