namespace Pelloria.Game;

/// <summary>
/// A hit on a cell reaches the layer that covers it, and what reacts to hits there. <see cref="HitCause"/> says whether
/// it also reaches the sticks at its edges and the cells beside it. What stands on the cell is cleared later, by
/// <see cref="Clearing.Run"/>.
/// </summary>
public partial class Board
{
    private NeighbourHits NeighbourHits => field ??= Create<NeighbourHits>();

    private LayerHits LayerHits => field ??= Create<LayerHits>();

    /// <summary>Hits a cell, unless <see cref="StepHits"/> remembers an earlier hit on it.</summary>
    /// <param name="cause">A blast, if it is left out.</param>
    public void HitCell(Cell target, HitCause? cause = null)
    {
        if (!StepHits.TryAdd(target))
            return;
        var hit = new CellHit(target, cause ?? HitCause.Blast);
        // Asked first, because the hit may take away what stands on the cell.
        var kind = target.IsPlayable ? KindOn(target) : PieceKind.None;
        var isCoverShielded = Trait.Shields.Has(kind) && !hit.ByHammer;

        NeighbourHits.HitReactingThings(hit, kind);
        if (isCoverShielded)
            return;
        LayerHits.Hit(hit);
        UpdateOpenedCell(target);
    }
}
