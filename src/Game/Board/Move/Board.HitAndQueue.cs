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
            // The rocket's strike has made a doll of a flower, which stays, or has collected the doll that was there.
            var isDollStruck = hit.ByRocket && Flowers.IsOn(cell);
            if (isCleared && !isDollStruck)
                Unsettled.AddToClear(cell);

            var isCoverSpared = hit.ByRocket && isCleared && TakesRocketItself(cell);
            if (!isCoverSpared)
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
