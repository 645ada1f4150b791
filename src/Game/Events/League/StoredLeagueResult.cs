using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stores how the player's last tournament in the leagues has ended, and how much of that they have heard. First they
/// settle it: they take the prize, or see that there is none. Then a window tells them what it means for their league,
/// and the result is forgotten.
/// </summary>
internal static class StoredLeagueResult
{
    // ---- The result ----

    /// <summary>Settings key: the player's last place.</summary>
    internal const string RankKey = "League_UserRank";

    /// <summary>Settings key: 1 if the result lifts the player, -1 if it takes them down, 0 if they stay.</summary>
    private const string ChangeKey = "League_ChangeStatusTo";

    /// <summary>
    /// Settings key: the player's league as the tournament ended. The change counts from there, so that it can't happen
    /// twice.
    /// </summary>
    private const string LeagueBeforeKey = "League_CurrentLeague";

    /// <summary>Settings key: 1 until the player hears what the result means for their league.</summary>
    internal const string UntoldKey = "League_DisaplyChangePopup";

    public static bool Exists => Settings.Has(ChangeKey);

    /// <summary>The player's last place, from 1.</summary>
    public static int Rank => Math.Max(Settings.GetInt(RankKey, 1), 1);

    /// <summary>The league that the result leads to. Without a result, the one in which the player competes.</summary>
    public static LeagueType LeagueAfter
    {
        get
        {
            var after = LeagueBefore + Settings.GetInt(ChangeKey);
            // Nobody rises out of the highest league, or falls out of the lowest.
            return Enum.IsDefined(after) ? after : LeagueBefore;
        }
    }

    private static LeagueType LeagueBefore
    {
        get
        {
            var present = LeagueManager.Instance.League;
            return Exists ? (LeagueType)Settings.GetInt(LeagueBeforeKey, (int)present) : present;
        }
    }

    /// <summary>1 if the player rises into the next league, -1 if they fall, 0 if they stay.</summary>
    public static int Change => LeagueAfter - LeagueBefore;

    public static void Store(int rank, int score, LeagueType leagueBefore, int change)
    {
        Settings.SetInt(RankKey, rank);
        Settings.SetInt(UntoldKey, 1);
        Settings.SetInt(ChangeKey, change);
        Settings.SetInt(LeagueBeforeKey, (int)leagueBefore);
        // This version only writes it.
        Settings.SetInt("League_CurrentScore", score);
    }

    public static void Forget() => Settings.Delete(ChangeKey, LeagueBeforeKey, RankKey, UntoldKey);

    // ---- First the player settles it ----

    /// <summary>Settings key: the id of the tournament that was settled last.</summary>
    private const string SettledKey = "League_SettledTournament";

    /// <summary>Settings key: 1 once the result is settled, until the cloud has another tournament.</summary>
    private const string PrizeTakenKey = "IsLeagueRewardClaimed";

    /// <summary>Settings key: 1 from the moment when the result is settled until the next window opens.</summary>
    internal const string ChangeNextKey = "IsRewardClaimed";

    public static void NoteSettled(int tournamentId)
    {
        Settings.SetInt(SettledKey, tournamentId);
        Settings.SetInt(ChangeNextKey, 1);
        Settings.SetInt(PrizeTakenKey, 1);
    }

    /// <summary>Whether this tournament was settled last. It must not begin again when the clock is set back.</summary>
    public static bool IsSettled(int tournamentId) => tournamentId == Settings.GetInt(SettledKey);

    /// <summary>The player has taken the prize of the last tournament, or seen that there is none.</summary>
    public static bool IsPrizeTaken => Settings.GetInt(PrizeTakenKey) != 0;

    /// <summary>The cloud has another tournament for the player, with a prize of its own.</summary>
    public static void NoteNewTournament() => Settings.SetInt(PrizeTakenKey, 0);

    // ---- Then a window tells them of their league ----

    /// <summary>The result is settled, and the window that tells of the league comes next.</summary>
    public static bool IsLeagueChangeNext => Settings.GetInt(ChangeNextKey) == 1;

    /// <summary>That window should have come, but the game was closed or the map was left before.</summary>
    public static bool IsLeagueChangeOverdue => IsLeagueChangeNext && Settings.Has(UntoldKey);

    public static void NoteLeagueChangeOpened() => Settings.Delete(ChangeNextKey);
}
