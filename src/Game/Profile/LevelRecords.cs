namespace Pelloria.Game;

/// <summary>
/// Finds and changes the records of what the player has reached in each level. The game reads them from lists; every
/// change here is also written into the player's files, from which the next start reads them. Levels of an event have
/// records of their own: wherever an event's name can be given, an empty one means the levels of the road.
/// </summary>
public static class LevelRecords
{
    /// <summary>Levels of the road that the player has opened, sorted by their number.</summary>
    public static List<LevelRecord> Road { get; private set; } = [];

    private static ProfileFiles Files => UserProfile.Instance.Files;

    public static LevelRecord? Find(int levelNumber, string eventName = "") =>
        eventName.Length == 0
            ? Road.Find(r => r.LevelNo == levelNumber)
            : EventLevels.Records.Find(r => r.LevelNo == levelNumber && r.Theme == eventName);

    private static List<LevelRecord> RecordsOf(string eventName) => eventName.Length == 0 ? Road : EventLevels.Records;

    private static LevelFile FileOf(string eventName) => eventName.Length == 0 ? Files.RoadLevels : Files.EventLevels;

    /// <summary>Reads the records of the road. The player's newest level follows from them.</summary>
    public static void Load()
    {
        Road = Files.RoadLevels.Read(eventName: "");
        if (Road.Count == 0)
            Add(levelNumber: 1);
        UserProfile.SetLastUnlockedLevel(Math.Min(Road[^1].LevelNo, UserProfile.TotalLevels));
        // An episode may join the road while the player is in an event, whose records must stay.
        if (UserProfile.PlayedEventName.Length == 0)
            EventLevels.Load(Seasons.Current);
        Files.EventLevels.Save();
        Files.RoadLevels.Save();
    }

    /// <summary>
    /// Stores a result. Of stars, score, moves left and tries the higher number stays; everything else is replaced.
    /// </summary>
    public static void Update(LevelRecord record, bool savesNow = true, string eventName = "")
    {
        var list = RecordsOf(eventName);
        var old = Find(record.LevelNo, eventName);
        record.Status = LevelRecord.Unlocked;
        if (old is null)
        {
            if (eventName.Length > 0 && LevelTournamentProgress.IsLevelTournament(UserProfile.PlayedEventName))
                record.Theme = UserProfile.PlayedEventName;
            NewLevelRecord.Insert(list, record);
            FileOf(eventName).WriteNew(record, savesNow, eventName);
            return;
        }

        KeepHigherNumbers(record, old);
        record.SocialId = FacebookManager.Instance.MyId;
        list[list.IndexOf(old)] = record;
        FileOf(eventName).Write(record, savesNow, eventName);
    }

    private static void KeepHigherNumbers(LevelRecord record, LevelRecord old)
    {
        record.LevelStar = Math.Max(record.LevelStar, old.LevelStar);
        record.LevelScore = Math.Max(record.LevelScore, old.LevelScore);
        record.RemainingMoves = Math.Max(record.RemainingMoves, old.RemainingMoves);
        record.LevelRetry = Math.Max(record.LevelRetry, old.LevelRetry);
    }

    /// <summary>Makes and stores the record of a level that has none yet.</summary>
    public static void Add(int levelNumber, string eventName = "")
    {
        if (eventName.Length > 0 && GameEditor.IsMakingLevels)
            return;
        var records = RecordsOf(eventName);
        if (records.Exists(r => r.LevelNo == levelNumber))
            return;
        var record = NewLevelRecord.WithStock(levelNumber, eventName);
        NewLevelRecord.Insert(records, record);
        FileOf(eventName).WriteNew(record, savesNow: true, eventName);
    }

    /// <summary>Counts a lost try, in record and file, until the level is won for the first time.</summary>
    public static void CountLostTry(int levelNumber, string eventName)
    {
        if (GameEditor.IsMakingLevels)
            return;
        var file = FileOf(eventName);
        if (file.Find(levelNumber, eventName) is null)
            Add(levelNumber, eventName);
        if (file.Find(levelNumber, eventName) is not { } row)
            return;

        var stored = LevelRecordFormat.Read(row);
        var isWon = stored.LevelScore != 0;
        if (isWon)
            return;
        var lostTries = stored.LevelRetry + 1;
        row.SetAttributeValue(nameof(LevelRecord.LevelRetry), lostTries);
        if (Find(levelNumber, eventName) is { } record)
            record.LevelRetry = lostTries;
        file.Save();
    }

    /// <summary>
    /// Deletes all progress on the road but the open first level, for another account on this device.
    /// </summary>
    public static void DeleteRoad()
    {
        Files.RoadLevels.DeleteAll();
        // The row also notes what coins and powers the player has. The record that the game goes on with does not.
        Files.RoadLevels.WriteNew(NewLevelRecord.WithStock(1, eventName: ""), savesNow: false, eventName: "");
        Road.Clear();
        Road.Add(NewLevelRecord.Empty(1, eventName: ""));
        Files.RoadLevels.Save();
        UserProfile.SetLastUnlockedLevel(Math.Min(1, UserProfile.TotalLevels));
    }
}
