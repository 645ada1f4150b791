namespace Pelloria.Game;

/// <summary>
/// Looks after a place that the player has earned in a tournament of the leagues which no longer runs. They may have it
/// though this device has never heard of it: the game was closed before the answer came.
/// </summary>
internal static class EarnedLeaguePlaces
{
    /// <returns>Null if the player has won too few points, or their tournament still runs.</returns>
    internal static HeldLeaguePlace? Find()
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
    internal static void AskFor(HeldLeaguePlace earned)
    {
        var entry = LeagueManager.Instance.Entry;
        LeagueTournaments.Require(earned.Kind).ExpectPlace(earned.TournamentId, entry.Score);
        entry.Close();
        // The player may have a place in the other tournament, too, which then comes first.
        HeldLeaguePlaces.Resume(HeldLeaguePlaces.TakeUp() ?? earned);
    }
}
