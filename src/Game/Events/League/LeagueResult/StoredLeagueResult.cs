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

    /// <summary>Settings key: a <see cref="LeagueChange"/>, as a number.</summary>
    private const string ChangeKey = "League_ChangeStatusTo";

    /// <summary>
    /// Settings key: the player's league as the tournament ended. The change counts from there, so that it can't happen
    /// twice.
    /// </summary>
    private const string LeagueBeforeKey = "League_CurrentLeague";

    /// <summary>
    /// Settings key: 1 until the player hears what the result means for their league. Players' devices have it with
    /// this misspelt name.
    /// </summary>
    internal const string UnannouncedKey = "League_DisaplyChangePopup";

    /// <summary>Settings key: the player's last points. This version only writes it.</summary>
    private const string ScoreKey = "League_CurrentScore";

    public static bool Exists => Settings.Has(ChangeKey);

    public static bool IsUnannounced => Settings.Has(UnannouncedKey);

    /// <summary>The player's last place, from 1.</summary>
    public static int Rank => Math.Max(Settings.GetInt(RankKey, 1), 1);

    /// <summary>The league that the result leads to. Without a result, the one in which the player competes.</summary>
    public static LeagueType LeagueAfter => LeagueBefore.After(StoredChange);

    /// <summary>What the player's last place would bring, if there were a league above or below.</summary>
    private static LeagueChange StoredChange => (LeagueChange)Settings.GetInt(ChangeKey);

    private static LeagueType LeagueBefore
    {
        get
        {
            var present = LeagueManager.Instance.League;
            return Exists ? (LeagueType)Settings.GetInt(LeagueBeforeKey, (int)present) : present;
        }
    }

    /// <summary>Whether the player rises, falls or stays. The best of the highest league stay, too.</summary>
    public static LeagueChange Change => LeagueAfter == LeagueBefore ? LeagueChange.Stays : StoredChange;

    public static void Store(int rank, int score, LeagueType leagueBefore, LeagueChange change)
    {
        Settings.SetInt(RankKey, rank);
        Settings.SetInt(UnannouncedKey, 1);
        Settings.SetInt(ChangeKey, (int)change);
        Settings.SetInt(LeagueBeforeKey, (int)leagueBefore);
        Settings.SetInt(ScoreKey, score);
    }

    public static void Delete() => Settings.Delete(ChangeKey, LeagueBeforeKey, RankKey, UnannouncedKey);
}
