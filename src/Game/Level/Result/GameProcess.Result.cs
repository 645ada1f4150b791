/*
 * Runs the end of a level as a routine, from the last move to the window that follows. Lose plays
 * the banner and then opens the rescue offer, or goes straight to the failed level if no match is
 * possible. Win settles the record first: CompleteFirstTime does what happens once per level,
 * Complete what every win of a stored level needs, and only then is the result shown. The steps
 * share the record, which is changed in place, and isRescueUsedCount, which Complete clears after
 * the others have read it.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the end of a level brings. A loss shows a banner and offers a rescue; a win goes into the player's record, to the
/// running events (GameProcess.Credits.cs) and then to the result.
/// </summary>
public partial class GameProcess
{
    /// <summary>
    /// levelResult tests for Won alone, so any other number is handled as a loss.
    /// </summary>
    public const int Lost = 0, Won = 1;

    private const int GiftEventLevel = 10;
    private const string ComboLossesKey = "LevelFailedWithComboPower", WinsWithoutVideoKey = "LevelCompletedWithoutRewardedVideo";

    /// <param name="place">Who has noticed the end.</param>
    public IEnumerator<Wait> levelResult(int result, string place) => result == Won ? Win() : Lose();

    // ---- Lost ----

    public IEnumerator<Wait> levelFailedAnim()
    {
        var canvas = GameUIController.instance.UICanvas;
        // Without the template there is no banner and no sound, but the counters are still reset
        // and the three seconds still pass.
        var banner = Templates.Load("Prefabs/UIScreeens/GamePlay-Failed")?.Spawn(canvas);
        if (banner != null)
        {
            banner.AnchoredPosition3 = new System.Numerics.Vector3(0, 0, -700);
            StackManager.DrawAbove(banner, 0);
            GameUIController.instance.PlayPopupSound();
        }

        if (GamePlay.instance != null)
        {
            GamePlay.instance!.TotalReducedMoleHealth = 0;
            GamePlay.instance!.stunnedMove = 0;
        }

        yield return Wait.Seconds(3);
        if (banner != null) Destroy(banner);
    }

    private IEnumerator<Wait> Lose()
    {
        // Counts a loss only if the combo power was used and the level's own setting, such as
        // 12_ReducedMoves, is at least 1. Win sets the count back to 0, so it holds such losses
        // since the last win.
        if (combopowerused && Settings.GetInt(UserProfile.CurrentLevel.ToString(CultureInfo.InvariantCulture) + "_ReducedMoves") >= 1)
            AddTo(ComboLossesKey);
        yield return Wait.Frame;
        InputController.instance.DisableInput();
        var boss = BossAnimationController.instance;
        if (boss != null && boss.Object.Parent is { ActiveInTree: true }) boss.OnLevelFailAnimation();
        // The banner has its time before anything else opens, as both ways on from here replace it
        // on the screen.
        yield return StartRoutine(levelFailedAnim());

        var screen = GamePlayUI.instance!;
        // More moves are of no use where none can be made.
        if (GamePlay.instance != null && GamePlay.instance!.noMatchCase) screen.OnLevelFail();
        else screen.OpenRescueScreen();
    }

    // ---- Won ----

    private IEnumerator<Wait> Win()
    {
        var (board, screen, profile) = (GamePlay.instance!, GamePlayUI.instance!, UserProfile.instance);
        var (level, eventName) = (UserProfile.CurrentLevel, GamePlayUI.EventName);
        Settings.SetInt(ComboLossesKey, 0);
        ClosePausePanel(screen);
        screen.SetLeagueProgressContainerStatus(false);
        screen.SetGhostCandyProgressContainerStatus(false);

        // A win is worth one star at least, so 0 becomes 1 before the stars go into the record or
        // the credits.
        board.starsInLevel = Math.Max(board.starsInLevel, 1);
        var (stars, score) = (board.starsInLevel, board.levelScore + (board.skipedLevelCompleteProcess ? board.levelScoreIfSkip : 0));
        var stored = profile.GetLevelData(level, eventName);
        screen.isSPLLoaded = false;
        var record = stored ?? NewRecord(stars, score, eventName);
        // A record made just now already holds this result, so it is only sent. First-win credits
        // and Complete are for stored records.
        if (stored is null) SendFirstRecord(record, eventName);
        else
        {
            // The record is the profile's own: whether this is the first win must be known before anything is written.
            if (stored.LevelScore == 0) CompleteFirstTime(stored, stars, score, eventName);
            // Also follows CompleteFirstTime. The record then holds this very score and these
            // stars, so CreditMoreStars isn't reached and the stars aren't credited twice.
            Complete(stored, stars, score, eventName);
        }

        // Everything is recorded by now. The wait only holds back the result until the victory
        // animation ends or the board is gone.
        board.gameComplete = false;
        while (GamePlay.instance != null && GamePlay.instance!.isVictoryAnimRunning) yield return Wait.Frame;
        screen.OnLevelComplete(record);
    }

    private static LevelData NewRecord(int stars, int score, string eventName) => new()
    {
        EpisodeNumber = UserProfile.instance.GetEpisodeNumberFromLevelNumber(UserProfile.CurrentLevel, eventName),
        Unique_Id = UserProfile.uniqueId,
        FB_Id = FacebookManager.instance.MeId,
        LevelNo = UserProfile.CurrentLevel,
        LevelScore = score,
        LevelStar = stars,
        RemainingMoves = GamePlayUI.instance!.moveCount,
    };

    private void SendFirstRecord(LevelData record, string eventName)
    {
        // Levels of an event are not sent, nor is anything while syncing is off.
        if (eventName.Length > 0 || !Constants.AWSSync) return;
        record.StartTime = "0";
        record.CompTime = DateText.Write(Clock.Utc);
        record.EndSession = SessionManager.Instance.SessionCount;
        record.LevelType = GamePlayUI.instance!.levelType;
        record.TotalSuccessRescue = isRescueUsedCount;
        // One rescue leaves both fields alone; three give a maximum of 3 and mark one win with
        // several rescues.
        if (isRescueUsedCount >= 2) (record.MaxRescueCount, record.MultipalRescue) = (isRescueUsedCount, 1);
        UpdateAWSLeveldata(record);
        isRescueUsedCount = 0;
    }

    private void CompleteFirstTime(LevelData record, int stars, int score, string eventName)
    {
        if (UserProfile.GetTotalInAppCount() >= 1)
        {
            Settings.SetInt("LevelShopCount", 0);
            Settings.SetInt("LevelPurchaseCount", 0);
        }

        CountWinWithoutHelp();
        // Has to come before UpdateLevelData below, because it may write the trophy fields into
        // the same record.
        CreditFirstWin(record, stars, eventName);

        var screen = GamePlayUI.instance!;
        record.CoinBalance = UserProfile.CurrencyBalance;
        record.CompTime = DateText.Write(Clock.Utc);
        record.RemainingMoves = screen.moveCount;
        record.EndSession = SessionManager.Instance.SessionCount;
        record.LevelType = screen.levelType;
        record.LevelStar = stars;
        record.Unique_Id = UserProfile.uniqueId;
        record.LevelScore = score;
        record.FB_Id = FacebookManager.instance.MeId;
        // The highest count is kept: 2 in the record and 3 now give 3, while 4 in the record stays
        // 4. The count isn't cleared yet, as AnalyticalDataUpdate and Complete still read it.
        if (isRescueUsedCount >= 2)
        {
            record.MultipalRescue++;
            record.MaxRescueCount = Math.Max(record.MaxRescueCount, isRescueUsedCount);
        }

        UserProfile.instance.UpdateLevelData(record, true, eventName);
        UpdateAWSLeveldata(record);
        AnalyticalDataUpdate(true);
        if (record.LevelNo == GiftEventLevel) StartGiftEvent();
        LookForNewEpisodes(eventName);
    }

    private void Complete(LevelData record, int stars, int score, string eventName)
    {
        if (isRescueUsedCount >= 2)
        {
            isRescueUsedCount = 0;
            AddTo("TotalMultiRescueCount");
        }

        isRescueUsed = false;
        TotalLevelScore = score;
        // An equal score passes too, which is how a first win gets here after its score has been
        // written. A lower one leaves the stored score as it is.
        if (score >= record.LevelScore)
        {
            isHighScore = true;
            record.LevelScore = score;
            if (eventName.Length == 0)
            {
                // Compares with the stars from before this win, so it must stay ahead of the line
                // that raises LevelStar.
                if (record.LevelStar < stars) CreditMoreStars(record, stars);
                UpdateAWSLeveldata(record);
            }
        }

        // A weaker replay takes no stars away.
        record.LevelStar = Math.Max(record.LevelStar, stars);
        ShowToFriends(record);
    }

    /// <summary>Those who win again and again without help get fewer moves; see the level reader.</summary>
    private void CountWinWithoutHelp()
    {
        var remote = FirebaseController.Instance.remoteConfig;
        // Expects two whole numbers such as "20,60". Both ends belong to the range: levels 20 and
        // 60 count, 61 doesn't.
        var range = remote.movesreduce_lvlno_start_end.Split(',');
        // A slip in the remote value must not cost the player the level that has just been won.
        if (range.Length != 2 || !int.TryParse(range[0], CultureInfo.InvariantCulture, out var first)
            || !int.TryParse(range[1], CultureInfo.InvariantCulture, out var last)) return;
        var level = UserProfile.CurrentLevel;
        // Outside the range the row of wins is neither continued nor broken.
        if (level < first || level > last) return;
        // The combo power breaks the row in any case, another video only if the remote setting is
        // 1.
        if (combopowerused || (remote.movesreduce_gameplay_othervideo_consider == 1 && othervideowatched)) Settings.SetInt(WinsWithoutVideoKey, 0);
        else AddTo(WinsWithoutVideoKey);
    }

    private static void LookForNewEpisodes(string eventName)
    {
        const int levelsLeft = 20;
        var cloud = DataBaseManager.instance;
        // Asks at one level only, not from there on: with 300 levels in all, that is level 280.
        // The flag on the cloud keeps a replay of it from asking again once it is set.
        if (eventName.Length == 0 && UserProfile.TotalLevels - UserProfile.CurrentLevel == levelsLeft && Constants.AWSSync
            && !cloud.CheckedForRuntimeEpisodeData && UserProfile.instance.isInternetAvailable())
            cloud.CheckForUnlockedLevelAndEpsiodeSync();
    }

    private static void ShowToFriends(LevelData record)
    {
        var social = FacebookManager.instance;
        var own = social.lstFriendsLevelData.Find(one => one.FB_Id == social.MeId && one.LevelNo == UserProfile.CurrentLevel);
        // The entry is found by player and level and changed in place, so a replay doesn't add a
        // second one.
        if (own is not null) own.LevelScore = record.LevelScore;
        else social.lstFriendsLevelData.Add(new FriendsLevelData(social.MeId, UserProfile.CurrentLevel, record.LevelScore, UserProfile.uniqueId));
    }

    private static void ClosePausePanel(GamePlayUI screen)
    {
        var panel = screen.SettingsPanel == null ? null : screen.SettingsPanel!.Get<SettingsPanel_GamePlay>();
        // The pattern also fails for null, so a missing panel ends here just like a closed one.
        if (panel is not { isPanelOpen: true }) return;
        panel.DeactivateSettingsPanel();
        screen.isGamePaused = true;
    }

    // ---- Reports ----

    public void UpdateAWSLeveldata(LevelData ld)
    {
        // The check sits here so that callers can pass any record without looking at the event
        // themselves.
        if (Constants.AWSSync && GamePlayUI.EventName.Length == 0) DataBaseManager.instance.UpdateUserLevelData(ld);
    }

    /// <summary>Writes the attempt at a new level into the history; replays are not kept.</summary>
    public void AnalyticalDataUpdate(bool isComplete)
    {
        var level = UserProfile.CurrentLevel;
        if (GamePlayUI.EventName.Length > 0 || level < UserProfile.LastUnlokedLevel) return;
        var (history, screen) = (AnalyticalDataController.Instance, GamePlayUI.instance!);
        // Can be null, in which case the powers are written as 0.
        var newest = UserProfile.instance.GetLevelData(UserProfile.LastUnlokedLevel, "");
        // A loss reports no moves left and counts itself as a retry: with 2 in the history, a loss
        // writes 3 and a win writes 2.
        history.CurrentLevelData = new AnalyticalLevelData
        {
            levelNo = level,
            totalMove = screen.totalMoves,
            remainingMove = isComplete ? screen.moveCount : 0,
            totalRescueCount = isRescueUsedCount,
            usedPowerCount = newest is null ? 0 : newest.TotalUsedInGamePower,
            usedBoostPowerCount = newest is null ? 0 : newest.TotalUsedBoostPower,
            Status = isComplete,
            CoinBalance = UserProfile.CurrencyBalance,
            retryCount = history.GetLevelRetryCount(level) + (isComplete ? 0 : 1),
        };
        history.SaveData(isComplete);
    }

    private static void AddTo(string key, int count = 1) => Settings.SetInt(key, Settings.GetInt(key) + count);
}
