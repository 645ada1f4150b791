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

    /// <summary>Asks the cloud whether the player has the place, and goes on with it then.</summary>
    internal void RequestPlace()
    {
        // Only a stored place can be asked for. If the cloud has none, LeaguePlaceRequest.AnswerGone deletes it again,
        // and looks for the next tournament.
        var entry = LeagueManager.Instance.Entry;
        LeagueTournaments.Require(Kind).ExpectPlace(TournamentId, entry.Points.Total);
        entry.Close();

        // If the player has a place in a tournament for stars, too, that comes first. This one stays stored, and is
        // asked for when the other is settled.
        StoredLeaguePlace.Restore()?.Resume();
    }
}
