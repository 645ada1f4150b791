using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The player's place in a tournament of the leagues. It belongs to a slot, a group of players of one league that
/// compete with each other. Who joins first comes into the first slot of their league; when that is full, the next one
/// begins.
/// </summary>
public sealed partial class CloudGateway
{
    private const string LeagueSlotTable = "PL_Tournamentslot";

    /// <summary>
    /// Settings key: 1 once this installation has looked whether its place lacks a part. See
    /// <see cref="RepairSlotTime"/>.
    /// </summary>
    private const string RepairedKey = "SlotTimeSetManually";

    private static ISlotTournament? ControllerOf(string tournamentName) =>
        Enum.GetNames<LeagueTournamentType>().Contains(tournamentName)
            ? LeagueManager.Of(Enum.Parse<LeagueTournamentType>(tournamentName))
            : null;

    private static Row SlotKeyOf(string tournamentId) => new(PlayerKey) { ["Tournament_Id"] = tournamentId };

    /// <summary>Number and beginning of a slot in one text. The list of its players is found by it.</summary>
    private static string SlotTimeOf(int slot, string start) => slot.ToString(CultureInfo.InvariantCulture) + start;

    private static RequestStatus StatusOf(Outcome outcome) =>
        outcome == Outcome.Done ? RequestStatus.Success : RequestStatus.Failure;

    // ---- Joining, and going on ----

    /// <summary>Makes a place for the player, or reads theirs.</summary>
    /// <param name="playerId">The player.</param>
    /// <param name="tournamentId">"0" for a player who has not joined.</param>
    /// <param name="tournamentName">"Blast" or "Star".</param>
    /// <param name="callback">Called whatever the outcome, unless the place or the tournament is gone. Then the
    /// tournament is reset, and the next one looked for.</param>
    public void JoinOrResumeLeagueTournament(
        string playerId,
        string tournamentId,
        string tournamentName,
        Action<RequestStatus> callback
    )
    {
        if (!IsCloudAvailable)
        {
            AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        if (WaitsForUser(() => JoinOrResumeLeagueTournament(playerId, tournamentId, tournamentName, callback)))
            return;
        if (
            playerId.Length == 0
            && WaitsForId(() =>
                JoinOrResumeLeagueTournament(UserProfile.PlayerId, tournamentId, tournamentName, callback)
            )
        )
            return;
        var key = new Row { ["Id"] = LeagueTournamentId, ["TournamentName"] = LeagueTournamentName };
        // Held here: if the tournament is found full before the answer, the stored points are forgotten, though the
        // player still gets in.
        var points = LeagueManager.Instance.EntryScore;
        AskWithRetries(
            "load the tournament",
            services => services.Tables.Load(LeagueTable, key),
            IfSamePlayer<Answer<Row?>>(answer =>
            {
                if (!answer.IsDone)
                {
                    WriteLog(nameof(JoinOrResumeLeagueTournament), $": {answer.Outcome}");
                    callback(RequestStatus.Failure);
                }
                // A place outlives the row of its tournament: the makers may have taken that away.
                else if (tournamentId != "0")
                    ReadLeaguePlace(
                        RowMapper.FromRow<LeagueTournamentRow>(answer.Value ?? []),
                        tournamentId,
                        tournamentName,
                        callback,
                        playerId
                    );
                else if (answer.Value is { } row)
                    Join(RowMapper.FromRow<LeagueTournamentRow>(row), tournamentName, points, callback);
                else
                {
                    BlastTournamentController.Instance.ResetTournament();
                    StarTournamentController.Instance.ResetTournament();
                    LookForLeagueTournaments();
                }
            })
        );
    }

    /// <param name="tournament">The tournament.</param>
    /// <param name="kind">"Blast" or "Star".</param>
    /// <param name="points">What the player had won for getting in when the place was asked for.</param>
    /// <param name="callback">Hears whether the player is in.</param>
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
            // The player may have won more meanwhile.
            if (outcome is Outcome.Done or Outcome.ConditionFailed)
                ControllerOf(kind)
                    ?.NotePlace(tournament.Id.ToIntOrDefault(0), Math.Max(place.Score, league.EntryScore));
            if (outcome == Outcome.ConditionFailed)
            {
                // Joined already, by a request whose answer was lost or from another device.
                ReadLeaguePlace(tournament, tournament.Id, kind, callback, place.Unique_Id);
                return;
            }

            if (outcome == Outcome.Done)
            {
                league.EndEntry();
                TakeOverPlace(kind, tournament, place);
            }

            callback(StatusOf(outcome));
        });
    }

    /// <summary>The number of the slot that the next player of a league comes into.</summary>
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

    public void InsertLeaguePlace(LeaguePlaceRow data, Action<RequestStatus> callback) =>
        Insert(data, outcome => callback(StatusOf(outcome)));

    private void Insert(LeaguePlaceRow place, Action<Outcome> callback) =>
        InsertPlace(
            LeagueSlotTable,
            RowMapper.ToRow(place),
            () => CountLeaguePlayer(place.Tournament_Id, place.TournamentName),
            callback
        );

    /// <summary>
    /// Stores a new place. One that is there already stays as it is, for its score and its prize belong to the player;
    /// the outcome is then <see cref="Outcome.ConditionFailed"/>.
    /// </summary>
    /// <param name="table">That of the leagues or that of the ghosts.</param>
    /// <param name="place">The row.</param>
    /// <param name="count">Counts the player in the tournament's row.</param>
    /// <param name="callback">Hears the outcome.</param>
    private void InsertPlace(string table, Row place, Action count, Action<Outcome> callback) =>
        Online.Ask(
            "join a tournament",
            services => services.Tables.Save(table, place, Must.BeNew),
            IfSamePlayer<Answer<bool>>(answer =>
            {
                if (answer.IsDone)
                    count();
                else
                    WriteLog(nameof(Insert), $": {answer.Outcome}");
                callback(answer.Outcome);
            })
        );

    public void CountLeaguePlayer(string tournamentId, string tournamentName)
    {
        if (!IsCloudAvailable)
            return;
        var key = new Row { ["Id"] = tournamentId, ["TournamentName"] = tournamentName };
        UpdateRow("UserCount", LeagueTable, key, [Change.Raise("UserCount"), Change.Raise(GetPlayerCountColumn())]);
    }

    /// <summary>The column of a tournament's row that counts the players of the player's league.</summary>
    public string GetPlayerCountColumn() =>
        LeagueManager.Instance.League is >= LeagueType.Bronze and <= LeagueType.Ruby and var league
            ? string.Create(CultureInfo.InvariantCulture, $"League{(int)league}UserCount")
            : "League1UserCount";

    // ---- The place as the cloud has it ----

    /// <summary>Reads the player's place, and hands it to its tournament.</summary>
    public void ReadLeaguePlace(
        LeagueTournamentRow tournament,
        string tournamentId,
        string tournamentName,
        Action<RequestStatus> callback,
        string playerId
    )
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
            // The player competes in the league in which they have joined, unless the place is settled: they may have
            // risen since.
            if (place.isClaim == 0 && LeagueManager.ParseLeague(place.League) is not 0 and var league)
                LeagueManager.Instance.CompeteIn(league);
            RepairOnce(tournamentId, place);
            TakeOverPlace(tournamentName, tournament, place);
            callback(RequestStatus.Success);
        });
    }

    private void RepairOnce(string tournamentId, LeaguePlaceRow place)
    {
        if (Settings.GetInt(RepairedKey) != 0)
            return;
        if (place.SlotTime.Trim() == place.StartTime)
            RepairSlotTime(tournamentId, place.StartTime, place.SlotNo);
        else
            Settings.SetInt(RepairedKey, 1);
    }

    /// <summary>
    /// Places that an older version has made lack the number of the slot, by which the list of players is found.
    /// </summary>
    public void RepairSlotTime(string tournamentId, string startTime, int slotNumber)
    {
        if (IsCloudAvailable)
            UpdateRow(
                RepairedKey,
                LeagueSlotTable,
                SlotKeyOf(tournamentId),
                [Change.Set("SlotTime", SlotTimeOf(slotNumber, startTime))],
                () => Settings.SetInt(RepairedKey, 1)
            );
    }

    private static void TakeOverPlace(string kind, LeagueTournamentRow tournament, LeaguePlaceRow place)
    {
        if (ControllerOf(kind) is not { } controller)
            return;
        // Each league has its own percents, and the player may have changed leagues since the tournament was announced.
        // Without its row the last rules hold.
        if (tournament.Id.Length > 0)
            LeagueManager.Instance.SetLeagueChangePercents(tournament.UpgradeValue, tournament.DegradeValue);
        LeagueManager.Instance.SetCurrentTournament(Enum.Parse<LeagueTournamentType>(kind));
        controller.SetPlace(
            place.Tournament_Id.ToIntOrDefault(0),
            place.SlotNo,
            place.StartTime,
            EndOf(tournament, place),
            place.Score,
            place.isClaim,
            place.ClaimedBy
        );
    }

    /// <summary>The tournament's row counts: the makers may have put the end right since the player joined.</summary>
    private static string EndOf(LeagueTournamentRow tournament, LeaguePlaceRow place) =>
        tournament.StartDate == place.StartTime && TryReadTime(tournament.EndDate, out _)
            ? tournament.EndDate
            : place.EndTime;
}
