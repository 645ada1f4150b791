namespace Pelloria.Game;

/// <summary>
/// Credits points of won levels to a tournament of the leagues. Until the player has a place in it, the points count
/// for getting one (see <see cref="LeagueEntry"/>), and then in the tournament itself.
/// </summary>
internal static class LeagueCredits
{
    private static LeagueEntry Entry => LeagueManager.Instance.Entry;

    /// <summary>What the player wins counts for this tournament, or for getting into it.</summary>
    internal static bool IsWanted(LeagueTournamentType kind) => CountsForEntry(kind) || HasPlace(kind);

    /// <summary>What the player wins counts for getting into this tournament: they have no place in it yet.</summary>
    private static bool CountsForEntry(LeagueTournamentType kind) =>
        LeagueTournaments.CurrentKind == kind && Entry.CountsPoints;

    private static bool HasPlace(LeagueTournamentType kind) =>
        kind == LeagueTournamentType.Blast
            ? BlastTournamentController.Instance.CountsPoints
            : StarTournamentController.Instance.CountsPoints;

    internal static void AddBlasts(int blasts)
    {
        if (CountsForEntry(LeagueTournamentType.Blast))
            Entry.AddScore(blasts);
        // Does nothing for a player without a place.
        BlastTournamentController.Instance.AddScore(blasts);
    }

    internal static void AddStarPoints(int points)
    {
        // Asked before: enough points for getting in may bring the place at once.
        var hasPlace = HasPlace(LeagueTournamentType.Star);
        if (CountsForEntry(LeagueTournamentType.Star))
            Entry.AddScore(points);
        if (hasPlace)
            StarTournamentController.Instance.AddScore(points);
    }

    /// <summary>
    /// Points of the tournament over five levels wait in a <see cref="PointBank"/>. But they count at once for getting
    /// in: nobody has to wait for all five levels.
    /// </summary>
    /// <param name="newPoints">Points that have not been put into the bank yet.</param>
    /// <param name="pointsOfLevel">All points that the win has brought. The map shows them.</param>
    internal static void Bank(LeagueTournamentType kind, int level, int newPoints, int pointsOfLevel)
    {
        if (!IsWanted(kind))
            return;
        var bank = LeagueBank.KeyOf(kind);
        PointBank.AddToSum(bank, newPoints);
        PointBank.NoteLevel(bank, level, pointsOfLevel);
        if (CountsForEntry(kind))
            Entry.AddScore(newPoints);
    }
}
