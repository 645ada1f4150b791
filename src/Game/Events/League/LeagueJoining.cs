using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Gets the player a place in a tournament of the leagues, or reads the place that they have.</summary>
internal static class LeagueJoining
{
    /// <summary>Makes a place for the player, or reads theirs.</summary>
    /// <param name="tournamentId">The tournament in which they have a place; 0 for a player who has not joined.</param>
    /// <param name="kind">What brings points in the tournament.</param>
    /// <param name="callback">Called whatever the outcome, unless the place or the tournament is gone. Then the
    /// tournament is reset, and the next one looked for.</param>
    internal static void JoinOrResume(int tournamentId, LeagueTournamentType kind, Action<RequestStatus> callback)
    {
        if (!CloudAccess.IsAvailable)
        {
            CloudGateway.Instance.AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        if (CloudAccess.WaitsForUser(AskAgain) || PlayerIdentity.WaitsForId(AskAgain))
            return;
        var player = UserProfile.PlayerId;
        // Held here: if the tournament is found full before the answer, the stored points are forgotten, though the
        // player still gets in.
        var points = LeagueManager.Instance.Entry.Score;
        var key = TournamentTables.LeagueKeyOf(CurrentLeagueTournament.Id, CurrentLeagueTournament.Kind.ToString());
        RepeatedRequest.Ask(
            "load the tournament",
            services => services.Tables.Load(TournamentTables.Leagues, key),
            DeviceHandover.IfSamePlayer<Answer<Row?>>(TakeAnswer)
        );

        void AskAgain() => JoinOrResume(tournamentId, kind, callback);

        void TakeAnswer(Answer<Row?> answer)
        {
            if (!answer.IsDone)
            {
                CloudLog.WriteFailure("load the tournament", answer.Outcome);
                callback(RequestStatus.Failure);
                return;
            }

            var tournament = answer.Value is { } row ? RowMapper.FromRow<LeagueTournamentRow>(row) : null;
            var request = new LeaguePlaceRequest(kind, callback) { Tournament = tournament };
            var hasJoined = tournamentId != 0;
            // A place outlives the row of its tournament.
            if (hasJoined)
                Read(player, tournamentId, request);
            else if (tournament is not null)
                Join(tournament, points, request);
            else
                ForgetLostTournament();
        }
    }

    private static void ForgetLostTournament()
    {
        BlastTournamentController.Instance.ResetTournament();
        StarTournamentController.Instance.ResetTournament();
        LeagueSearch.LookFor();
    }

    /// <param name="points">What the player had won for getting in when the place was asked for.</param>
    private static void Join(LeagueTournamentRow tournament, int points, LeaguePlaceRequest request)
    {
        var place = NewLeaguePlace.For(tournament, Math.Max(points, LeagueManager.Instance.Entry.Score));
        NewLeaguePlace.Insert(place, outcome =>
        {
            // By a request whose answer was lost, or from another device.
            var hadJoined = outcome == Outcome.ConditionFailed;
            if (outcome != Outcome.Done && !hadJoined)
            {
                request.Answer(RequestStatus.Failure);
                return;
            }

            // The player may have won more meanwhile.
            var newestPoints = Math.Max(place.Score, LeagueManager.Instance.Entry.Score);
            LeagueTournaments.Of(request.Kind)?.ExpectPlace(tournament.Id, newestPoints);
            if (hadJoined)
            {
                Read(place.PlayerId, tournament.Id, request);
                return;
            }

            LeagueManager.Instance.Entry.Close();
            LeaguePlaceOnDevice.TakeOver(place, request);
        });
    }

    /// <summary>Reads the player's place, and hands it to the tournament that has asked.</summary>
    private static void Read(string player, int tournamentId, LeaguePlaceRequest request) =>
        PlaceReader.Read(TournamentTables.LeaguePlaces, player, tournamentId, answer =>
        {
            if (!answer.IsDone)
            {
                CloudLog.WriteFailure("read the player's place", answer.Outcome);
                request.Answer(RequestStatus.Failure);
            }
            else if (answer.Value is { } row)
            {
                var place = RowMapper.FromRow<LeaguePlaceRow>(row);
                LeaguePlaceOnDevice.CompeteInLeagueOf(place);
                SlotTimeRepair.RepairOnce(place);
                LeaguePlaceOnDevice.TakeOver(place, request);
            }
            else
            {
                // A place that nobody knows any more must not keep the player from the next tournament.
                LeagueTournaments.Of(request.Kind)?.ResetTournament();
                LeagueSearch.LookFor();
            }
        });
}
