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

        if (CloudAccess.DeferUntilSessionOpens(AskAgain) || PlayerIdentity.DeferUntilIdKnown(AskAgain))
            return;

        if (tournamentId != 0)
            Resume(tournamentId, kind, callback);
        else
            Join(kind, callback);

        void AskAgain() => JoinOrResume(tournamentId, kind, callback);
    }

    private static void Resume(int tournamentId, LeagueTournamentType kind, Action<RequestStatus> callback)
    {
        var player = UserProfile.PlayerId;
        // Also if the tournament's row is gone: the place outlives it.
        LoadTournament(kind, callback, request => LeaguePlaceOnDevice.ReadAndApply(player, tournamentId, request));
    }

    private static void Join(LeagueTournamentType kind, Action<RequestStatus> callback)
    {
        // Read now: before the cloud answers, another look for events may find the tournament full, and delete the
        // stored points. This request gets the player a place all the same, and they begin with these points.
        var points = LeagueManager.Instance.Entry.Points.Total;
        LoadTournament(kind, callback, request =>
        {
            if (request.Tournament is { } tournament)
                NewLeaguePlace.Join(tournament, points, request);
            else
                request.AnswerGone();
        });
    }

    /// <summary>Loads the row that announces the tournament. The makers may have taken it away.</summary>
    /// <param name="callback">
    /// Called here only if the cloud can't be reached. Otherwise the <see cref="LeaguePlaceRequest"/> calls it.
    /// </param>
    /// <param name="loaded">Goes on with the row.</param>
    private static void LoadTournament(
        LeagueTournamentType kind,
        Action<RequestStatus> callback,
        Action<LeaguePlaceRequest> loaded
    )
    {
        var key = TournamentTables.LeagueKeyOf(ChosenLeagueTournament.Id, kind.ToString());
        RetryingRequest.Send(
            "load the tournament",
            services => services.Tables.Load(TournamentTables.Leagues, key),
            DeviceHandover.OnlyForSamePlayer<Answer<Row?>>(answer =>
            {
                if (!answer.IsDone)
                {
                    CloudLog.WriteFailure("load the tournament", answer.Outcome);
                    callback(RequestStatus.Failure);
                    return;
                }

                var tournament = answer.Value is { } row ? RowMapper.FromRow<LeagueTournamentRow>(row) : null;
                loaded(new LeaguePlaceRequest(kind, tournament, callback));
            })
        );
    }
}
