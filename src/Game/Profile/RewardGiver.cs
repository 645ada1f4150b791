using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives the player what they have won: coins, powers, or a time in which no life is lost.</summary>
public static class RewardGiver
{
    internal const int SecondsPerHour = 3600;
    private const int SecondsPerMinute = 60;

    /// <summary>Whether the game can give this kind of reward. Others are neither shown nor given.</summary>
    public static bool CanGive(GameRewardType kind) =>
        kind is GameRewardType.Coin or GameRewardType.InfiniteLife || PowerOf(kind) is not null;

    /// <returns>Null for a reward that is no power.</returns>
    internal static Power? PowerOf(GameRewardType reward) => Array.Find(Power.All, power => power.Reward == reward);

    /// <summary>Whether a reward is of use to the player: they have met the power that it brings.</summary>
    internal static bool IsUseful(GameRewardType reward) =>
        PowerOf(reward) is { } power ? PowerStatus.CanBeGiven(power.Id) : CanGive(reward);

    public static void Give(IEnumerable<RewardItem> rewards)
    {
        foreach (var one in rewards)
            Give(one.Kind, one.Amount);
    }

    /// <param name="amount">Coins, powers, or minutes of endless lives.</param>
    public static void Give(GameRewardType reward, int amount)
    {
        switch (reward)
        {
            case GameRewardType.Coin:
                Wallet.Add(amount, CoinSource.Free);
                break;
            case GameRewardType.InfiniteLife:
                GiveInfiniteLives(amount * SecondsPerMinute);
                break;
            default:
                if (PowerOf(reward) is { } power)
                    OwnedPowers.Add(power.Id, amount);
                NewestLevelCounts.AddFreePowers(amount);
                break;
        }
    }

    /// <summary>Starts a time in which no life is lost, or makes the running one longer.</summary>
    public static void GiveInfiniteLives(int seconds)
    {
        InfiniteLives.Extend(seconds);
        if (LifeController.Instance != null)
            LifeController.Instance.RefillForInfiniteLives();
        InfiniteLifeTimer.RestartOnMap();
    }
}
