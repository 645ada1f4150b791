namespace Pelloria.Game;

/// <summary>
/// A tournament of the leagues in which the player has a place, or may have one, as far as this device knows. The game
/// goes on with it, and looks for no other.
/// </summary>
internal sealed record KnownLeaguePlace(LeagueTournamentType Kind, int TournamentId)
{
    /// <summary>
    /// Finds the place that the player has. If it was postponed until its tournament began, and that time has come,
    /// this makes it the player's place again.
    /// </summary>
    /// <returns>Null if the player has none. One in the tournament for stars comes first.</returns>
    internal static KnownLeaguePlace? TakeUp()
    {
        var starsId = StarTournamentController.Instance.TakeUpPlace();
        if (starsId != 0)
            return new KnownLeaguePlace(LeagueTournamentType.Star, starsId);

        var blastsId = BlastTournamentController.Instance.TakeUpPlace();
        return blastsId != 0 ? new KnownLeaguePlace(LeagueTournamentType.Blast, blastsId) : null;
    }

    internal void Resume()
    {
        LeagueTournaments.SetCurrent(Kind);
        ChosenLeagueTournament.Choose(Kind, TournamentId);
        LeagueTournaments.Require(Kind).JoinOrResume();
    }

    // ---- A place of which this device has not heard ----

    /// <summary>
    /// Finds a tournament for which the player had won enough points, but which has ended since. They may have got a
    /// place there, and a prize, though the game was closed before the cloud's answer came.
    /// </summary>
    internal static KnownLeaguePlace? FindUnanswered()
    {
        if (!LeagueManager.Instance.Entry.HasEnoughPoints)
            return null;

        foreach (var kind in LeagueTournaments.Kinds)
        {
            var id = StoredLeagueEntry.TournamentIdOf(kind);
            var hasEnded = id != 0 && id != LeagueSearch.Announced.Id;
            if (hasEnded)
                return new KnownLeaguePlace(kind, id);
        }

        return null;
    }

    /// <summary>
    /// Asks the cloud for the place as if the player had it. If there is none, the answer makes the device forget that
    /// tournament, and look for the next one.
    /// </summary>
    internal void AskAgain()
    {
        var entry = LeagueManager.Instance.Entry;
        LeagueTournaments.Require(Kind).ExpectPlace(TournamentId, entry.Score);
        entry.Close();
        // The player may have a place in the other tournament, too, which then comes first.
        var first = TakeUp() ?? this;
        first.Resume();
    }
}
