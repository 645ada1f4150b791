using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Levels that are not on the map: those of the level tournament. Their records are kept by the name of the tournament,
/// and the list holds those of one at a time.
/// </summary>
public sealed partial class UserProfile
{
    private static List<LevelData> _ThemelevelDetails = [];
    private static int _Theme_lastUnlokedLevel;
    private static int _TotalThemeLevles = 25;
    private static bool _isRuntimeEpisode;

    /// <summary>Seasons are switched off.</summary>
    public static bool ThemeAvailble => false;

    /// <summary>The level played belongs to an episode added after release.</summary>
    public static bool isRuntimeEpisode => _isRuntimeEpisode;

    public static List<LevelData> ThemelevelDetails => _ThemelevelDetails;

    public static int Theme_LastUnlokedLevel => _Theme_lastUnlokedLevel;

    public static int TotalThemeLevles => _TotalThemeLevles;

    public static void SetisRuntimeEpisode(bool status) => _isRuntimeEpisode = status;

    public static void SetThemeLastUnlokedLevel(int levelNo) => _Theme_lastUnlokedLevel = levelNo;

    public static void SetTotalThemeLevels(int levelNo) => _TotalThemeLevles = levelNo;

    /// <summary>Name of the special content being played; empty for the levels of the map, and while there is no player.</summary>
    public static string RunningEvent => instance == null ? "" : instance.GetCurrentRunningSpecialTheme();

    /// <summary>What <see cref="RunningEvent"/> says.</summary>
    public string GetCurrentRunningSpecialTheme()
    {
        if (GamePlayUI.IsMapSpecial) return _currentTheme;
        var tournaments = TournamentManager.Instance;
        return tournaments.IsTournamentLevelRunning ? tournaments.GetCurrentRunningLevelTournamentName() : "";
    }

    /// <summary>Replaces the list by the records of this content. There is always one for level 1.</summary>
    public void GetThemeLevelDetails(string Theme)
    {
        _ThemelevelDetails = LevelRows(true).Where(row => LevelRecordFormat.ThemeOf(row) == Theme && LevelRecordFormat.NumberOf(row) != 0)
            .Select(row => ReadRow(row, Theme)).OrderBy(r => r.LevelNo).ToList();
        if (_ThemelevelDetails.Count == 0) CreatenodeWithDefaultValue(1, Theme);
        _Theme_lastUnlokedLevel = Math.Min(_ThemelevelDetails.Count == 0 ? 1 : _ThemelevelDetails[^1].LevelNo, _TotalThemeLevles);
    }

    public int GetThemeLastLevel(string Theme) =>
        _ThemelevelDetails.Where(r => r.Theme == Theme && r.status == 1).Select(r => r.LevelNo).DefaultIfEmpty(1).Max();

    /// <summary>A lost level of the five-level tournament: its progress starts anew.</summary>
    public void DeleteLevelProgress_Tournament(TournamentTypes type, bool FillDetails)
    {
        if (type != TournamentTypes.Level_5 || Theme_xdoc_levelData is null) return;
        RemoveThemeRows(nameof(TournamentTypes.Level_5));
        LevelTournamentManager.DeleteProgress();
        if (!FillDetails) return;
        _Theme_lastUnlokedLevel = 1;
        LevelTournamentManager.Instance.CurrentLevelProgress = 1;
        GetThemeLevelDetails(GetCurrentRunningSpecialTheme());
    }

    public void DeleteAllProgress_Tournament()
    {
        if (Theme_xdoc_levelData is null) return;
        RemoveThemeRows(nameof(TournamentTypes.Level_5), nameof(TournamentTypes.Level_10));
        LevelTournamentManager.DeleteStored();
        var map = EpisodeScreenManager.instance;
        if (map == null || map.EpisodeData._isSpecialEpisode) return;
        map.ShowRoundsButtons(five: false, ten: false);
        _Theme_lastUnlokedLevel = 1;
    }

    public void EndRepeatTournamentEvent()
    {
        var tournaments = TournamentManager.Instance;
        tournaments.isRepeatMode = false;
        tournaments.RepeatModeCount = 0;
        LevelTournamentManager.DeleteRepeat();
        // At most one of the two ends.
        if (!tournaments.CurrentActiveTournaments.Remove(TournamentTypes.Level_5))
            tournaments.CurrentActiveTournaments.Remove(TournamentTypes.Level_10);
    }

    public void EndTrophyTournamentEvent()
    {
        Analytics.Instance.SetUserProperty(UserProperty.EventPlayers, "Trophy");
        var trophy = TrophyTournamentManager.Instance;
        trophy.isTrophyRunning = trophy.isLossTrophy = false;
        trophy.TrophyStatusCount = 0;
        Trophy_Timer.Instance.StopTimer();
        TrophyTournamentManager.DeleteStored();
        TournamentManager.Instance.CurrentActiveTournaments.Remove(TournamentTypes.TrophyTournament);
    }

    private void RemoveThemeRows(params string[] themes)
    {
        LevelRows(true).Where(row => themes.Contains(LevelRecordFormat.ThemeOf(row))).Remove();
        SaveLevelFile(true);
    }
}
