using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The list of players who share the player's slot in a tournament of the leagues, and what they see of the player
/// there: name and points.
/// </summary>
public sealed partial class CloudGateway
{
    private const string SlotIndex = "SlotTime-League-index";

    /// <param name="startDate">When the tournament began.</param>
    /// <param name="slotNumber">The player's slot.</param>
    /// <param name="league">The league in which the player competes.</param>
    public void FetchLeaguePlayers(string startDate, int slotNumber, LeagueType league) =>
        ReadRows(
            LeagueSlotTable,
            SlotIndex,
            new Row { ["SlotTime"] = SlotTimeOf(slotNumber, startDate), ["League"] = league.ToString() },
            IfSamePlayer<Row>(AddLeaguePlayer),
            IfSamePlayer<int>(_ => LeagueManager.Of(LeagueTournamentKind)?.FinishList())
        );

    /// <summary>
    /// Tournaments for blasts and for stars may have begun at the same time: then the index has the players of both.
    /// </summary>
    private void AddLeaguePlayer(Row row)
    {
        if (LeagueManager.ParseKind(row.Text("TournamentName")) == LeagueTournamentKind)
            LeagueManager.Of(LeagueTournamentKind)?.AddRow(PlayerOf(row));
    }

    private static TournamentPlayer PlayerOf(Row row) =>
        new(row.Text("Unique_Id"), row.Text("UserName"), row.Number("Score"), row.Number("SlotNo"));

    public void SendLeagueScore(int score, int tournamentId, string userName) =>
        UpdateLeaguePlace("Score", tournamentId, [Change.Set("Score", score), Change.Set("UserName", userName)]);

    public void SendLeagueName(string userName) =>
        UpdateLeaguePlace("UserName", LeagueTournamentId, [Change.Set("UserName", userName)]);

    /// <param name="tag">Names the change in the log.</param>
    private void UpdateLeaguePlace(string tag, int tournamentId, Change[] changes)
    {
        if (IsCloudAvailable)
            UpdateRow(tag, LeagueSlotTable, SlotKeyOf(tournamentId), changes);
    }
}
