using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// An attempt at a level begins: makes the player's record of the level if there is none, and notes in it when the
/// level was opened for the first time.
/// </summary>
internal static class AttemptStart
{
    /// <summary>The start time of a record whose level has not been opened yet.</summary>
    private const string NeverStarted = "0";

    internal static void Record(Board board)
    {
        var level = UserProfile.CurrentLevel;
        var eventName = UserProfile.PlayedEventName;
        var isNew = LevelRecords.Find(level, eventName) is null;
        if (isNew)
            LevelRecords.Add(level, eventName);
        // The level editor keeps no records of the levels of events.
        var record = LevelRecords.Find(level, eventName) ?? new LevelRecord { LevelNo = level, Theme = eventName };

        var isFirstStart = isNew || record.StartTime == NeverStarted;
        if (isFirstStart)
            record.StartTime = DateText.Write(Clock.UtcNow);
        // Records of older versions of the game have a time, but no session.
        if (isFirstStart || record.StartSession == 0)
            record.StartSession = SessionManager.Instance.SessionCount;

        // Events count what happens in this attempt. They write into the record how many wins in a row there are.
        board.EventCounts.JoinEvents(record);
        LevelRecords.Update(record, eventName);
    }
}
