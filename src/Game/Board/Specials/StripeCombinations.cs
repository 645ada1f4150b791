using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>What a stripe does when it is swapped with another stripe or with a wrapper.</summary>
public sealed class StripeCombinations : Combination
{
    /// <summary>One row and one column through the target, whatever the directions of the two.</summary>
    internal IEnumerator<Wait> WithStripe(Swap swap)
    {
        Begin(swap, score: 3500);
        Board.Goals.Count(OrderId.Stripe, 2);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        if (GhostFigure.IsOn(swap.Target.Piece))
            Board.BlastSounds.PlayLine(isGhost: true);
        else
            StartClip(BoardClips.Instance.RocketPlusRocket);
        var cells = Board.LineBlast.Fire(swap.Target, BlastLines.RowAndColumn, partner: swap.Start);
        yield return StartRoutine(Blast(cells));
        SweetBadge.RemoveAll(Grid);
    }

    /// <summary>Three columns around the target, then three rows around the start.</summary>
    internal IEnumerator<Wait> WithWrapper(Swap swap)
    {
        Board.Goals.Count(OrderId.StripeWithWrapper);
        Begin(swap, score: 7000);
        Board.Goals.Count(OrderId.Stripe);
        Board.Goals.Count(OrderId.Wrapper);
        var stripe = swap.Other(swap.CellOf(PieceKind.Wrapper)).Piece!;
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        yield return StartRoutine(ShowEnlarged(stripe));
        yield return StartRoutine(BlastBands(columns: swap.Target, rows: swap.Start, rowsDelay: 0.5f));
    }
}
