using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Keeps the level records in a file, one row for each level. There are two such files: one for the levels of the road,
/// and one for those of all events.
/// </summary>
/// <param name="ofEvents">The rows also say which event their level belongs to.</param>
internal sealed class LevelFile(ProfileFile file, bool ofEvents)
{
    internal ProfileFile File { get; } = file;

    /// <summary>
    /// Rows that have been found, by level and event: to look through thousands each time would take long.
    /// </summary>
    private readonly Dictionary<(int Level, string Event), XElement> knownRows = [];

    private IEnumerable<XElement> Rows => File.Root?.Descendants(LevelRecordFormat.Element) ?? [];

    internal void Save() => File.Save();

    /// <summary>Reads all records of the road, or of one event, sorted by level.</summary>
    /// <param name="eventName">Empty for the road.</param>
    internal List<LevelRecord> Read(string eventName)
    {
        var rows = Rows.Where(row => IsOf(row, eventName) && LevelRecordFormat.NumberOf(row) != 0);
        return [.. rows.Select(row => ReadRow(row, eventName)).OrderBy(record => record.LevelNo)];
    }

    private static LevelRecord ReadRow(XElement row, string eventName)
    {
        var record = LevelRecordFormat.Read(row);
        record.EpisodeNumber = UserProfile.Instance.Episodes.NumberOf(record.LevelNo, eventName);
        return record;
    }

    /// <summary>The row of a level; null if it has none.</summary>
    internal XElement? Find(int level, string eventName)
    {
        // A row that was found in an earlier document, such as that of another player, is out of date.
        if (knownRows.TryGetValue((level, eventName), out var known) && known.Document == File.Document)
            return known;
        var found = Rows.FirstOrDefault(row => LevelRecordFormat.NumberOf(row) == level && IsOf(row, eventName));
        if (found is not null)
            knownRows[(level, eventName)] = found;
        return found;
    }

    /// <summary>
    /// Writes a record into the row of its level. A level without a row gets one. On the road that is saved at once,
    /// for the last row tells how far the player has come.
    /// </summary>
    internal void Write(LevelRecord record, bool savesNow, string eventName)
    {
        if (Find(record.LevelNo, eventName) is not { } row)
        {
            var isOnRoad = !ofEvents;
            WriteNew(record, savesNow || isOnRoad, eventName);
            return;
        }

        if (!KeepsRecords)
            return;
        LevelRecordFormat.Update(row, record, withTheme: ofEvents);
        if (savesNow)
            Save();
    }

    /// <summary>Writes the record of a level that has no row yet.</summary>
    internal void WriteNew(LevelRecord record, bool savesNow, string eventName)
    {
        if (!KeepsRecords)
            return;
        AddRow(record, eventName);
        if (savesNow)
            Save();
    }

    /// <summary>People who make levels keep no records.</summary>
    private static bool KeepsRecords => !GameEditor.IsMakingLevels;

    /// <summary>Adds a row for a level that has none yet, and leaves it to the caller to save the file.</summary>
    internal void AddRow(LevelRecord record, string eventName)
    {
        var row = LevelRecordFormat.Create(record, withTheme: ofEvents);
        row.SetAttributeValue(LevelRecord.PlayerColumn, UserProfile.PlayerId);
        row.SetAttributeValue(LevelRecord.SocialColumn, FacebookManager.Instance.MyId);
        if (ofEvents)
            row.SetAttributeValue(LevelRecordFormat.Theme, eventName);
        File.Root?.Add(row);
    }

    internal void DeleteAll() => Rows.Remove();

    internal void DeleteEvents(params string[] eventNames)
    {
        Rows.Where(row => eventNames.Contains(LevelRecordFormat.EventOf(row))).Remove();
        Save();
    }

    private bool IsOf(XElement row, string eventName) => !ofEvents || LevelRecordFormat.EventOf(row) == eventName;
}
