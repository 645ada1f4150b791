using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the end of a tournament means for the player's league. The result is kept when their last rank is known, counts
/// when they have taken the prize, and is forgotten when a window has told them of their league. Each of these steps
/// may happen in another session. <see cref="StoredLeagueResult"/> stores the result.
/// </summary>
internal static class LeagueResult
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    /// <summary>The tournament is over, and the player's last rank is known.</summary>
    internal static void Keep(int rank, int score, int players)
    {
        // If the player has risen or fallen on another device since they joined, this result changes nothing.
        var isLeagueSameAsJoined = Leagues.League == PlayerLeague.Own;
        var change = isLeagueSameAsJoined ? Leagues.Rules.ChangeFor(rank, players) : LeagueChange.Stays;
        StoredLeagueResult.Store(rank, score, leagueBefore: PlayerLeague.Own, change);
    }

    /// <summary>The player has taken the prize, or seen that there is none: the new league counts.</summary>
    internal static void Count() => PlayerLeague.SetOwnAndTellCloud(StoredLeagueResult.LeagueAfter);

    /// <summary>A window is telling the player: they also compete in the new league from now on.</summary>
    internal static void Apply()
    {
        // Usually it counts already. Twice lifts nobody twice: what is stored is a league, not a step.
        Count();
        Forget();
        Settings.Delete(LeagueTournaments.KindKey);
    }

    /// <summary>The player has been told, on this device or on another.</summary>
    internal static void Forget()
    {
        StoredLeagueResult.Forget();
        Leagues.PlayerLeague.CompeteInOwn();
    }
}
