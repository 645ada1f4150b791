namespace Pelloria.Game;

/// <summary>
/// A hit on a cell reaches the things there and beside it that react to hits, the sticks at its edges, and the layer
/// that covers the cell. What stands on the cell is cleared later, by <see cref="ClearQueuedCells"/>.
/// </summary>
public partial class Board
{
    /// <summary>Where a hit came from.</summary>
    /// <param name="FromMatch">A match, by a swap or not; blasts and the hammer are none.</param>
    /// <param name="BySwipe">The player's own swap made the match.</param>
    internal readonly record struct CellHit(Cell Cell, bool FromMatch, bool BySwipe, bool ByHammer)
    {
        /// <summary>Colour of what stands on the cell; 0 for nothing.</summary>
        public int Colour => Cell.Piece == null ? 0 : Cell.Piece.Colour();
    }

    /// <summary>Hits a cell, at most once in a cascade step.</summary>
    /// <param name="hitsNeighbours">Also hits what is beside the cell: matches do, blasts don't.</param>
    public void HitCell(
        Cell target,
        bool hitsNeighbours = false,
        bool fromMatch = false,
        bool bySwipe = false,
        bool byHammer = false
    )
    {
        // Noted first: the neighbours, which are hit below, would hit this cell again.
        if (!StepHits.Note(target))
            return;
        var hit = new CellHit(target, fromMatch, bySwipe, byHammer);
        var kind = target.IsPlayable ? KindOn(target) : PieceKind.None;
        // Noted now: what is on the cell may be gone after the hit.
        var isCoverShielded = Trait.Shields.Has(kind) && !byHammer;

        List<Cell> reacting = [];
        if (Trait.HitOnItsCell.Has(kind))
            reacting.Add(target);
        if (hitsNeighbours)
            HitNeighbours(hit, reacting);
        if (Combinations.IsBombWithBomb && kind == PieceKind.PartyPack)
            PartyPacks.CountDown(target);
        // A hit that comes from beside leaves the sticks.
        var reachesSticks = hitsNeighbours || !fromMatch;
        if (reachesSticks)
            Sticks.HitSticksOf(target);
        foreach (var cell in reacting)
            HitReacting(hit, cell);

        if (isCoverShielded)
            return;
        HitLayer(hit);
        NoteOpenCell(target);
    }

    /// <summary>
    /// Gives a cell the code that it had before something covered it. <see cref="Surprises"/> has kept that code.
    /// </summary>
    public void RestoreFormerCode(Cell cell)
    {
        var former = cell.Tile.Find(Surprises.FormerCode);
        cell.Code = cell.Tile.CountOf(Surprises.FormerCode) ?? CellCode.Plain;
        Destroy(former);
    }

    /// <summary>
    /// The cover of a cell may be gone: a jar there begins to collect, and the cell takes part in falls and matches.
    /// </summary>
    internal void NoteOpenCell(Cell cell)
    {
        if (cell.Piece != null && CellCode.IsOpenOrWired(cell.Code))
            HoneyJars.Register(cell.Piece);
        if (cell.IsPlayable)
            NoteChanged(cell);
    }

    /// <summary>The cell's column falls next, and matches are looked for around the cell.</summary>
    private void NoteChanged(Cell cell)
    {
        Unsettled.AddToMatch(cell);
        Unsettled.AddToFall(cell.Column);
    }
}
