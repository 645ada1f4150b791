using System.Globalization;

namespace Pelloria.Game;

/// <summary>So many of a power, or of what else its number stands for.</summary>
public sealed class EpisodeReward
{
    /// <summary>Hours of endless lives and coins stand among the powers.</summary>
    public const int InfiniteLives = 20, Coins = 21;

    public int PowerId, Count;

    public RewardItem ToReward() => new(PowerId switch
    {
        InfiniteLives => GameRewardType.InfiniteLife,
        Coins => GameRewardType.Coin,
        _ => Power.Of(PowerId)?.Reward ?? default,
    }, Count, 0);
}

/// <summary>What the treasure at the end of an episode holds.</summary>
public sealed class EpisodeRewards
{
    public int EpisodeNumber;
    public List<EpisodeReward> RewardList = [];

    /// <summary>The setting that is 1 once an episode's treasure has been taken.</summary>
    public static string TakenKey(int episode) => string.Create(CultureInfo.InvariantCulture, $"EpisdoeCompleteReward_{episode}");

    /// <summary>The same for the treasure of the running theme.</summary>
    internal static string ThemeTakenKey => $"ThemeEpisodeComplete_{UserProfile.CurrentTheme}_rewrads";

    /// <summary>Those of an episode, as far as the game can hand them over.</summary>
    public static List<EpisodeReward> Find(int episode)
    {
        var rewards = AddedEpisodes.Instance.Episodes.Find(one => one.EpisodeNumber == episode) is { } added ? Of(added.Treasure)
            : GameData.Load<EpisodeRewardTable>("EpisodeRewards")?.EpisodeRewardDetails.Find(one => one.EpisodeNumber == episode)?.RewardList ?? [];
        return rewards.FindAll(one => UserProfile.IsPayable(one.ToReward().Kind));
    }

    /// <summary>An episode that was added after release writes them as two lists. Each thing counts once.</summary>
    private static List<EpisodeReward> Of(AddedEpisode.UnlockReward reward)
    {
        var (ids, counts) = (reward.RewardId.Split(';'), reward.RewardCount.Split(';'));
        return [.. ids.Zip(counts, (id, count) => new EpisodeReward { PowerId = id.Trim().ToIntOrDefault(0), Count = count.Trim().ToIntOrDefault(0) })
            .DistinctBy(one => one.PowerId).Where(one => one.PowerId != PowerIds.Rocket)];
    }
}

/// <summary>Content of "EpisodeRewards".</summary>
public sealed class EpisodeRewardTable
{
    public List<EpisodeRewards> EpisodeRewardDetails = [];
}
