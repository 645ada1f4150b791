using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Records the introductory level as won. In all other levels the level controller does that, but this one never tells
/// it that it is won.
/// </summary>
internal static class IntroResult
{
    /// <summary>The player gets all three stars, whatever the score is.</summary>
    internal static void Record(int movesLeft, int points)
    {
        if (UserProfile.Instance == null)
            return;
        var (level, eventName) = (UserProfile.CurrentLevel, UserProfile.PlayedEventName);
        LevelUnlocking.AdvanceNewest(level, eventName);
        var record = LevelRecords.Find(level, eventName) ?? NewLevelRecord.WithInventory(level, eventName);
        // Made before the record changes: it tells others what the player had from this level until now.
        var win = new WonLevel(
            record,
            eventName,
            IsFirst: record.LevelScore == 0,
            StarsBefore: record.LevelStar,
            ScoreBefore: record.LevelScore,
            movesLeft,
            Blasts: 0,
            Ghosts: 0
        )
        {
            Stars = Score.MaxStars,
            Score = points,
        };

        KeepBest(record, movesLeft, points);
        if (win.IsFirst)
            record.FirstWinTime = DateText.Write(Clock.UtcNow);
        GameEvents.LevelWon(win);
        LevelRecords.Update(record, eventName);
    }

    /// <summary>The player may have won this level before, with more points or moves.</summary>
    private static void KeepBest(LevelRecord record, int movesLeft, int points)
    {
        record.LevelStar = Score.MaxStars;
        record.LevelScore = Math.Max(record.LevelScore, points);
        record.RemainingMoves = Math.Max(record.RemainingMoves, movesLeft);
    }
}
