using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Decides what a swap does: a combination of the two objects, plain matches, or nothing.</summary>
public sealed class SwapResolution : BoardPart
{
    /// <summary>
    /// Starts when the two objects have changed places, and ends when all that follows from it has come to rest. Some
    /// combinations see to that themselves. After all others, and after matches, the board settles here. If the swap
    /// has done nothing, it is taken back.
    /// </summary>
    internal IEnumerator<Wait> Resolve(Swap swap)
    {
        Board.JarSplashes.Reset();
        if (Board.Combinations.Combine(swap) is { } combination)
            yield return StartRoutine(combination);
        // Not every combination uses up both pieces: a sweet that was swapped with a bomb may match as well.
        if (CanFormPlainMatch(swap))
            yield return StartRoutine(Board.SwapMatches.Resolve(swap));

        // A combination has let the board settle, and ended the move with it.
        if (Board.Turn.IsFinished)
            yield break;
        if (Board.Unsettled.FallingColumns.Count > 0)
            yield return StartRoutine(SettleAfterSwap());
        else if (swap.CanBeUndone)
            yield return StartRoutine(Board.SwapBack(swap));
        else
            yield return StartRoutine(Board.EndMove(countMove: false));
    }

    private static bool CanFormPlainMatch(Swap swap) =>
        swap.AllowsPlainMatches
        && (Trait.MatchedAfterSwap.Has(swap.StartKind) || Trait.MatchedAfterSwap.Has(swap.TargetKind));

    /// <summary>
    /// The player sees the move gone before the board has settled; the count itself follows at the end.
    /// </summary>
    private IEnumerator<Wait> SettleAfterSwap()
    {
        LevelScreen.Instance!.OnMoveStarted();
        yield return StartRoutine(LetPiecesFall(finishMove: true));
    }
}
