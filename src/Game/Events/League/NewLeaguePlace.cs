using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Makes the player's place in a tournament of the leagues, and counts them there.</summary>
internal static class NewLeaguePlace
{
    internal static LeaguePlaceRow For(LeagueTournamentRow tournament, int score)
    {
        var league = LeagueManager.Instance.League;
        var slot = TournamentPlaces.NextSlot(tournament.PlayersOf(league), tournament.SlotSize);
        return new LeaguePlaceRow
        {
            PlayerId = UserProfile.PlayerId,
            TournamentId = TournamentTables.TextOf(tournament.Id),
            TournamentName = tournament.TournamentName,
            UserName = PlayerName.InTournaments,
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
