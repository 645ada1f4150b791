using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for the player's place in a tournament of the leagues: the one that they have, or a new one.
/// </summary>
internal static class LeagueJoining
{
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

        if (CloudAccess.WaitsForSession(AskAgain) || PlayerIdentity.WaitsForId(AskAgain))
            return;

        var player = UserProfile.PlayerId;
        // Read before the request: if the tournament is found full before the answer, the stored points are forgotten,
        // though the player still gets in.
        var points = LeagueManager.Instance.Entry.Score;
        LoadTournament(answer =>
        {
            if (!answer.IsDone)
            {
                CloudLog.WriteFailure("load the tournament", answer.Outcome);
                callback(RequestStatus.Failure);
                return;
            }

            var tournament = answer.Value is { } row ? RowMapper.FromRow<LeagueTournamentRow>(row) : null;
            var request = new LeaguePlaceRequest(kind, callback) { Tournament = tournament };
            var hasPlace = tournamentId != 0;
            // A place outlives the row of its tournament.
            if (hasPlace)
                LeaguePlaceOnDevice.ReadAndTakeOver(player, tournamentId, request);
            else if (tournament is not null)
                NewLeaguePlace.Join(tournament, points, request);
            else
                ForgetLostTournament();
        });

        void AskAgain() => JoinOrResume(tournamentId, kind, callback);
    }

    private static void LoadTournament(Action<Answer<Row?>> callback)
    {
        var key = TournamentTables.LeagueKeyOf(ChosenLeagueTournament.Id, ChosenLeagueTournament.Kind.ToString());
        RepeatedRequest.Ask(
            "load the tournament",
            services => services.Tables.Load(TournamentTables.Leagues, key),
            DeviceHandover.IfSamePlayer(callback)
        );
    }

    private static void ForgetLostTournament()
    {
        BlastTournamentController.Instance.ResetTournament();
        StarTournamentController.Instance.ResetTournament();
        LeagueSearch.LookFor();
    }
}
