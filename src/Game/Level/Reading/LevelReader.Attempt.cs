using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins an attempt at a level: notes in the player's record of it that it has been opened, and when that was for the
/// first time.
/// </summary>
public partial class LevelReader
{
    /// <summary>The start time of a record whose level has not been opened yet.</summary>
    private const string NeverStarted = "0";

    private void BeginAttempt()
    {
        var level = UserProfile.CurrentLevel;
        var eventName = UserProfile.PlayedEventName;
        var isNew = LevelRecords.Find(level, eventName) is null;
        if (isNew)
            LevelRecords.Add(level, eventName);
        // The level editor keeps no records of special levels.
        var record = LevelRecords.Find(level, eventName) ?? new LevelRecord { LevelNo = level, Theme = eventName };

        if (isNew || record.StartTime == NeverStarted)
            StartRecord(record);
        // Records of older versions of the game have no session.
        if (record.StartSession == 0)
            record.StartSession = SessionManager.Instance.SessionCount;

        // Events count what happens in this attempt.
        Board.EventCounts.JoinEvents(record);
        LevelRecords.Update(record, savesNow: true, eventName);
        // Ghosts look different in each attempt.
        GhostSweets.ChangeLook();
    }

    private static void StartRecord(LevelRecord record)
    {
        record.StartTime = DateText.Write(Clock.Utc);
        record.StartSession = SessionManager.Instance.SessionCount;
    }
}
