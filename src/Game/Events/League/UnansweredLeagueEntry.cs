namespace Pelloria.Game;

/// <summary>
/// A tournament of the leagues for which the player had won enough points, but which has ended since. They may have got
/// a place there, and a prize, though the game was closed before the cloud's answer came.
/// </summary>
internal sealed record UnansweredLeagueEntry(LeagueTournamentType Kind, int TournamentId)
{
    /// <returns>Null if no answer is missing.</returns>
    internal static UnansweredLeagueEntry? Find()
    {
        if (!LeagueManager.Instance.Entry.Points.AreEnough)
            return null;

        foreach (var kind in LeagueTournaments.Kinds)
        {
            var id = StoredLeagueEntry.TournamentIdOf(kind);
            var hasEnded = id != 0 && id != LeagueSearch.Announced.Id;
            if (hasEnded)
                return new UnansweredLeagueEntry(kind, id);
        }

        return null;
    }

    /// <summary>
    /// Stores the place as if the player had it, and goes on with it, which asks the cloud. If there is none, the
    /// answer makes the device forget that tournament, and look for the next one.
    /// </summary>
    internal void AskAgain()
    {
        var entry = LeagueManager.Instance.Entry;
        LeagueTournaments.Require(Kind).ExpectPlace(TournamentId, entry.Points.Total);
        entry.Close();
        // This finds the place that has just been stored, or one in the other tournament, which then comes first.
        KnownLeaguePlace.TakeUp()?.Resume();
    }
}
