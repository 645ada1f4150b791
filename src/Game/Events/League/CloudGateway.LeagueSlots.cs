using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The player's place in a tournament of the leagues, and the list of those who share the slot. Who joins first comes into the first
/// slot of their league; when it is full, the next one begins.
/// </summary>
public sealed partial class CloudGateway
{
    private const string SlotIndex = "SlotTime-League-index", RepairedKey = "SlotTimeSetManually";

    private static ISlotTournament? ControllerOf(string tournamentName) =>
        Enum.GetNames<LeagueTournamentType>().Contains(tournamentName) ? LeagueManager.Of(Enum.Parse<LeagueTournamentType>(tournamentName)) : null;

    private static Row SlotKeyOf(string tournamentId) => new(PlayerKey) { ["Tournament_Id"] = tournamentId };

    private static string SlotTimeOf(int slot, string start) => slot.ToString(CultureInfo.InvariantCulture) + start;

    // ---- Joining, and going on ----

    /// <summary>Makes a place for the player, or reads theirs.</summary>
    /// <param name="playerId">The player.</param>
    /// <param name="tournamentId">"0" for one who has not joined.</param>
    /// <param name="tournamentName">"Blast" or "Star".</param>
    /// <param name="callback">Called whatever the outcome, unless the place or tournament is gone: that resets the controllers.</param>
    public void JoinOrResumeLeagueTournament(string playerId, string tournamentId, string tournamentName, Action<RequestStatus> callback)
    {
        if (!IsCloudAvailable)
        {
            AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        if (WaitsForUser(() => JoinOrResumeLeagueTournament(playerId, tournamentId, tournamentName, callback))) return;
        if (playerId.Length == 0 && WaitsForId(() => JoinOrResumeLeagueTournament(UserProfile.PlayerId, tournamentId, tournamentName, callback))) return;
        var key = new Row { ["Id"] = LeagueTournamentId, ["TournamentName"] = LeagueTournamentName };
        // If the tournament is found full before the answer, the stored points are forgotten, though the player still gets in.
        var points = LeagueManager.Instance.EntryScore;
        AskWithRetries("load the tournament", services => services.Tables.Load(LeagueTable, key), IfSamePlayer<Answer<Row?>>(answer =>
        {
            if (!answer.IsDone)
            {
                WriteLog(nameof(JoinOrResumeLeagueTournament), $": {answer.Outcome}");
                callback(RequestStatus.Failure);
            }
            // A place outlives the row of its tournament: the makers may have taken that away.
            else if (tournamentId != "0") ReadLeaguePlace(RowMapper.FromRow<LeagueTournamentRow>(answer.Value ?? []), tournamentId, tournamentName, callback, playerId);
            else if (answer.Value is not { } row)
            {
                BlastTournamentController.Instance.ResetTournament();
                StarTournamentController.Instance.ResetTournament();
                LookForLeagueTournaments();
            }
            else Join(RowMapper.FromRow<LeagueTournamentRow>(row), tournamentName, points, callback);
        }));
    }

    private void Join(LeagueTournamentRow tournament, string kind, int points, Action<RequestStatus> callback)
    {
        var league = LeagueManager.Instance;
        var slot = SlotFor(tournament, league.League);
        var place = new LeaguePlaceRow
        {
            Unique_Id = UserProfile.PlayerId,
            Tournament_Id = tournament.Id,
            TournamentName = tournament.TournamentName,
            UserName = BlastTournamentController.OwnName,
            StartTime = tournament.StartDate,
            EndTime = tournament.EndDate,
            SlotTime = SlotTimeOf(slot, tournament.StartDate),
            League = league.League.ToString(),
            SlotNo = slot,
            Score = Math.Max(points, league.EntryScore),
        };
        Insert(place, outcome =>
        {
            // More may have been won meanwhile.
            if (outcome is Outcome.Done or Outcome.ConditionFailed) ControllerOf(kind)?.NotePlace(tournament.Id.ToIntOrDefault(0), Math.Max(place.Score, league.EntryScore));
            if (outcome == Outcome.ConditionFailed)
            {
                // Joined already, by a request whose answer was lost or from another device.
                ReadLeaguePlace(tournament, tournament.Id, kind, callback, place.Unique_Id);
                return;
            }

            if (outcome == Outcome.Done)
            {
                league.EndEntry();
                Confirm(kind, tournament, place);
            }

            callback(StatusOf(outcome));
        });
    }

    private static RequestStatus StatusOf(Outcome outcome) => outcome == Outcome.Done ? RequestStatus.Success : RequestStatus.Failure;

    /// <summary>Slots are filled one after the other, by the number of players of a league that have joined.</summary>
    public static int SlotFor(LeagueTournamentRow tournament, LeagueType league)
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

    public void InsertLeaguePlace(LeaguePlaceRow data, Action<RequestStatus> callback) => Insert(data, outcome => callback(StatusOf(outcome)));

    /// <summary>A place that is there already stays as it is: its score and its prize belong to the player.</summary>
    private void Insert(LeaguePlaceRow place, Action<Outcome> callback) =>
        InsertPlace(LeagueSlotTable, RowMapper.ToRow(place), () => CountLeaguePlayer(place.Tournament_Id, place.TournamentName), callback);

    private void InsertPlace(string table, Row place, Action count, Action<Outcome> callback) =>
        Online.Ask("join a tournament", services => services.Tables.Save(table, place, Must.BeNew), IfSamePlayer<Answer<bool>>(answer =>
        {
            if (answer.IsDone) count();
            else WriteLog(nameof(Insert), $": {answer.Outcome}");
            callback(answer.Outcome);
        }));

    public void CountLeaguePlayer(string tournamentId, string tournamentName)
    {
        if (IsCloudAvailable) UpdateRow("UserCount", LeagueTable, new Row { ["Id"] = tournamentId, ["TournamentName"] = tournamentName }, [Change.Raise("UserCount"), Change.Raise(GetPlayerCountColumn())]);
    }

    /// <summary>Reads the player's place. Its league counts: the player competes with those who share it.</summary>
    public void ReadLeaguePlace(LeagueTournamentRow tournament, string tournamentId, string tournamentName, Action<RequestStatus> callback, string playerId)
    {
        ReadPlace(LeagueSlotTable, playerId, tournamentId, answer =>
        {
            if (!answer.IsDone)
            {
                WriteLog(nameof(ReadLeaguePlace), $": {answer.Outcome}");
                callback(RequestStatus.Failure);
                return;
            }

            if (answer.Value is not { } row)
            {
                // A place that nobody knows any more must not keep the player from the next tournament.
                ControllerOf(tournamentName)?.ResetTournament();
                LookForLeagueTournaments();
                return;
            }

            var place = RowMapper.FromRow<LeaguePlaceRow>(row);
            // One that is settled says nothing of where the player stands by now.
            if (place.isClaim == 0 && LeagueManager.ParseLeague(place.League) is not 0 and var league) LeagueManager.Instance.CompeteIn(league);
            if (Settings.GetInt(RepairedKey) == 0)
            {
                if (place.SlotTime.Trim() == place.StartTime) RepairSlotTime(tournamentId, place.StartTime, place.SlotNo);
                else Settings.SetInt(RepairedKey, 1);
            }

            Confirm(tournamentName, tournament, place);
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
                if (isDone) ReadPlace(table, UserProfile.PlayerId, tournament, read);
                else read(new Answer<Row?>(Outcome.Unreachable, null));
            });
        }));
    }

    /// <summary>As long as the place lasts. The player may have got into another league since, on another device.</summary>
    private static void Confirm(string kind, LeagueTournamentRow tournament, LeaguePlaceRow place)
    {
        if (ControllerOf(kind) is not { } controller) return;
        // The player may have changed leagues since the tournament was announced. Without its row the last rules hold.
        if (tournament.Id.Length > 0) LeagueManager.Instance.SetLeagueChangePercents(tournament.UpgradeValue, tournament.DegradeValue);
        LeagueManager.Instance.SetCurrentTournament(Enum.Parse<LeagueTournamentType>(kind));
        controller.SetPlace(place.Tournament_Id.ToIntOrDefault(0), place.SlotNo, place.StartTime, EndOf(tournament, place), place.Score, place.isClaim, place.ClaimedBy);
    }

    /// <summary>The makers may have put it right since the player joined: it is the same for all who share the list.</summary>
    private static string EndOf(LeagueTournamentRow tournament, LeaguePlaceRow place) =>
        tournament.StartDate == place.StartTime && TryReadTime(tournament.EndDate, out _) ? tournament.EndDate : place.EndTime;

    /// <summary>Places of an older form lack the number of the slot, by which the list is found. Each installation mends its own, once.</summary>
    public void RepairSlotTime(string tournamentId, string startTime, int slotNumber)
    {
        if (IsCloudAvailable) UpdateRow(RepairedKey, LeagueSlotTable, SlotKeyOf(tournamentId), [Change.Set("SlotTime", SlotTimeOf(slotNumber, startTime))], () => Settings.SetInt(RepairedKey, 1));
    }

    // ---- The list ----

    public void FetchLeaguePlayers(string startDate, int slotNumber, string league) =>
        ReadRows(LeagueSlotTable, SlotIndex, new Row { ["SlotTime"] = SlotTimeOf(slotNumber, startDate), ["League"] = league },
            IfSamePlayer<Row>(AddLeaguePlayer), IfSamePlayer<int>(_ => FinishLeagueList()));

    /// <summary>Tournaments of both kinds may have begun at the same time.</summary>
    public void AddLeaguePlayer(Row row)
    {
        if (row.Text("TournamentName") == LeagueTournamentName) ControllerOf(LeagueTournamentName)?.AddRow(PlayerOf(row));
    }

    private static TournamentPlayer PlayerOf(Row row) => new(row.Text("Unique_Id"), row.Text("UserName"), row.Number("Score"), row.Number("SlotNo"));

    public void FinishLeagueList() => ControllerOf(LeagueTournamentName)?.FinishList();

    // ---- What the player tells ----

    public void SendLeagueScore(int score, string tournamentId, string userName)
    {
        if (IsCloudAvailable) UpdateRow("Score", LeagueSlotTable, SlotKeyOf(tournamentId), [Change.Set("Score", score), Change.Set("UserName", userName)]);
    }

    public void SendLeagueName(string userName)
    {
        if (IsCloudAvailable) UpdateRow("UserName", LeagueSlotTable, SlotKeyOf(LeagueTournamentId), [Change.Set("UserName", userName)]);
    }

    public void ClaimLeaguePrize(string tournamentId, Action<RequestStatus>? callback) => ClaimPrize(LeagueSlotTable, tournamentId, callback);

    private void ClaimPrize(string table, string tournamentId, Action<RequestStatus>? callback)
    {
        if (!IsCloudAvailable)
        {
            if (callback is not null) AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        const string claimer = nameof(LeaguePlaceRow.ClaimedBy);
        var (player, key, device) = (UserProfile.PlayerId, SlotKeyOf(tournamentId), CoinLedger.Current.Seal().Device);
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
                else callback?.Invoke(RequestStatus.Failure);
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
        BeginSync(row);
        StartRoutine(Wait());

        IEnumerator<Wait> Wait()
        {
            bool HasCome() => UserProfile.PlayerId != row && KnownRows.Current.Ended.Count == 0;
            for (var end = Clock.Now + LookUpTimeout; !HasCome() && Clock.Now < end;) yield return Engine.Wait.Frame;
            told(HasCome());
        }
    }

    /// <summary>Tournaments that a row which has ended has not settled go on under the player's other id. Runs beside the game, and can be repeated.</summary>
    private static async Task BringPlaces(ITables tables, string ended, string player)
    {
        // Two devices had closed each other's row, and this one was opened again.
        if (ended == player) return;
        foreach (var table in (string[])[LeagueSlotTable, GhostSlotTable])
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

    public void CountBlastListView() => CountLook("PL_Slot", BlastTournamentController.Instance.TournamentId);

    public void CountStarListView() => CountLook("PL_StarTournamentslot", StarTournamentController.Instance.TournamentId);

    public void CountGhostListView() => CountLook(GhostSlotTable, GhostTournamentController.Instance.StoredId);

    /// <summary>These rows hold nothing else, so the first look makes them.</summary>
    private static void CountLook(string table, int tournamentId)
    {
        if (!MayReport || tournamentId == 0) return;
        var key = SlotKeyOf(tournamentId.ToString(CultureInfo.InvariantCulture));
        Online.Ask($"count in {table}", services => services.Tables.Update(table, key, [Change.Add("ButtonClick")]), answer =>
        {
            if (!answer.IsDone) WriteLog("ButtonClick", $"{table}: {answer.Outcome}");
        });
    }
}
