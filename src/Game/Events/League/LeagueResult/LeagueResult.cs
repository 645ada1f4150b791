using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the end of a tournament means for the player's league. There are three steps, and each may happen in another
/// session:
/// <list type="number">
/// <item><see cref="Store"/>: their last rank is known.</item>
/// <item><see cref="Count"/>: they have taken the prize, and belong to the new league.</item>
/// <item><see cref="Apply"/>: a window tells them, and they compete in it from now on.</item>
/// </list>
/// </summary>
internal static class LeagueResult
{
    private static LeagueManager Leagues => LeagueManager.Instance;

    /// <summary>The tournament is over, and the player's last rank is known. Stores what it means.</summary>
    internal static void Store(int rank, int score, int players)
    {
        // If the player has risen or fallen on another device since they joined, this result changes nothing.
        var competesInOwn = Leagues.PlayerLeague.Competing == PlayerLeague.Own;
        var change = competesInOwn ? Leagues.Rules.ChangeFor(rank, players) : LeagueChange.Stays;
        StoredLeagueResult.Store(rank, score, leagueBefore: PlayerLeague.Own, change);
    }

    /// <summary>The player has taken the prize, or seen that there is none: the new league counts.</summary>
    internal static void Count() => PlayerLeague.SetOwnAndSendToCloud(StoredLeagueResult.LeagueAfter);

    /// <summary>A window is telling the player: they also compete in the new league from now on.</summary>
    internal static void Apply()
    {
        // Usually it counts already. Doing this twice changes nothing: the change counts from the league that is stored
        // with it.
        Count();
        Discard();
        Settings.Delete(LeagueTournaments.KindKey);
    }

    /// <summary>The player has been told, on this device or on another.</summary>
    internal static void Discard()
    {
        StoredLeagueResult.Delete();
        Leagues.PlayerLeague.CompeteInOwn();
    }
}
