using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Gets the player a place in a tournament of the leagues, or reads the place that they have, and hands it to the
/// tournament on this device.
/// </summary>
public sealed partial class CloudGateway
{
    // ---- Joining, and going on ----

    /// <summary>Makes a place for the player, or reads theirs.</summary>
    /// <param name="tournamentId">The tournament in which they have a place; 0 for a player who has not joined.</param>
    /// <param name="kind">What brings points in the tournament.</param>
    /// <param name="callback">Called whatever the outcome, unless the place or the tournament is gone. Then the
    /// tournament is reset, and the next one looked for.</param>
    public void JoinOrResumeLeagueTournament(
        int tournamentId,
        LeagueTournamentType kind,
        Action<RequestStatus> callback
    )
    {
        if (!IsCloudAvailable)
        {
            AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        if (WaitsForUser(AskAgain) || WaitsForId(AskAgain))
            return;
        var player = UserProfile.PlayerId;
        var hasJoined = tournamentId != 0;
        // Held here: if the tournament is found full before the answer, the stored points are forgotten, though the
        // player still gets in.
        var points = Leagues.EntryScore;
        var key = LeagueKeyOf(LeagueTournamentId, LeagueTournamentKind.ToString());
        AskWithRetries(
            "load the tournament",
            services => services.Tables.Load(LeagueTable, key),
            IfSamePlayer<Answer<Row?>>(answer =>
            {
                if (!answer.IsDone)
                {
                    WriteLog(nameof(JoinOrResumeLeagueTournament), $": {answer.Outcome}");
                    callback(RequestStatus.Failure);
                    return;
                }

                var tournament = answer.Value is { } row ? RowMapper.FromRow<LeagueTournamentRow>(row) : null;
                // A place outlives the row of its tournament: the makers may have taken that away.
                if (hasJoined)
                    ReadLeaguePlace(player, tournamentId, kind, tournament, callback);
                else if (tournament is not null)
                    JoinLeagueTournament(tournament, kind, points, callback);
                else
                    ForgetLostTournament();
            })
        );

        void AskAgain() => JoinOrResumeLeagueTournament(tournamentId, kind, callback);
    }

    private void ForgetLostTournament()
    {
        BlastTournamentController.Instance.ResetTournament();
        StarTournamentController.Instance.ResetTournament();
        LookForLeagueTournaments();
    }

    /// <param name="tournament">The tournament.</param>
    /// <param name="kind">What brings points in it.</param>
    /// <param name="points">What the player had won for getting in when the place was asked for.</param>
    /// <param name="callback">Hears whether the player is in.</param>
    private void JoinLeagueTournament(
        LeagueTournamentRow tournament,
        LeagueTournamentType kind,
        int points,
        Action<RequestStatus> callback
    )
    {
        var place = NewLeaguePlace(tournament, Math.Max(points, Leagues.EntryScore));
        InsertLeaguePlace(place, outcome =>
        {
            var hadJoined = outcome == Outcome.ConditionFailed;
            if (outcome != Outcome.Done && !hadJoined)
            {
                callback(RequestStatus.Failure);
                return;
            }

            // The player may have won more meanwhile.
            LeagueManager.Of(kind)?.ExpectPlace(tournament.Id, Math.Max(place.Score, Leagues.EntryScore));
            if (hadJoined)
            {
                // By a request whose answer was lost, or from another device.
                ReadLeaguePlace(place.PlayerId, tournament.Id, kind, tournament, callback);
                return;
            }

            Leagues.CloseEntry();
            TakeOverPlace(kind, tournament, place);
            callback(RequestStatus.Success);
        });
    }

    // ---- The place as the cloud has it ----

    /// <summary>Reads the player's place, and hands it to its tournament.</summary>
    /// <param name="player">The player's id.</param>
    /// <param name="tournamentId">The tournament.</param>
    /// <param name="kind">What brings points in it.</param>
    /// <param name="tournament">Its row; null if that is gone.</param>
    /// <param name="callback">Hears whether the place has been read. Not called if there is none.</param>
    private void ReadLeaguePlace(
        string player,
        int tournamentId,
        LeagueTournamentType kind,
        LeagueTournamentRow? tournament,
        Action<RequestStatus> callback
    ) => ReadPlace(LeagueSlotTable, player, tournamentId, answer =>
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
                LeagueManager.Of(kind)?.ResetTournament();
                LookForLeagueTournaments();
                return;
            }

            var place = RowMapper.FromRow<LeaguePlaceRow>(row);
            // The player competes in the league in which they have joined, unless the place is settled: they may have
            // risen since.
            if (!place.IsPrizeTaken && LeagueManager.ParseLeague(place.League) is not 0 and var league)
                Leagues.CompeteIn(league);
            RepairSlotTimeOnce(place);
            TakeOverPlace(kind, tournament, place);
            callback(RequestStatus.Success);
        });

    private static void TakeOverPlace(LeagueTournamentType kind, LeagueTournamentRow? tournament, LeaguePlaceRow place)
    {
        if (LeagueManager.Of(kind) is not { } controller)
            return;
        // Each league has its own percents, and the player may have changed leagues since the tournament was announced.
        // Without its row the last rules hold.
        if (tournament is not null)
            Leagues.SetLeagueChangePercents(tournament.PromotionPercents, tournament.DemotionPercents);
        Leagues.SetCurrentTournament(kind);
        controller.SetPlace(place, EndOf(tournament, place));
    }

    /// <summary>The tournament's row counts: the makers may have put the end right since the player joined.</summary>
    private static string EndOf(LeagueTournamentRow? tournament, LeaguePlaceRow place)
    {
        if (tournament is null || tournament.StartDate != place.StartTime)
            return place.EndTime;
        return TryReadTime(tournament.EndDate, out _) ? tournament.EndDate : place.EndTime;
    }
}
