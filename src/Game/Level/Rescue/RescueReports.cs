using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What is reported about the offer to play on, and about players who take it.</summary>
internal static class RescueReports
{
    /// <summary>The name of the window with the offer.</summary>
    internal static string WindowName
    {
        get
        {
            if (UserProfile.PlayedEventName.Length == 0)
                return "rescue";
            return TimedEvents.Instance.RunningEvents.Contains(TimedEventKind.Level_10)
                ? "level_10_rescue"
                : "level_5_rescue";
        }
    }

    /// <summary>Where coins or a clip went: with the events that may have moved the player to play on.</summary>
    internal static string PlaceName =>
        TimedEvents.Instance.IsInTournament
            ? RunningEvents.AppendToTournamentPlace("rescue")
            : RunningEvents.AppendToRoadPlace("rescue");

    internal static void ReportCoins(int price)
    {
        // Settings key: how often the player has played on for coins. Reports only tell who did so more than twice.
        const string countKey = "RescueUsingGems";
        NewestLevelCounts.AddCoinsSpent(price);
        Analytics.Instance.LogCoinsSpent(PlaceName, price);
        Settings.Increment(countKey);
        if (Settings.GetInt(countKey) > 2)
            Analytics.Instance.SetUserProperty(UserProperty.RescueUser, ">2");
    }
}
