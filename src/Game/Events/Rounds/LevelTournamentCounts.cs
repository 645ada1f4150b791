using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Counts in the tournament's row of the cloud who plays and wins the five or ten levels.</summary>
internal static class LevelTournamentCounts
{
    /// <summary>Settings key: 1 from the win until the cloud has counted it.</summary>
    private const string WinKey = "LevelTournamentCompleted";

    /// <summary>The player has won the tournament, and the cloud has not counted that yet.</summary>
    internal static bool IsWinUnreported => Settings.GetInt(WinKey) == 1;

    internal static void CountPlayer(int eventId) => Raise(eventId, "TotalUsers");

    /// <summary>The player has tapped the tournament's button on the road.</summary>
    internal static void CountTap(int eventId) => Raise(eventId, "TournamentButtonClick");

    /// <summary>
    /// Tells that the player has won the tournament. Until that has arrived, it is sent again at each look for events,
    /// and no new tournament begins.
    /// </summary>
    internal static void ReportWin(int eventId, bool shouldLookForNext)
    {
        Settings.SetInt(WinKey, 1);
        Raise(eventId, "Total_Completed", () =>
        {
            Settings.SetInt(WinKey, 0);
            if (shouldLookForNext)
                LevelTournamentSearch.LookFor();
        });
    }

    private static void Raise(int eventId, string counter, Action? done = null) =>
        EventCounter.Raise(LevelTournamentSearch.Table, eventId, counter, done);
}
