using System.Globalization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Counts in the cloud how often players look at the lists of tournaments.</summary>
public sealed partial class CloudGateway
{
    public void CountBlastListView() => CountLook("PL_Slot", BlastTournamentController.Instance.TournamentId);

    public void CountStarListView() =>
        CountLook("PL_StarTournamentslot", StarTournamentController.Instance.TournamentId);

    public void CountGhostListView() => CountLook(GhostSlotTable, GhostTournamentController.Instance.StoredId);

    /// <summary>Adds to the player's row for the tournament. If the table has none, this makes it.</summary>
    private static void CountLook(string table, int tournamentId)
    {
        if (!MayReport || tournamentId == 0)
            return;
        var key = SlotKeyOf(tournamentId.ToString(CultureInfo.InvariantCulture));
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
