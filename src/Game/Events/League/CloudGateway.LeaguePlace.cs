using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Gets the player a place in a tournament of the leagues, or reads the place that they have, and hands it to the
/// tournament on this device.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>A tournament on this device asks for the player's place.</summary>
    /// <param name="Kind">What brings points in the tournament.</param>
    /// <param name="Answer">Hears whether the player has the place. Not called if the place or the tournament is gone:
    /// then the tournament is reset, and the next one looked for.</param>
    private sealed record LeaguePlaceRequest(LeagueTournamentType Kind, Action<RequestStatus> Answer)
    {
        /// <summary>The row that announces the tournament; null if the makers have taken it away.</summary>
        public LeagueTournamentRow? Tournament { get; init; }
    }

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
        // Held here: if the tournament is found full before the answer, the stored points are forgotten, though the
        // player still gets in.
        var points = Leagues.Entry.Score;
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
                var request = new LeaguePlaceRequest(kind, callback) { Tournament = tournament };
                var hasJoined = tournamentId != 0;
                // A place outlives the row of its tournament.
                if (hasJoined)
                    ReadLeaguePlace(player, tournamentId, request);
                else if (tournament is not null)
                    JoinLeagueTournament(tournament, points, request);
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

    /// <param name="points">What the player had won for getting in when the place was asked for.</param>
    private void JoinLeagueTournament(LeagueTournamentRow tournament, int points, LeaguePlaceRequest request)
    {
        var place = NewLeaguePlace(tournament, Math.Max(points, Leagues.Entry.Score));
        InsertLeaguePlace(place, outcome =>
        {
            // By a request whose answer was lost, or from another device.
            var hadJoined = outcome == Outcome.ConditionFailed;
            if (outcome != Outcome.Done && !hadJoined)
            {
                request.Answer(RequestStatus.Failure);
                return;
            }

            // The player may have won more meanwhile.
            var newestPoints = Math.Max(place.Score, Leagues.Entry.Score);
            LeagueManager.Of(request.Kind)?.ExpectPlace(tournament.Id, newestPoints);
            if (hadJoined)
            {
                ReadLeaguePlace(place.PlayerId, tournament.Id, request);
                return;
            }

            Leagues.Entry.Close();
            TakeOverPlace(place, request);
        });
    }

    // ---- The place as the cloud has it ----

    /// <summary>Reads the player's place, and hands it to the tournament that has asked.</summary>
    private void ReadLeaguePlace(string player, int tournamentId, LeaguePlaceRequest request) =>
        ReadPlace(LeagueSlotTable, player, tournamentId, answer =>
        {
            if (!answer.IsDone)
            {
                WriteLog(nameof(ReadLeaguePlace), $": {answer.Outcome}");
                request.Answer(RequestStatus.Failure);
            }
            else if (answer.Value is { } row)
            {
                var place = RowMapper.FromRow<LeaguePlaceRow>(row);
                CompeteInLeagueOf(place);
                RepairSlotTimeOnce(place);
                TakeOverPlace(place, request);
            }
            else
            {
                // A place that nobody knows any more must not keep the player from the next tournament.
                LeagueManager.Of(request.Kind)?.ResetTournament();
                LookForLeagueTournaments();
            }
        });

    /// <summary>
    /// The player competes in the league in which they have joined, unless the place is settled: they may have risen
    /// since.
    /// </summary>
    private static void CompeteInLeagueOf(LeaguePlaceRow place)
    {
        var league = LeagueManager.ParseLeague(place.League);
        if (!place.IsPrizeTaken && league != 0)
            Leagues.CompeteIn(league);
    }

    private static void TakeOverPlace(LeaguePlaceRow place, LeaguePlaceRequest request)
    {
        var tournament = request.Tournament;
        if (LeagueManager.Of(request.Kind) is { } controller)
        {
            // Each league has its own percents, and the player may have changed leagues since the tournament was
            // announced. Without its row the last rules hold.
            if (tournament is not null)
                Leagues.SetLeagueChangePercents(tournament.PromotionPercents, tournament.DemotionPercents);
            Leagues.SetCurrentTournament(request.Kind);
            controller.SetPlace(place, EndOf(tournament, place));
        }

        request.Answer(RequestStatus.Success);
    }

    /// <summary>The tournament's row counts: the makers may have put the end right since the player joined.</summary>
    private static string EndOf(LeagueTournamentRow? tournament, LeaguePlaceRow place)
    {
        if (tournament is null || tournament.StartDate != place.StartTime)
            return place.EndTime;
        return TryReadTime(tournament.EndDate, out _) ? tournament.EndDate : place.EndTime;
    }
}
