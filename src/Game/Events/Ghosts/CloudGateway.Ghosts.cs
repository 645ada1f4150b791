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

    public void LookForGhostTournaments()
    {
        if (!MayLookForEvents())
            return;
        ghostTournament = null;
        ReadEvents<GhostTournamentRow>(GhostTable, AddGhostTournament, BeginGhostTournament);
    }

    private static void AddGhostTournament(List<GhostTournamentRow> running, Row row)
    {
        var one = RowMapper.FromRow<GhostTournamentRow>(row);
        if (row.Number("Tournament_Id") == 0)
            Log.Warn($"{GhostTable}: {one.Tournament_Id} does not begin. {WhatIdsAre}");
        else
            running.Add(one);
    }

    /// <summary>Several may run; the first one counts.</summary>
    private void BeginGhostTournament(List<GhostTournamentRow> running)
    {
        ghostTournament = running.FirstOrDefault();
        if (
            ghostTournament is not { } row
            || row.UserCount >= row.UserLimit
            || TimeOf(row.EndDate) - Now <= ShortestEvent
        )
            return;
        Settings.SetText(
            GhostTournamentController.RewardsKey,
            string.Join(';', row.Reward_1, row.Reward_2, row.Reward_3, row.Reward_4, row.Reward_5)
        );
        GhostTournamentController.Instance.JoinOrResume();
    }

    // ---- Joining, and going on ----

    /// <summary>Makes a place for the player, or reads theirs.</summary>
    /// <param name="playerId">The player.</param>
    /// <param name="tournamentId">"0" for one who has not joined.</param>
    /// <param name="callback">Called whatever the outcome, unless the place is gone: that resets the
    /// controller.</param>
    public void JoinOrResumeGhostTournament(string playerId, string tournamentId, Action<RequestStatus> callback)
    {
        if (!IsCloudAvailable)
        {
            AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        if (WaitsForUser(() => JoinOrResumeGhostTournament(playerId, tournamentId, callback)))
            return;
        if (
            playerId.Length == 0
            && WaitsForId(() => JoinOrResumeGhostTournament(UserProfile.PlayerId, tournamentId, callback))
        )
            return;
        if (tournamentId != "0")
            ReadGhostPlace(playerId, tournamentId, callback);
        else if (ghostTournament is { } tournament)
            JoinGhostTournament(tournament, callback);
        else
            callback(RequestStatus.Failure);
    }

    private void ReadGhostPlace(string playerId, string tournamentId, Action<RequestStatus> callback) =>
        ReadPlace(GhostSlotTable, playerId, tournamentId, answer =>
        {
            if (!answer.IsDone)
            {
                WriteLog(nameof(ReadGhostPlace), $": {answer.Outcome}");
                callback(RequestStatus.Failure);
            }
            else if (answer.Value is not { } row)
                GhostTournamentController.Instance.ResetTournament();
            else
            {
                Confirm(RowMapper.FromRow<GhostPlaceRow>(row));
                callback(RequestStatus.Success);
            }
        });

    private void JoinGhostTournament(GhostTournamentRow tournament, Action<RequestStatus> callback)
    {
        var place = new GhostPlaceRow
        {
            Unique_Id = UserProfile.PlayerId,
            Tournament_Id = tournament.Tournament_Id,
            UserName = GhostTournamentController.OwnName,
            StartTime = tournament.StartDate,
            EndTime = tournament.EndDate,
            SlotNo = tournament.SloatLimit > 0 ? tournament.UserCount / tournament.SloatLimit + 1 : 1,
            Score = GhostTournamentController.Instance.OwnScore,
        };
        Insert(place, outcome =>
        {
            // Joined already, by a request whose answer was lost or from another device.
            if (outcome == Outcome.ConditionFailed)
            {
                ReadGhostPlace(place.Unique_Id, place.Tournament_Id, callback);
                return;
            }

            if (outcome == Outcome.Done)
                Confirm(place);
            callback(StatusOf(outcome));
        });
    }

    private static void Confirm(GhostPlaceRow place) =>
        GhostTournamentController.Instance.SetPlace(
            place.Tournament_Id.ToIntOrDefault(0),
            place.SlotNo,
            place.StartTime,
            place.EndTime,
            place.Score,
            place.isClaim,
            place.ClaimedBy
        );

    public void InsertGhostPlace(GhostPlaceRow row, Action<RequestStatus> callback) =>
        Insert(row, outcome => callback(StatusOf(outcome)));

    private void Insert(GhostPlaceRow place, Action<Outcome> callback) =>
        InsertPlace(GhostSlotTable, RowMapper.ToRow(place), () => CountGhostPlayer(place.Tournament_Id), callback);

    /// <summary>Each player counts once: the one who makes the place calls this.</summary>
    public void CountGhostPlayer(string tournamentId)
    {
        if (IsCloudAvailable)
            UpdateRow("UserCount", GhostTable, new Row { ["Tournament_Id"] = tournamentId }, [Change.Add("UserCount")]);
    }

    // ---- The list, and what the player tells ----

    public void FetchGhostPlayers(string startDate, int slotNumber) =>
        ReadRows(
            GhostSlotTable,
            GhostSlotIndex,
            new Row { ["SlotNo"] = slotNumber, ["StartTime"] = startDate },
            IfSamePlayer<Row>(AddGhostPlayer),
            IfSamePlayer<int>(_ => GhostTournamentController.Instance.FinishList())
        );

    public void AddGhostPlayer(Row row) => GhostTournamentController.Instance.AddRow(PlayerOf(row));

    public void SendGhostScore(int score, string tournamentId)
    {
        if (IsCloudAvailable)
            UpdateRow("Score", GhostSlotTable, SlotKeyOf(tournamentId), [Change.Set("Score", score)], () =>
                GhostTournamentController.Instance.OnScoreConfirmed(score)
            );
    }

    public void ClaimGhostPrize(string tournamentId, Action<RequestStatus>? callback) =>
        ClaimPrize(GhostSlotTable, tournamentId, callback);
}
