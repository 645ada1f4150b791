namespace Pelloria.Game;

/// <summary>Hits a number of cells at once, such as those of a match or a blast.</summary>
public partial class Board
{
    /// <summary>
    /// Hits what covers the cells and, for a match, what is beside them. What stands on them is queued: the caller
    /// clears it with <see cref="Clearing.Run"/>.
    /// </summary>
    /// <param name="cause">A blast, if it is left out.</param>
    public void HitAndQueue(List<Cell> cells, HitCause? cause = null)
    {
        // Blasts count as a match here: they bring its points. But only real matches hit the sticks at the edges of
        // their cells.
        var hit = (cause ?? HitCause.Blast).AsMatch();
        foreach (var cell in cells)
        {
            if (Unsettled.CellsToClear.Contains(cell))
                continue;
            if (CanBeCleared(cell))
                Unsettled.AddToClear(cell);
            HitCell(cell, hit);
        }
    }

    /// <summary>
    /// False under a cover, and for what is only collected: an ingredient leaves the board by its exit, and a pineapple
    /// by a slicer. If a hit cleared them, the level could not be won.
    /// </summary>
    internal static bool CanBeCleared(Cell cell) =>
        cell.IsPlayable && !HoldsKind(cell, PieceKind.Ingredient) && !HoldsKind(cell, PieceKind.Pineapple);
}
