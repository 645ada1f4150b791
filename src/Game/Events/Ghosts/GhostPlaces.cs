using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Gets the player a place in a tournament of ghosts, or reads the one that they have. Players come into lists, called
/// slots, in the order in which they join.
/// </summary>
internal static class GhostPlaces
{
    /// <summary>Makes a place for the player, or reads theirs.</summary>
    /// <param name="tournamentId">The tournament in which they have a place; 0 for a player who has not joined.</param>
    /// <param name="callback">"Success": the tournament on this device has got the place.</param>
    internal static void JoinOrResume(int tournamentId, Action<RequestStatus> callback)
    {
        if (!CloudAccess.IsAvailable)
        {
            CloudGateway.Instance.AnswerLater(() => callback(RequestStatus.Failure));
            return;
        }

        if (CloudAccess.DeferUntilSessionOpens(AskAgain) || PlayerIdentity.DeferUntilIdKnown(AskAgain))
            return;
        if (tournamentId != 0)
            Read(UserProfile.PlayerId, tournamentId, callback);
        else if (GhostSearch.Found is { } tournament)
            Join(tournament, callback);
        else
            callback(RequestStatus.Failure);

        void AskAgain() => JoinOrResume(tournamentId, callback);
    }

    /// <summary>Reads the place that the player has. If it is gone, the tournament is forgotten here, too.</summary>
    private static void Read(string player, int tournamentId, Action<RequestStatus> callback) =>
        PlaceReader.Read(TournamentTables.GhostPlaces, player, tournamentId, answer =>
        {
            if (!answer.IsDone)
            {
                CloudLog.WriteFailure("read the player's place", answer.Outcome);
                callback(RequestStatus.Failure);
            }
            else if (answer.Value is not { } row)
            {
                // If this device kept the place, the player could join no other tournament.
                GhostTournamentController.Instance.ResetTournament();
                callback(RequestStatus.Failure);
            }
            else
            {
                ApplyPlace(RowMapper.FromRow<GhostPlaceRow>(row));
                callback(RequestStatus.Success);
            }
        });

    private static void Join(GhostTournamentRow tournament, Action<RequestStatus> callback)
    {
        var place = new GhostPlaceRow
        {
            PlayerId = UserProfile.PlayerId,
            TournamentId = TournamentTables.FormatId(tournament.Id),
            UserName = PlayerName.ForOthers,
            StartTime = tournament.StartDate,
            EndTime = tournament.EndDate,
            Slot = TournamentPlaces.NextSlot(tournament.Players, tournament.SlotSize),
            Score = GhostTournamentController.Instance.PlayerScore,
        };
        TournamentPlaces.Insert(TournamentTables.GhostPlaces, place, () => CountPlayer(tournament.Id), OnAnswered);

        void OnAnswered(Outcome outcome)
        {
            // Joined already, by a request whose answer was lost or from another device.
            if (outcome == Outcome.ConditionFailed)
            {
                Read(place.PlayerId, tournament.Id, callback);
                return;
            }

            if (outcome == Outcome.Done)
                ApplyPlace(place);
            callback(outcome.ToStatus());
        }
    }

    private static void ApplyPlace(GhostPlaceRow place) =>
        GhostTournamentController.Instance.SetPlace(place, place.EndTime);

    /// <summary>Called only when a new place is made, so each player counts once.</summary>
    private static void CountPlayer(int tournamentId)
    {
        var key = new Row { [GhostTournamentRow.IdColumn] = TournamentTables.FormatId(tournamentId) };
        if (CloudAccess.IsAvailable)
            CloudRow.Update(TournamentTables.Ghosts, key, [Change.AddOrCreate(GhostTournamentRow.PlayersColumn)]);
    }
}
