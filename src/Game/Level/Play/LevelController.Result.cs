using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends a level. After a loss the player is offered to play on. A win is recorded before the board celebrates it; when
/// the celebration has brought its points, the result opens.
/// </summary>
public partial class LevelController
{
    /// <summary>
    /// Settings key: how many levels the player has lost since the last win, although a clip had brought moves and
    /// strikes.
    /// </summary>
    internal const string ComboLossesKey = "LevelFailedWithComboPower";

    /// <summary>Settings key: how many levels the player has won in a row without help from clips.</summary>
    internal const string WinsWithoutVideoKey = "LevelCompletedWithoutRewardedVideo";

    /// <summary>Settings key: how often the player has played on after a loss, in all levels.</summary>
    internal const string RescuesKey = "TotalRescueCount";

    /// <summary>Settings key: how many levels the player has won after two rescues or more.</summary>
    internal const string MultiRescuesKey = "TotalMultiRescueCount";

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

        if (Board.Instance != null)
            Board.Instance.Boss.Recover();
        yield return Wait.Seconds(3);
        if (banner != null)
            Destroy(banner);
    }

    private IEnumerator<Wait> Lose()
    {
        if (Combo.IsTaken && LevelReader.HasFewerMoves)
            Settings.CountUp(ComboLossesKey);
        Board.Instance!.PowerUse.PutArmedBack();
        var screen = LevelScreen.Instance!;
        // The last move has hidden them already. In a level against the clock there was none.
        screen.HidePanels();
        HintFinder.PauseHints();
        if (LevelScreen.IsTimed && GirlCharacter.Instance != null)
            GirlCharacter.Instance.OnRescue();
        yield return Wait.Frame;
        InputController.Instance.DisableInput();
        yield return Wait.Seconds(ClosingSequence.LastBlastTime);
        if (Board.Instance != null)
            yield return StartRoutine(Board.Instance!.Score.WaitForStar());
        var boss = BossAnimations.Instance;
        if (boss != null && boss.Object.Parent is { ActiveInTree: true })
            boss.PlayTriumph();
        yield return StartRoutine(ShowLossBanner());

        // More moves are of no use where none can be made.
        if (Board.Instance != null && Board.Instance!.IsLostWithMovesLeft)
            screen.OnLevelFail();
        else
            screen.OpenRescueScreen();
    }

    // ---- Won ----

    /// <summary>Null until the level is won.</summary>
    private WonLevel? win;

    /// <summary>
    /// Records a win before it is celebrated, once: the player's record, what the win counts for, and the life that the
    /// level had cost. All of it is saved together, so that nothing is lost if the player closes the game now.
    /// </summary>
    public void RecordWin()
    {
        if (win is not null)
            return;
        var (board, screen, profile) = (Board.Instance!, LevelScreen.Instance!, UserProfile.Instance);
        var (level, eventName) = (UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        var record = profile.GetLevelRecord(level, eventName) ?? profile.NewRecord(level, eventName);
        win = new WonLevel(
            record,
            eventName,
            record.LevelScore == 0,
            record.LevelStar,
            record.LevelScore,
            screen.MovesLeft,
            (int)MathF.Ceiling(board.EventCounts.BlastCount),
            board.EventCounts.GhostCount
        )
        {
            HasBeenRescued = RescueCount > 0,
        };
        TakeResult(board, win);

        Settings.SetInt(ComboLossesKey, 0);
        if (win.IsFirst)
            FillRecord(record, screen);
        if (RescueCount >= 2)
            Settings.CountUp(MultiRescuesKey);
        Moments.LevelWon(win);
        if (LifeController.Instance != null)
            LifeController.Instance!.AddLives(1);
        profile.UpdateLevelRecord(record, savesNow: true, eventName);
    }

    private IEnumerator<Wait> Win()
    {
        var (board, screen) = (Board.Instance!, LevelScreen.Instance!);
        ClosePausePanel(screen);
        screen.ShowLeagueBox(false);
        screen.ShowGhostBox(false);
        RecordWin();

        // The celebration has turned the moves that were left into more points since the win was recorded.
        var starsTold = win!.Stars;
        TakeResult(board, win);
        if (win.Stars > starsTold)
            EventCredits.StarsRose(win, starsTold);
        if (win.IsHighScore)
            UploadRecord(win.Record);
        // A tournament opens its next level itself.
        win.UnlocksLevel =
            !TournamentManager.Instance.IsInTournament && UserProfile.Instance.GoOnAfter(win.Level, win.EventName);
        WonWindow.TellOf(win);

        board.Outcome.HandOverWin();
        while (Board.Instance != null && Board.Instance!.ClosingSequence.IsCelebrating)
            yield return Wait.Frame;
        screen.OnLevelComplete(win.Record);
    }

    /// <summary>
    /// Notes the stars and points that the board shows now. The player's record keeps the best of all plays.
    /// </summary>
    private static void TakeResult(Board board, WonLevel win)
    {
        // Every win has a star, though the board may not have enough points for it yet.
        win.Stars = Math.Max(board.Score.Stars, 1);
        win.Score = (int)Math.Min(board.Score.Points + (long)board.ClosingSequence.PointsMissed, int.MaxValue);
        win.Record.LevelStar = Math.Max(win.Record.LevelStar, win.Stars);
        win.Record.LevelScore = Math.Max(win.Record.LevelScore, win.Score);
    }

    /// <summary>Writes down how the player was doing at the first win of a level.</summary>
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
        if (RescueCount < 2)
            return;
        record.MultipalRescue++;
        record.MaxRescueCount = Math.Max(record.MaxRescueCount, RescueCount);
    }

    // ---- Help from clips ----

    /// <summary>A clip has helped the player to win this level.</summary>
    private bool hasClipHelped;

    /// <summary>A clip has brought moves, a power or a boost.</summary>
    internal void NoteVideoHelp() => hasClipHelped = true;

    /// <summary>
    /// A clip has let the player go on after a loss. It does not count as help, nor does any clip before the loss.
    /// </summary>
    internal void NoteVideoRescue() => hasClipHelped = false;

    /// <summary>
    /// The level reader gives fewer moves to players who win again and again without help. Only levels of the road
    /// count.
    /// </summary>
    private void CountWinWithoutHelp()
    {
        if (UserProfile.PlayedEventName.Length > 0)
            return;
        var remote = FirebaseController.Instance.Config;
        var range = remote.LevelsWithFewerMoves.Split(',');
        // A slip in the remote value must not cost the player the level that has just been won.
        if (
            range.Length != 2
            || !int.TryParse(range[0], CultureInfo.InvariantCulture, out var first)
            || !int.TryParse(range[1], CultureInfo.InvariantCulture, out var last)
        )
            return;
        var level = UserProfile.CurrentLevel;
        if (level < first || level > last)
            return;
        var doClipsCount = remote.OtherClipsCountSwitch == 1;
        var wasHelped = Combo.IsTaken || (doClipsCount && hasClipHelped);
        if (wasHelped)
            Settings.SetInt(WinsWithoutVideoKey, 0);
        else
            Settings.CountUp(WinsWithoutVideoKey);
    }

    private static void ClosePausePanel(LevelScreen screen)
    {
        var panel = screen.SettingsPanel == null ? null : screen.SettingsPanel!.Get<LevelSettingsPanel>();
        if (panel is { IsOpen: true })
            panel.Close();
    }

    // ---- Reports ----

    public void UploadRecord(LevelRecord record)
    {
        if (Constants.IsCloudEnabled && UserProfile.PlayedEventName.Length == 0)
            CloudGateway.Instance.UpdateLevel(record);
    }

    /// <summary>Adds this play to the history of attempts, if the level is the player's newest one.</summary>
    public void NoteAttempt(bool isComplete)
    {
        var level = UserProfile.CurrentLevel;
        if (UserProfile.PlayedEventName.Length > 0 || level < UserProfile.LastUnlockedLevel)
            return;
        var (history, screen) = (AttemptHistory.Instance, LevelScreen.Instance!);
        var newest = UserProfile.Instance.GetLevelRecord(UserProfile.LastUnlockedLevel, "");
        history.Add(
            new LevelAttempt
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
            }
        );
    }
}
