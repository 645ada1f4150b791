using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Stores places in tournaments of the leagues. Each belongs to a slot, a group of players of one league that compete
/// with each other. Who joins first comes into the first slot of their league; when that is full, the next one begins.
/// </summary>
public sealed partial class CloudGateway
{
    private const string LeagueSlotTable = "PL_Tournamentslot";

    /// <summary>
    /// Settings key: 1 once this installation has looked whether its place lacks a part. See
    /// <see cref="RepairSlotTimeOnce"/>.
    /// </summary>
    private const string RepairedKey = "SlotTimeSetManually";

    private static string TextOf(int id) => id.ToString(CultureInfo.InvariantCulture);

    /// <summary>The key of a tournament's row.</summary>
    private static Row LeagueKeyOf(int tournamentId, string tournamentName) =>
        new() { ["Id"] = TextOf(tournamentId), ["TournamentName"] = tournamentName };

    /// <summary>The key of the player's place in a tournament, of the leagues or of ghosts.</summary>
    private static Row SlotKeyOf(int tournamentId) => new(PlayerKey) { ["Tournament_Id"] = TextOf(tournamentId) };

    /// <summary>Number and beginning of a slot in one text. The list of its players is found by it.</summary>
    private static string SlotTimeOf(int slot, string start) => TextOf(slot) + start;

    // ---- A new place ----

    private static LeaguePlaceRow NewLeaguePlace(LeagueTournamentRow tournament, int score)
    {
        var league = Leagues.League;
        var slot = NextSlot(tournament.PlayersOf(league), tournament.SlotSize);
        return new LeaguePlaceRow
        {
            PlayerId = UserProfile.PlayerId,
            TournamentId = TextOf(tournament.Id),
            TournamentName = tournament.TournamentName,
            UserName = BlastTournamentController.OwnName,
            StartTime = tournament.StartDate,
            EndTime = tournament.EndDate,
            SlotTime = SlotTimeOf(slot, tournament.StartDate),
            League = league.ToString(),
            Slot = slot,
            Score = score,
        };
    }

    /// <summary>The number of the slot that the next player comes into.</summary>
    /// <param name="players">Players who have a place already.</param>
    /// <param name="slotSize">So many share a slot; 0 if all do.</param>
    private static int NextSlot(int players, int slotSize) => slotSize > 0 ? players / slotSize + 1 : 1;

    public void InsertLeaguePlace(LeaguePlaceRow place, Action<Outcome> callback) =>
        InsertPlace(LeagueSlotTable, place, () => CountLeaguePlayer(place), callback);

    /// <summary>
    /// Stores a new place. One that is there already stays as it is, for its score and its prize belong to the player;
    /// the outcome is then <see cref="Outcome.ConditionFailed"/>.
    /// </summary>
    /// <param name="table">That of the leagues or that of the ghosts.</param>
    /// <param name="place">The place.</param>
    /// <param name="count">Counts the player in the tournament's row.</param>
    /// <param name="callback">Hears the outcome.</param>
    private void InsertPlace(string table, SlotPlaceRow place, Action count, Action<Outcome> callback)
    {
        var row = RowMapper.ToRow(place);
        Online.Ask(
            "join a tournament",
            services => services.Tables.Save(table, row, Must.BeNew),
            IfSamePlayer<Answer<bool>>(answer =>
            {
                if (answer.IsDone)
                    count();
                else
                    WriteLog(nameof(InsertPlace), $": {answer.Outcome}");
                callback(answer.Outcome);
            })
        );
    }

    /// <summary>The tournament's row counts all players, and those of each league.</summary>
    private void CountLeaguePlayer(LeaguePlaceRow place)
    {
        if (!IsCloudAvailable)
            return;
        UpdateRow(
            LeagueTournamentRow.PlayersColumn,
            LeagueTable,
            LeagueKeyOf(place.TournamentNumber, place.TournamentName),
            [
                Change.Raise(LeagueTournamentRow.PlayersColumn),
                Change.Raise(LeagueTournamentRow.PlayersColumnOf(Leagues.League)),
            ]
        );
    }

    // ---- A place that an older version has made ----

    /// <summary>
    /// Places that an older version has made lack the number of the slot, by which the list of players is found.
    /// </summary>
    private void RepairSlotTimeOnce(LeaguePlaceRow place)
    {
        if (Settings.GetInt(RepairedKey) != 0)
            return;
        var lacksSlot = place.SlotTime.Trim() == place.StartTime;
        if (!lacksSlot)
            NoteRepaired();
        else if (IsCloudAvailable)
            UpdateRow(
                RepairedKey,
                LeagueSlotTable,
                SlotKeyOf(place.TournamentNumber),
                [Change.Set(nameof(LeaguePlaceRow.SlotTime), SlotTimeOf(place.Slot, place.StartTime))],
                NoteRepaired
            );

        static void NoteRepaired() => Settings.SetInt(RepairedKey, 1);
    }
}
