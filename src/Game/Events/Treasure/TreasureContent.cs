using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the treasure at the end of an episode or a season holds. The player gets it once.</summary>
/// <param name="takenKey">Settings key: 1 once the player has taken it.</param>
internal sealed class TreasureContent(string takenKey, List<EpisodeReward> rewards)
{
    public static TreasureContent ForEpisode(int episode) =>
        new(EpisodeRewards.TakenKey(episode), EpisodeRewards.Find(episode));

    public static TreasureContent ForSeason() =>
        new(EpisodeRewards.SeasonTakenKey, EpisodeRewards.SeasonRewards) { IsOfSeason = true };

    public bool IsOfSeason { get; private init; }

    public List<RewardItem> Rewards { get; } = rewards.ConvertAll(one => one.ToReward());

    /// <summary>The mark that it is taken is stored together with the payment.</summary>
    public void GiveOnce()
    {
        if (Settings.GetInt(takenKey) == 1)
            return;
        Settings.SetInt(takenKey, 1);
        RewardGiver.Give(Rewards);
    }
}
