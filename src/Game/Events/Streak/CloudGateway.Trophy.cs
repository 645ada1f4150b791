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
        if (MayLookForEvents())
            ReadEvents<TrophyTournamentRow>(TrophyTournamentTable, Gather, BeginTrophyTournament);
    }

    private static void BeginTrophyTournament(List<TrophyTournamentRow> running)
    {
        // If the table has two that run at once, neither begins.
        if (running is not [var row])
            return;
        var isPlayerTooFar = row.UptoLevels != 0 && UserProfile.LastUnlockedLevel > row.UptoLevels;
        var endsTooSoon = TimeOf(row.EndDate) - Now < ShortestEvent;
        if (isPlayerTooFar || endsTooSoon)
            return;
        Settings.SetText(TrophyTournamentManager.IdKey, row.Id.ToString(CultureInfo.InvariantCulture));
        TrophyTournamentManager.Instance.StartTrophyTournament(row);
    }

    public void CountTrophyTournamentPlayer(int eventId) => CountInEvent(TrophyTournamentTable, eventId, "TotalUsers");

    public void ReportWonTrophyTournament(string eventId, bool shouldLookForNext) =>
        CountInEvent(TrophyTournamentTable, eventId.ToIntOrDefault(0), "Total_Completed", () =>
            OnTrophyTournamentReported(shouldLookForNext)
        );

    public void OnTrophyTournamentReported(bool shouldLookForNext)
    {
        Settings.SetInt("TrophyTournamentCompleted", 0);
        if (shouldLookForNext)
            LookForTrophyTournaments();
    }
}
