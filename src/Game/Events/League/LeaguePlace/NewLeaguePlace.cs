using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Gets a new place for the player in a tournament of the leagues: a row in the cloud's table, which puts them into a
/// slot with others of their league.
/// </summary>
internal static class NewLeaguePlace
{
    /// <param name="tournament">As the cloud announces it.</param>
    /// <param name="points">What the player had won for getting in when the place was asked for.</param>
    /// <param name="request">Is told whether the player has the place.</param>
    internal static void Join(LeagueTournamentRow tournament, int points, LeaguePlaceRequest request)
    {
        var place = MakeRow(tournament, NewestPoints(points));
        Insert(place, outcome =>
        {
            // By a request whose answer was lost, or from another device.
            var hadPlaceAlready = outcome == Outcome.ConditionFailed;
            if (outcome != Outcome.Done && !hadPlaceAlready)
            {
                request.Answer(RequestStatus.Failure);
                return;
            }

            // Stored first: taking over the row adds points that it lacks, and sends them.
            LeagueTournaments.Require(request.Kind).ExpectPlace(tournament.Id, NewestPoints(place.Score));
            if (hadPlaceAlready)
                LeaguePlaceOnDevice.ReadAndApply(place.PlayerId, tournament.Id, request);
            else
                LeaguePlaceOnDevice.ApplyPlace(place, request);
        });
    }

    /// <summary>
    /// While the request is on its way, the player may win more points for getting in. Another look for events may also
    /// delete them all, if it finds the tournament full: then those that were known before still count.
    /// </summary>
    private static int NewestPoints(int knownBefore) =>
        Math.Max(knownBefore, LeagueManager.Instance.Entry.Points.Total);

    // ---- The row ----

    private static LeaguePlaceRow MakeRow(LeagueTournamentRow tournament, int score)
    {
        var league = LeagueManager.Instance.League;
        var slot = TournamentPlaces.NextSlot(tournament.PlayersOf(league), tournament.SlotSize);
        return new LeaguePlaceRow
        {
            PlayerId = UserProfile.PlayerId,
            TournamentId = TournamentTables.FormatId(tournament.Id),
            TournamentName = tournament.TournamentName,
            UserName = PlayerName.ForOthers,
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
                Change.Increment(LeagueTournamentRow.PlayersColumn),
                Change.Increment(LeagueTournamentRow.PlayersColumnOf(PlayerLeague.Parse(place.League))),
            ]
        );
    }
}
