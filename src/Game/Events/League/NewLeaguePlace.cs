using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Gets a new place for the player in a tournament of the leagues: a row in the cloud's table, which puts them into a
/// slot with others of their league.
/// </summary>
internal static class NewLeaguePlace
{
    /// <summary>Asks the cloud for a place, and hands the answer to the tournament on this device.</summary>
    /// <param name="tournament">As the cloud announces it.</param>
    /// <param name="points">What the player had won for getting in when the place was asked for.</param>
    /// <param name="request">Is told whether the player has the place.</param>
    internal static void Join(LeagueTournamentRow tournament, int points, LeaguePlaceRequest request)
    {
        var place = MakeRow(tournament, score: NewestPoints(points));
        Insert(place, outcome =>
        {
            if (outcome == Outcome.Done)
                TakeNewPlace(place, request);
            else if (outcome == Outcome.ConditionFailed)
                TakeEarlierPlace(place, request);
            else
                request.Answer(RequestStatus.Failure);
        });
    }

    private static void TakeNewPlace(LeaguePlaceRow place, LeaguePlaceRequest request)
    {
        ExpectPlace(place, request.Kind);
        LeagueManager.Instance.Entry.Close();
        LeaguePlaceOnDevice.TakeOver(place, request);
    }

    /// <summary>
    /// The player has a place in this tournament already: by a request whose answer was lost, or from another device.
    /// </summary>
    private static void TakeEarlierPlace(LeaguePlaceRow refused, LeaguePlaceRequest request)
    {
        ExpectPlace(refused, request.Kind);
        LeaguePlaceOnDevice.ReadAndTakeOver(refused.PlayerId, refused.TournamentNumber, request);
    }

    private static void ExpectPlace(LeaguePlaceRow place, LeagueTournamentType kind) =>
        LeagueTournaments.Of(kind)?.ExpectPlace(place.TournamentNumber, NewestPoints(place.Score));

    /// <summary>
    /// The player may have won more since a request was sent, or the stored points may be forgotten by now.
    /// </summary>
    private static int NewestPoints(int pointsBefore) => Math.Max(pointsBefore, LeagueManager.Instance.Entry.Score);

    // ---- The row ----

    private static LeaguePlaceRow MakeRow(LeagueTournamentRow tournament, int score)
    {
        var league = LeagueManager.Instance.League;
        var slot = TournamentPlaces.NextSlot(tournament.PlayersOf(league), tournament.SlotSize);
        return new LeaguePlaceRow
        {
            PlayerId = UserProfile.PlayerId,
            TournamentId = TournamentTables.TextOf(tournament.Id),
            TournamentName = tournament.TournamentName,
            UserName = PlayerName.OrShortId,
            StartTime = tournament.StartDate,
            EndTime = tournament.EndDate,
            SlotTime = TournamentTables.SlotTimeOf(slot, tournament.StartDate),
            League = league.ToString(),
            Slot = slot,
            Score = score,
        };
    }

    internal static void Insert(LeaguePlaceRow place, Action<Outcome> callback) =>
        TournamentPlaces.Insert(TournamentTables.LeaguePlaces, place, () => CountPlayer(place), callback);

    /// <summary>The tournament's row counts all players, and those of each league.</summary>
    private static void CountPlayer(LeaguePlaceRow place)
    {
        if (!CloudAccess.IsAvailable)
            return;
        CloudRow.Update(
            TournamentTables.Leagues,
            TournamentTables.LeagueKeyOf(place.TournamentNumber, place.TournamentName),
            [
                Change.Raise(LeagueTournamentRow.PlayersColumn),
                Change.Raise(LeagueTournamentRow.PlayersColumnOf(LeagueManager.Instance.League)),
            ]
        );
    }
}
