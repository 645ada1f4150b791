using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Counts in the tournament's row of the cloud the players for whom it begins, the taps on its button, and the wins.
/// </summary>
internal static class LevelTournamentCounts
{
    /// <summary>Settings key: 1 from the win until the cloud has counted it.</summary>
    private const string WinKey = "LevelTournamentCompleted";

    /// <summary>
    /// Settings key: how often the player has tried levels of the tournament again. Nothing in this edition counts
    /// that, so 0 is sent.
    /// </summary>
    private const string RetriesKey = "TournamentRetries";

    /// <summary>The player has won the tournament, and the cloud has not counted that yet.</summary>
    internal static bool IsWinUnreported => Settings.GetInt(WinKey) == 1;

    internal static void CountPlayer(int eventId) => Increment(eventId, "TotalUsers");

    /// <summary>The player has tapped the tournament's button on the road.</summary>
    internal static void CountTap(int eventId) => Increment(eventId, "TournamentButtonClick");

    /// <summary>
    /// Tells that the player has won the tournament. Until that has arrived, it is sent again at each look for events,
    /// and no new tournament begins.
    /// </summary>
    internal static void ReportWin(int eventId, bool shouldSearchForNextEvent)
    {
        Settings.SetInt(WinKey, 1);
        Increment(eventId, "Total_Completed", () =>
        {
            Settings.SetInt(WinKey, 0);
            SendRetries();
            if (shouldSearchForNextEvent)
                LevelTournamentSearch.Search();
        });
    }

    /// <summary>The player's own row has the retries of the last tournament, and those of all.</summary>
    private static void SendRetries()
    {
        var retries = Settings.GetInt(RetriesKey);
        PlayerCounters.Send(Change.Set("Level_5_Tournament_Retries", retries));
        PlayerCounters.Send(Change.AddOrCreate("Level_5_Tournament_Total_Retries", retries), () =>
            Settings.SetInt(RetriesKey, 0)
        );
    }

    private static void Increment(int eventId, string counter, Action? done = null) =>
        EventCounter.Increment(LevelTournamentSearch.Table, eventId, counter, done);
}
