using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reports players who have the crown of gold and win five more levels in a row. Each is reported once in a session.
/// </summary>
internal sealed class FullStreak
{
    private const string CountKey = "trophy_userproperty_count";
    private const int ReportedWins = 5;

    private int wins;

    /// <summary>The session in which it was reported; null until then.</summary>
    private int? reportedIn;

    /// <summary>A new level has been won while the event runs.</summary>
    public void CountWin(bool hasAllCrowns)
    {
        var session = SessionManager.Instance.SessionCount;
        if (reportedIn < session)
            (wins, reportedIn) = (0, null);
        if (!hasAllCrowns || reportedIn is not null || ++wins < ReportedWins)
            return;
        reportedIn = session;
        var count = Settings.GetInt(CountKey) + 1;
        Settings.SetInt(CountKey, count);
        Analytics.Instance.SendUserProperty("trophy", count.ToString(CultureInfo.InvariantCulture));
    }

    public void Lose()
    {
        if (reportedIn is null)
            wins = 0;
    }
}
