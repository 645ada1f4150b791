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

    /// <summary>Settings key: the end of the last tournament of this kind that was reported as begun.</summary>
    private static string ReportedKey(TimedEventKind kind) => $"LevelEvent_Endtime_{kind}";

    /// <summary>Settings key: the end of the last one whose levels have returned.</summary>
    private static string ReturnReportedKey(TimedEventKind kind) => ReportedKey(kind) + "_Repeat";

    private static void ReportStart(LevelTournament tournament) =>
        Analytics.Instance.LogLevelTournamentStart(tournament.TotalLevels, Files.Set, Files.Tier);

    // ---- Its levels return ----

    /// <summary>
    /// The player waits for the harder levels. Until these have returned once, the tournament is reported as begun again:
    /// as the wait begins, and with each new start of the game.
    /// </summary>
    internal static void ReportWait(LevelTournament tournament)
    {
        var hasStartBeenReported = Settings.GetText(ReportedKey(tournament.Kind)) == tournament.EndTime;
        var haveLevelsReturned = Settings.GetText(ReturnReportedKey(tournament.Kind)) == tournament.EndTime;
        if (hasStartBeenReported && !haveLevelsReturned)
            ReportStart(tournament);
    }

    /// <param name="hasClipEndedWait">If not, the player has waited for the harder levels.</param>
    internal static void ReportReturn(LevelTournament tournament, bool hasClipEndedWait)
    {
        var reason = hasClipEndedWait ? "video" : "time";
        Analytics.Instance.LogRepeatEventUnlocked(reason, $"level_{tournament.TotalLevels}");
        Settings.SetText(ReturnReportedKey(tournament.Kind), tournament.EndTime);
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
