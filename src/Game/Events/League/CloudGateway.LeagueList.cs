using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The list of players who share the player's slot in a tournament of the leagues, and what they see of the player
/// there: name and points.
/// </summary>
public sealed partial class CloudGateway
{
    private const string SlotIndex = "SlotTime-League-index";

    public void FetchLeaguePlayers(string startDate, int slotNumber, string league) =>
        ReadRows(
            LeagueSlotTable,
            SlotIndex,
            new Row { ["SlotTime"] = SlotTimeOf(slotNumber, startDate), ["League"] = league },
            IfSamePlayer<Row>(AddLeaguePlayer),
            IfSamePlayer<int>(_ => FinishLeagueList())
        );

    /// <summary>
    /// Tournaments for blasts and for stars may have begun at the same time: then the index has the players of both.
    /// </summary>
    public void AddLeaguePlayer(Row row)
    {
        if (row.Text("TournamentName") == LeagueTournamentName)
            ControllerOf(LeagueTournamentName)?.AddRow(PlayerOf(row));
    }

    private static TournamentPlayer PlayerOf(Row row) =>
        new(row.Text("Unique_Id"), row.Text("UserName"), row.Number("Score"), row.Number("SlotNo"));

    public void FinishLeagueList() => ControllerOf(LeagueTournamentName)?.FinishList();

    public void SendLeagueScore(int score, string tournamentId, string userName)
    {
        if (IsCloudAvailable)
            UpdateRow(
                "Score",
                LeagueSlotTable,
                SlotKeyOf(tournamentId),
                [Change.Set("Score", score), Change.Set("UserName", userName)]
            );
    }

    public void SendLeagueName(string userName)
    {
        if (IsCloudAvailable)
            UpdateRow("UserName", LeagueSlotTable, SlotKeyOf(LeagueTournamentId), [Change.Set("UserName", userName)]);
    }
}
