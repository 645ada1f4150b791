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

    /// <summary>Where the records of the road are kept, or those of events.</summary>
    private sealed record Storage(List<LevelRecord> Records, LevelFile File);

    private static Storage StorageOf(string eventName) =>
        eventName.Length == 0
            ? new Storage(Road, Files.RoadLevels)
            : new Storage(EventLevels.Records, Files.EventLevels);

    public static LevelRecord? Find(int levelNumber, string eventName = "") =>
        eventName.Length == 0
            ? Road.Find(r => r.LevelNo == levelNumber)
            : EventLevels.Records.Find(r => r.LevelNo == levelNumber && r.Theme == eventName);

    /// <summary>
    /// Reads the records of the road and, unless the player is in an event, those of the season. The player's newest
    /// level follows from them.
    /// </summary>
    public static void Load()
    {
        Road = Files.RoadLevels.Read(eventName: "");
        if (Road.Count == 0)
            Add(levelNumber: 1);
        UserProfile.SetLastUnlockedLevel(Math.Min(Road[^1].LevelNo, UserProfile.TotalLevels));
        // An episode may join the road while the player is in an event, whose records must stay.
        if (UserProfile.PlayedEventName.Length == 0)
            EventLevels.Load(Seasons.Current);
        // If a file was damaged, its older version was read. That takes the place of the damaged one now.
        Files.EventLevels.Save();
        Files.RoadLevels.Save();
    }

    /// <summary>
    /// Stores a result. Of stars, score, moves left and tries the higher number stays; everything else is replaced.
    /// </summary>
    public static void Update(LevelRecord record, string eventName = "")
    {
        record.Status = LevelRecord.Unlocked;
        if (Find(record.LevelNo, eventName) is not { } old)
        {
            AddToListAndFile(record, eventName);
            return;
        }

        KeepHigherNumbers(record, old);
        record.SocialId = FacebookManager.Instance.MyId;
        var (records, file) = StorageOf(eventName);
        records[records.IndexOf(old)] = record;
        file.Write(record, savesNow: true, eventName);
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
        if (Find(levelNumber, eventName) is null)
            AddToListAndFile(NewLevelRecord.WithInventory(levelNumber, eventName), eventName);
    }

    private static void AddToListAndFile(LevelRecord record, string eventName)
    {
        var (records, file) = StorageOf(eventName);
        NewLevelRecord.Insert(records, record);
        file.WriteNew(record, savesNow: true, eventName);
    }

    /// <summary>
    /// Deletes all progress on the road but the open first level, for another account on this device.
    /// </summary>
    public static void DeleteRoad()
    {
        Road.Clear();
        Road.Add(NewLevelRecord.Empty(1, eventName: ""));

        Files.RoadLevels.DeleteAll();
        // The file also notes what coins and powers the player has.
        var firstRow = NewLevelRecord.WithInventory(1, eventName: "");
        Files.RoadLevels.WriteNew(firstRow, savesNow: false, eventName: "");
        Files.RoadLevels.Save();
        UserProfile.SetLastUnlockedLevel(1);
    }
}
