using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Offers the player to play on after a loss, and does what follows when the offer has been taken or declined.
/// </summary>
internal sealed class RescueOffer(LevelScreen screen)
{
    /// <summary>
    /// In a level against the clock, each of these moves is worth <see cref="ExtraMoves.SecondsPerMove"/>.
    /// </summary>
    internal const int MovesForCoins = 5;

    /// <summary>Settings key: 1 if no clip is offered after a loss.</summary>
    internal const string NoClipKey = "watchvideo_gameplay_rescue_pp";

    private const int MovesForClip = 3;

    /// <summary>Seconds for which the window of the offer still hides the middle of the board.</summary>
    private const float WindowClosing = 0.25f;

    /// <summary>The player has taken or declined the offer.</summary>
    internal bool IsAnswered { get; private set; }

    // ---- The offer ----

    internal void Open()
    {
        const string windowWithClip = "RescueScreen-Ad";
        screen.ClipButtons.Moves.Hide();
        var isFirstRescue = LevelController.Instance == null || LevelController.Instance.RescueCount == 0;
        var offersClip =
            AdMobController.Instance.IsAdAvailable()
            && isFirstRescue
            && Settings.GetInt(NoClipKey) == 0
            && Templates.Exists("UIScreeens/" + windowWithClip);
        ScreenStack.Instance.OpenScreen(offersClip ? windowWithClip : ScreenNames.RescueScreen);
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnRescue();
    }

    /// <summary>The window of an offer has opened, and waits for the player's answer.</summary>
    internal void Begin() => IsAnswered = false;

    /// <summary>
    /// The window of an offer has closed. Unless the offer was taken before, the level is lost for good.
    /// </summary>
    internal void Decline()
    {
        const float lossDelay = 0.4f;
        if (IsAnswered)
            return;
        IsAnswered = true;
        screen.CallLater(nameof(screen.OnLevelFail), lossDelay);
        Darkness.StayFor(lossDelay);
        if (LevelScreen.IsOrdinaryLevel)
            Analytics.Instance.LogLevelFailed(UserProfile.CurrentLevel);
    }

    // ---- Playing on ----

    /// <summary>The player has taken the offer: gives the moves and goes on with the level.</summary>
    /// <param name="window">The window of the offer; null if the wheel has replaced it.</param>
    internal void Take(RescueWay way, SceneObject? window)
    {
        Settings.CountUp(LevelController.RescuesKey);
        if (UserProfile.PlayedEventName.Length == 0)
            NewestLevelCounts.Add(LevelCounter.TotalSuccessRescue, 1);
        if (!IsAnswered)
        {
            IsAnswered = true;
            Give(way);
        }

        Board.Instance!.GoOn();
        LevelController.Instance!.GoOnAfterRescue();
        // A window that closes before its offer counts as answered declines it.
        ScreenStack.Instance.Close(window);
        screen.PlayMusic();
        screen.RestorePanels();
        HintFinder.PauseHints();
        HintFinder.ResumeHints();
    }

    private void Give(RescueWay way)
    {
        screen.CallLater(nameof(screen.ShowPowerPanel), 0.4f);
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnRescueComplete();
        if (Board.Instance != null)
            Board.Instance.Cascade.End();

        if (way == RescueWay.Coins)
            screen.StartRoutine(AddMoves(MovesForCoins));
        if (way == RescueWay.Clip && !TryShowMovesInBox())
            screen.StartRoutine(AddMoves(MovesForClip));
        if (LevelScreen.IsOrdinaryLevel)
            Analytics.Instance.LogRescue(UserProfile.CurrentLevel);
    }

    /// <summary>Gives the player moves at once, and then counts them up one by one at the head of the screen.</summary>
    internal IEnumerator<Wait> AddMoves(int count)
    {
        if (LevelScreen.IsTimed)
        {
            Board.Instance!.ExtraMoves.Credit(count);
            yield return screen.StartRoutine(screen.MovesBadge.Show(count, WindowClosing));
            yield break;
        }

        screen.GoOnWithMoves(count);
        var movesLeft = screen.MovesLeft;
        yield return screen.StartRoutine(screen.MovesBadge.Show(count, WindowClosing));
        yield return screen.StartRoutine(screen.MovesLabel.CountUpMoves(count, movesLeft));
    }

    /// <summary>Opens a window in which the moves of a clip come out of a box, which also gives them.</summary>
    /// <returns>False if there is no such window: then nobody has given the moves yet.</returns>
    private bool TryShowMovesInBox()
    {
        if (!Templates.Exists("UIScreeens/RewardsCommonPopup"))
            return false;
        var window = ScreenStack.Instance.OpenScreen("RewardsCommonPopup");
        var box = window == null ? null : window.Get<RewardBoxWindow>();
        if (box == null)
            return false;
        ScreenStack.Instance.PopScreen();
        screen.Darken();
        screen.StartRoutine(HandOver());
        return true;

        // The board is kept from the player: a swap before the moves have landed would lose the level once more.
        IEnumerator<Wait> HandOver()
        {
            using var hold = Board.Instance!.Busy.For("moves of a clip");
            yield return screen.StartRoutine(box.ShowMoves());
        }
    }
}
