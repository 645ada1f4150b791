using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reports for the makers how the tournament over five or ten levels goes: it begins, its levels return in a harder
/// form, it is won.
/// </summary>
internal static class LevelTournamentReports
{
    private static TournamentLevelFiles Files => LevelTournamentManager.Instance.Levels.Files;

    // ---- It begins ----

    /// <summary>
    /// A tournament has begun, or goes on after a new start of the game. Each is reported once: its end is remembered
    /// for that.
    /// </summary>
    internal static void ReportStartOnce(LevelTournament tournament)
    {
        var reportedKey = ReportedKey(tournament.Kind);
        if (Settings.GetText(reportedKey) == tournament.EndTime)
            return;
        Settings.SetText(reportedKey, tournament.EndTime);
        ReportStart(tournament);
    }

    private static string ReportedKey(TimedEventKind kind) => $"LevelEvent_Endtime_{kind}";

    private static void ReportStart(LevelTournament tournament) =>
        Analytics.Instance.LogLevelTournamentStart(tournament.TotalLevels, Files.Set, Files.Tier);

    // ---- Its levels return ----

    /// <param name="hasClipEndedWait">If not, the player has waited for the harder levels.</param>
    internal static void ReportReturn(LevelTournament tournament, bool hasClipEndedWait)
    {
        var reason = hasClipEndedWait ? "video" : "time";
        Analytics.Instance.LogRepeatEventUnlocked(reason, $"level_{tournament.TotalLevels}");
        // This version only writes that setting.
        Settings.SetText(ReportedKey(tournament.Kind) + "_Repeat", tournament.EndTime);
        ReportStart(tournament);
    }

    // ---- It is won ----

    internal static void ReportWin(TimedEventKind kind)
    {
        var number = LevelTournament.LevelCountOf(kind);
        var reports = Analytics.Instance;
        reports.SetUserProperty(UserProperty.EventPlayers, kind.ToString());
        reports.LogScreen($"level_{number}_complete");
        reports.LogLevelTournamentWon(number, Files.Set, Files.Tier);

        var countKey = $"level_{number}_event_completed_Count";
        Settings.Increment(countKey);
        var count = Settings.GetInt(countKey).ToString(CultureInfo.InvariantCulture);
        reports.SetUserProperty($"levelevent_{number}", count);
    }
}
