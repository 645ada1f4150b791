using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// What a wrapper-plus, a special that blasts a row and a column, does when it is swapped with a stripe, a wrapper or
/// another of its kind.
/// </summary>
public sealed partial class Combinations
{
    /// <summary>Three lines beside each other, in the direction of the stripe.</summary>
    private IEnumerator<Wait> WrapperPlusWithStripe(Swap swap)
    {
        var plus = swap.CellOf(PieceKind.WrapperPlus);
        var stripe = swap.Other(plus);
        Board.Goals.Count(OrderId.StripeWithSpecial);
        BeginCombination(swap);
        Board.Goals.Count(OrderId.Stripe);
        var lines = stripe.Piece!.IsKind(PieceKind.StripeUp) ? BlastLines.ThreeColumns : BlastLines.ThreeRows;
        stripe.Piece!.SetKind(PieceKind.Sweet);
        plus.Piece!.SetKind(PieceKind.Sweet);
        Board.Sweets.CountCleared(plus, increase: false);
        Board.Sweets.CountLanded(plus);
        yield return StartRoutine(ShowEnlarged(stripe.Piece!));

        Board.Blasts.PlayStripeSound(stripe.Piece);
        yield return StartRoutine(Blast([plus, .. Board.Blasts.BlastAlong(stripe, lines)]));
        Board.RemoveCountBadges();
    }

    /// <summary>A row, a column and a large square around the target, whichever of the two stands there.</summary>
    private IEnumerator<Wait> WrapperPlusWithWrapper(Swap swap)
    {
        Board.Goals.Count(OrderId.WrapperWithWrapper);
        BeginCombination(swap);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        LevelScreen.Instance!.OnMoveBegun();
        yield return StartRoutine(ShowEnlarged(swap.CellOf(PieceKind.Wrapper).Piece!));

        if (swap.Target.Piece != null)
            Board.Blasts.PlayWrapperSound(swap.Target.Piece);

        List<Cell> cells =
        [
            swap.Start,
            .. Board.Blasts.BlastAlong(swap.Target, BlastLines.RowAndColumn),
            .. Board.Blasts.BlastSquare(swap.Target, Blasts.LargeSquare, showsBlast: true, takesMiddle: true),
        ];
        yield return StartRoutine(Blast(cells));
        Board.RemoveCountBadges();
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Three columns and then three rows through the target.</summary>
    private IEnumerator<Wait> WrapperPlusWithWrapperPlus(Swap swap)
    {
        Board.Goals.Count(OrderId.StripeWithWrapper);
        BeginCombination(swap);
        Board.Goals.Count(OrderId.Stripe);
        Board.Goals.Count(OrderId.Wrapper);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        swap.Target.Piece!.SetKind(PieceKind.Sweet);
        yield return StartRoutine(ShowEnlarged(swap.Target.Piece!));

        var isGhost = HasChild(swap.Target.Piece, PieceNames.Ghost);
        Board.Blasts.PlayBlastSound(isStripe: true, isGhost);
        Board.HitAndQueue(Board.Blasts.BlastAlong(swap.Target, BlastLines.ThreeColumns), HitCause.Combination);
        yield return Wait.Seconds(0.5f);

        Board.Blasts.PlayBlastSound(isStripe: true, isGhost);
        yield return StartRoutine(Blast(Board.Blasts.BlastAlong(swap.Target, BlastLines.ThreeRows)));
        Board.RemoveCountBadges();
        yield return Wait.Seconds(0.1f);
    }
}
