using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// The show on the board of a won level, until the window with the result opens. The moves that are left bring points,
/// a wave and a banner celebrate, then those moves become specials, and all specials go off. The player can skip the
/// rest with a tap.
/// </summary>
/// <remarks>Its steps are routines of their own: if one fails, the others still run, and the win is not lost.</remarks>
public sealed partial class ClosingSequence : PartOfBoard
{
    /// <summary>The sweets of the last blast still burst while the board is at rest.</summary>
    internal const float LastBlastTime = 0.6f;

    // ---- How far the show is ----

    /// <summary>The player has tapped to skip. The show still runs, in the dark.</summary>
    private bool hasTappedToSkip;

    /// <summary>
    /// After that tap the game has run through the rest, or given up. From here on every step of the show leaves out
    /// what it can.
    /// </summary>
    private bool isSkipped;

    /// <summary>The show on the board is over, seen or skipped.</summary>
    private bool hasClosingEnded;

    /// <summary>"You win!" is shown after the board's show, and the window with the result waits for its end.</summary>
    private bool isCelebrating;

    /// <summary>The level controller records the result as soon as this is true.</summary>
    public bool IsOver => hasClosingEnded;

    internal bool IsCelebrating => isCelebrating;

    /// <summary>Called when a board opens.</summary>
    internal void Begin() => isCelebrating = false;

    /// <summary>Called when the player has been rescued, and plays on.</summary>
    internal void Forget() => hasClosingEnded = false;

    internal IEnumerator<Wait> Run()
    {
        var screen = LevelScreen.Instance!;
        var specials = PayRemainingMoves(screen);
        screen.HideOffers();
        Board.GhostSweets.SetCountsShown(false);
        if (LevelScreen.IsIntroLevel)
        {
            if (!isSkipped)
                yield return StartRoutine(Board.IntroShow.Run());
            yield break;
        }

        using var hold = screen.Pauses.For("closing sequence");
        screen.ShutPowers();
        screen.HidePowerPanel();
        yield return StartRoutine(RecordWin());
        screen.HideSettingsPanel();
        yield return StartRoutine(PraisePlayer(screen));

        OpenSkipScreen(screen);
        yield return StartRoutine(FireAllSpecials());
        if (Board.LevelClock.CountsMoves)
            yield return StartRoutine(SpendRemainingMoves(screen, specials));
        if (!isSkipped)
            yield return StartRoutine(FireAllSpecials());
        if (!isSkipped)
            yield return Wait.Seconds(LastBlastTime);

        yield return StartRoutine(Board.Score.WaitForStar());
        yield return StartRoutine(End());
    }

    /// <summary>
    /// Opens the next level before the show begins: whoever closes the game meanwhile has won all the same.
    /// </summary>
    private static IEnumerator<Wait> RecordWin()
    {
        if (UserProfile.Instance == null)
            yield break;
        UserProfile.Instance.UnlockLevelAfter(UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        if (LevelScreen.Instance!.RunsLevels)
            LevelController.Instance!.RecordWin();
    }

    private IEnumerator<Wait> End()
    {
        Clock.Scale = 1;
        // If the show was cut, the board has settled and handed over already.
        if (hasClosingEnded)
            yield break;
        ScreenStack.Instance.Close(SkipScreen);
        hasClosingEnded = true;
        if (ScreenStack.Instance.PeekScreenName() == ScreenNames.Level && !isSkipped)
            yield return StartRoutine(Celebrate());
        isCelebrating = false;
        InputController.Instance.EnableInput();
    }
}
