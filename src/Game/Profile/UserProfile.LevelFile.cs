using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>The level records in their two files: one for the levels of the map, one for special content.</summary>
public sealed partial class UserProfile
{
    public int LoadLevelData()
    {
        _levelDetails = LevelRows(false).Where(row => LevelRecordFormat.NumberOf(row) != 0).Select(row => ReadRow(row, "")).OrderBy(r => r.LevelNo).ToList();
        if (_levelDetails.Count == 0) CreatenodeWithDefaultValue(1, "");
        SetLastUnlokedLevel(Math.Min(_levelDetails[^1].LevelNo, _TotalLevels));
        // A land that joins the road takes nothing from whoever is playing an event meanwhile.
        if (GetCurrentRunningSpecialTheme().Length == 0) GetThemeLevelDetails(_currentTheme);
        SaveLevelFile(true);
        SaveLevelFile(false);
        return 0;
    }

    /// <summary>Brings the record's row up to date; a level without a row gets one.</summary>
    public void UpdateXmlData(LevelData record, bool doSaveXML, string LevelType)
    {
        if (GameEditor.withCreator) return;
        var theme = LevelType.Length > 0;
        if (FindRow(record.LevelNo, LevelType) is not { } row)
        {
            AddNewDataToXML(record, !theme || doSaveXML, LevelType);
            return;
        }

        LevelRecordFormat.Update(row, record, theme);
        if (doSaveXML) SaveLevelFile(theme);
    }

    public void AddNewDataToXML(LevelData record, bool doSaveXML, string LevelType)
    {
        if (GameEditor.withCreator) return;
        var theme = LevelType.Length > 0;
        AddRow(record, theme, LevelType);
        if (doSaveXML) SaveLevelFile(theme);
    }

    private void AddRow(LevelData record, bool theme, string LevelType)
    {
        var row = LevelRecordFormat.Create(record, theme);
        row.SetAttributeValue(nameof(LevelData.Unique_Id), uniqueId);
        row.SetAttributeValue(nameof(LevelData.FB_Id), FacebookManager.instance.MeId);
        if (theme) row.SetAttributeValue(LevelRecordFormat.Theme, LevelType);
        (theme ? Theme_xdoc_levelData : xdoc_levelData)?.Root?.Add(row);
    }

    /// <summary>Where rows were found last: with thousands of them, looking through all takes its time.</summary>
    private readonly Dictionary<(int, string), XElement> knownRows = [];

    private XElement? FindRow(int number, string LevelType)
    {
        var isTheme = LevelType.Length > 0;
        if (knownRows.TryGetValue((number, LevelType), out var known) && known.Document == (isTheme ? Theme_xdoc_levelData : xdoc_levelData)) return known;
        var found = LevelRows(isTheme).FirstOrDefault(row =>
            LevelRecordFormat.NumberOf(row) == number && (!isTheme || LevelRecordFormat.ThemeOf(row) == LevelType));
        if (found is not null) knownRows[(number, LevelType)] = found;
        return found;
    }

    private IEnumerable<XElement> LevelRows(bool theme) =>
        (theme ? Theme_xdoc_levelData : xdoc_levelData)?.Root?.Descendants(LevelRecordFormat.Element) ?? [];

    private LevelData ReadRow(XElement row, string LevelType)
    {
        var record = LevelRecordFormat.Read(row);
        record.EpisodeNumber = GetEpisodeNumberFromLevelNumber(record.LevelNo, LevelType);
        return record;
    }
}
