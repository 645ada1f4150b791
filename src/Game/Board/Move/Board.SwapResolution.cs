using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Decides what a swap does: a combination of the two objects, plain matches, or nothing.</summary>
public partial class Board
{
    /// <summary>Specials that have the colour of a sweet, and so can match with others.</summary>
    internal static readonly KindSet BlastKinds = new(PieceKind.StripeUp, PieceKind.StripeSide, PieceKind.Wrapper);

    /// <summary>
    /// Starts when the two objects have changed places, and ends when all that follows from it has come to rest.
    /// </summary>
    public IEnumerator<Wait> ResolveSwap(List<Cell> swapped)
    {
        var swap = new Swap(swapped);
        JarSplashes.ForgetSplashes();
        if (Combinations.Combine(swap) is { } combination)
            yield return StartRoutine(combination);
        if (MayMatchPlainly(swap))
            yield return StartRoutine(SwapMatches.Resolve(swap));

        // A combination that has let the board settle itself has ended the move with it.
        if (Turn.IsFinished)
            yield break;
        if (Unsettled.FallingColumns.Count > 0)
            yield return StartRoutine(SettleAfterSwap());
        else if (swap.CanBeUndone)
            yield return StartRoutine(SwapBack(swap));
        else
            StartRoutine(EndMove(countMove: false));
    }

    private static bool MayMatchPlainly(Swap swap) =>
        swap.AllowsPlainMatches
        && (Trait.MatchedAfterSwap.Has(swap.FirstKind) || Trait.MatchedAfterSwap.Has(swap.SecondKind));

    /// <summary>
    /// The player sees the move gone before the board has settled; the count itself follows at the end.
    /// </summary>
    private IEnumerator<Wait> SettleAfterSwap()
    {
        LevelScreen.Instance!.OnMoveBegun();
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }
}
