using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Asks the cloud whether an event for wins in a row runs, and counts who takes part in it.</summary>
public sealed partial class CloudGateway
{
    internal const string TrophyTournamentTable = "PL_TrophyTournament";

    public void LookForTrophyTournaments()
    {
        if (RequireCloudForEvents())
            ReadEvents<TrophyTournamentRow>(TrophyTournamentTable, Gather, BeginTrophyTournament);
    }

    private static void BeginTrophyTournament(List<TrophyTournamentRow> running)
    {
        // If the table has two that run at once, neither begins.
        if (running is not [var row])
            return;
        var isPlayerTooFar = row.LastLevel != 0 && UserProfile.LastUnlockedLevel > row.LastLevel;
        var endsTooSoon = TimeOf(row.EndDate) - Now < ShortestEvent;
        if (isPlayerTooFar || endsTooSoon)
            return;
        Settings.SetText(TrophyTournamentManager.IdKey, row.Id.ToString(CultureInfo.InvariantCulture));
        TrophyTournamentManager.Instance.StartTrophyTournament(row);
    }

    public void CountTrophyTournamentPlayer(int eventId) => CountInEvent(TrophyTournamentTable, eventId, "TotalUsers");

    /// <summary>
    /// Tells that the player has won the event. Nothing in this edition does: only the developer panel sends it.
    /// </summary>
    public void ReportWonTrophyTournament(string eventId, bool shouldLookForNext)
    {
        // Nothing in this edition sets it to anything but 0.
        const string unreportedKey = "TrophyTournamentCompleted";
        CountInEvent(TrophyTournamentTable, eventId.ToIntOrDefault(0), "Total_Completed", () =>
        {
            Settings.SetInt(unreportedKey, 0);
            if (shouldLookForNext)
                LookForTrophyTournaments();
        });
    }
}
