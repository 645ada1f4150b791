using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads the list of players who share the player's slot in a tournament of the leagues, and tells the cloud what they
/// see of the player there: name and points.
/// </summary>
internal static class LeaguePlayers
{
    internal const string SlotIndex = "SlotTime-League-index";

    /// <param name="startDate">When the tournament began.</param>
    /// <param name="slotNumber">The player's slot.</param>
    /// <param name="league">The league in which the player competes.</param>
    internal static void Fetch(string startDate, int slotNumber, LeagueType league)
    {
        var slot = new Row
        {
            ["SlotTime"] = TournamentTables.SlotTimeOf(slotNumber, startDate),
            ["League"] = league.ToString(),
        };
        TableReader.Query(
            TournamentTables.LeaguePlaces,
            SlotIndex,
            slot,
            takeRow: DeviceHandover.OnlyForSamePlayer<Row>(Add),
            ended: DeviceHandover.OnlyForSamePlayer<int>(_ => Tournament?.FinishList())
        );
    }

    /// <summary>The tournament whose players are read.</summary>
    private static ISlotTournament? Tournament => LeagueTournaments.Find(ChosenLeagueTournament.Kind);

    /// <summary>
    /// Tournaments for blasts and for stars may have begun at the same time: then the index has the players of both.
    /// </summary>
    private static void Add(Row row)
    {
        if (LeagueTournaments.ParseKind(row.Text("TournamentName")) == ChosenLeagueTournament.Kind)
            Tournament?.AddRow(TournamentTables.PlayerOf(row));
    }

    internal static void SendScore(int score, int tournamentId, string userName) =>
        UpdatePlace(tournamentId, [Change.Set("Score", score), Change.Set("UserName", userName)]);

    internal static void SendName(string userName) =>
        UpdatePlace(ChosenLeagueTournament.Id, [Change.Set("UserName", userName)]);

    private static void UpdatePlace(int tournamentId, Change[] changes)
    {
        if (CloudAccess.IsAvailable)
            CloudRow.Update(TournamentTables.LeaguePlaces, TournamentTables.PlaceKeyOf(tournamentId), changes);
    }
}
