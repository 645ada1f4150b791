namespace Pelloria.Game;

/// <summary>
/// A tournament of the leagues in which the player has a place, as this device has stored it. The game goes on with it,
/// and looks for no other.
/// </summary>
internal sealed record StoredLeaguePlace(LeagueTournamentType Kind, int TournamentId)
{
    /// <summary>
    /// Finds the place that the player has. If it was postponed until its tournament began, and that time has come,
    /// this makes it the player's place again.
    /// </summary>
    /// <returns>Null if the player has none. One in the tournament for stars comes first.</returns>
    internal static StoredLeaguePlace? Restore()
    {
        var starsId = StarTournamentController.Instance.RestorePostponedPlace();
        if (starsId != 0)
            return new StoredLeaguePlace(LeagueTournamentType.Star, starsId);

        var blastsId = BlastTournamentController.Instance.RestorePostponedPlace();
        return blastsId != 0 ? new StoredLeaguePlace(LeagueTournamentType.Blast, blastsId) : null;
    }

    /// <summary>Makes this the tournament that the map shows, and asks the cloud how the player stands in it.</summary>
    internal void Resume()
    {
        LeagueTournaments.SetCurrent(Kind);
        ChosenLeagueTournament.Choose(Kind, TournamentId);
        LeagueTournaments.Require(Kind).JoinOrResume();
    }
}
