namespace Pelloria.Game;

/// <summary>
/// The levels of the event that the player has entered, beside those of the road. Such an event is a tournament over
/// five or ten levels ("Level_5", "Level_10") or a season ("Christmas2019"). Its name stands in the records of its
/// levels.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>
    /// What the player has reached in the levels of one event, by level number. Another event's records replace them.
    /// </summary>
    public static List<LevelRecord> EventLevelRecords { get; private set; } = [];

    /// <summary>The newest level that is open in this event.</summary>
    public static int LastUnlockedEventLevel { get; private set; }

    /// <summary>How many levels this event has.</summary>
    public static int TotalEventLevels { get; private set; } = LevelsOfSeason(CurrentSeason);

    /// <summary>
    /// The event whose map or level the player sees; empty on the road and in its levels, and while there is no player.
    /// </summary>
    public static string PlayedEventName
    {
        get
        {
            if (Instance == null)
                return "";
            if (LevelScreen.IsSeasonLevel)
                return CurrentSeason;
            var tournaments = TournamentManager.Instance;
            return tournaments.IsInTournament ? tournaments.GetLevelTournamentName() : "";
        }
    }

    /// <summary>From now on the event levels are those of this event.</summary>
    public void BeginEvent(string eventName, int levelCount)
    {
        TotalEventLevels = levelCount;
        LoadEventLevelRecords(eventName);
    }

    /// <summary>
    /// Reads the records of an event from the file. Level 1 always has one, and the last record tells which level is
    /// open.
    /// </summary>
    public void LoadEventLevelRecords(string eventName)
    {
        EventLevelRecords = LevelRows(true)
            .Where(row => LevelRecordFormat.EventOf(row) == eventName && LevelRecordFormat.NumberOf(row) != 0)
            .Select(row => ReadRow(row, eventName))
            .OrderBy(record => record.LevelNo)
            .ToList();
        if (EventLevelRecords.Count == 0)
            AddLevelRecord(1, eventName);
        // Makers of levels get no records.
        var last = EventLevelRecords.Count == 0 ? 1 : EventLevelRecords[^1].LevelNo;
        LastUnlockedEventLevel = Math.Min(last, TotalEventLevels);
    }

    /// <summary>The last level of the event that has been played; 1 before the first.</summary>
    public int GetLastEventLevel(string eventName) =>
        EventLevelRecords
            .Where(record => record.Theme == eventName && record.status == 1)
            .Select(record => record.LevelNo)
            .DefaultIfEmpty(1)
            .Max();

    /// <summary>The newest level has been won. The caller knows that it was not the last one.</summary>
    public static void OpenNextEventLevel() => LastUnlockedEventLevel++;
}
