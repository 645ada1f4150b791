using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stores how the player's last tournament in the leagues has ended, until a window has told them what that means for
/// their league.
/// </summary>
internal static class StoredLeagueResult
{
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

    public static bool IsUntold => Settings.Has(UntoldKey);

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
}
