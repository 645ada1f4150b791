namespace Pelloria.Game;

/// <summary>
/// A hit on a cell reaches the things there and beside it that react to hits, the sticks at its edges, and the layer
/// that covers the cell. What stands on the cell is cleared later, by <see cref="Clearing.Run"/>.
/// </summary>
public partial class Board
{
    /// <summary>The hidden text of a thing that says how many hits it still takes.</summary>
    internal const string Health = "health";

    /// <summary>Hits a cell, at most once in a cascade step.</summary>
    /// <param name="cause">A blast, if it is left out.</param>
    public void HitCell(Cell target, HitCause? cause = null)
    {
        // Noted first: the neighbours, which are hit below, would hit this cell again.
        if (!StepHits.Note(target))
            return;
        var hit = new CellHit(target, cause ?? HitCause.Blast);
        var kind = target.IsPlayable ? KindOn(target) : PieceKind.None;
        // Asked now, because the hit may take away what stands on the cell.
        var isCoverShielded = Trait.Shields.Has(kind) && !hit.ByHammer;

        List<Cell> reacting = [];
        if (Trait.HitOnItsCell.Has(kind))
            reacting.Add(target);
        if (hit.Cause.ReachesNeighbours)
            reacting.AddRange(NeighbourHits.HitBeside(hit));
        if (Combinations.IsBombWithBomb && kind == PieceKind.PartyPack)
            PartyPacks.CountDown(target);
        if (hit.Cause.ReachesSticks)
            StickHits.HitAt(target);
        foreach (var cell in reacting)
            NeighbourHits.React(hit, cell);

        if (isCoverShielded)
            return;
        LayerHits.Hit(hit);
        NoteOpenCell(target);
    }
}
