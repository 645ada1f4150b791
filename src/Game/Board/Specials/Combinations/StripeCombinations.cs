using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>What a stripe does when it is swapped with another stripe or with a wrapper.</summary>
public sealed class StripeCombinations : Combination
{
    /// <summary>One row and one column through the target, whatever the directions of the two.</summary>
    internal IEnumerator<Wait> WithStripe(Swap swap)
    {
        Board.Goals.CountCollected(OrderId.Stripe, 2);
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        BeginCombination(swap, score: 3500);
        DefuseBoth(swap);
        if (GhostFigure.IsOn(swap.Target.Piece))
            Board.BlastSounds.PlayLine(isGhost: true);
        else
            PlaySound(BoardClips.Instance.RocketPlusRocket);
        var cells = Board.LineBlast.Fire(swap.Target, BlastLines.RowAndColumn, partner: swap.Start);
        yield return StartRoutine(Blast(cells));
        EndCombination();
    }

    /// <summary>Three columns around the target, then three rows around the start.</summary>
    internal IEnumerator<Wait> WithWrapper(Swap swap)
    {
        CountFor(OrderId.StripeWithWrapper, OrderId.Stripe, OrderId.Wrapper);
        // Stars follow from this: "LevelWorkshop --tune" finds them anew.
        BeginCombination(swap, score: 7000);
        DefuseBoth(swap);
        var stripe = swap.Other(swap.CellOf(PieceKind.Wrapper)).Piece!;
        yield return StartRoutine(ShowEnlarged(stripe));
        yield return StartRoutine(BlastBands(columnsAround: swap.Target, rowsAround: swap.Start));
    }
}
