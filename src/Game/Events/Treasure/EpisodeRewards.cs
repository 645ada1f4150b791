using System.Globalization;

namespace Pelloria.Game;

/// <summary>One reward of an episode's treasure, as the file "EpisodeRewards" has it.</summary>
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
        new(
            PowerId switch
            {
                InfiniteLives => GameRewardType.InfiniteLife,
                Coins => GameRewardType.Coin,
                _ => Power.Of(PowerId)?.Reward ?? default,
            },
            Count,
            0
        );
}

/// <summary>What the treasure at the end of an episode holds.</summary>
public sealed class EpisodeRewards
{
    public int EpisodeNumber;
    public List<EpisodeReward> RewardList = [];

    /// <summary>What the treasure at the end of a season holds.</summary>
    internal static readonly List<EpisodeReward> OfSeason =
    [
        new() { PowerId = PowerIds.Hammer, Count = 1 },
        new() { PowerId = PowerIds.Bomb, Count = 1 },
        new() { PowerId = PowerIds.PlusThreeMoves, Count = 1 },
        new() { PowerId = PowerIds.RocketPop, Count = 1 },
        new() { PowerId = EpisodeReward.InfiniteLives, Count = 3 },
        new() { PowerId = EpisodeReward.Coins, Count = 10 },
    ];

    /// <summary>The setting that is 1 once an episode's treasure has been taken.</summary>
    public static string TakenKey(int episode) =>
        string.Create(CultureInfo.InvariantCulture, $"EpisdoeCompleteReward_{episode}");

    /// <summary>The setting that is 1 once the treasure of the running season has been taken.</summary>
    internal static string SeasonTakenKey => $"ThemeEpisodeComplete_{Seasons.Current}_rewrads";

    /// <summary>The rewards of an episode's treasure, without those that this version cannot pay.</summary>
    public static List<EpisodeReward> Find(int episode)
    {
        var added = AddedEpisodes.Instance.Episodes.Find(one => one.EpisodeNumber == episode);
        var rewards = added is null ? FindInFile(episode) : Read(added.Treasure);
        return rewards.FindAll(one => RewardGiver.CanGive(one.ToReward().Kind));
    }

    private static List<EpisodeReward> FindInFile(int episode) =>
        GameData
            .Load<EpisodeRewardTable>("EpisodeRewards")
            ?.EpisodeRewardDetails.Find(one => one.EpisodeNumber == episode)
            ?.RewardList
        ?? [];

    /// <summary>
    /// Episodes that were added after release write their rewards as two lists, such as "2;7" and "1;3". Each power
    /// counts once.
    /// </summary>
    private static List<EpisodeReward> Read(AddedEpisode.UnlockReward reward)
    {
        var (ids, counts) = (reward.RewardId.Split(';'), reward.RewardCount.Split(';'));
        var rewards = ids.Zip(counts, (id, count) =>
            new EpisodeReward { PowerId = id.Trim().ToIntOrDefault(0), Count = count.Trim().ToIntOrDefault(0) }
        );
        return [.. rewards.DistinctBy(one => one.PowerId).Where(one => one.PowerId != PowerIds.Rocket)];
    }
}

/// <summary>What the file "EpisodeRewards" in content/data holds.</summary>
public sealed class EpisodeRewardTable
{
    public List<EpisodeRewards> EpisodeRewardDetails = [];
}
