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
        var rows = LevelRows(theme: false).Where(row => LevelRecordFormat.NumberOf(row) != 0);
        LevelRecords = rows.Select(row => ReadRow(row, "")).OrderBy(record => record.LevelNo).ToList();
        if (LevelRecords.Count == 0)
            AddLevelRecord(1, "");
        SetLastUnlockedLevel(Math.Min(LevelRecords[^1].LevelNo, TotalLevels));
        // An episode may join the road while the player is in an event, whose records must stay.
        if (PlayedEventName.Length == 0)
            LoadEventLevelRecords(CurrentSeason);
        SaveLevelFile(theme: true);
        SaveLevelFile(theme: false);
    }

    /// <summary>Brings the record's row up to date; a level without a row gets one.</summary>
    public void StoreRecord(LevelRecord record, bool savesNow, string eventName)
    {
        if (GameEditor.IsMakingLevels)
            return;
        var theme = eventName.Length > 0;
        if (FindRow(record.LevelNo, eventName) is not { } row)
        {
            // A new level of the road is always saved at once.
            var savesNewRow = savesNow || !theme;
            StoreNewRecord(record, savesNewRow, eventName);
            return;
        }

        LevelRecordFormat.Update(row, record, theme);
        if (savesNow)
            SaveLevelFile(theme);
    }

    public void StoreNewRecord(LevelRecord record, bool savesNow, string eventName)
    {
        if (GameEditor.IsMakingLevels)
            return;
        var theme = eventName.Length > 0;
        AddRow(record, theme, eventName);
        if (savesNow)
            SaveLevelFile(theme);
    }

    /// <param name="theme">The level belongs to an event; <paramref name="eventName"/> says to which.</param>
    private void AddRow(LevelRecord record, bool theme, string eventName)
    {
        var row = LevelRecordFormat.Create(record, theme);
        row.SetAttributeValue(nameof(LevelRecord.Unique_Id), PlayerId);
        row.SetAttributeValue(nameof(LevelRecord.FB_Id), FacebookManager.Instance.MyId);
        if (theme)
            row.SetAttributeValue(LevelRecordFormat.Theme, eventName);
        DocumentOf(theme)?.Root?.Add(row);
    }

    /// <summary>
    /// Rows that have been found, by level and event: to look through thousands each time would take long.
    /// </summary>
    private readonly Dictionary<(int, string), XElement> knownRows = [];

    private XElement? FindRow(int number, string eventName)
    {
        var isTheme = eventName.Length > 0;
        // A row that was found in an earlier document, such as that of another player, is out of date.
        if (knownRows.TryGetValue((number, eventName), out var known) && known.Document == DocumentOf(isTheme))
            return known;
        var found = LevelRows(isTheme)
            .FirstOrDefault(row =>
                LevelRecordFormat.NumberOf(row) == number && (!isTheme || LevelRecordFormat.ThemeOf(row) == eventName)
            );
        if (found is not null)
            knownRows[(number, eventName)] = found;
        return found;
    }

    private XDocument? DocumentOf(bool theme) => theme ? EventLevelDocument : LevelDocument;

    private IEnumerable<XElement> LevelRows(bool theme) =>
        DocumentOf(theme)?.Root?.Descendants(LevelRecordFormat.Element) ?? [];

    private LevelRecord ReadRow(XElement row, string eventName)
    {
        var record = LevelRecordFormat.Read(row);
        record.EpisodeNumber = GetEpisodeNumber(record.LevelNo, eventName);
        return record;
    }
}
