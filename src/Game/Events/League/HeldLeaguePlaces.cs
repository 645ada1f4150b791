namespace Pelloria.Game;

/// <summary>A tournament in which the player has a place, or has earned one.</summary>
internal sealed record HeldLeaguePlace(LeagueTournamentType Kind, int TournamentId);

/// <summary>
/// Goes on with a place that the player has in a tournament of the leagues, or has earned in one that is over.
/// </summary>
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

    /// <summary>
    /// Finds a tournament that no longer runs, and for which the player had won enough points. They may have a place
    /// there that this device has never heard of.
    /// </summary>
    internal static HeldLeaguePlace? FindEarned()
    {
        if (!LeagueManager.Instance.Entry.HasEnoughPoints)
            return null;

        foreach (var kind in LeagueTournaments.Kinds)
        {
            var id = StoredLeagueEntry.TournamentIdOf(kind);
            var runsNoLonger = id != 0 && id != LeagueSearch.Announced.Id;
            if (runsNoLonger)
                return new HeldLeaguePlace(kind, id);
        }

        return null;
    }

    /// <summary>
    /// Asks the cloud for the place as if the player had it. If there is none, the answer makes the device forget that
    /// tournament, and look for the next one.
    /// </summary>
    internal static void AskForEarned(HeldLeaguePlace earned)
    {
        LeagueTournaments.Require(earned.Kind).ExpectPlace(earned.TournamentId, LeagueManager.Instance.Entry.Score);
        LeagueManager.Instance.Entry.Close();
        // The player may have a place in the other tournament, too, which then comes first.
        Resume(TakeUp() ?? earned);
    }
}
