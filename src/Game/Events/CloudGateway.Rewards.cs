namespace Pelloria.Game;

/// <summary>Reward texts such as "Coin_25,InfiniteLife_1.5": how prizes travel through tables and settings.</summary>
public sealed partial class CloudGateway
{
    private const int MinutesPerHour = 60;

    /// <summary>
    /// Reads the items of one list. Kinds go by their exact names; what is none, or has no count, is left out. An unreadable
    /// count is 0.
    /// </summary>
    public static List<RewardItem> ReadRewards(string[] items)
    {
        List<RewardItem> rewards = [];
        foreach (var item in items)
        {
            var parts = item.Split('_');
            // By name only: a number would be taken for a kind as well.
            var kind = Array.IndexOf(Enum.GetNames<GameRewardType>(), parts[0]);
            if (kind < 0 || parts.Length < 2) continue;
            var id = Enum.GetValues<GameRewardType>()[kind];
            var hasFraction = id == GameRewardType.InfiniteLife && item.Contains('.');
            rewards.Add(new RewardItem(id, parts[1].ToIntOrDefault(0), hasFraction ? (int)(parts[1].ToFloatOrDefault(0) * MinutesPerHour) : 0));
        }

        return rewards;
    }
}
