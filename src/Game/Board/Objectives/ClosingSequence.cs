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
    private const int PointsForMove = 1000;

    /// <summary>The sweets of the last blast still burst while the board is at rest.</summary>
    internal const float LastBlastTime = 0.6f;

    /// <summary>The show is over: the level controller opens the result.</summary>
    private bool hasClosingEnded;

    /// <summary>"You win!" is to be seen, and the result waits for it.</summary>
    private bool isCelebrating;

    /// <summary>Moves that were left when the level was won.</summary>
    private int remainingMoves;

    public bool IsOver => hasClosingEnded;

    internal bool IsCelebrating => isCelebrating;

    /// <summary>A board opens.</summary>
    internal void Begin() => isCelebrating = false;

    /// <summary>The player has been rescued, and plays on.</summary>
    internal void Forget() => hasClosingEnded = false;

    internal IEnumerator<Wait> Run()
    {
        var screen = LevelScreen.Instance!;
        var specials = PayRemainingMoves(screen);
        screen.HideOffers();
        Board.GhostSweets.ShowCounts(false);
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
        Board.SpareSweets.ResetColours();
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnLevelComplete();
        if (!isSkipped)
            yield return Wait.Seconds(2);

        StartRoutine(StartClosingMusic());
        InputController.Instance.DisableInput();
        if (!isSkipped)
            yield return StartRoutine(WaveOverBoard());
        yield return StartRoutine(ShowBanner(screen));
        StartClip(BoardClips.Instance.WinBannerOut, BannerRest);
        yield return Wait.Seconds(3);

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
    /// Pays for each move that the counter shows. In a level against the clock, that number is seconds.
    /// </summary>
    /// <returns>The special that each move will become.</returns>
    private List<int> PayRemainingMoves(LevelScreen screen)
    {
        remainingMoves = screen.MovesLeft;
        // The goals may have been met without a single match: the points count all the same.
        Board.Score.Reveal();
        List<int> specials = [];
        for (var moves = ShownMoves(screen); moves > 0; moves--)
            specials.Add(Chance.Range(SpecialType.StripeUp, SpecialType.Wrapper + 1));
        // One by one: each star that they bring is announced.
        foreach (var _ in specials)
            AddPoints(PointsForMove);
        pointsIfSkipped = specials.Sum(ExpectedPoints);
        return specials;
    }

    internal static int ShownMoves(LevelScreen screen) =>
        screen.MovesText == null ? 0 : screen.MovesText.Text.ToIntOrDefault(0);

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
