using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud whether a tournament of ghosts runs, gets the player a place in it, and reads the list of players.
/// Players come into lists, called slots, in the order in which they join.
/// </summary>
public sealed partial class CloudGateway
{
    internal const string GhostTable = "PL_Seasontournaments";

    private const string GhostSlotTable = "PL_SeasontournamentSlots",
        GhostSlotIndex = "SlotNo-StartTime-index";

    /// <summary>The tournament that runs; null if there is none, or nobody has looked for it.</summary>
    private GhostTournamentRow? ghostTournament;

    private static GhostTournamentController Ghosts => GhostTournamentController.Instance;

    // ---- Which tournament runs ----

    public void LookForGhostTournaments()
    {
        if (!RequireCloudForEvents())
            return;
        ghostTournament = null;
        ReadEvents<GhostTournamentRow>(GhostTable, AddGhostTournament, BeginGhostTournament);
    }

    private static void AddGhostTournament(List<GhostTournamentRow> running, Row row)
    {
        var tournament = RowMapper.FromRow<GhostTournamentRow>(row);
        if (tournament.Id == 0)
            Log.Warn($"{GhostTable}: {row.Text(GhostTournamentRow.IdColumn)} does not begin. {WhatIdsAre}");
        else
            running.Add(tournament);
    }

    /// <summary>Several may run; the first one counts.</summary>
    private void BeginGhostTournament(List<GhostTournamentRow> running)
    {
        ghostTournament = running.FirstOrDefault();
        if (ghostTournament is not { } tournament)
            return;
        var isFull = tournament.Players >= tournament.PlayerLimit;
        var isTooLate = TimeOf(tournament.EndDate) - Now <= ShortestEvent;
        if (isFull || isTooLate)
            return;
        GhostPrizes.Store(tournament);
        Ghosts.JoinOrResume();
    }

    // ---- Joining, and going on ----

    /// <summary>Makes a place for the player, or reads theirs.</summary>
    /// <param name="tournamentId">The tournament in which they have a place; 0 for a player who has not joined.</param>
    /// <param name="callback">Called whatever the outcome, unless the place is gone: that resets the
    /// controller.</param>
    public void JoinOrResumeGhostTournament(int tournamentId, Action<RequestStatus> callback)
    {
        if (!IsCloudAvailable)
        {
            AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        if (WaitsForUser(AskAgain) || WaitsForId(AskAgain))
            return;
        if (tournamentId != 0)
            ReadGhostPlace(UserProfile.PlayerId, tournamentId, callback);
        else if (ghostTournament is { } tournament)
            JoinGhostTournament(tournament, callback);
        else
            callback(RequestStatus.Failure);

        void AskAgain() => JoinOrResumeGhostTournament(tournamentId, callback);
    }

    private void ReadGhostPlace(string player, int tournamentId, Action<RequestStatus> callback) =>
        ReadPlace(GhostSlotTable, player, tournamentId, answer =>
        {
            if (!answer.IsDone)
            {
                WriteLog(nameof(ReadGhostPlace), $": {answer.Outcome}");
                callback(RequestStatus.Failure);
            }
            else if (answer.Value is not { } row)
                Ghosts.ResetTournament();
            else
            {
                TakeOverGhostPlace(RowMapper.FromRow<GhostPlaceRow>(row));
                callback(RequestStatus.Success);
            }
        });

    private void JoinGhostTournament(GhostTournamentRow tournament, Action<RequestStatus> callback)
    {
        var place = new GhostPlaceRow
        {
            PlayerId = UserProfile.PlayerId,
            TournamentId = TextOf(tournament.Id),
            UserName = GhostTournamentController.OwnName,
            StartTime = tournament.StartDate,
            EndTime = tournament.EndDate,
            Slot = NextSlot(tournament.Players, tournament.SlotSize),
            Score = Ghosts.OwnScore,
        };
        InsertPlace(GhostSlotTable, place, () => CountGhostPlayer(tournament.Id), OnAnswered);

        void OnAnswered(Outcome outcome)
        {
            // Joined already, by a request whose answer was lost or from another device.
            if (outcome == Outcome.ConditionFailed)
            {
                ReadGhostPlace(place.PlayerId, tournament.Id, callback);
                return;
            }

            if (outcome == Outcome.Done)
                TakeOverGhostPlace(place);
            callback(StatusOf(outcome));
        }
    }

    private static void TakeOverGhostPlace(GhostPlaceRow place) => Ghosts.SetPlace(place, place.EndTime);

    /// <summary>Each player counts once: the one who makes the place calls this.</summary>
    private void CountGhostPlayer(int tournamentId)
    {
        const string counter = GhostTournamentRow.PlayersColumn;
        var key = new Row { [GhostTournamentRow.IdColumn] = TextOf(tournamentId) };
        if (IsCloudAvailable)
            UpdateRow(counter, GhostTable, key, [Change.Add(counter)]);
    }

    // ---- The list, and what the player tells ----

    public void FetchGhostPlayers(string startDate, int slotNumber) =>
        ReadRows(
            GhostSlotTable,
            GhostSlotIndex,
            new Row { ["SlotNo"] = slotNumber, ["StartTime"] = startDate },
            IfSamePlayer<Row>(row => Ghosts.AddRow(PlayerOf(row))),
            IfSamePlayer<int>(_ => Ghosts.FinishList())
        );

    public void SendGhostScore(int score, int tournamentId)
    {
        if (IsCloudAvailable)
            UpdateRow("Score", GhostSlotTable, SlotKeyOf(tournamentId), [Change.Set("Score", score)], () =>
                Ghosts.OnScoreConfirmed(score)
            );
    }

    public void ClaimGhostPrize(int tournamentId, Action<RequestStatus>? callback) =>
        ClaimPrize(GhostSlotTable, tournamentId, callback);
}
