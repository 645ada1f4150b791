using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Makes and changes the records of what the player has reached in each level. Levels of an event have records of their
/// own: wherever an event's name can be given, an empty one means the levels of the road. <c>UserProfile.LevelFile</c>
/// writes the records into the files.
/// </summary>
public sealed partial class UserProfile
{
    public LevelRecord? GetLevelRecord(int levelNumber, string eventName = "") =>
        eventName.Length == 0
            ? LevelRecords.Find(r => r.LevelNo == levelNumber)
            : EventLevelRecords.Find(r => r.LevelNo == levelNumber && r.Theme == eventName);

    /// <summary>
    /// Stores a result. Of stars, score, moves left and tries the higher number stays; everything else is replaced.
    /// </summary>
    public void UpdateLevelRecord(LevelRecord record, bool savesNow = true, string eventName = "")
    {
        var list = eventName.Length == 0 ? LevelRecords : EventLevelRecords;
        var old = GetLevelRecord(record.LevelNo, eventName);
        if (old is null)
        {
            record.status = 1;
            if (eventName.Length > 0 && IsRoundsEvent(PlayedEventName))
                record.Theme = PlayedEventName;
            Insert(list, record);
            StoreNewRecord(record, savesNow, eventName);
            return;
        }

        KeepHigherNumbers(record, old);
        record.FB_Id = FacebookManager.Instance.MyId;
        record.status = 1;
        list[list.IndexOf(old)] = record;
        StoreRecord(record, savesNow, eventName);
    }

    private static void KeepHigherNumbers(LevelRecord record, LevelRecord old)
    {
        record.LevelStar = Math.Max(record.LevelStar, old.LevelStar);
        record.LevelScore = Math.Max(record.LevelScore, old.LevelScore);
        record.RemainingMoves = Math.Max(record.RemainingMoves, old.RemainingMoves);
        record.LevelRetry = Math.Max(record.LevelRetry, old.LevelRetry);
    }

    /// <summary>Makes and stores the record of a level that has none yet.</summary>
    public void AddLevelRecord(int levelNumber, string eventName = "")
    {
        var isEventLevel = eventName.Length > 0;
        if (isEventLevel && GameEditor.IsMakingLevels)
            return;
        var records = isEventLevel ? EventLevelRecords : LevelRecords;
        if (records.Exists(r => r.LevelNo == levelNumber))
            return;
        var record = NewRecord(levelNumber, eventName);
        Insert(records, record);
        StoreNewRecord(record, savesNow: true, eventName);
    }

    /// <summary>Counts a lost try, in record and file, until the level is won for the first time.</summary>
    public void CountLostTry(int levelNumber, string eventName)
    {
        if (GameEditor.IsMakingLevels)
            return;
        if (FindRow(levelNumber, eventName) is null)
            AddLevelRecord(levelNumber, eventName);
        if (FindRow(levelNumber, eventName) is not { } row)
            return;

        var stored = LevelRecordFormat.Read(row);
        var isWon = stored.LevelScore != 0;
        if (isWon)
            return;
        var lostTries = stored.LevelRetry + 1;
        row.SetAttributeValue(nameof(LevelRecord.LevelRetry), lostTries);
        if (GetLevelRecord(levelNumber, eventName) is { } record)
            record.LevelRetry = lostTries;
        SaveLevelFile(ofEvents: eventName.Length > 0);
    }

    /// <summary>
    /// Deletes all progress on the road but the open first level, for another account on this device.
    /// </summary>
    public void DeleteLevelRecords()
    {
        LevelRows(ofEvents: false).Remove();
        // The row also notes what coins and powers the player has. The record that the game goes on with does not.
        StoreNewRecord(NewRecord(1, ""), savesNow: false, eventName: "");
        LevelRecords.Clear();
        LevelRecords.Add(EmptyRecord(1, ""));
        SaveLevelFile(ofEvents: false);
        SetLastUnlockedLevel(Math.Min(1, TotalLevels));
    }

    /// <summary>
    /// Makes the record of a level that the player comes to now. On the road it also notes what coins and powers they
    /// have.
    /// </summary>
    public LevelRecord NewRecord(int number, string eventName)
    {
        var record = EmptyRecord(number, eventName);
        if (eventName.Length > 0)
            return record;
        record.CoinBalance = CoinBalance;
        foreach (var power in Power.All)
            power.Column?.Set(record, GetPowerCount(power.Id) + "_0");
        return record;
    }

    private LevelRecord EmptyRecord(int number, string eventName) => new()
    {
        LevelNo = number,
        EpisodeNumber = GetEpisodeNumber(number, eventName),
        Unique_Id = PlayerId,
        FB_Id = FacebookManager.Instance.MyId,
        Theme = eventName,
    };

    /// <summary>Keeps the list sorted by level.</summary>
    private static void Insert(List<LevelRecord> list, LevelRecord record)
    {
        var index = list.Count;
        while (index > 0 && list[index - 1].LevelNo > record.LevelNo)
            index--;
        list.Insert(index, record);
    }

    private static bool IsRoundsEvent(string eventName) =>
        eventName is nameof(TournamentType.Level_5) or nameof(TournamentType.Level_10);
}
