using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells what the treasures at the end of episodes and seasons hold, and whether the player has taken them.
/// </summary>
public static class EpisodeRewards
{
    /// <summary>What the treasure at the end of a season holds.</summary>
    internal static readonly List<EpisodeReward> SeasonRewards =
    [
        new() { PowerId = PowerIds.Hammer, Count = 1 },
        new() { PowerId = PowerIds.Bomb, Count = 1 },
        new() { PowerId = PowerIds.PlusThreeMoves, Count = 1 },
        new() { PowerId = PowerIds.RocketPop, Count = 1 },
        new() { PowerId = EpisodeReward.InfiniteLives, Count = 3 },
        new() { PowerId = EpisodeReward.Coins, Count = 10 },
    ];

    /// <summary>
    /// The setting that is 1 once an episode's treasure has been taken. Players' devices have it with this misspelt
    /// name.
    /// </summary>
    public static string TakenKey(int episode) =>
        string.Create(CultureInfo.InvariantCulture, $"EpisdoeCompleteReward_{episode}");

    public static bool IsTaken(int episode) => Settings.GetInt(TakenKey(episode)) > 0;

    /// <summary>The player has won the episode, and not taken its treasure.</summary>
    public static bool IsClaimable(int episode) => episode > 0 && !IsTaken(episode) && ReachedEpisodes.IsWon(episode);

    /// <summary>
    /// The setting that is 1 once the treasure of the running season has been taken. Its name is misspelt, too.
    /// </summary>
    internal static string SeasonTakenKey => $"ThemeEpisodeComplete_{Seasons.Current}_rewrads";

    /// <summary>The rewards of an episode's treasure, without those that this version cannot pay.</summary>
    public static List<EpisodeReward> Find(int episode)
    {
        var added = AddedEpisodes.Instance.Episodes.Find(one => one.EpisodeNumber == episode);
        var rewards = added is null ? FindInFile(episode) : Read(added.Treasure);
        return rewards.FindAll(one => RewardGiver.CanGive(one.ToReward().Kind));
    }

    private static List<EpisodeReward> FindInFile(int episode)
    {
        var rows = GameData.Load<EpisodeRewardTable>("EpisodeRewards")?.EpisodeRewardDetails;
        return rows?.Find(row => row.EpisodeNumber == episode)?.RewardList ?? [];
    }

    /// <summary>
    /// Episodes that were added after release write their rewards as two lists, such as "2;7" and "1;3". Each power
    /// counts once. Rockets have always been left out here.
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
