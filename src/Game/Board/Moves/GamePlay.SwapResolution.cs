/*
 * Turns a finished swap into its outcome on the board. CheckMatchingForSwipedBlocks clears the
 * state of the last swap, looks the two tags up in a table of pairs, runs the routine found there
 * and then, if the swap allows it, plain matching. Both are waited for, because the ending is
 * chosen by what they leave in finishMoveCalled and affectedColumns: nothing more, settling,
 * swapping back or afterMove.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Decides what a swap does: a combination of the two objects, plain matches, or nothing.</summary>
public partial class GamePlay
{
    /// <summary>
    /// Seconds between the start of the wrong-match sound and the way back of the two objects.
    /// </summary>
    private const float WrongMatchTime = 0.1f;

    /// <summary>
    /// This set and the next have to stand above the table of pairs. Static fields are filled in
    /// the order of the text, so further down they would still be empty when the table copies them,
    /// and their rows would match nothing.
    /// </summary>
    private static readonly KindSet BlastKinds = new(ObjectKind.StripeUp, ObjectKind.StripeSide, ObjectKind.Wrapper);
    private static readonly KindSet Stripes = new(ObjectKind.StripeUp, ObjectKind.StripeSide);

    /// <summary>Which pair does what, in either order. No pair stands in two rows.</summary>
    private static readonly (KindSet One, KindSet Other, Func<GamePlay, Swap, IEnumerator<Wait>> Play)[] Pairs =
    [
        (Stripes, Stripes, (board, swap) => board.StripeWithStripe(swap)),
        (new(ObjectKind.Wrapper), new(ObjectKind.Wrapper), (board, swap) => board.WrapperWithWrapper(swap)),
        (Stripes, new(ObjectKind.Wrapper), (board, swap) => board.StripeWithWrapper(swap)),
        (new(ObjectKind.ColourBomb), new(ObjectKind.ColourBomb), (board, swap) => board.BombWithBomb(swap)),
        (new(ObjectKind.ColourBomb), KindSet.Of(Trait.BombPartner), (board, swap) => board.BombWithCandy(swap)),
        (new(ObjectKind.ColourBomb), new(ObjectKind.Wrapper), (board, swap) => board.BombWithWrapper(swap)),
        (new(ObjectKind.FreezeBlast),
            new(ObjectKind.StripeUp, ObjectKind.StripeSide, ObjectKind.Wrapper, ObjectKind.WrapperPlus),
            (board, swap) => board.FreezeWithBlast(swap)),
        (new(ObjectKind.FreezeBlast), new(ObjectKind.ColourBomb), (board, swap) => board.FreezeWithBomb(swap)),
        (new(ObjectKind.FreezeBlast), new(ObjectKind.FreezeBlast), (board, swap) => board.FreezeWithFreeze(swap)),
        (new(ObjectKind.Special),
            new(ObjectKind.StripeUp, ObjectKind.StripeSide, ObjectKind.Wrapper, ObjectKind.ColourBomb, ObjectKind.Special),
            (board, swap) => board.SpecialWithPower(swap)),
        (new(ObjectKind.WrapperPlus),
            new(ObjectKind.StripeUp, ObjectKind.StripeSide, ObjectKind.Wrapper, ObjectKind.WrapperPlus),
            (board, swap) => board.WrapperPlusWithBlast(swap)),
        (new(ObjectKind.RocketSquare), Stripes, (board, swap) => board.RocketsWithStripe(swap)),
        (new(ObjectKind.RocketSquare), new(ObjectKind.Wrapper), (board, swap) => board.RocketsWithWrapper(swap)),
        (new(ObjectKind.RocketSquare), new(ObjectKind.WrapperPlus), (board, swap) => board.RocketsWithWrapperPlus(swap)),
        (new(ObjectKind.RocketSquare), new(ObjectKind.RocketSquare), (board, swap) => board.RocketsWithRockets(swap)),
        (new(ObjectKind.ColourBomb), new(ObjectKind.WrapperPlus), (board, swap) => board.BombWithWrapperPlus(swap)),
        (new(ObjectKind.ColourBomb), new(ObjectKind.RocketSquare), (board, swap) => board.BombWithRockets(swap)),
        (new(ObjectKind.ColourBomb), Stripes, (board, swap) => board.BombWithStripe(swap)),
        (BlastKinds, KindSet.Of(Trait.PlainForBlasts), (board, swap) => board.BlastWithPlain(swap)),
    ];

    /// <summary>Runs from the end of the crossing until the whole chain that follows has come to rest.</summary>
    public IEnumerator<Wait> CheckMatchingForSwipedBlocks(List<BlockManager> UpdatedBlocks, bool doReSwipe)
    {
        var swap = new Swap(UpdatedBlocks, doReSwipe);
        ForgetLastSwap();
        // A swap that no row covers gives null and goes straight on to the plain matches.
        if (FindCombination(swap) is { } combination) yield return StartRoutine(combination(this, swap));
        // This is asked only once a combination has run to its end. A combination doesn't rule out
        // plain matches by itself, so one swap can bring both.
        if (MayMatchPlainly(swap)) yield return StartRoutine(MatchSwappedCells(swap));

        // A combination that has let the board settle itself has ended the move with it.
        if (finishMoveCalled) yield break;
        // One affected column is enough to let the board settle, even if the swap was to be undone
        // when nothing matched. With none, doReSwipe sends the objects back; otherwise afterMove
        // is started without counting a move, and this routine ends without waiting for it.
        if (affectedColumns.Count > 0) yield return StartRoutine(SettleAfterSwap());
        else if (swap.doReSwipe) yield return StartRoutine(SwapBack(swap));
        else StartRoutine(afterMove(countMove: false));
    }

    private void ForgetLastSwap()
    {
        MatchFinder.shouldGenerateSquareMatch = true;
        splashDone = false;
        splashedObject.Clear();
        // Without an indicator the method ends here, so a reset that has nothing to do with the
        // indicator must stand above this line.
        if (MatchIndicator.instance == null) return;
        MatchIndicator.instance.isSoundPlayed = false;
        MatchIndicator.instance.randomNo = 0;
    }

    /// <summary>
    /// Gives back the function of the row and starts nothing. The table is static, so the caller
    /// has to pass in the board and the swap.
    /// </summary>
    private static Func<GamePlay, Swap, IEnumerator<Wait>>? FindCombination(Swap swap)
    {
        var (first, second) = (swap.FirstBlockTag, swap.SecondBlockTag);
        // The first row that fits wins, whichever object was moved. With StripeUp first and
        // WrapperPlus second, no row fits until that of WrapperPlus and the blasts, where the
        // second half of the test holds, and WrapperPlusWithBlast is returned.
        foreach (var (one, other, play) in Pairs)
            if ((one.Has(first) && other.Has(second)) || (one.Has(second) && other.Has(first))) return play;
        return null;
    }

    /// <summary>
    /// One object with the trait is enough, but the swap's own flag can forbid plain matching for
    /// both.
    /// </summary>
    private static bool MayMatchPlainly(Swap swap) =>
        swap.doCheckForNormalCase
        && (Trait.MatchedAfterSwap.Has(swap.FirstBlockTag) || Trait.MatchedAfterSwap.Has(swap.SecondBlockTag));

    /// <summary>The player sees the move gone before the board has settled; the count itself follows at the end.</summary>
    private IEnumerator<Wait> SettleAfterSwap()
    {
        GamePlayUI.instance!.updateMovesCountText(true);
        yield return StartRoutine(CheckAllAffectedColumns(true));
    }

    private IEnumerator<Wait> SwapBack(Swap swap)
    {
        StartClip(GamePlaySounds.instance.WrongMatchClip, 0.1f);
        yield return Wait.Seconds(WrongMatchTime);
        // Both flags are false, so the way back asks for neither a check nor another return.
        // Nothing waits for it here: this routine ends as soon as it has started.
        StartRoutine(SwipeThisCandys(swap.Start, swap.Target, doCheckForMatch: false, doReswipe: false));
    }
}
