using System.Globalization;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Names the cloud's tables of tournaments, and the keys of their rows. A tournament has one row, and each of its
/// players has another: their place.
/// </summary>
internal static class TournamentTables
{
    internal const string Leagues = "PL_Tournaments";
    internal const string LeaguePlaces = "PL_Tournamentslot";
    internal const string Ghosts = "PL_Seasontournaments";
    internal const string GhostPlaces = "PL_SeasontournamentSlots";

    internal static string FormatId(int id) => id.ToString(CultureInfo.InvariantCulture);

    /// <summary>The key of a tournament's row.</summary>
    internal static Row LeagueKeyOf(int tournamentId, string tournamentName) =>
        new() { ["Id"] = FormatId(tournamentId), ["TournamentName"] = tournamentName };

    /// <summary>The key of the player's place in a tournament, of the leagues or of ghosts.</summary>
    internal static Row PlaceKeyOf(int tournamentId) =>
        new(CloudRow.KeyOfPlayer) { ["Tournament_Id"] = FormatId(tournamentId) };

    /// <summary>
    /// Number of a slot and beginning of its tournament in one text. The list of its players is found by it.
    /// </summary>
    internal static string SlotTimeOf(int slot, string start) => FormatId(slot) + start;

    internal static TournamentPlayer PlayerOf(Row row) =>
        new(row.Text(CloudRow.IdColumn), row.Text("UserName"), row.Number("Score"), row.Number("SlotNo"));
}
