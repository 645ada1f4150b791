using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The prizes of the tournament of ghosts. Its row in the cloud names them, and this device keeps them.
/// </summary>
internal static class GhostPrizes
{
    /// <summary>Settings key: the prizes of the five <see cref="LastRanks"/>, divided by ";".</summary>
    internal const string PrizesKey = "CandyTournament_Rewards";

    /// <summary>
    /// Ranks 1, 2 and 3 have a prize each; 4 to 6 have the same one, and so have 7 to 10. These are the last ranks of
    /// the five groups. The comment in content/online/season/candy.json names them, too.
    /// </summary>
    private static readonly int[] LastRanks = [1, 2, 3, 6, Standings.LastPrizeRank];

    public static void Store(GhostTournamentRow row)
    {
        string[] prizes = [row.Reward_1, row.Reward_2, row.Reward_3, row.Reward_4, row.Reward_5];
        Settings.SetText(PrizesKey, string.Join(';', prizes));
    }

    /// <summary>The prize as a text that <see cref="RewardTexts"/> reads; empty if the rank wins nothing.</summary>
    public static string Of(int rank)
    {
        if (rank < 1)
            return "";
        var group = Array.FindIndex(LastRanks, lastRank => rank <= lastRank);
        return Settings.GetText(PrizesKey).Split(';').ElementAtOrDefault(group) ?? "";
    }
}
