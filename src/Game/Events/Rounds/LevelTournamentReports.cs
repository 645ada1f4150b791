using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reports for the makers how the tournament over five or ten levels goes: it begins, returns, is won.
/// </summary>
internal static class LevelTournamentReports
{
    /// <summary>
    /// Settings key: the end of the tournament whose start was reported last, so that each start is reported once.
    /// </summary>
    private static string StartKey(TimedEventKind kind) => $"LevelEvent_Endtime_{kind}";

    /// <summary>The same for levels that have returned.</summary>
    private static string RepeatKey(TimedEventKind kind) => StartKey(kind) + "_Repeat";

    private static TournamentLevelFiles Files => LevelTournamentManager.Instance.Levels.Files;

    private static bool IsStartReported(LevelTournament tournament) =>
        Settings.GetText(StartKey(tournament.Kind)) == tournament.EndTime;

    private static bool IsRepeatReported(LevelTournament tournament) =>
        Settings.GetText(RepeatKey(tournament.Kind)) == tournament.EndTime;

    /// <summary>The player takes part in a new tournament.</summary>
    public static void OnBegun(LevelTournament tournament)
    {
        Settings.SetText(StartKey(tournament.Kind), tournament.EndTime);
        ReportStart(tournament.Kind);
    }

    /// <summary>The tournament goes on after a new start of the game.</summary>
    public static void OnResumed(LevelTournament tournament)
    {
        if (!IsStartReported(tournament))
            ReportStart(tournament.Kind);
    }

    /// <summary>The wait for the harder levels goes on after a new start of the game.</summary>
    public static void OnWaitResumed(LevelTournament tournament)
    {
        if (IsStartReported(tournament) && !IsRepeatReported(tournament))
            ReportStart(tournament.Kind);
    }

    /// <summary>The harder levels are there.</summary>
    public static void OnRepeatOpened(LevelTournament tournament)
    {
        if (!IsStartReported(tournament))
            return;
        Settings.SetText(RepeatKey(tournament.Kind), tournament.EndTime);
        ReportStart(tournament.Kind);
    }

    private static void ReportStart(TimedEventKind kind) =>
        Analytics.Instance.LogLevelTournamentStart(LevelTournament.LevelCountOf(kind), Files.Set, Files.Tier);

    /// <param name="reason">"time" if the player has waited, "video" if a clip has ended the wait.</param>
    public static void ReportEndOfWait(TimedEventKind kind, string reason) =>
        Analytics.Instance.LogRepeatEventUnlocked(reason, $"level_{LevelTournament.LevelCountOf(kind)}");

    /// <summary>The last level has been won.</summary>
    public static void ReportWin(TimedEventKind kind)
    {
        var number = LevelTournament.LevelCountOf(kind);
        var reports = Analytics.Instance;
        reports.SetUserProperty(UserProperty.EventPlayers, kind.ToString());
        reports.LogScreen($"level_{number}_complete");
        reports.LogLevelTournamentEnd(number, Files.Set, Files.Tier);

        var countKey = $"level_{number}_event_completed_Count";
        Settings.CountUp(countKey);
        var count = Settings.GetInt(countKey).ToString(CultureInfo.InvariantCulture);
        reports.SetUserProperty($"levelevent_{number}", count);
    }
}
