using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Records a won level before the board celebrates it, and once more when the celebration has brought its points.
/// </summary>
internal sealed class WinRecorder(LevelController level)
{
    /// <summary>Settings key: how often the player has won a level after two rescues or more.</summary>
    internal const string MultiRescuesKey = "TotalMultiRescueCount";

    /// <summary>Null until the win is recorded.</summary>
    private WonLevel? win;

    /// <summary>
    /// Writes down the win, unless that is done: the player's record, what the win counts for, and the life that the
    /// level had cost. All of it is saved together, so that nothing is lost if the player closes the game now.
    /// </summary>
    internal WonLevel Record()
    {
        if (win is not null)
            return win;
        var eventName = UserProfile.PlayedEventName;
        var record = LevelRecords.Find(UserProfile.CurrentLevel, eventName)
            ?? NewLevelRecord.WithInventory(UserProfile.CurrentLevel, eventName);
        // First, as it notes what earlier plays have reached: UpdateResult overwrites that in the record.
        win = DescribeWin(record, eventName);
        UpdateResult(win);
        CountWin(win);
        GameEvents.LevelWon(win);
        RefundLife();
        // Last, as it saves the record with all that these steps have written there.
        LevelRecords.Update(record, eventName);
        return win;
    }

    private void CountWin(WonLevel won)
    {
        ComboOffer.ResetLosses();
        if (won.IsFirst)
            RecordFirstWin(won.Record);
        if (level.RescueCount >= RescueRecord.Several)
            Settings.Increment(MultiRescuesKey);
    }

    private static void RefundLife()
    {
        if (LifeController.Instance != null)
            LifeController.Instance.AddLives(1);
    }

    /// <param name="record">Of the plays before this one.</param>
    private WonLevel DescribeWin(LevelRecord record, string eventName)
    {
        var counts = Board.Instance!.EventCounts;
        return new WonLevel(
            record,
            eventName,
            IsFirst: record.LevelScore == 0,
            StarsBefore: record.LevelStar,
            ScoreBefore: record.LevelScore,
            MovesLeft: LevelScreen.Instance!.MovesLeft,
            Blasts: (int)MathF.Ceiling(counts.BlastCount),
            Ghosts: counts.GhostCount
        )
        {
            HasBeenRescued = level.RescueCount > 0,
        };
    }

    /// <summary>
    /// The celebration has turned the moves that were left into more points since the win was recorded.
    /// </summary>
    internal WonLevel RecordCelebration()
    {
        // A celebration that has failed may not have recorded the win.
        var won = Record();
        var starsBefore = won.Stars;
        UpdateResult(won);
        if (won.Stars > starsBefore)
            EventCredits.OnStarsIncreased(won, starsBefore);
        LevelRecords.Update(won.Record, won.EventName);

        var isUploaded = won.IsHighScore && GameSwitches.IsCloudEnabled && won.EventName.Length == 0;
        if (isUploaded)
            LevelUpload.Update(won.Record);
        return won;
    }

    /// <summary>
    /// Notes the stars and points that the board shows now. The player's record keeps the best of all plays.
    /// </summary>
    private static void UpdateResult(WonLevel won)
    {
        var board = Board.Instance!;
        // Every win has a star, though the board may not have enough points for it yet.
        won.Stars = Math.Max(board.Score.StarsInLevel, 1);
        won.Score = (int)Math.Min(board.Score.Points + (long)board.ClosingSkip.PointsMissed, int.MaxValue);
        won.Record.LevelStar = Math.Max(won.Record.LevelStar, won.Stars);
        won.Record.LevelScore = Math.Max(won.Record.LevelScore, won.Score);
    }

    /// <summary>The record of a level also tells how the player was doing when it was won for the first time.</summary>
    private void RecordFirstWin(LevelRecord record)
    {
        RestartShopCounts();
        level.WinsWithoutClips.CountWin(level.ComboOffer.IsAccepted);
        var screen = LevelScreen.Instance!;
        record.CoinBalance = Wallet.Balance;
        record.FirstWinTime = DateText.Write(Clock.UtcNow);
        record.RemainingMoves = screen.MovesLeft;
        record.EndSession = SessionManager.Instance.SessionCount;
        record.LevelType = screen.LevelForm;
        record.PlayerId = UserProfile.PlayerId;
        record.SocialId = FacebookManager.Instance.MyId;
        RescueRecord.RecordFirstWin(record, level.RescueCount);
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
