using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the end of a level brings. A loss shows a banner and offers a rescue. A win is recorded before the board
/// celebrates it; afterwards come the points of the celebration, and the result opens.
/// </summary>
public partial class GameProcess
{
    public const int Lost = 0, Won = 1;

    /// <summary>Settings keys: levels lost in a row in spite of the power combo, and won in a row without help.</summary>
    internal const string ComboLossesKey = "LevelFailedWithComboPower", WinsWithoutVideoKey = "LevelCompletedWithoutRewardedVideo";

    /// <summary>Settings keys: rescues, and levels won after several.</summary>
    internal const string RescuesKey = "TotalRescueCount", MultiRescuesKey = "TotalMultiRescueCount";

    /// <param name="place">Who has noticed the end.</param>
    public IEnumerator<Wait> levelResult(int result, string place) => result == Won ? Win() : Lose();

    // ---- Lost ----

    public IEnumerator<Wait> levelFailedAnim()
    {
        var canvas = GameUIController.instance.UICanvas;
        var banner = Templates.Load("Prefabs/UIScreeens/GamePlay-Failed")?.Spawn(canvas);
        if (banner != null)
        {
            banner.AnchoredPosition3 = new System.Numerics.Vector3(0, 0, -700);
            banner.Position = GamePlay.PlayCentre with { Z = banner.Position.Z };
            StackManager.DrawAbove(banner, 0);
            GameUIController.instance.PlayPopupSound();
        }

        if (GamePlay.instance != null) GamePlay.instance.Boss.Recover();
        yield return Wait.Seconds(3);
        if (banner != null) Destroy(banner);
    }

    private IEnumerator<Wait> Lose()
    {
        if (combopowerused && LevelReader.HasFewerMoves) AddTo(ComboLossesKey);
        GamePlay.instance!.PowerUse.PutArmedBack();
        var screen = GamePlayUI.instance!;
        // The last move has done so already; the clock runs out without one.
        screen.HidePanels();
        MatchIndicator.PauseHints();
        if (GamePlayUI.IsTimed && Girl_Character.instance != null) Girl_Character.instance.OnRescue(false);
        yield return Wait.Frame;
        InputController.instance.DisableInput();
        yield return Wait.Seconds(ClosingSequence.LastBlastTime);
        if (GamePlay.instance != null) yield return StartRoutine(GamePlay.instance!.Score.WaitForStar());
        var boss = BossAnimationController.instance;
        if (boss != null && boss.Object.Parent is { ActiveInTree: true }) boss.OnLevelFailAnimation();
        yield return StartRoutine(levelFailedAnim());

        // More moves are of no use where none can be made.
        if (GamePlay.instance != null && GamePlay.instance!.noMatchCase) screen.OnLevelFail();
        else screen.OpenRescueScreen();
    }

    // ---- Won ----

    private WonLevel? win;

    /// <summary>
    /// Records the win as it stands, once: the record, what it counts for, the life that the level had cost. All of it
    /// goes to disk together.
    /// </summary>
    public void NoteWin()
    {
        if (win is not null) return;
        var (board, screen, profile) = (GamePlay.instance!, GamePlayUI.instance!, UserProfile.instance);
        var (level, eventName) = (UserProfile.CurrentLevel, UserProfile.RunningEvent);
        var record = profile.GetLevelData(level, eventName) ?? profile.NewRecord(level, eventName);
        win = new WonLevel(record, eventName, record.LevelScore == 0, record.LevelStar, record.LevelScore, screen.moveCount,
            (int)MathF.Ceiling(board.EventCounts.TournamentBlastCounter), board.EventCounts.SeasonTournamentCounter);
        TakeResult(board, win);

        screen.isSPLLoaded = false;
        Settings.SetInt(ComboLossesKey, 0);
        if (win.IsFirst) FillRecord(record, screen);
        if (isRescueUsedCount >= 2) AddTo(MultiRescuesKey);
        Moments.LevelWon(win);
        isRescueUsedCount = 0;
        isRescueUsed = false;
        if (LifeController.instance != null) LifeController.instance!.OnLifeRefilled(1);
        profile.UpdateLevelData(record, true, eventName);
    }

    private IEnumerator<Wait> Win()
    {
        var (board, screen) = (GamePlay.instance!, GamePlayUI.instance!);
        ClosePausePanel(screen);
        screen.SetLeagueProgressContainerStatus(false);
        screen.SetGhostCandyProgressContainerStatus(false);
        NoteWin();

        // The moves that were left have brought more meanwhile.
        var starsTold = win!.Stars;
        TakeResult(board, win);
        if (win.Stars > starsTold) EventCredits.StarsRose(win, starsTold);
        TotalLevelScore = win.Score;
        isHighScore = win.Score >= win.ScoreBefore;
        if (isHighScore) UpdateAWSLeveldata(win.Record);
        // Friends are compared by the levels of the road.
        if (win.EventName.Length == 0) FriendsProgress.NoteScore(win.Record);
        // A tournament leads on by itself.
        win.UnlocksLevel = !TournamentManager.Instance.IsTournamentLevelRunning && UserProfile.instance.GoOnAfter(win.Level, win.EventName);
        LevelComplete.win = win;

        board.HandOverWin();
        while (GamePlay.instance != null && GamePlay.instance!.ClosingSequence.IsCelebrating) yield return Wait.Frame;
        screen.OnLevelComplete(win.Record);
    }

    /// <summary>A weaker replay takes nothing away.</summary>
    private static void TakeResult(GamePlay board, WonLevel win)
    {
        // Every win has a star; that of the board still comes with its points.
        win.Stars = Math.Max(board.Score.Stars, 1);
        win.Score = (int)Math.Min(board.Score.Points + (long)board.ClosingSequence.PointsMissed, int.MaxValue);
        win.Record.LevelStar = Math.Max(win.Record.LevelStar, win.Stars);
        win.Record.LevelScore = Math.Max(win.Record.LevelScore, win.Score);
    }

    private void FillRecord(LevelData record, GamePlayUI screen)
    {
        if (UserProfile.GetTotalInAppCount() >= 1)
        {
            Settings.SetInt(UserProfile.LevelShopKey, 0);
            Settings.SetInt(UserProfile.LevelBuysKey, 0);
        }

        CountWinWithoutHelp();
        record.CoinBalance = UserProfile.CurrencyBalance;
        record.CompTime = DateText.Write(Clock.Utc);
        record.RemainingMoves = screen.moveCount;
        record.EndSession = SessionManager.Instance.SessionCount;
        record.LevelType = screen.levelType;
        record.Unique_Id = UserProfile.uniqueId;
        record.FB_Id = FacebookManager.instance.MeId;
        if (isRescueUsedCount < 2) return;
        record.MultipalRescue++;
        record.MaxRescueCount = Math.Max(record.MaxRescueCount, isRescueUsedCount);
    }

    /// <summary>Those who win again and again without help get fewer moves; see the level reader. Only the road counts.</summary>
    private void CountWinWithoutHelp()
    {
        if (UserProfile.RunningEvent.Length > 0) return;
        var remote = FirebaseController.Instance.remoteConfig;
        var range = remote.movesreduce_lvlno_start_end.Split(',');
        // A slip in the remote value must not cost the player the level that has just been won.
        if (range.Length != 2 || !int.TryParse(range[0], CultureInfo.InvariantCulture, out var first)
            || !int.TryParse(range[1], CultureInfo.InvariantCulture, out var last)) return;
        var level = UserProfile.CurrentLevel;
        if (level < first || level > last) return;
        if (combopowerused || (remote.movesreduce_gameplay_othervideo_consider == 1 && othervideowatched)) Settings.SetInt(WinsWithoutVideoKey, 0);
        else AddTo(WinsWithoutVideoKey);
    }

    private static void ClosePausePanel(GamePlayUI screen)
    {
        var panel = screen.SettingsPanel == null ? null : screen.SettingsPanel!.Get<SettingsPanel_GamePlay>();
        if (panel is { isPanelOpen: true }) panel.DeactivateSettingsPanel();
    }

    // ---- Reports ----

    public void UpdateAWSLeveldata(LevelData ld)
    {
        if (Constants.AWSSync && UserProfile.RunningEvent.Length == 0) DataBaseManager.instance.UpdateUserLevelData(ld);
    }

    /// <summary>Writes the attempt at a new level into the history; replays are not kept.</summary>
    public void AnalyticalDataUpdate(bool isComplete)
    {
        var level = UserProfile.CurrentLevel;
        if (UserProfile.RunningEvent.Length > 0 || level < UserProfile.LastUnlokedLevel) return;
        var (history, screen) = (AnalyticalDataController.Instance, GamePlayUI.instance!);
        var newest = UserProfile.instance.GetLevelData(UserProfile.LastUnlokedLevel, "");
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
