using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for the player's place in a tournament of the leagues: the one that they have, or a new one.
/// </summary>
internal static class LeagueJoining
{
    /// <param name="tournamentId">The tournament in which they have a place; 0 for a player who has not joined.</param>
    /// <param name="kind">What brings points in the tournament.</param>
    /// <param name="callback">"Success": the tournament on this device has got the place.</param>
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
        // Read now: if the tournament is found full before the cloud answers, the stored points are forgotten. The
        // player may get in all the same.
        var points = LeagueManager.Instance.Entry.Points.Total;
        LoadTournament(kind, OnLoaded);

        void OnLoaded(Answer<Row?> answer)
        {
            if (!answer.IsDone)
            {
                CloudLog.WriteFailure("load the tournament", answer.Outcome);
                callback(RequestStatus.Failure);
                return;
            }

            var tournament = answer.Value is { } row ? RowMapper.FromRow<LeagueTournamentRow>(row) : null;
            var request = new LeaguePlaceRequest(kind, tournament, callback);
            // A place outlives the row of its tournament.
            if (tournamentId != 0)
                LeaguePlaceOnDevice.ReadAndTakeOver(player, tournamentId, request);
            else if (tournament is not null)
                NewLeaguePlace.Join(tournament, points, request);
            else
                request.AnswerGone();
        }

        void AskAgain() => JoinOrResume(tournamentId, kind, callback);
    }

    /// <summary>Loads the row that announces the tournament.</summary>
    private static void LoadTournament(LeagueTournamentType kind, Action<Answer<Row?>> callback)
    {
        var key = TournamentTables.LeagueKeyOf(ChosenLeagueTournament.Id, kind.ToString());
        RepeatedRequest.Ask(
            "load the tournament",
            services => services.Tables.Load(TournamentTables.Leagues, key),
            DeviceHandover.IfSamePlayer(callback)
        );
    }
}
