namespace Pelloria.Game;

/// <summary>The file "EpisodeRewards" in content/data: what the treasure at the end of each episode holds.</summary>
public sealed class EpisodeRewardTable
{
    public List<EpisodeRewardRow> EpisodeRewardDetails = [];
}

/// <summary>What the treasure of one episode holds.</summary>
public sealed class EpisodeRewardRow
{
    public int EpisodeNumber;
    public List<EpisodeReward> RewardList = [];
}

/// <summary>One reward of a treasure.</summary>
public sealed class EpisodeReward
{
    /// <summary>Numbers that stand among those of the powers, for hours of endless lives and for coins.</summary>
    public const int InfiniteLives = 20,
        Coins = 21;

    /// <summary>One of <see cref="PowerIds"/>, <see cref="InfiniteLives"/> or <see cref="Coins"/>.</summary>
    public int PowerId;

    /// <summary>For endless lives, hours.</summary>
    public int Count;

    public RewardItem ToReward() =>
        PowerId switch
        {
            InfiniteLives => new RewardItem(GameRewardType.InfiniteLife, Count * RewardItem.MinutesPerHour),
            Coins => new RewardItem(GameRewardType.Coin, Count),
            // An unknown power becomes no reward. EpisodeRewards.Find leaves it out.
            _ => new RewardItem(Power.Of(PowerId)?.Reward ?? default, Count),
        };
}
