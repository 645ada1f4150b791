using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reports players who have the crown of gold and win some more levels in a row while the game stays open. Each is
/// reported once in a session.
/// </summary>
internal static class GoldCrownReport
{
    /// <summary>Settings key: how often the player has been reported.</summary>
    private const string CountKey = "trophy_userproperty_count";
    private const int ReportedWins = 5;

    /// <summary>
    /// Wins in a row with the crown of gold. After a report, none are counted until the next session.
    /// </summary>
    [PerPlayer]
    private static int wins;

    /// <summary>The session in which the player was reported last; 0 before the first time.</summary>
    [PerPlayer]
    private static int reportedSession;

    /// <summary>A new level has been won while the event runs.</summary>
    public static void CountWin(bool hasGoldCrown)
    {
        var session = SessionManager.Instance.SessionCount;
        var isReported = reportedSession == session;
        if (!hasGoldCrown || isReported)
            return;
        wins++;
        if (wins < ReportedWins)
            return;
        wins = 0;
        reportedSession = session;
        Report();
    }

    private static void Report()
    {
        var count = Settings.GetInt(CountKey) + 1;
        Settings.SetInt(CountKey, count);
        Analytics.Instance.SetUserProperty("trophy", count.ToString(CultureInfo.InvariantCulture));
    }

    public static void CountLoss() => wins = 0;
}
