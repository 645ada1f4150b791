using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Levels that are not on the map: those of the level tournament. Their records are kept by the name of the tournament,
/// and the list holds those of one at a time.
/// </summary>
public sealed partial class UserProfile
{
    private static List<LevelRecord> eventLevelRecords = [];
    private static int lastUnlockedEventLevel;
    private static int totalEventLevels = LevelsOfSeason(CurrentTheme);

    /// <summary>Seasons are switched off.</summary>
    public static bool IsThemeAvailable => false;

    public static List<LevelRecord> EventLevelRecords => eventLevelRecords;

    public static int LastUnlockedEventLevel => lastUnlockedEventLevel;

    public static int TotalEventLevels => totalEventLevels;

    public static void SetLastUnlockedEventLevel(int levelNumber) => lastUnlockedEventLevel = levelNumber;

    /// <summary>Name of the special content being played; empty for the levels of the map, and while there is no player.</summary>
    public static string PlayedEventName => Instance == null ? "" : Instance.GetPlayedEventName();

    /// <summary>What <see cref="PlayedEventName"/> says.</summary>
    public string GetPlayedEventName()
    {
        if (LevelScreen.IsThemeLevel) return CurrentTheme;
        var tournaments = TournamentManager.Instance;
        return tournaments.IsInTournament ? tournaments.GetLevelTournamentName() : "";
    }

    private static int LevelsOfSeason(string season) => season.Contains("Valentine", StringComparison.Ordinal) ? 30 : 25;

    /// <summary>The map shows the levels of a season from now on.</summary>
    internal void BeginSeason(string season)
    {
        BeginEvent(season, LevelsOfSeason(season));
        lastUnlockedEventLevel = GetLastEventLevel(season);
    }

    /// <summary>From now on the levels of events are those of this one.</summary>
    public void BeginEvent(string name, int levelCount)
    {
        totalEventLevels = levelCount;
        LoadEventLevelRecords(name);
    }

    /// <summary>Replaces the list by the records of this content. There is always one for level 1.</summary>
    public void LoadEventLevelRecords(string theme)
    {
        eventLevelRecords = LevelRows(true).Where(row => LevelRecordFormat.ThemeOf(row) == theme && LevelRecordFormat.NumberOf(row) != 0)
            .Select(row => ReadRow(row, theme)).OrderBy(r => r.LevelNo).ToList();
        if (eventLevelRecords.Count == 0) AddLevelRecord(1, theme);
        lastUnlockedEventLevel = Math.Min(eventLevelRecords.Count == 0 ? 1 : eventLevelRecords[^1].LevelNo, totalEventLevels);
    }

    public int GetLastEventLevel(string theme) =>
        eventLevelRecords.Where(r => r.Theme == theme && r.status == 1).Select(r => r.LevelNo).DefaultIfEmpty(1).Max();

    /// <summary>A lost level of the five-level tournament: its progress starts anew.</summary>
    public void RestartFiveLevels(TournamentType type, bool shouldReload)
    {
        if (type != TournamentType.Level_5 || EventLevelDocument is null) return;
        RemoveThemeRows(nameof(TournamentType.Level_5));
        LevelTournamentManager.DeleteProgress();
        if (!shouldReload) return;
        lastUnlockedEventLevel = 1;
        LoadEventLevelRecords(GetPlayedEventName());
    }

    public void DeleteTournamentProgress()
    {
        if (EventLevelDocument is null) return;
        RemoveThemeRows(nameof(TournamentType.Level_5), nameof(TournamentType.Level_10));
        LevelTournamentManager.DeleteStored();
        var map = MapController.Instance;
        if (map == null || map.State.IsTheme) return;
        map.ShowLevelTournamentButtons(five: false, ten: false);
        lastUnlockedEventLevel = 1;
    }

    private void RemoveThemeRows(params string[] themes)
    {
        LevelRows(true).Where(row => themes.Contains(LevelRecordFormat.ThemeOf(row))).Remove();
        SaveLevelFile(true);
    }
}
