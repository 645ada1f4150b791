/*
 * Finds the running tournament of ghosts in the cloud, gets the player a place in a slot, and
 * carries scores and claims. GetCandyTournamentDetails reads the rows, and the first usable one
 * makes the controller begin. checkForCandyTournamentSlotEntry then reads an existing place or
 * inserts a new one, and both ways hand the result to the controller through Confirm. The list of
 * tournaments found last is shared between these steps, so a new player can join only after a look
 * that found one.
 */
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The tournament of ghosts: its running row, and the player's place in it. Who joins first comes into the first slot.</summary>
public sealed partial class DataBaseManager
{
    internal const string CandyTable = "PL_Seasontournaments";

    private const string CandySlotTable = "PL_SeasontournamentSlots", CandySlotIndex = "SlotNo-StartTime-index";

    public List<CandyTournamentDetails> lstCandyTournamentDetails = [];

    public void GetCandyTournamentDetails()
    {
        if (!MayLookForEvents()) return;
        // Emptied before reading, so that a tournament found earlier can't be joined if the new
        // look finds none.
        lstCandyTournamentDetails = [];
        ReadEvents(CandyTable, FillCandyTournamentData, AfterCandyTournamentDetailFill);
    }

    public void FillCandyTournamentData(Row row)
    {
        var one = RowMapper.FromRow<CandyTournamentDetails>(row);
        // An id that gives the number 0 is refused, since 0 means "not joined" elsewhere. An id
        // that is already in the list is skipped, so a repeated row leaves one entry.
        if (row.Number("Tournament_Id") == 0) Log.Warn($"{CandyTable}: {one.Tournament_Id} does not begin. {WhatIdsAre}");
        else if (!lstCandyTournamentDetails.Exists(known => known.Tournament_Id == one.Tournament_Id)) lstCandyTournamentDetails.Add(one);
    }

    /// <summary>Several may run; the first one counts.</summary>
    public void AfterCandyTournamentDetailFill()
    {
        // Nothing begins if the list is empty, the first tournament is full, or it has no more
        // than ShortestEvent left. Later entries aren't tried in its place.
        if (lstCandyTournamentDetails is not [var row, ..] || row.UserCount >= row.UserLimit || TimeOf(row.EndDate) - Now <= ShortestEvent) return;
        // The five prizes are stored as one text, parted by semicolons, before the controller
        // starts. Their order is that of the places, so a prize text must not contain a semicolon.
        Settings.SetText(CandyTournamentController.RewardsKey, string.Join(';', row.Reward_1, row.Reward_2, row.Reward_3, row.Reward_4, row.Reward_5));
        CandyTournamentController.Instance.InitTournament();
    }

    // ---- Joining, and going on ----

    /// <summary>Makes a place for the player, or reads theirs.</summary>
    /// <param name="uniqueId">The player.</param>
    /// <param name="tournamentId">"0" for one who has not joined.</param>
    /// <param name="callback">Called whatever the outcome, unless the place is gone: that resets the controller.</param>
    public void checkForCandyTournamentSlotEntry(string uniqueId, string tournamentId, Action<RequestStatus> callback)
    {
        if (!MayAsk)
        {
            // The answer comes later even when no request can be made, so the caller isn't called
            // back from within its own call.
            AnswerLater(() => callback(RequestStatus.Exception));
            return;
        }

        if (WaitsForUser(() => checkForCandyTournamentSlotEntry(uniqueId, tournamentId, callback))) return;
        // The repeated call reads the id afresh. Passing on the empty one would lead back to this
        // same wait.
        if (uniqueId.Length == 0 && WaitsForId(() => checkForCandyTournamentSlotEntry(UserProfile.uniqueId, tournamentId, callback))) return;
        if (tournamentId != "0") ReadCandyPlace(uniqueId, tournamentId, callback);
        else if (lstCandyTournamentDetails is [var tournament, ..]) JoinCandy(tournament, callback);
        else callback(RequestStatus.Exception);
    }

    private void ReadCandyPlace(string uniqueId, string tournamentId, Action<RequestStatus> callback) =>
        ReadPlace(CandySlotTable, uniqueId, tournamentId, answer =>
        {
            // Three outcomes are kept apart: a failed request leaves the controller as it is, a
            // successful one without a row resets it, and a row that was found replaces its place.
            if (!answer.IsDone)
            {
                DebugLogs(nameof(ReadCandyPlace), $": {answer.Outcome}");
                callback(RequestStatus.Exception);
            }
            else if (answer.Value is not { } row) CandyTournamentController.Instance.ResetTournamentData();
            else
            {
                Confirm(RowMapper.FromRow<CandyTournamentSlotDetails>(row));
                callback(RequestStatus.Success);
            }
        });

    private void JoinCandy(CandyTournamentDetails tournament, Action<RequestStatus> callback)
    {
        // The slot follows from the players counted so far: with 50 to a slot, counts 0 to 49 give
        // slot 1 and count 50 gives slot 2. A limit of 0 puts everyone into slot 1. Points that
        // the controller already holds go along as the first score.
        var place = new CandyTournamentSlotDetails
        {
            Unique_Id = UserProfile.uniqueId,
            Tournament_Id = tournament.Tournament_Id,
            UserName = CandyTournamentController.OwnName,
            StartTime = tournament.StartDate,
            EndTime = tournament.EndDate,
            SlotNo = tournament.SloatLimit > 0 ? tournament.UserCount / tournament.SloatLimit + 1 : 1,
            Score = CandyTournamentController.Instance.TournamentTotalScore,
        };
        Insert(place, outcome =>
        {
            // Joined already, by a request whose answer was lost or from another device.
            if (outcome == Outcome.ConditionFailed)
            {
                ReadCandyPlace(place.Unique_Id, place.Tournament_Id, callback);
                return;
            }

            // The controller knows its place before the callback runs, so the callback can rely on
            // it.
            if (outcome == Outcome.Done) Confirm(place);
            callback(StatusOf(outcome));
        });
    }

    /// <summary>
    /// An id that can't be read as a number becomes 0, the value for no tournament.
    /// </summary>
    private static void Confirm(CandyTournamentSlotDetails place) =>
        CandyTournamentController.Instance.SetPlace(place.Tournament_Id.TryParseInt(0), place.SlotNo, place.StartTime, place.EndTime, place.Score, place.isClaim, place.ClaimedBy);

    public void InsertCandyTournamentSlotDetails(CandyTournamentSlotDetails row, Action<RequestStatus> callback) => Insert(row, outcome => callback(StatusOf(outcome)));

    private void Insert(CandyTournamentSlotDetails place, Action<Outcome> callback) =>
        InsertPlace(CandySlotTable, RowMapper.ToRow(place), () => UpdateCandyTournamentUserCount(place.Tournament_Id), callback);

    /// <summary>Each player counts once: the one who makes the place calls this.</summary>
    public void UpdateCandyTournamentUserCount(string tournamentid)
    {
        // Adds to the stored count instead of writing back the number read earlier, which other
        // players may have raised since.
        if (MayAsk) Count("UserCount", CandyTable, new Row { ["Tournament_Id"] = tournamentid }, [Change.Add("UserCount")]);
    }

    // ---- The list, and what the player tells ----

    public void GetCandyTournamentUserList(string startDate, int slotNo) =>
        ReadRows(CandySlotTable, CandySlotIndex, new Row { ["SlotNo"] = slotNo, ["StartTime"] = startDate },
            IfSamePlayer<Row>(FillCandyTournamentPlayerList), IfSamePlayer<int>(_ => CandyTournamentController.Instance.FinishList()));

    public void FillCandyTournamentPlayerList(Row row) => CandyTournamentController.Instance.AddRow(PlayerOf(row, ""));

    public void UpdateCandyTournamentScore(int score, string tournamentId)
    {
        // Reports back the score that was sent, not the current one, which may have grown while
        // the request was under way.
        if (MayAsk) Count("Score", CandySlotTable, SlotKeyOf(tournamentId), [Change.Set("Score", score)], () => CandyTournamentController.Instance.OnTold(score));
    }

    public void UpdateCandyTournamentClaimStatus(string tournamentId, Action<RequestStatus>? callback) => ClaimPrize(CandySlotTable, tournamentId, callback);
}
