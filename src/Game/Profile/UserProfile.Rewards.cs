/*
 * Turns a bought product into coins, powers or hours for InFinteLife. ProcessInAppReward records
 * the purchase first, then passes each reward to Grant, which picks the effect from the reward's
 * type text. The coins gained go back into the purchase before Moments gets it.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives the player what a product holds. All of it, and the note that it was bought, are saved together.</summary>
public sealed partial class UserProfile
{
    private const string PowerReward = "power-";
    /// <summary>
    /// Shares the number space of the power ids: "power-20" with value 3 gives 3 * SecondsPerHour,
    /// not three powers.
    /// </summary>
    private const int HoursWithoutLoss = 20;

    /// <summary>Powers that no product gives.</summary>
    private static readonly int[] NeverSold = [PowerIds.Swap, PowerIds.Rocket];

    public static void ProcessInAppCoins(BoughtProduct purchase) => ProcessInAppReward(purchase);

    public static void ProcessInAppReward(BoughtProduct purchase)
    {
        // Read before any reward is granted, as both the purchase record and the difference below
        // need the old balance.
        var (product, coins) = (purchase.Product, CurrencyBalance);
        instance.CreatePurchaseDetailsNode(product.sku, product.price, coins, -1, purchase.Order);
        Settings.SetInt(HasBoughtKey, 1);
        foreach (var reward in product.purchaserewardsdata) instance.Grant(reward);
        instance.HasPurchasedPowerBundle |= product.IsBundle;
        purchase.Coins = CurrencyBalance - coins;
        Moments.Bought(purchase);
    }

    private void Grant(PurchaseRewards reward)
    {
        switch (reward.rewardtype)
        {
            case PurchaseRewards.Coins:
                AddCurrency(reward.rewardvalue, goldType: PurchasedGoldType);
                return;
            case PurchaseRewards.NoAds:
                // The amount comes from the remote config; the reward's own value is ignored.
                AddCurrency(FirebaseController.Instance.remoteConfig.remove_ads_coin_value, goldType: FreeGoldType);
                return;
        }

        if (!reward.rewardtype.StartsWith(PowerReward, StringComparison.Ordinal)) return;
        // Digits only: "power-2" gives 2, while "power-" or "power--2" grants nothing.
        if (!int.TryParse(reward.rewardtype.AsSpan(PowerReward.Length), NumberStyles.None, CultureInfo.InvariantCulture, out var power)) return;
        if (power == HoursWithoutLoss) InFinteLife(reward.rewardvalue * SecondsPerHour);
        else if (!NeverSold.Contains(power)) SetPowerCount(power, GetPowerCount(power) + reward.rewardvalue);
    }
}
