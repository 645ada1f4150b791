/*
 * Passes the rows of one slot to the controller and then calls its FinishList; a confirmed score
 * goes to OnScoreConfirmed, which fetches the players anew.
 */
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads the list of players who compete with the player in a tournament of ghosts, and tells the cloud the player's
/// score.
/// </summary>
internal static class GhostList
{
    private const string SlotIndex = "SlotNo-StartTime-index";

    /// <summary>
    /// Slots are counted within one tournament, so the number needs the start date beside it.
    /// </summary>
    internal static void Fetch(string startDate, int slotNumber) =>
        TableReader.Query(
            TournamentTables.GhostPlaces,
            SlotIndex,
            new Row { ["SlotNo"] = slotNumber, ["StartTime"] = startDate },
            DeviceHandover.IfSamePlayer<Row>(AddPlayer),
            DeviceHandover.IfSamePlayer<int>(_ => GhostTournamentController.Instance.FinishList())
        );

    private static void AddPlayer(Row row) => GhostTournamentController.Instance.AddRow(TournamentTables.PlayerOf(row));

    internal static void SendScore(int score, int tournamentId)
    {
        // The score is dropped here, so no confirmation and no new list follow.
        if (!CloudAccess.IsAvailable)
            return;
        var key = TournamentTables.PlaceKeyOf(tournamentId);
        // Confirms the score that was sent, even if the player's has risen since.
        CloudRow.Update(TournamentTables.GhostPlaces, key, [Change.Set("Score", score)], () =>
            GhostTournamentController.Instance.OnScoreConfirmed(score)
        );
    }

    internal static void ClaimPrize(int tournamentId, Action<RequestStatus> callback) =>
        PrizeClaim.Claim(TournamentTables.GhostPlaces, tournamentId, callback);
}
