namespace Pelloria.Game;

/// <summary>
/// The levels of one event, beside those of the road: the event that the player has entered, or else the season. Such
/// an event is a tournament over five or ten levels ("Level_5", "Level_10") or a season ("Christmas2019"). Its name
/// stands in the records of its levels.
/// </summary>
public static class EventLevels
{
    /// <summary>
    /// What the player has reached in the levels of one event, by level number. Another event's records replace them.
    /// </summary>
    public static List<LevelRecord> Records { get; private set; } = [];

    /// <summary>The newest level that is open in this event.</summary>
    public static int LastUnlocked { get; private set; }

    /// <summary>How many levels this event has.</summary>
    public static int Count { get; private set; } = Seasons.Levels;

    /// <summary>From now on the event levels are those of this event.</summary>
    public static void StartEvent(string eventName, int levelCount)
    {
        Count = levelCount;
        Load(eventName);
    }

    /// <summary>
    /// Reads the records of an event from the file. Whoever has none gets that of level 1. The last record tells which
    /// level is open.
    /// </summary>
    public static void Load(string eventName)
    {
        Records = UserProfile.Instance.Files.EventLevels.Read(eventName);
        if (Records.Count == 0)
            LevelRecords.Add(1, eventName);
        // Those who make levels get no record, not even that of level 1.
        var newestLevel = Records.LastOrDefault()?.LevelNo ?? 1;
        LastUnlocked = Math.Min(newestLevel, Count);
    }

    /// <summary>
    /// The newest level of the event that has a record. A win gives one to the next level, which the player may not
    /// have started. 1 if there is none.
    /// </summary>
    public static int FindNewestOpen(string eventName) =>
        Records
            .Where(record => record.Theme == eventName && record.Status == LevelRecord.Unlocked)
            .Select(record => record.LevelNo)
            .DefaultIfEmpty(1)
            .Max();

    /// <summary>The newest level has been won. Behind the last one there is none to open.</summary>
    public static void UnlockNext() => LastUnlocked = Math.Min(LastUnlocked + 1, Count);

    /// <summary>Opens the levels up to this one, and closes all above it.</summary>
    internal static void UnlockUpTo(int level) => LastUnlocked = level;
}
