namespace Pelloria.Game;

/// <summary>A tournament in which the player has a place, or has earned one.</summary>
internal sealed record HeldLeaguePlace(LeagueTournamentType Kind, int TournamentId);

/// <summary>Goes on with a place that the player has in a tournament of the leagues.</summary>
internal static class HeldLeaguePlaces
{
    /// <summary>
    /// Takes up the place that the player goes on with: one in the tournament for stars comes first. It may have been
    /// postponed until its tournament began.
    /// </summary>
    /// <returns>Null if the player has no place.</returns>
    internal static HeldLeaguePlace? TakeUp()
    {
        var starsId = StarTournamentController.Instance.TakeUpPlace();
        if (starsId != 0)
            return new HeldLeaguePlace(LeagueTournamentType.Star, starsId);

        var blastsId = BlastTournamentController.Instance.TakeUpPlace();
        return blastsId != 0 ? new HeldLeaguePlace(LeagueTournamentType.Blast, blastsId) : null;
    }

    internal static void Resume(HeldLeaguePlace place)
    {
        LeagueTournaments.SetCurrent(place.Kind);
        ChosenLeagueTournament.Choose(place.Kind, place.TournamentId);
        LeagueTournaments.Require(place.Kind).JoinOrResume();
    }
}
