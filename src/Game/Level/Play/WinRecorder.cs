using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Records a won level before the board celebrates it, and once more when the celebration has brought its points.
/// </summary>
internal sealed class WinRecorder(LevelController level)
{
    /// <summary>Settings key: how many levels the player has won after two rescues or more.</summary>
    internal const string MultiRescuesKey = "TotalMultiRescueCount";

    private WonLevel? win;

    /// <summary>
    /// Writes down the win, once: the player's record, what the win counts for, and the life that the level had cost.
    /// All of it is saved together, so that nothing is lost if the player closes the game now.
    /// </summary>
    internal WonLevel Record()
    {
        if (win is not null)
            return win;
        var board = Board.Instance!;
        var eventName = UserProfile.PlayedEventName;
        var record = LevelRecords.Find(UserProfile.CurrentLevel, eventName)
            ?? NewLevelRecord.WithStock(UserProfile.CurrentLevel, eventName);
        // In this order: TakeResult writes over what the record says about earlier wins.
        win = Describe(board, record, eventName);
        TakeResult(board, win);

        ComboOffer.ForgetLosses();
        if (win.IsFirst)
            NoteFirstWin(record);
        if (level.RescueCount >= RescueRecord.Several)
            Settings.CountUp(MultiRescuesKey);
        Moments.LevelWon(win);
        if (LifeController.Instance != null)
            LifeController.Instance.AddLives(1);
        LevelRecords.Update(record, savesNow: true, eventName);
        return win;
    }

    /// <param name="record">Still says how the player had done before this win.</param>
    private WonLevel Describe(Board board, LevelRecord record, string eventName) =>
        new(
            record,
            eventName,
            IsFirst: record.LevelScore == 0,
            StarsBefore: record.LevelStar,
            ScoreBefore: record.LevelScore,
            MovesLeft: LevelScreen.Instance!.MovesLeft,
            Blasts: (int)MathF.Ceiling(board.EventCounts.BlastCount),
            Ghosts: board.EventCounts.GhostCount
        )
        {
            HasBeenRescued = level.RescueCount > 0,
        };

    /// <summary>
    /// The celebration has turned the moves that were left into more points since the win was recorded.
    /// </summary>
    internal void AddCelebration(Board board, WonLevel won)
    {
        var starsBefore = won.Stars;
        TakeResult(board, won);
        if (won.Stars > starsBefore)
            EventCredits.StarsRose(won, starsBefore);
        var isUploaded = won.IsHighScore && GameSwitches.IsCloudEnabled && UserProfile.PlayedEventName.Length == 0;
        if (isUploaded)
            LevelUpload.Update(won.Record);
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

    /// <summary>The record of a level also tells how the player was doing when it was won for the first time.</summary>
    private void NoteFirstWin(LevelRecord record)
    {
        RestartShopCounts();
        level.WinsWithoutClips.CountWin(level.ComboOffer.IsTaken);
        var screen = LevelScreen.Instance!;
        record.CoinBalance = Wallet.Balance;
        record.FirstWinTime = DateText.Write(Clock.Utc);
        record.RemainingMoves = screen.MovesLeft;
        record.EndSession = SessionManager.Instance.SessionCount;
        record.LevelType = screen.LevelForm;
        record.PlayerId = UserProfile.PlayerId;
        record.SocialId = FacebookManager.Instance.MyId;
        RescueRecord.NoteFirstWin(record, level.RescueCount);
    }

    /// <summary>
    /// The cloud hears from paying players how often they visit the shop during a level, and buy there. Both are
    /// counted anew with each new level.
    /// </summary>
    private static void RestartShopCounts()
    {
        if (ShopCounts.Purchases < 1)
            return;
        Settings.SetInt(ShopCounts.LevelVisitsKey, 0);
        Settings.SetInt(ShopCounts.LevelPurchasesKey, 0);
    }
}
