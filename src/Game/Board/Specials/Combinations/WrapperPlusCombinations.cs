using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What a wrapper-plus, a special that blasts a row and a column, does when it is swapped with a stripe, a wrapper or
/// another of its kind.
/// </summary>
/// <remarks>No order of a level asks for a wrapper-plus. So each swap counts like one of two other specials.</remarks>
public sealed class WrapperPlusCombinations : Combination
{
    /// <summary>
    /// Three lines beside each other, in the direction of the stripe. Counts like a stripe with a special sweet.
    /// </summary>
    internal IEnumerator<Wait> WithStripe(Swap swap)
    {
        CountFor(OrderId.StripeWithSpecial, OrderId.Stripe);
        BeginCombination(swap);
        var plus = swap.CellOf(PieceKind.WrapperPlus);
        var stripeCell = swap.Other(plus);
        var stripe = stripeCell.Piece!;
        var lines = stripe.IsKind(PieceKind.StripeUp) ? BlastLines.ThreeColumns : BlastLines.ThreeRows;
        DefuseBoth(swap);
        Board.SweetCounts.CountForCollectorsOnly(plus);

        yield return StartRoutine(ShowEnlarged(stripe));
        Board.BlastSounds.PlayStripe(stripeCell.Piece);
        yield return StartRoutine(Blast([plus, .. Board.LineBlast.Fire(stripeCell, lines)]));
        EndCombination();
    }

    /// <summary>
    /// A row, a column and a large square around the target, whichever of the two stands there. Counts as a wrapper
    /// with a wrapper, but not as two single ones.
    /// </summary>
    internal IEnumerator<Wait> WithWrapper(Swap swap)
    {
        const float pauseAfterBlast = 0.1f;

        CountFor(OrderId.WrapperWithWrapper);
        BeginCombination(swap);
        // Only this one: the target goes off with the blasts below.
        swap.Start.Piece!.SetKind(PieceKind.Sweet);
        // The player sees the move gone at once. After the other two swaps, he does when the board begins to settle.
        LevelScreen.Instance!.OnMoveStarted();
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
        EndCombination();
        yield return Wait.Seconds(pauseAfterBlast);
    }

    /// <summary>Three columns and then three rows through the target. Counts like a stripe with a wrapper.</summary>
    internal IEnumerator<Wait> WithWrapperPlus(Swap swap)
    {
        CountFor(OrderId.StripeWithWrapper, OrderId.Stripe, OrderId.Wrapper);
        BeginCombination(swap);
        DefuseBoth(swap);
        yield return StartRoutine(ShowEnlarged(swap.Target.Piece!));
        yield return StartRoutine(BlastBands(columnsAround: swap.Target, rowsAround: swap.Target));
    }
}
