using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The offer to play on after a loss: which one opens, and what follows when it has been taken or declined.</summary>
public partial class LevelScreen
{
    /// <summary>Against the clock each is worth <see cref="TimesAndMoves.SecondsPerMove"/>.</summary>
    public const int MovesForCoins = 5;

    /// <summary>Settings key: 1 if no clip is offered after a loss.</summary>
    internal const string NoRescueVideoKey = "watchvideo_gameplay_rescue_pp";

    private const int MovesForVideo = 3, MostCountedRescues = 6;
    private const float MovesStep = 0.12f;

    /// <summary>So long the offer that was taken still hides the middle of the board.</summary>
    private const float WindowClosing = 0.25f;

    /// <summary>The player has played on after a loss: no more clips are offered for moves in this level.</summary>
    private static bool HasBeenRescued => LevelController.Instance != null && LevelController.Instance.RescueCount > 0;

    /// <summary>The offer has been taken or declined.</summary>
    internal bool IsRescueDone { get; private set; }

    /// <summary>An offer to play on has opened and waits for the player's answer.</summary>
    public void BeginRescueOffer() => IsRescueDone = false;

    public void OpenRescueScreen()
    {
        Show(FreeMovesButton, false);
        var hasVideo = AdMobController.Instance.IsAdAvailable()
            && !HasBeenRescued && Settings.GetInt(NoRescueVideoKey) == 0;
        const string withVideo = "RescueScreen-Ad";
        var isOffered = hasVideo && Templates.Exists("UIScreeens/" + withVideo);
        ScreenStack.Instance.OpenScreen(isOffered ? withVideo : ScreenNames.RescueScreen);
        if (GirlCharacter.Instance != null) GirlCharacter.Instance.OnRescue();
    }

    /// <summary>Settles the running offer, once: closing a window that was taken reports it as declined.</summary>
    public void OnGameRescueFinished(bool isRescued, bool hasWatchedVideo, bool isFromSpin)
    {
        if (IsRescueDone) return;
        IsRescueDone = true;
        if (!isRescued)
        {
            const float lossDelay = 0.4f;
            CallLater(nameof(OnLevelFail), lossDelay);
            Darkness.StayFor(lossDelay);
            if (IsOrdinaryLevel) Analytics.Instance.LogLevelFailed(UserProfile.CurrentLevel);
            return;
        }

        CallLater(nameof(ShowPowerPanel), 0.4f);
        if (GirlCharacter.Instance != null) GirlCharacter.Instance.OnRescueComplete();
        var board = Board.Instance;
        if (board != null)
        {
            board.RescueUseCountInLevel = Math.Min(board.RescueUseCountInLevel + 1, MostCountedRescues);
            board.Turn.EndCascade();
        }

        // The wheel grants its own prize.
        if (!isFromSpin && !(hasWatchedVideo && ShowVideoReward()))
            StartRoutine(AddMoves(isFromAd: false, shouldUpdateMoves: true, hasWatchedVideo ? MovesForVideo : MovesForCoins));
        if (IsOrdinaryLevel) Analytics.Instance.LogRescue(UserProfile.CurrentLevel);
    }

    /// <summary>Back to play. The offer is settled before its window closes: closing an open one declines it.</summary>
    /// <param name="window">The offer; null if the wheel has taken its place.</param>
    public void GoOnAfterRescue(bool isFromVideo, bool isFromSpin, SceneObject? window)
    {
        var (board, level) = (Board.Instance!, LevelController.Instance!);
        Settings.CountUp(LevelController.RescuesKey);
        if (UserProfile.PlayedEventName.Length == 0) UserProfile.Instance.AddToCounter(UserProfile.LevelCounter.TotalSuccessRescue, 1);
        OnGameRescueFinished(true, isFromVideo, isFromSpin);
        board.GoOn();
        level.GoOnAfterRescue();
        ScreenStack.Instance.Close(window);
        PlayMusic();
        RestorePanels();
        HintFinder.PauseHints();
        HintFinder.ResumeHints();
    }

    /// <summary>Once the board is free, brings the small gift that is due around the time of a review.</summary>
    public IEnumerator<Wait> BringReviewReward()
    {
        const float pause = 0.5f, whilePowersArePlaced = 4, untilAllLands = 0.8f;
        while (!IsBoardIn) yield return Wait.Frame;
        yield return Wait.Seconds(pause + (LevelController.Instance != null && LevelController.Instance!.CrownPowers.Count > 0 ? whilePowersArePlaced : 0));
        // It covers neither a lesson nor the move that ends one.
        var board = Board.Instance;
        while (board != null && !board.IsWon && (board.CurrentLesson is not null || !InputController.IsInputEnabled)) yield return Wait.Frame;
        if (board == null || board.IsWon || !Internet.IsReachable || LevelController.Instance == null || !LevelStartGift.IsDue) yield break;
        // What the last blast has sent off is still flying. A quick player would go on at once, and there would never be a better moment.
        InputController.Instance.DisableInputFor(untilAllLands);
        yield return Wait.Seconds(untilAllLands);
        if (board != null && !board.IsWon && !board.Goals.AreObjectivesMet()) ScreenStack.Instance.OpenScreen("InGameReviewRewards");
    }

    /// <summary>More moves, counted up one by one once their badge has arrived. They are the player's at once, whatever becomes of the show.</summary>
    public IEnumerator<Wait> AddMoves(bool isFromAd, bool shouldUpdateMoves, int movesCount)
    {
        if (!shouldUpdateMoves) yield break;
        if (IsTimed)
        {
            Board.Instance!.TimesAndMoves.CreditMoves(movesCount);
            yield return StartRoutine(ShowExtraMoves(movesCount, WindowClosing));
            yield break;
        }

        var (board, from) = (Board.Instance, Math.Max(MovesLeft, 0));
        MovesLeft = from + movesCount;
        TotalMoves = Math.Max(TotalMoves, 0) + movesCount;
        yield return StartRoutine(ShowExtraMoves(movesCount, WindowClosing));
        for (var shown = from + 1; shown <= from + movesCount && board != null && MovesText != null; shown++)
        {
            ShowMovesLeft(shown);
            var written = movesWritten;
            MovesText.Object.DoPunchScale(new System.Numerics.Vector3(0.25f), MovesStep);
            yield return Wait.Seconds(MovesStep);
            // A quick player has made a move meanwhile.
            if (written != movesWritten) yield break;
        }
    }

    /// <summary>The window that hands over what a video has paid for; without it the moves come directly.</summary>
    private bool ShowVideoReward()
    {
        if (!Templates.Exists("UIScreeens/RewardsCommonPopup")) return false;
        var window = ScreenStack.Instance.OpenScreen("RewardsCommonPopup");
        var reward = window == null ? null : window.Get<RewardBoxWindow>();
        if (reward == null) return false;
        ScreenStack.Instance.PopScreen();
        Darken();
        StartRoutine(HandOver());
        return true;

        // A swap before they have landed would lose the level once more.
        IEnumerator<Wait> HandOver()
        {
            using var hold = Board.Instance!.Busy.For("moves of a clip");
            yield return StartRoutine(reward.ShowRewardInLevel(GameRewardType.ThreeMove, cell: null, 0, isStripe: false));
        }
    }
}
