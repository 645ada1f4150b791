using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Counts in the cloud how often players look at the lists of tournaments.</summary>
public sealed partial class CloudGateway
{
    private const string BlastViewTable = "PL_Slot",
        StarViewTable = "PL_StarTournamentslot";

    public void CountBlastListView() => CountListView(BlastViewTable, BlastTournamentController.Instance.TournamentId);

    public void CountStarListView() => CountListView(StarViewTable, StarTournamentController.Instance.TournamentId);

    public void CountGhostListView() => CountListView(GhostSlotTable, GhostTournamentController.Instance.StoredId);

    /// <summary>Adds to the player's row for the tournament. If the table has none, this makes it.</summary>
    private static void CountListView(string table, int tournamentId)
    {
        if (!MayReport || tournamentId == 0)
            return;
        var key = SlotKeyOf(tournamentId);
        Online.Ask(
            $"count in {table}",
            services => services.Tables.Update(table, key, [Change.Add("ButtonClick")]),
            answer =>
            {
                if (!answer.IsDone)
                    WriteLog("ButtonClick", $"{table}: {answer.Outcome}");
            }
        );
    }
}
