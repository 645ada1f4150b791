using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Reads and writes the level records in their two files: one for the levels of the road, one for those of events
/// ("themes").
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>Reads the records of all levels from the files. The player's newest level follows from them.</summary>
    public void LoadLevelRecords()
    {
        var rows = LevelRows(ofEvents: false).Where(row => LevelRecordFormat.NumberOf(row) != 0);
        LevelRecords = rows.Select(row => ReadRow(row, "")).OrderBy(record => record.LevelNo).ToList();
        if (LevelRecords.Count == 0)
            AddLevelRecord(1);
        SetLastUnlockedLevel(Math.Min(LevelRecords[^1].LevelNo, TotalLevels));
        // An episode may join the road while the player is in an event, whose records must stay.
        if (PlayedEventName.Length == 0)
            LoadEventLevelRecords(CurrentSeason);
        SaveLevelFile(ofEvents: true);
        SaveLevelFile(ofEvents: false);
    }

    /// <summary>Brings the record's row up to date; a level without a row gets one.</summary>
    public void StoreRecord(LevelRecord record, bool savesNow, string eventName = "")
    {
        if (GameEditor.IsMakingLevels)
            return;
        var isEventLevel = eventName.Length > 0;
        if (FindRow(record.LevelNo, eventName) is not { } row)
        {
            // A new level of the road is always saved at once.
            var savesNewRow = savesNow || !isEventLevel;
            StoreNewRecord(record, savesNewRow, eventName);
            return;
        }

        LevelRecordFormat.Update(row, record, withTheme: isEventLevel);
        if (savesNow)
            SaveLevelFile(ofEvents: isEventLevel);
    }

    public void StoreNewRecord(LevelRecord record, bool savesNow, string eventName)
    {
        if (GameEditor.IsMakingLevels)
            return;
        var isEventLevel = eventName.Length > 0;
        AddRow(record, ofEvents: isEventLevel, eventName);
        if (savesNow)
            SaveLevelFile(ofEvents: isEventLevel);
    }

    /// <param name="ofEvents">The row goes to the file of event levels, even if <paramref name="eventName"/> is
    /// empty.</param>
    private void AddRow(LevelRecord record, bool ofEvents, string eventName)
    {
        var row = LevelRecordFormat.Create(record, withTheme: ofEvents);
        row.SetAttributeValue(nameof(LevelRecord.Unique_Id), PlayerId);
        row.SetAttributeValue(nameof(LevelRecord.FB_Id), FacebookManager.Instance.MyId);
        if (ofEvents)
            row.SetAttributeValue(LevelRecordFormat.Theme, eventName);
        DocumentOf(ofEvents)?.Root?.Add(row);
    }

    /// <summary>
    /// Rows that have been found, by level and event: to look through thousands each time would take long.
    /// </summary>
    private readonly Dictionary<(int, string), XElement> knownRows = [];

    private XElement? FindRow(int number, string eventName)
    {
        var isEventLevel = eventName.Length > 0;
        // A row that was found in an earlier document, such as that of another player, is out of date.
        if (knownRows.TryGetValue((number, eventName), out var known) && known.Document == DocumentOf(isEventLevel))
            return known;
        var found = LevelRows(isEventLevel).FirstOrDefault(IsWanted);
        if (found is not null)
            knownRows[(number, eventName)] = found;
        return found;

        bool IsWanted(XElement row)
        {
            if (LevelRecordFormat.NumberOf(row) != number)
                return false;
            return !isEventLevel || LevelRecordFormat.EventOf(row) == eventName;
        }
    }

    private XDocument? DocumentOf(bool ofEvents) => ofEvents ? EventLevelDocument : LevelDocument;

    private IEnumerable<XElement> LevelRows(bool ofEvents) =>
        DocumentOf(ofEvents)?.Root?.Descendants(LevelRecordFormat.Element) ?? [];

    private LevelRecord ReadRow(XElement row, string eventName)
    {
        var record = LevelRecordFormat.Read(row);
        record.EpisodeNumber = GetEpisodeNumber(record.LevelNo, eventName);
        return record;
    }
}
