using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Notes in the player's record of a level that the level has been opened, and when that was for the first time.
/// </summary>
public partial class LevelReader
{
    /// <summary>The start time of a record whose level has not been opened yet.</summary>
    private const string NeverStarted = "0";

    private void BeginAttempt()
    {
        var profile = UserProfile.Instance;
        var level = UserProfile.CurrentLevel;
        var theme = UserProfile.PlayedEventName;
        var record = profile.GetLevelRecord(level, theme);
        if (record is null)
        {
            profile.AddLevelRecord(level, theme);
            // The level editor keeps no records of special levels.
            record = profile.GetLevelRecord(level, theme) ?? new LevelRecord { LevelNo = level, Theme = theme };
            StartRecord(record);
        }
        else
        {
            if (record.StartTime == NeverStarted)
                StartRecord(record);
            if (record.StartSession == 0)
                record.StartSession = SessionManager.Instance.SessionCount;
        }

        Board.EventCounts.JoinEvents(record);
        profile.UpdateLevelRecord(record, true, theme);
        GhostSweets.ChangeLook();
    }

    private static void StartRecord(LevelRecord record)
    {
        record.StartTime = DateText.Write(Clock.Utc);
        record.StartSession = SessionManager.Instance.SessionCount;
    }
}
