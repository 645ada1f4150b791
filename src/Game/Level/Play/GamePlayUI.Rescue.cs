using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The offer to play on after a loss: which one opens, and what follows when it has been taken or declined.</summary>
public partial class GamePlayUI
{
    /// <summary>Against the clock each is worth <see cref="TimesAndMoves.SecondsPerMove"/>.</summary>
    public const int MovesForCoins = 5;

    /// <summary>Settings key: 1 if no clip is offered after a loss.</summary>
    internal const string NoRescueVideoKey = "watchvideo_gameplay_rescue_pp";

    private const int MovesForVideo = 3, MostCountedRescues = 6;
    private const float MovesStep = 0.12f;

    /// <summary>So long the offer that was taken still hides the middle of the board.</summary>
    private const float WindowClosing = 0.25f;

    public void OpenRescueScreen()
    {
        Show(freeMovesButton, false);
        var hasVideo = AdMobController.Instance.IsAdAvailable(AdMobController.AdPlacement.Rescue)
            && !HasWatchedVideoInRescue && Settings.GetInt(NoRescueVideoKey) == 0;
        const string withVideo = "RescueScreen-Ad";
        var isOffered = hasVideo && Templates.Exists("UIScreeens/" + withVideo);
        StackManager.instance.SpawnUIScreen(isOffered ? withVideo : ScreenNames.RescueScreen);
        if (Girl_Character.instance != null) Girl_Character.instance.OnRescue(false);
    }

    /// <summary>Settles the running offer, once: closing a window that was taken reports it as declined.</summary>
    public void OnGameRescueFinished(bool rescueStatus, bool HasWatchedVideoAd, bool isFromSpin)
    {
        if (isRescueDone) return;
        isRescueDone = true;
        if (!rescueStatus)
        {
            const float lossDelay = 0.4f;
            CallLater(nameof(OnLevelFail), lossDelay);
            Darkness.StayFor(lossDelay);
            if (IsOrdinaryLevel) Analytics.Instance.LevelFailed(UserProfile.CurrentLevel);
            return;
        }

        CallLater(nameof(ShowPowerPanel), 0.4f);
        if (Girl_Character.instance != null) Girl_Character.instance.OnRescueComplete();
        var board = GamePlay.instance;
        if (board != null)
        {
            board.RescueUseCountInLevel = Math.Min(board.RescueUseCountInLevel + 1, MostCountedRescues);
            board.isAutoMatchOn = false;
        }

        // The wheel grants its own prize.
        if (!isFromSpin && !(HasWatchedVideoAd && ShowVideoReward()))
            StartRoutine(MovesAddAnimation(isFromAd: false, shouldUpdateMoves: true, HasWatchedVideoAd ? MovesForVideo : MovesForCoins));
        if (IsOrdinaryLevel) Analytics.Instance.Rescue_Used(UserProfile.CurrentLevel);
    }

    /// <summary>Back to play. The offer is settled before its window closes: closing an open one declines it.</summary>
    /// <param name="window">The offer; null if the wheel has taken its place.</param>
    public void GoOnAfterRescue(bool isFromVideo, bool isFromSpin, SceneObject? window)
    {
        var (board, level) = (GamePlay.instance!, GameProcess.instance!);
        HasWatchedVideoInRescue = doShowTournamentRescue = true;
        level.isRescueUsed |= isFromSpin;
        level.isRescueUsedCount++;
        Settings.CountUp(GameProcess.RescuesKey);
        if (UserProfile.RunningEvent.Length == 0) UserProfile.instance.UpdateLevelField(UserProfile.UpdatedLevelDataField.TotalSuccessRescue, 1);
        OnGameRescueFinished(true, isFromVideo, isFromSpin);
        board.GoOn();
        level.levelResultCalled = false;
        StackManager.instance.Close(window);
        PlayGamePlayMusic();
        UpdateBottomPanelPosition();
        MatchIndicator.PauseHints();
        MatchIndicator.ResumeHints();
    }

    /// <summary>Once the board is free, brings the small gift that is due around the time of a review.</summary>
    public IEnumerator<Wait> StartInGameRewards()
    {
        const float pause = 0.5f, whilePowersArePlaced = 4, untilAllLands = 0.8f;
        while (!isBoardIn) yield return Wait.Frame;
        yield return Wait.Seconds(pause + (GameProcess.instance != null && GameProcess.instance!.TrophyPowerDetails.Count > 0 ? whilePowersArePlaced : 0));
        // It covers neither a lesson nor the move that ends one.
        var board = GamePlay.instance;
        while (board != null && !board.gameComplete && (board.currentLevelHelpDetails is not null || !InputController.canInput)) yield return Wait.Frame;
        if (board == null || board.gameComplete || !Internet.IsReachable || GameProcess.instance == null || !InGameReviewRewards.IsDue) yield break;
        // What the last blast has sent off is still flying. A quick player would go on at once, and there would never be a better moment.
        InputController.instance.DisableInputForDelay(untilAllLands);
        yield return Wait.Seconds(untilAllLands);
        if (board != null && !board.gameComplete && !board.Goals.AreObjectivesMet()) StackManager.instance.SpawnUIScreen(nameof(InGameReviewRewards));
    }

    /// <summary>More moves, counted up one by one once their badge has arrived. They are the player's at once, whatever becomes of the show.</summary>
    public IEnumerator<Wait> MovesAddAnimation(bool isFromAd, bool shouldUpdateMoves, int movesCount)
    {
        if (!shouldUpdateMoves) yield break;
        if (IsTimed)
        {
            GamePlay.instance!.TimesAndMoves.CreditMoves(movesCount);
            yield return StartRoutine(ShowExtraMoves(movesCount, WindowClosing));
            yield break;
        }

        var (board, from) = (GamePlay.instance, Math.Max(moveCount, 0));
        moveCount = from + movesCount;
        totalMoves = Math.Max(totalMoves, 0) + movesCount;
        yield return StartRoutine(ShowExtraMoves(movesCount, WindowClosing));
        for (var shown = from + 1; shown <= from + movesCount && board != null && txtMoves != null; shown++)
        {
            updateMovesCountText(shown, false);
            var written = movesWritten;
            txtMoves.Object.DoPunchScale(new System.Numerics.Vector3(0.25f), MovesStep);
            yield return Wait.Seconds(MovesStep);
            // A quick player has made a move meanwhile.
            if (written != movesWritten) yield break;
        }
    }

    /// <summary>The window that hands over what a video has paid for; without it the moves come directly.</summary>
    private bool ShowVideoReward()
    {
        if (!Templates.Exists("UIScreeens/RewardsCommonPopup")) return false;
        var window = StackManager.instance.SpawnUIScreen("RewardsCommonPopup");
        var reward = window == null ? null : window.Get<RewardsCommonPopup>();
        if (reward == null) return false;
        StackManager.instance.PopScreeen();
        Darken();
        StartRoutine(HandOver());
        return true;

        // A swap before they have landed would lose the level once more.
        IEnumerator<Wait> HandOver()
        {
            using var hold = GamePlay.instance!.Busy.For("moves of a clip");
            yield return StartRoutine(reward.StartRewardsAnimationForGamePlay(GameRewardType.ThreeMove, b: null, 0, isStripe: false));
        }
    }
}
