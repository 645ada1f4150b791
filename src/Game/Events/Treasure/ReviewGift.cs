using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A small gift at the start of a level, around the time when the player is asked for a review. There are two in a
/// player's life; the remote settings say at which levels, and what is in them. <see cref="LevelStartGift"/> is the
/// window in which they open.
/// </summary>
internal static class ReviewGift
{
    /// <summary>Settings keys: 1 once the first and the second gift have been claimed.</summary>
    private const string FirstKey = "isFirstRewardClaimed",
        SecondKey = "isSecondRewardClaimed";

    /// <summary>
    /// The powers that the box has room for, by the reward that stands for each. It can also bring coins.
    /// </summary>
    private static readonly Dictionary<GameRewardType, int> Powers = new()
    {
        [GameRewardType.HammerPower] = PowerIds.Hammer,
        [GameRewardType.FillTray] = PowerIds.FillTray,
        [GameRewardType.RocketBoxPower] = PowerIds.RocketBox,
        [GameRewardType.Rainbow] = PowerIds.ColourBomb,
        [GameRewardType.PlusThreeMoves] = PowerIds.PlusThreeMoves,
        [GameRewardType.Rocket] = PowerIds.Rocket,
        [GameRewardType.Bomb] = PowerIds.Bomb,
    };

    private static RemoteConfig Remote => FirebaseController.Instance.Config;

    /// <summary>
    /// The player has come as far as the second gift. The first can't be had any more, even if it was never claimed.
    /// </summary>
    private static bool IsSecond => UserProfile.LastUnlockedLevel >= Remote.SecondReviewLevel;

    private static string ClaimedKey => IsSecond ? SecondKey : FirstKey;

    public static bool IsDue =>
        !Settings.Has(ClaimedKey) && (IsSecond || UserProfile.LastUnlockedLevel == Remote.FirstReviewLevel);

    /// <summary>Pays the gift, once: the mark that it is claimed is stored together with it.</summary>
    /// <returns>What was in it; nothing if no gift is due.</returns>
    public static List<RewardItem> Claim()
    {
        if (!IsDue)
            return [];
        var rewards = Read(IsSecond ? Remote.SecondReviewGift : Remote.FirstReviewGift);
        Settings.SetInt(ClaimedKey, 1);
        foreach (var one in rewards)
        {
            if (one.Kind == GameRewardType.Coin)
                Wallet.Add(one.Amount, CoinSource.Free);
            else
                AddPower(Powers[one.Kind], one.Amount);
        }

        return rewards;
    }

    private static void AddPower(int power, int count)
    {
        OwnedPowers.Add(power, count);
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.PowerBar.ShowCount(power);
    }

    /// <summary>Reads rewards such as "Coin_5,HammerPower_1", without those that the box has no room for.</summary>
    private static List<RewardItem> Read(string rewards) =>
        RewardTexts
            .ReadAll(rewards)
            .FindAll(one => one.Amount > 0 && (one.Kind == GameRewardType.Coin || Powers.ContainsKey(one.Kind)));

    /// <summary>
    /// Whether a remote setting has any reward for this box. If not, it is not used: an empty box would count as given
    /// all the same.
    /// </summary>
    public static bool CanBring(string rewards) => Read(rewards).Count > 0;

    /// <returns>One of <see cref="PowerIds"/>; null for coins.</returns>
    public static int? PowerOf(RewardItem reward) => Powers.TryGetValue(reward.Kind, out var power) ? power : null;
}
