using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The player's place in a tournament of the leagues, and the list of those who share the slot. Who joins first comes into the first
/// slot of their league; when it is full, the next one begins.
/// </summary>
public sealed partial class DataBaseManager
{
    private const string SlotIndex = "SlotTime-League-index", RepairedKey = "SlotTimeSetManually";

    private static ISlotTournament? ControllerOf(string tournamentName) =>
        Enum.GetNames<LeaderBoardTournaments>().Contains(tournamentName) ? LeagueManager.Of(Enum.Parse<LeaderBoardTournaments>(tournamentName)) : null;

    private static Row SlotKeyOf(string tournamentId) => new(PlayerKey) { ["Tournament_Id"] = tournamentId };

    private static string SlotTimeOf(int slot, string start) => slot.ToString(CultureInfo.InvariantCulture) + start;

    // ---- Joining, and going on ----

    /// <summary>Makes a place for the player, or reads theirs.</summary>
    /// <param name="uniqueId">The player.</param>
    /// <param name="tournamentId">"0" for one who has not joined.</param>
    /// <param name="TournamentName">"Blast" or "Star".</param>
    /// <param name="callback">Called whatever the outcome, unless the place or tournament is gone: that resets the controllers.</param>
    public void checkForTournamentSlotEntry(string uniqueId, string tournamentId, string TournamentName, Action<RequestStatus> callback)
    {
        if (!MayAsk)
        {
            AnswerLater(() => callback(RequestStatus.Exception));
            return;
        }

        if (WaitsForUser(() => checkForTournamentSlotEntry(uniqueId, tournamentId, TournamentName, callback))) return;
        if (uniqueId.Length == 0 && WaitsForId(() => checkForTournamentSlotEntry(UserProfile.uniqueId, tournamentId, TournamentName, callback))) return;
        var key = new Row { ["Id"] = currentTournamentID, ["TournamentName"] = currentTournamentName };
        // If the tournament is found full before the answer, the stored points are forgotten, though the player still gets in.
        var points = LeagueManager.Instance.CurrentScoreForTournamentEntry;
        AskWithRetries("load the tournament", services => services.Tables.Load(LeagueTable, key), IfSamePlayer<Answer<Row?>>(answer =>
        {
            if (!answer.IsDone)
            {
                DebugLogs(nameof(checkForTournamentSlotEntry), $": {answer.Outcome}");
                callback(RequestStatus.Exception);
            }
            // A place outlives the row of its tournament: the makers may have taken that away.
            else if (tournamentId != "0") GetLBTData(RowMapper.FromRow<LeaderBoardTournamentDetails>(answer.Value ?? []), tournamentId, TournamentName, callback, uniqueId);
            else if (answer.Value is not { } row)
            {
                TournamentController.Instance.ResetTournamentData();
                StarTournamentController.Instance.ResetTournamentData();
                GetLeaderBoardTournamentDetails();
            }
            else Join(RowMapper.FromRow<LeaderBoardTournamentDetails>(row), TournamentName, points, callback);
        }));
    }

    private void Join(LeaderBoardTournamentDetails tournament, string kind, int points, Action<RequestStatus> callback)
    {
        var league = LeagueManager.Instance;
        var slot = SlotFor(tournament, league.CurrentLeagueType);
        var place = new LeaderBoardTournamentSlotDetails
        {
            Unique_Id = UserProfile.uniqueId,
            Tournament_Id = tournament.Id,
            TournamentName = tournament.TournamentName,
            UserName = TournamentController.OwnName,
            StartTime = tournament.StartDate,
            EndTime = tournament.EndDate,
            SlotTime = SlotTimeOf(slot, tournament.StartDate),
            League = league.CurrentLeagueType.ToString(),
            SlotNo = slot,
            Score = Math.Max(points, league.CurrentScoreForTournamentEntry),
        };
        Insert(place, outcome =>
        {
            // More may have been won meanwhile.
            if (outcome is Outcome.Done or Outcome.ConditionFailed) ControllerOf(kind)?.NotePlace(tournament.Id.TryParseInt(0), Math.Max(place.Score, league.CurrentScoreForTournamentEntry));
            if (outcome == Outcome.ConditionFailed)
            {
                // Joined already, by a request whose answer was lost or from another device.
                GetLBTData(tournament, tournament.Id, kind, callback, place.Unique_Id);
                return;
            }

            if (outcome == Outcome.Done)
            {
                league.DoEntryCountStarted = false;
                Confirm(kind, tournament, place);
            }

            callback(StatusOf(outcome));
        });
    }

    private static RequestStatus StatusOf(Outcome outcome) => outcome == Outcome.Done ? RequestStatus.Success : RequestStatus.Exception;

    /// <summary>Slots are filled one after the other, by the number of players of a league that have joined.</summary>
    public static int SlotFor(LeaderBoardTournamentDetails tournament, LeagueType league)
    {
        var joined = league switch
        {
            LeagueType.Bronze => tournament.League1UserCount,
            LeagueType.Silver => tournament.League2UserCount,
            LeagueType.Gold => tournament.League3UserCount,
            LeagueType.Emerald => tournament.League4UserCount,
            LeagueType.Ruby => tournament.League5UserCount,
            _ => 0,
        };
        return tournament.SloatLimit > 0 ? joined / tournament.SloatLimit + 1 : 1;
    }

    public void InsertLeaderBoardTournamentSlotDetails(LeaderBoardTournamentSlotDetails data, Action<RequestStatus> callback) => Insert(data, outcome => callback(StatusOf(outcome)));

    /// <summary>A place that is there already stays as it is: its score and its prize belong to the player.</summary>
    private void Insert(LeaderBoardTournamentSlotDetails place, Action<Outcome> callback) =>
        InsertPlace(LeagueSlotTable, RowMapper.ToRow(place), () => UpdateLeaderBoardTournamentUserCount(place.Tournament_Id, place.TournamentName), callback);

    private void InsertPlace(string table, Row place, Action count, Action<Outcome> callback) =>
        Online.Ask("join a tournament", services => services.Tables.Save(table, place, Must.BeNew), IfSamePlayer<Answer<bool>>(answer =>
        {
            if (answer.IsDone) count();
            else DebugLogs(nameof(Insert), $": {answer.Outcome}");
            callback(answer.Outcome);
        }));

    public void UpdateLeaderBoardTournamentUserCount(string tournamentId, string tournamentName)
    {
        if (MayAsk) Count("UserCount", LeagueTable, new Row { ["Id"] = tournamentId, ["TournamentName"] = tournamentName }, [Change.Raise("UserCount"), Change.Raise(GetLeagueField())]);
    }

    /// <summary>Reads the player's place. Its league counts: the player competes with those who share it.</summary>
    public void GetLBTData(LeaderBoardTournamentDetails tournamentData, string tournamentId, string TournamentName, Action<RequestStatus> callback, string uniqueId)
    {
        ReadPlace(LeagueSlotTable, uniqueId, tournamentId, answer =>
        {
            if (!answer.IsDone)
            {
                DebugLogs(nameof(GetLBTData), $": {answer.Outcome}");
                callback(RequestStatus.Exception);
                return;
            }

            if (answer.Value is not { } row)
            {
                // A place that nobody knows any more must not keep the player from the next tournament.
                ControllerOf(TournamentName)?.ResetTournamentData();
                GetLeaderBoardTournamentDetails();
                return;
            }

            var place = RowMapper.FromRow<LeaderBoardTournamentSlotDetails>(row);
            // One that is settled says nothing of where the player stands by now.
            if (place.isClaim == 0) TakeLeagueOf(place);
            if (Settings.GetInt(RepairedKey) == 0)
            {
                if (place.SlotTime.Trim() == place.StartTime) UpdateLeagueSlotTime(tournamentId, place.StartTime, place.SlotNo);
                else Settings.SetInt(RepairedKey, 1);
            }

            Confirm(TournamentName, tournamentData, place);
            callback(RequestStatus.Success);
        });
    }

    /// <summary>None if nobody knows the place any more.</summary>
    private void ReadPlace(string table, string player, string tournament, Action<Answer<Row?>> read)
    {
        var key = new Row { ["Unique_Id"] = player, ["Tournament_Id"] = tournament };
        AskWithRetries("read the player's place", async services =>
        {
            var place = await services.Tables.Load(table, key).ConfigureAwait(false);
            return (Place: place, HasMoved: place is null && await HasMoved(services.Tables, player).ConfigureAwait(false));
        }, IfSamePlayer<Answer<(Row? Place, bool HasMoved)>>(answer =>
        {
            if (!answer.Value.HasMoved) read(new Answer<Row?>(answer.Outcome, answer.Value.Place));
            else FollowRow(player, isDone =>
            {
                if (isDone) ReadPlace(table, UserProfile.uniqueId, tournament, read);
                else read(new Answer<Row?>(Outcome.Unreachable, null));
            });
        }));
    }

    /// <summary>As long as the place lasts. The player may have got into another league since, on another device.</summary>
    private static void TakeLeagueOf(LeaderBoardTournamentSlotDetails place)
    {
        var league = LeagueManager.Instance;
        if (LeagueManager.Find(place.League) is not (not 0 and var own) || own == league.CurrentLeagueType) return;
        league.CurrentLeagueType = own;
        if (EpisodeScreen.instance != null) ChangeLeagueIcon.RefreshOnMap();
    }

    private static void Confirm(string kind, LeaderBoardTournamentDetails tournament, LeaderBoardTournamentSlotDetails place)
    {
        if (ControllerOf(kind) is not { } controller) return;
        // The player may have changed leagues since the tournament was announced. Without its row the last rules hold.
        if (tournament.Id.Length > 0) LeagueManager.Instance.SetUpGradeAndDeGradeValues(tournament.UpgradeValue, tournament.DegradeValue);
        LeagueManager.Instance.SetCurrentTournament(Enum.Parse<LeaderBoardTournaments>(kind));
        controller.SetPlace(place.Tournament_Id.TryParseInt(0), place.SlotNo, place.StartTime, EndOf(tournament, place), place.Score, place.isClaim, place.ClaimedBy);
    }

    /// <summary>The makers may have put it right since the player joined: it is the same for all who share the list.</summary>
    private static string EndOf(LeaderBoardTournamentDetails tournament, LeaderBoardTournamentSlotDetails place) =>
        tournament.StartDate == place.StartTime && TryReadTime(tournament.EndDate, out _) ? tournament.EndDate : place.EndTime;

    /// <summary>Places of an older form lack the number of the slot, by which the list is found. Each installation mends its own, once.</summary>
    public void UpdateLeagueSlotTime(string tournamentId, string startTime, int slotNo)
    {
        if (MayAsk) Count(RepairedKey, LeagueSlotTable, SlotKeyOf(tournamentId), [Change.Set("SlotTime", SlotTimeOf(slotNo, startTime))], () => Settings.SetInt(RepairedKey, 1));
    }

    // ---- The list ----

    public void GetLeaderBoardTournamentList(string startDate, int slotNumber, string league) =>
        ReadRows(LeagueSlotTable, SlotIndex, new Row { ["SlotTime"] = SlotTimeOf(slotNumber, startDate), ["League"] = league },
            IfSamePlayer<Row>(FillTournamentPlayerList), IfSamePlayer<int>(_ => AfterLBTListFatched()));

    /// <summary>Tournaments of both kinds may have begun at the same time.</summary>
    public void FillTournamentPlayerList(Row row)
    {
        if (row.Text("TournamentName") == currentTournamentName) ControllerOf(currentTournamentName)?.AddRow(PlayerOf(row, currentTournamentName));
    }

    private static TournamentPlayersDetails PlayerOf(Row row, string kind) => new()
    {
        Unique_Id = row.Text("Unique_Id"),
        Tournament_Id = row.Text("Tournament_Id").TryParseInt(0),
        SlotNo = row.Number("SlotNo"),
        Score = row.Number("Score"),
        Name = row.Text("UserName"),
        tournamentName = kind,
    };

    public void AfterLBTListFatched() => ControllerOf(currentTournamentName)?.FinishList();

    // ---- What the player tells ----

    public void UpdateLeaderBoardTournamentScore(int score, string tournamentId, string userName)
    {
        if (MayAsk) Count("Score", LeagueSlotTable, SlotKeyOf(tournamentId), [Change.Set("Score", score), Change.Set("UserName", userName)]);
    }

    public void UpdateLeaderBoardTournamentSlotUserName(string userName)
    {
        if (MayAsk) Count("UserName", LeagueSlotTable, SlotKeyOf(currentTournamentID), [Change.Set("UserName", userName)]);
    }

    public void UpdateLeaderBoardTournamentClaimStatus(string tournamentId, Action<RequestStatus>? callback) => ClaimPrize(LeagueSlotTable, tournamentId, callback);

    private void ClaimPrize(string table, string tournamentId, Action<RequestStatus>? callback)
    {
        if (!MayAsk)
        {
            if (callback is not null) AnswerLater(() => callback(RequestStatus.Exception));
            return;
        }

        const string claimer = nameof(LeaderBoardTournamentSlotDetails.ClaimedBy);
        var (player, key, device) = (UserProfile.uniqueId, SlotKeyOf(tournamentId), CoinLedger.Current.Seal().Device);
        // The cloud must not know of a prize that this device could forget.
        var saved = PlayerFiles.Current.WhenSaved();
        Online.Ask("take a prize", async services =>
        {
            if (!await saved.ConfigureAwait(false)) throw new NotDoneException(Outcome.Refused, "the claim could not be saved here");
            try
            {
                await services.Tables.Update(table, key, [Change.Set("isClaim", 1), Change.Set(claimer, device)], [.. MustExist(key), new Test("isClaim", Comparison.Is, 0)]).ConfigureAwait(false);
                return false;
            }
            catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
            {
                var place = await services.Tables.Load(table, key).ConfigureAwait(false);
                // By this device, if the answer got lost.
                if (place?.Text(claimer) == device) return false;
                if (place is null && await HasMoved(services.Tables, player).ConfigureAwait(false)) return true;
                throw;
            }
        }, answer =>
        {
            if (!answer.Value) callback?.Invoke(answer.Outcome == Outcome.ConditionFailed ? RequestStatus.TakenElsewhere : StatusOf(answer.Outcome));
            else FollowRow(player, isDone =>
            {
                if (isDone) ClaimPrize(table, tournamentId, callback);
                else callback?.Invoke(RequestStatus.Exception);
            });
        }, isWrite: true);
    }

    // ---- Two accounts become one ----

    /// <summary>The player's row has ended since: they have logged in elsewhere, and their places go on under another id.</summary>
    private static async Task<bool> HasMoved(ITables tables, string player) => await new AccountRows(tables).Find(player).ConfigureAwait(false) is { } heir && heir != player;

    /// <summary>Brings along here what has become of the player's row.</summary>
    /// <param name="row">The one that has ended.</param>
    /// <param name="done">Hears whether everything has come.</param>
    private void FollowRow(string row, Action<bool> done)
    {
        var told = IfSamePlayer(done);
        GetUserProfileData(row);
        StartRoutine(Wait());

        IEnumerator<Wait> Wait()
        {
            bool HasCome() => UserProfile.uniqueId != row && KnownRows.Current.Ended.Count == 0;
            for (var end = Clock.Now + LookUpTimeout; !HasCome() && Clock.Now < end;) yield return Engine.Wait.Frame;
            told(HasCome());
        }
    }

    /// <summary>Tournaments that a row which has ended has not settled go on under the player's other id. Runs beside the game, and can be repeated.</summary>
    private static async Task BringPlaces(ITables tables, string ended, string player)
    {
        // Two devices had closed each other's row, and this one was opened again.
        if (ended == player) return;
        foreach (var table in (string[])[LeagueSlotTable, CandySlotTable])
        {
            foreach (var place in (await RowsOf(tables, table, ended).ConfigureAwait(false)).Where(one => one.Number("isClaim") == 0))
            {
                try
                {
                    await tables.Save(table, new Row(place) { ["Unique_Id"] = player }, Must.BeNew).ConfigureAwait(false);
                }
                catch (NotDoneException e) when (e.Outcome == Outcome.ConditionFailed)
                {
                    // They take part with both: the place that goes on counts.
                }

                await tables.Delete(table, new Row { ["Unique_Id"] = ended, ["Tournament_Id"] = place["Tournament_Id"] }).ConfigureAwait(false);
            }
        }
    }

    // ---- How often lists are looked at ----

    public void UpdateTournamentButtonClick() => CountLook("PL_Slot", TournamentController.Instance.TournamentId);

    public void UpdateStarTournamentButtonClick() => CountLook("PL_StarTournamentslot", StarTournamentController.Instance.TournamentId);

    public void UpdateCandyTournamentButtonClick() => CountLook(CandySlotTable, CandyTournamentController.Instance.StoredId);

    /// <summary>These rows hold nothing else, so the first look makes them.</summary>
    private static void CountLook(string table, int tournamentId)
    {
        if (!MayReport || tournamentId == 0) return;
        var key = SlotKeyOf(tournamentId.ToString(CultureInfo.InvariantCulture));
        Online.Ask($"count in {table}", services => services.Tables.Update(table, key, [Change.Add("ButtonClick")]), answer =>
        {
            if (!answer.IsDone) DebugLogs("ButtonClick", $"{table}: {answer.Outcome}");
        });
    }
}
