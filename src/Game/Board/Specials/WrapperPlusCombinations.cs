using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What a wrapper-plus, a special that blasts a row and a column, does when it is swapped with a stripe, a wrapper or
/// another of its kind.
/// </summary>
/// <remarks>No order asks for a wrapper-plus. So each swap counts for the orders of those specials that do the
/// same.</remarks>
public sealed class WrapperPlusCombinations : Combination
{
    /// <summary>Three lines beside each other, in the direction of the stripe.</summary>
    internal IEnumerator<Wait> WithStripe(Swap swap)
    {
        Board.Goals.Count(OrderId.StripeWithSpecial);
        Board.Goals.Count(OrderId.Stripe);
        Begin(swap);
        var plus = swap.CellOf(PieceKind.WrapperPlus);
        var stripe = swap.Other(plus);
        var lines = stripe.Piece!.IsKind(PieceKind.StripeUp) ? BlastLines.ThreeColumns : BlastLines.ThreeRows;
        DefuseBoth(swap);
        Board.SweetCounts.CountForCollectorsOnly(plus);

        yield return StartRoutine(ShowEnlarged(stripe.Piece!));
        Board.BlastSounds.PlayStripe(stripe.Piece);
        yield return StartRoutine(Blast([plus, .. Board.LineBlast.Fire(stripe, lines)]));
        SweetBadge.RemoveAll(Grid);
    }

    /// <summary>A row, a column and a large square around the target, whichever of the two stands there.</summary>
    internal IEnumerator<Wait> WithWrapper(Swap swap)
    {
        const float pauseAfterBlast = 0.1f;

        Board.Goals.Count(OrderId.WrapperWithWrapper);
        Begin(swap);
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        LevelScreen.Instance!.OnMoveBegun();
        yield return StartRoutine(ShowEnlarged(swap.CellOf(PieceKind.Wrapper).Piece!));

        if (swap.Target.Piece != null)
            Board.BlastSounds.PlayWrapper(swap.Target.Piece);
        List<Cell> cells =
        [
            swap.Start,
            .. Board.LineBlast.Fire(swap.Target, BlastLines.RowAndColumn),
            .. Board.SquareBlast.Fire(swap.Target, SquareBlast.Large),
        ];
        yield return StartRoutine(Blast(cells));
        SweetBadge.RemoveAll(Grid);
        yield return Wait.Seconds(pauseAfterBlast);
    }

    /// <summary>Three columns and then three rows through the target.</summary>
    internal IEnumerator<Wait> WithWrapperPlus(Swap swap)
    {
        Board.Goals.Count(OrderId.StripeWithWrapper);
        Board.Goals.Count(OrderId.Stripe);
        Board.Goals.Count(OrderId.Wrapper);
        Begin(swap);
        DefuseBoth(swap);
        yield return StartRoutine(ShowEnlarged(swap.Target.Piece!));
        yield return StartRoutine(BlastBands(columnsAround: swap.Target, rowsAround: swap.Target));
    }
}
