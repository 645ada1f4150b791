using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Asks the cloud whether an event for wins in a row runs, and counts who takes part in it.</summary>
internal static class TrophyTournamentSearch
{
    internal const string Table = "PL_TrophyTournament";

    /// <summary>Settings key: the Id of the event's row in the cloud.</summary>
    private const string IdKey = "TrophyTournamentId";

    internal static void Search()
    {
        if (EventSearchSchedule.RequireCloudOrRetryLater())
            EventAnnouncements.Read(Table, EventAnnouncements.ReadEvent<TrophyTournamentRow>, StartIfSuitable);
    }

    private static void StartIfSuitable(List<TrophyTournamentRow> running)
    {
        // If the table has two that run at once, neither begins.
        if (running is not [var row])
            return;
        var isPlayerTooFar = row.LastLevel != 0 && UserProfile.LastUnlockedLevel > row.LastLevel;
        var endsTooSoon = EventTime.LeftUntil(row.EndDate) < EventTime.MinTimeLeft;
        if (isPlayerTooFar || endsTooSoon)
            return;
        Settings.SetText(IdKey, row.Id.ToString(CultureInfo.InvariantCulture));
        TrophyTournamentManager.Instance.StartTrophyTournament(row);
    }

    internal static void CountPlayer(int eventId) => EventCounter.Increment(Table, eventId, "TotalUsers");

    /// <summary>
    /// Counts a player who has come to the end of the event. Only the developer panel does so, to try the request: in
    /// the game itself, the event just runs out.
    /// </summary>
    internal static void CountWinner() =>
        EventCounter.Increment(Table, Settings.GetText(IdKey).ToIntOrDefault(0), "Total_Completed");
}
