using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>How the player pays for playing on after a loss.</summary>
public enum RescueWay
{
    Coins,

    /// <summary>By watching a clip.</summary>
    Clip,

    /// <summary>A wheel has been turned, which gives its prize itself.</summary>
    Wheel,
}

/// <summary>
/// Offers the player to play on after a loss, and does what follows when the offer has been taken or declined.
/// </summary>
public partial class LevelScreen
{
    /// <summary>
    /// In a level against the clock, each of these moves is worth <see cref="ExtraMoves.SecondsPerMove"/>.
    /// </summary>
    public const int MovesForCoins = 5;

    /// <summary>Settings key: 1 if no clip is offered after a loss.</summary>
    internal const string NoRescueVideoKey = "watchvideo_gameplay_rescue_pp";

    private const int MovesForClip = 3;

    /// <summary>Seconds for which the window of the offer still hides the middle of the board.</summary>
    private const float WindowClosing = 0.25f;

    /// <summary>The player has played on after a loss. This level offers no more clips for moves.</summary>
    private static bool HasBeenRescued => LevelController.Instance != null && LevelController.Instance.RescueCount > 0;

    // ---- The offer ----

    /// <summary>The player has taken or declined the offer.</summary>
    internal bool IsRescueDone { get; private set; }

    public void OpenRescueScreen()
    {
        const string windowWithClip = "RescueScreen-Ad";
        Show(FreeMovesButton, false);
        var isClipAllowed = !HasBeenRescued && Settings.GetInt(NoRescueVideoKey) == 0;
        var offersClip =
            AdMobController.Instance.IsAdAvailable()
            && isClipAllowed
            && Templates.Exists("UIScreeens/" + windowWithClip);
        ScreenStack.Instance.OpenScreen(offersClip ? windowWithClip : ScreenNames.RescueScreen);
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnRescue();
    }

    /// <summary>The window of an offer has opened, and waits for the player's answer.</summary>
    public void BeginRescueOffer() => IsRescueDone = false;

    /// <summary>
    /// The window of an offer has closed. Unless the offer was taken before, the level is lost for good.
    /// </summary>
    public void DeclineRescue()
    {
        const float lossDelay = 0.4f;
        if (IsRescueDone)
            return;
        IsRescueDone = true;
        CallLater(nameof(OnLevelFail), lossDelay);
        Darkness.StayFor(lossDelay);
        if (IsOrdinaryLevel)
            Analytics.Instance.LogLevelFailed(UserProfile.CurrentLevel);
    }

    // ---- Playing on ----

    /// <summary>The player has taken the offer: gives the moves and goes on with the level.</summary>
    /// <param name="window">The window of the offer; null if the wheel has replaced it.</param>
    public void GoOnAfterRescue(RescueWay way, SceneObject? window)
    {
        var (board, level) = (Board.Instance!, LevelController.Instance!);
        Settings.CountUp(LevelController.RescuesKey);
        if (UserProfile.PlayedEventName.Length == 0)
            NewestLevelCounts.Add(LevelCounter.TotalSuccessRescue, 1);
        AcceptRescue(way);
        board.GoOn();
        level.GoOnAfterRescue();
        // After AcceptRescue: a window that closes before its offer is taken declines it.
        ScreenStack.Instance.Close(window);
        PlayMusic();
        RestorePanels();
        HintFinder.PauseHints();
        HintFinder.ResumeHints();
    }

    /// <summary>Accepts the offer, once, and gives what it brings.</summary>
    private void AcceptRescue(RescueWay way)
    {
        if (IsRescueDone)
            return;
        IsRescueDone = true;
        CallLater(nameof(ShowPowerPanel), 0.4f);
        if (GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnRescueComplete();
        if (Board.Instance != null)
            Board.Instance.Cascade.End();

        if (way == RescueWay.Coins)
            StartRoutine(AddRescueMoves(MovesForCoins));
        if (way == RescueWay.Clip && !TryOpenReward())
            StartRoutine(AddRescueMoves(MovesForClip));
        if (IsOrdinaryLevel)
            Analytics.Instance.LogRescue(UserProfile.CurrentLevel);
    }

    /// <summary>Gives the player moves at once, and then counts them up one by one at the head of the screen.</summary>
    public IEnumerator<Wait> AddRescueMoves(int count)
    {
        if (IsTimed)
        {
            Board.Instance!.ExtraMoves.Credit(count);
            yield return StartRoutine(movesBadge.Show(count, WindowClosing));
            yield break;
        }

        GoOnWithMoves(count);
        var movesLeft = MovesLeft;
        yield return StartRoutine(movesBadge.Show(count, WindowClosing));
        yield return StartRoutine(CountUpMoves(count, movesLeft));
    }

    /// <summary>Opens a window in which the moves of a clip come out of a box.</summary>
    /// <returns>False if there is no such window: then nobody has given the moves yet.</returns>
    private bool TryOpenReward()
    {
        if (!Templates.Exists("UIScreeens/RewardsCommonPopup"))
            return false;
        var window = ScreenStack.Instance.OpenScreen("RewardsCommonPopup");
        var reward = window == null ? null : window.Get<RewardBoxWindow>();
        if (reward == null)
            return false;
        ScreenStack.Instance.PopScreen();
        Darken();
        StartRoutine(HandOver());
        return true;

        // The board is kept from the player: a swap before the moves have landed would lose the level once more.
        IEnumerator<Wait> HandOver()
        {
            using var hold = Board.Instance!.Busy.For("moves of a clip");
            yield return StartRoutine(reward.ShowMoves());
        }
    }
}
