namespace Pelloria.Game;

/// <summary>Hits a number of cells at once, such as those of a match or a rocket's targets.</summary>
public partial class Board
{
    /// <summary>
    /// Hits what covers the cells and, when asked, what is beside them. What stands on them is queued: the caller
    /// clears it with <see cref="ClearQueuedCells"/>.
    /// </summary>
    /// <param name="bySwipe">The player's own swap did it: a match or a combination.</param>
    /// <param name="byRocket">Pieces that answer a rocket are hit alone, without the cover of their cell.</param>
    public void HitAndQueue(
        List<Cell> cells,
        bool hitsNeighbours = false,
        bool bySwipe = false,
        bool byHammer = false,
        bool byRocket = false
    )
    {
        foreach (var cell in cells)
        {
            if (Unsettled.CellsToClear.Contains(cell))
                continue;

            // Only its exit takes an ingredient off the board, and a slicer a pineapple: one that is gone could never
            // be collected.
            var isSpared = HoldsKind(cell, PieceKind.Ingredient) || HoldsKind(cell, PieceKind.Pineapple);
            var isCleared = cell.IsPlayable && !isSpared;
            var isFlowerHitByRocket = byRocket && Flowers.IsOn(cell);
            // Flowers have answered the rocket already.
            if (isCleared && !isFlowerHitByRocket)
                Unsettled.AddToClear(cell);

            var isCoverSpared = byRocket && isCleared && TakesRocketItself(cell);
            if (!isCoverSpared)
                HitCell(cell, hitsNeighbours, fromMatch: true, bySwipe, byHammer);
        }
    }

    /// <summary>
    /// A rocket spends itself on a special or a thing, and leaves the layer below alone; unless the thing would not
    /// feel it.
    /// </summary>
    private static bool TakesRocketItself(Cell cell)
    {
        var kind = KindOn(cell);
        var isPlain = kind is PieceKind.None or PieceKind.Sweet or PieceKind.WaterDrop;
        return !isPlain && RulesOf(kind).Hit is not null;
    }
}
