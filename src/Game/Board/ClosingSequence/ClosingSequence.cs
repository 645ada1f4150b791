using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The show on the board of a won level, until the window with the result opens. The moves that are left bring points,
/// and a wave and a banner celebrate. Then the specials on the board go off, and after them those that the moves
/// become. The player can skip the rest with a tap.
/// </summary>
/// <remarks>Its steps are routines of their own: if one fails, the others still run, and the win is not lost.</remarks>
public sealed class ClosingSequence : BoardPart
{
    private IntroShow IntroShow => field ??= Create<IntroShow>();

    /// <summary>The sweets of the last blast still burst while the board is at rest.</summary>
    internal const float LastBlastTime = 0.6f;

    /// <summary>
    /// The board is at rest, and its points are final: the level controller may record the result. "You win!" may still
    /// be on the screen.
    /// </summary>
    public bool IsOver { get; private set; }

    private bool IsSkipped => Board.ClosingSkip.IsSkipped;

    internal IEnumerator<Wait> Run()
    {
        var screen = LevelScreen.Instance!;
        var specials = Board.RemainingMoves.AwardPoints(screen);
        Board.ClosingSkip.EstimatePoints(specials);
        screen.ClipButtons.Hide();
        Board.GhostCounts.SetEnabled(isOn: false);
        if (!LevelScreen.IsIntroLevel)
            yield return StartRoutine(Celebrate(screen, specials));
        else if (!IsSkipped)
            yield return StartRoutine(IntroShow.Run());
    }

    /// <param name="specials">What the moves that are left become.</param>
    private IEnumerator<Wait> Celebrate(LevelScreen screen, List<int> specials)
    {
        using var hold = screen.Pauses.For("closing sequence");
        screen.DisablePowers();
        screen.HidePowerPanel();
        yield return StartRoutine(RecordWin());
        screen.HidePauseButton();
        yield return StartRoutine(Board.WinPraise.Show(screen));

        ClosingSkip.OpenOffer(screen);
        yield return StartRoutine(FireSpecials(screen, specials));
        yield return StartRoutine(Board.NewStars.WaitUntilLanded());
        yield return StartRoutine(End());
    }

    /// <summary>
    /// The specials on the board go off, and then those that the remaining moves become. The player may skip the rest
    /// at any time.
    /// </summary>
    private IEnumerator<Wait> FireSpecials(LevelScreen screen, List<int> specials)
    {
        yield return StartRoutine(Board.LastSpecials.FireAll());
        if (Board.LevelClock.CountsMoves)
            yield return StartRoutine(Board.RemainingMoves.Spend(screen, specials));
        if (IsSkipped)
            yield break;

        yield return StartRoutine(Board.LastSpecials.FireAll());
        if (!IsSkipped)
            yield return Wait.Seconds(LastBlastTime);
    }

    /// <summary>
    /// Opens the next level before the show begins: whoever closes the game meanwhile has won all the same.
    /// </summary>
    private static IEnumerator<Wait> RecordWin()
    {
        if (UserProfile.Instance == null)
            yield break;
        LevelUnlocking.UnlockAfter(UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        if (LevelScreen.Instance!.RunsLevels)
            LevelController.Instance!.WinRecorder.Record();
    }

    private IEnumerator<Wait> End()
    {
        Clock.TimeScale = 1;
        var wasAborted = IsOver;
        if (wasAborted)
            yield break;

        ClosingSkip.CloseOffer();
        IsOver = true;
        if (ScreenStack.Instance.PeekScreenName() == ScreenNames.Level && !IsSkipped)
            yield return StartRoutine(Board.Victory.Show());
        Board.Victory.Reset();
        InputController.Instance.EnableInput();
    }

    /// <summary>
    /// Ends a show that the player has skipped, wherever it is. Whoever would clear cells or let them fall calls this,
    /// and leaves the board as it is.
    /// </summary>
    internal void Abort()
    {
        IsOver = true;
        InputController.Instance.EnableInput();
    }
}
