using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends a level. After a loss the player is offered to play on. A win is recorded before the board celebrates it; when
/// the celebration has brought its points, the result opens.
/// </summary>
public partial class LevelController
{
    /// <summary>Settings key: how often the player has played on after a loss, in all levels.</summary>
    internal const string RescuesKey = "TotalRescueCount";

    /// <summary>Settings key: how many levels the player has won after two rescues or more.</summary>
    internal const string MultiRescuesKey = "TotalMultiRescueCount";

    private const float LossBannerTime = 3,
        LossBannerDepth = -700;

    /// <summary>From this many rescues on, a win is counted as one after several.</summary>
    private const int SeveralRescues = 2;

    // ---- Lost ----

    private IEnumerator<Wait> Lose()
    {
        if (Combo.IsTaken && FewerMoves.AreInCurrentLevel)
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
            yield return StartRoutine(Board.Instance.NewStars.WaitUntilLanded());

        var boss = BossAnimations.Instance;
        if (boss != null && boss.Object.Parent is { ActiveInTree: true })
            boss.PlayTriumph();
        yield return StartRoutine(ShowLossBanner());

        // More moves are of no use where none can be made.
        if (Board.Instance != null && Board.Instance.IsLostWithMovesLeft)
            screen.OnLevelFail();
        else
            screen.OpenRescueScreen();
    }

    public IEnumerator<Wait> ShowLossBanner()
    {
        var canvas = GameUIController.Instance.UICanvas;
        var banner = Templates.Load("Prefabs/UIScreeens/GamePlay-Failed")?.Spawn(canvas);
        if (banner != null)
        {
            banner.AnchoredPosition3 = new Vector3(0, 0, LossBannerDepth);
            banner.Position = Board.PlayCentre with { Z = banner.Position.Z };
            WindowPlanes.LiftToOrder(banner, 0);
            GameUIController.Instance.PlayPopupSound();
        }

        if (Board.Instance != null)
            Board.Instance.BossStun.Recover();
        yield return Wait.Seconds(LossBannerTime);
        if (banner != null)
            Destroy(banner);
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
        var record = LevelRecords.Find(level, eventName) ?? NewLevelRecord.WithStock(level, eventName);
        win = new WonLevel(
            record,
            eventName,
            IsFirst: record.LevelScore == 0,
            StarsBefore: record.LevelStar,
            ScoreBefore: record.LevelScore,
            MovesLeft: screen.MovesLeft,
            Blasts: (int)MathF.Ceiling(board.EventCounts.BlastCount),
            Ghosts: board.EventCounts.GhostCount
        )
        {
            HasBeenRescued = RescueCount > 0,
        };
        TakeResult(board, win);

        Settings.SetInt(ComboLossesKey, 0);
        if (win.IsFirst)
        {
            RestartShopCounts();
            CountWinWithoutHelp();
            FillRecord(record, screen);
        }

        if (RescueCount >= SeveralRescues)
            Settings.CountUp(MultiRescuesKey);
        Moments.LevelWon(win);
        if (LifeController.Instance != null)
            LifeController.Instance.AddLives(1);
        LevelRecords.Update(record, savesNow: true, eventName);
    }

    /// <summary>
    /// Notes the stars and points that the board shows now. The player's record keeps the best of all plays.
    /// </summary>
    private static void TakeResult(Board board, WonLevel win)
    {
        // Every win has a star, though the board may not have enough points for it yet.
        win.Stars = Math.Max(board.Score.Stars, 1);
        win.Score = (int)Math.Min(board.Score.Points + (long)board.ClosingSkip.PointsMissed, int.MaxValue);
        win.Record.LevelStar = Math.Max(win.Record.LevelStar, win.Stars);
        win.Record.LevelScore = Math.Max(win.Record.LevelScore, win.Score);
    }

    private IEnumerator<Wait> Win()
    {
        var (board, screen) = (Board.Instance!, LevelScreen.Instance!);
        ClosePausePanel(screen);
        screen.ShowLeagueBox(false);
        screen.ShowGhostBox(false);
        RecordWin();
        AddCelebration(board, win!);
        // A tournament opens its next level itself.
        win!.UnlocksLevel =
            !TournamentManager.Instance.IsInTournament && LevelUnlocking.AdvanceNewest(win.Level, win.EventName);
        WonWindow.TellOf(win);

        board.Outcome.HandOverWin();
        while (Board.Instance != null && Board.Instance.Victory.IsShown)
            yield return Wait.Frame;
        screen.OnLevelComplete(win.Record);
    }

    private static void ClosePausePanel(LevelScreen screen)
    {
        var panel = screen.SettingsPanel == null ? null : screen.SettingsPanel.Get<LevelSettingsPanel>();
        if (panel is { IsOpen: true })
            panel.Close();
    }

    /// <summary>
    /// The celebration has turned the moves that were left into more points since the win was recorded.
    /// </summary>
    private void AddCelebration(Board board, WonLevel won)
    {
        var starsBefore = won.Stars;
        TakeResult(board, won);
        if (won.Stars > starsBefore)
            EventCredits.StarsRose(won, starsBefore);
        if (won.IsHighScore)
            UploadRecord(won.Record);
    }
}
