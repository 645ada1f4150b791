namespace Pelloria.Game;

/// <summary>
/// Credits the points of won levels to a tournament of the leagues. Until the player has a place in it, they count for
/// getting one (see <see cref="LeagueEntry"/>), and then in the tournament itself.
/// </summary>
internal static class LeagueCredits
{
    private static LeagueEntry Entry => LeagueManager.Instance.Entry;

    /// <summary>What the player wins counts for this tournament, or for getting into it.</summary>
    internal static bool ArePointsCounted(LeagueTournamentType kind) =>
        CountsForEntry(kind) || CountsInTournament(kind);

    private static bool CountsForEntry(LeagueTournamentType kind) =>
        LeagueTournaments.CurrentKind == kind && Entry.Points.CanGrow;

    private static bool CountsInTournament(LeagueTournamentType kind) => LeagueTournaments.Require(kind).CountsPoints;

    internal static void Add(LeagueTournamentType kind, int points)
    {
        if (CountsForEntry(kind))
            Entry.Points.Add(points);
        if (CountsInTournament(kind))
            LeagueTournaments.Require(kind).AddScore(points);
    }

    /// <summary>
    /// Puts aside what one of five levels has brought: it counts in the tournament once all five are won (see
    /// <see cref="PointBank"/>). But it counts at once for getting in: nobody has to wait for all five. What has helped
    /// a player to get in does not count a second time (see <see cref="LeagueBank.MarkCountedAtEntry"/>).
    /// </summary>
    /// <param name="newPoints">Points that have not been put aside yet.</param>
    /// <param name="pointsOfLevel">
    /// All points that the win has brought. The window before each of the five levels shows them.
    /// </param>
    internal static void AddToBank(LeagueTournamentType kind, int level, int newPoints, int pointsOfLevel)
    {
        if (!ArePointsCounted(kind))
            return;
        LeagueBank.Of(kind).Add(level, newPoints, pointsOfLevel);
        if (CountsForEntry(kind))
            Entry.Points.Add(newPoints);
    }
}
