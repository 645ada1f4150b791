using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Counts in the cloud who plays and wins tournaments over five or ten levels.</summary>
internal static class LevelTournamentCounts
{
    /// <summary>
    /// Settings key: how often the player has tried levels of the tournament again. Other editions of the game count
    /// that. This one only sends it, so a player of this edition alone has 0.
    /// </summary>
    private const string RetriesKey = "TournamentRetries";

    /// <summary>Settings key: 1 from the win until the cloud has counted it.</summary>
    private const string WinKey = "LevelTournamentCompleted";

    /// <summary>The player has won the tournament, and the cloud has not counted that yet.</summary>
    internal static bool IsWinUnreported => Settings.GetInt(WinKey) == 1;

    internal static void CountPlayer(int eventId) =>
        EventCounter.Raise(LevelTournamentSearch.Table, eventId, "TotalUsers");

    internal static void CountTap(string eventId) =>
        EventCounter.Raise(LevelTournamentSearch.Table, eventId.ToIntOrDefault(0), "TournamentButtonClick");

    /// <summary>
    /// Tells that the player has won the tournament. Until that has arrived, it is sent again at each look for events,
    /// and no new tournament begins.
    /// </summary>
    internal static void ReportWin(string eventId, bool shouldLookForNext)
    {
        Settings.SetInt(WinKey, 1);
        EventCounter.Raise(LevelTournamentSearch.Table, eventId.ToIntOrDefault(0), "Total_Completed", () =>
        {
            Settings.SetInt(WinKey, 0);
            SendRetries();
            if (shouldLookForNext)
                LevelTournamentSearch.LookFor();
        });
    }

    /// <summary>The player's row has the retries of the last tournament, and those of all.</summary>
    private static void SendRetries()
    {
        var retries = Settings.GetInt(RetriesKey);
        PlayerCounters.Send(Change.Set("Level_5_Tournament_Retries", retries));
        PlayerCounters.Send(Change.Add("Level_5_Tournament_Total_Retries", retries), () =>
            Settings.SetInt(RetriesKey, 0)
        );
    }
}
