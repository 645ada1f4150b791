using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Decides what a swap does: a combination of the two objects, plain matches, or nothing.</summary>
public partial class GamePlay
{
    private const float WrongMatchTime = 0.1f;

    internal static readonly KindSet BlastKinds = new(ObjectKind.StripeUp, ObjectKind.StripeSide, ObjectKind.Wrapper);

    /// <summary>Runs from the end of the crossing until the whole chain that follows has come to rest.</summary>
    public IEnumerator<Wait> CheckMatchingForSwipedBlocks(List<BlockManager> UpdatedBlocks, bool doReSwipe)
    {
        var swap = new Swap(UpdatedBlocks, doReSwipe);
        ForgetLastSwap();
        if (Combinations.FindCombination(swap) is { } combination) yield return StartRoutine(combination(this, swap));
        if (MayMatchPlainly(swap)) yield return StartRoutine(MatchResolver.MatchSwappedCells(swap));

        // A combination that has let the board settle itself has ended the move with it.
        if (finishMoveCalled) yield break;
        if (affectedColumns.Count > 0) yield return StartRoutine(SettleAfterSwap());
        else if (swap.doReSwipe) yield return StartRoutine(SwapBack(swap));
        else StartRoutine(afterMove(countMove: false));
    }

    private void ForgetLastSwap()
    {
        MatchFinder.ExpectSquare();
        splashDone = false;
        splashedObject.Clear();
        if (MatchIndicator.instance == null) return;
        MatchIndicator.instance.isSoundPlayed = false;
        MatchIndicator.instance.randomNo = 0;
    }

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
        StartRoutine(SwipeThisCandys(swap.Start, swap.Target, doCheckForMatch: false, doReswipe: false));
    }
}
