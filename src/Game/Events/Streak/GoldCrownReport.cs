using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reports players who have the crown of gold and win five more levels in a row. Each is reported once in a session.
/// </summary>
internal sealed class GoldCrownReport
{
    /// <summary>Settings key: how often the player has been reported.</summary>
    private const string CountKey = "trophy_userproperty_count";
    private const int ReportedWins = 5;

    /// <summary>Wins in a row since the player has the crown of gold.</summary>
    private int wins;

    /// <summary>The session in which the player was reported last; null if they can be reported again.</summary>
    private int? reportedSession;

    /// <summary>A new level has been won while the event runs.</summary>
    public void CountWin(bool hasGoldCrown)
    {
        var session = SessionManager.Instance.SessionCount;
        var wasReportedInEarlierSession = reportedSession < session;
        if (wasReportedInEarlierSession)
        {
            wins = 0;
            reportedSession = null;
        }

        if (!hasGoldCrown || reportedSession is not null)
            return;
        wins++;
        if (wins < ReportedWins)
            return;
        reportedSession = session;
        Report();
    }

    private static void Report()
    {
        var count = Settings.GetInt(CountKey) + 1;
        Settings.SetInt(CountKey, count);
        Analytics.Instance.SetUserProperty("trophy", count.ToString(CultureInfo.InvariantCulture));
    }

    public void CountLoss()
    {
        if (reportedSession is null)
            wins = 0;
    }
}
