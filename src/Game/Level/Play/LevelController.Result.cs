using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the end of a level brings. A loss shows a banner and offers a rescue. A win is recorded before the board
/// celebrates it; afterwards come the points of the celebration, and the result opens.
/// </summary>
public partial class LevelController
{
    public const int Lost = 0, Won = 1;

    /// <summary>Settings keys: levels lost in a row in spite of the power combo, and won in a row without help.</summary>
    internal const string ComboLossesKey = "LevelFailedWithComboPower", WinsWithoutVideoKey = "LevelCompletedWithoutRewardedVideo";

    /// <summary>Settings keys: rescues, and levels won after several.</summary>
    internal const string RescuesKey = "TotalRescueCount", MultiRescuesKey = "TotalMultiRescueCount";

    /// <param name="place">Who has noticed the end.</param>
    public IEnumerator<Wait> EndLevel(int result, string place) => result == Won ? Win() : Lose();

    // ---- Lost ----

    public IEnumerator<Wait> ShowLossBanner()
    {
        var canvas = GameUIController.Instance.UICanvas;
        var banner = Templates.Load("Prefabs/UIScreeens/GamePlay-Failed")?.Spawn(canvas);
        if (banner != null)
        {
            banner.AnchoredPosition3 = new System.Numerics.Vector3(0, 0, -700);
            banner.Position = Board.PlayCentre with { Z = banner.Position.Z };
            ScreenStack.DrawAbove(banner, 0);
            GameUIController.Instance.PlayPopupSound();
        }

        if (Board.Instance != null) Board.Instance.Boss.Recover();
        yield return Wait.Seconds(3);
        if (banner != null) Destroy(banner);
    }

    private IEnumerator<Wait> Lose()
    {
        if (Combo.IsTaken && LevelReader.HasFewerMoves) AddTo(ComboLossesKey);
        Board.Instance!.PowerUse.PutArmedBack();
        var screen = LevelScreen.Instance!;
        // The last move has done so already; the clock runs out without one.
        screen.HidePanels();
        HintFinder.PauseHints();
        if (LevelScreen.IsTimed && GirlCharacter.Instance != null) GirlCharacter.Instance.OnRescue();
        yield return Wait.Frame;
        InputController.Instance.DisableInput();
        yield return Wait.Seconds(ClosingSequence.LastBlastTime);
        if (Board.Instance != null) yield return StartRoutine(Board.Instance!.Score.WaitForStar());
        var boss = BossAnimations.Instance;
        if (boss != null && boss.Object.Parent is { ActiveInTree: true }) boss.PlayTriumph();
        yield return StartRoutine(ShowLossBanner());

        // More moves are of no use where none can be made.
        if (Board.Instance != null && Board.Instance!.IsLostWithMovesLeft) screen.OnLevelFail();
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
        var (board, screen, profile) = (Board.Instance!, LevelScreen.Instance!, UserProfile.Instance);
        var (level, eventName) = (UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        var record = profile.GetLevelRecord(level, eventName) ?? profile.NewRecord(level, eventName);
        win = new WonLevel(record, eventName, record.LevelScore == 0, record.LevelStar, record.LevelScore, screen.MovesLeft,
            (int)MathF.Ceiling(board.EventCounts.BlastCount), board.EventCounts.GhostCount)
        {
            HasBeenRescued = RescueCount > 0,
        };
        TakeResult(board, win);

        Settings.SetInt(ComboLossesKey, 0);
        if (win.IsFirst) FillRecord(record, screen);
        if (RescueCount >= 2) AddTo(MultiRescuesKey);
        Moments.LevelWon(win);
        if (LifeController.Instance != null) LifeController.Instance!.AddLives(1);
        profile.UpdateLevelRecord(record, true, eventName);
    }

    private IEnumerator<Wait> Win()
    {
        var (board, screen) = (Board.Instance!, LevelScreen.Instance!);
        ClosePausePanel(screen);
        screen.ShowLeagueBox(false);
        screen.ShowGhostBox(false);
        NoteWin();

        // The moves that were left have brought more meanwhile.
        var starsTold = win!.Stars;
        TakeResult(board, win);
        if (win.Stars > starsTold) EventCredits.StarsRose(win, starsTold);
        if (win.IsHighScore) UploadRecord(win.Record);
        // A tournament leads on by itself.
        win.UnlocksLevel = !TournamentManager.Instance.IsInTournament && UserProfile.Instance.GoOnAfter(win.Level, win.EventName);
        WonWindow.TellOf(win);

        board.Outcome.HandOverWin();
        while (Board.Instance != null && Board.Instance!.ClosingSequence.IsCelebrating) yield return Wait.Frame;
        screen.OnLevelComplete(win.Record);
    }

    /// <summary>A weaker replay takes nothing away.</summary>
    private static void TakeResult(Board board, WonLevel win)
    {
        // Every win has a star; that of the board still comes with its points.
        win.Stars = Math.Max(board.Score.Stars, 1);
        win.Score = (int)Math.Min(board.Score.Points + (long)board.ClosingSequence.PointsMissed, int.MaxValue);
        win.Record.LevelStar = Math.Max(win.Record.LevelStar, win.Stars);
        win.Record.LevelScore = Math.Max(win.Record.LevelScore, win.Score);
    }

    private void FillRecord(LevelRecord record, LevelScreen screen)
    {
        if (UserProfile.GetPurchaseCount() >= 1)
        {
            Settings.SetInt(UserProfile.LevelShopKey, 0);
            Settings.SetInt(UserProfile.LevelBuysKey, 0);
        }

        CountWinWithoutHelp();
        record.CoinBalance = UserProfile.CoinBalance;
        record.CompTime = DateText.Write(Clock.Utc);
        record.RemainingMoves = screen.MovesLeft;
        record.EndSession = SessionManager.Instance.SessionCount;
        record.LevelType = screen.LevelForm;
        record.Unique_Id = UserProfile.PlayerId;
        record.FB_Id = FacebookManager.Instance.MyId;
        if (RescueCount < 2) return;
        record.MultipalRescue++;
        record.MaxRescueCount = Math.Max(record.MaxRescueCount, RescueCount);
    }

    // ---- Help from videos ----

    /// <summary>Another video has helped since the last rescue by a video.</summary>
    private bool isOtherVideoWatched;

    /// <summary>A video has brought moves, a power or a boost.</summary>
    internal void NoteVideoHelp() => isOtherVideoWatched = true;

    /// <summary>A video has rescued the level. It is no help that counts, nor are those before it.</summary>
    internal void NoteVideoRescue() => isOtherVideoWatched = false;

    /// <summary>Those who win again and again without help get fewer moves; see the level reader. Only the road counts.</summary>
    private void CountWinWithoutHelp()
    {
        if (UserProfile.PlayedEventName.Length > 0) return;
        var remote = FirebaseController.Instance.Config;
        var range = remote.movesreduce_lvlno_start_end.Split(',');
        // A slip in the remote value must not cost the player the level that has just been won.
        if (range.Length != 2 || !int.TryParse(range[0], CultureInfo.InvariantCulture, out var first)
            || !int.TryParse(range[1], CultureInfo.InvariantCulture, out var last)) return;
        var level = UserProfile.CurrentLevel;
        if (level < first || level > last) return;
        if (Combo.IsTaken || (remote.movesreduce_gameplay_othervideo_consider == 1 && isOtherVideoWatched)) Settings.SetInt(WinsWithoutVideoKey, 0);
        else AddTo(WinsWithoutVideoKey);
    }

    private static void ClosePausePanel(LevelScreen screen)
    {
        var panel = screen.SettingsPanel == null ? null : screen.SettingsPanel!.Get<LevelSettingsPanel>();
        if (panel is { IsOpen: true }) panel.Close();
    }

    // ---- Reports ----

    public void UploadRecord(LevelRecord record)
    {
        if (Constants.IsCloudEnabled && UserProfile.PlayedEventName.Length == 0) CloudGateway.Instance.UpdateLevel(record);
    }

    /// <summary>Writes the attempt at a new level into the history; replays are not kept.</summary>
    public void NoteAttempt(bool isComplete)
    {
        var level = UserProfile.CurrentLevel;
        if (UserProfile.PlayedEventName.Length > 0 || level < UserProfile.LastUnlockedLevel) return;
        var (history, screen) = (AttemptHistory.Instance, LevelScreen.Instance!);
        var newest = UserProfile.Instance.GetLevelRecord(UserProfile.LastUnlockedLevel, "");
        history.Add(new LevelAttempt
        {
            LevelNumber = level,
            TotalMoves = screen.TotalMoves,
            RemainingMoves = isComplete ? screen.MovesLeft : 0,
            RescueCount = RescueCount,
            UsedPowerCount = newest is null ? 0 : newest.TotalUsedInGamePower,
            UsedBoostCount = newest is null ? 0 : newest.TotalUsedBoostPower,
            IsWon = isComplete,
            CoinBalance = UserProfile.CoinBalance,
            RetryCount = history.GetRetryCount(level) + (isComplete ? 0 : 1),
        });
    }

    private static void AddTo(string key, int count = 1) => Settings.SetInt(key, Settings.GetInt(key) + count);
}
