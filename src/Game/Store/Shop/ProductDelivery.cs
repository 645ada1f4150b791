using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Gives the player what they have bought. All that a product holds, and the note that it was bought, are saved
/// together.
/// </summary>
public static class ProductDelivery
{
    /// <summary>The catalogue names powers in a product by their id, such as "power-2".</summary>
    private const string PowerReward = "power-";

    /// <summary>Under this id a product holds hours without loss of lives.</summary>
    private const int HoursWithoutLoss = 20;

    /// <summary>Powers that no product gives.</summary>
    private static readonly int[] NeverSold = [PowerIds.Swap, PowerIds.Rocket];

    public static void Give(BoughtProduct purchase)
    {
        var product = purchase.Product;
        var coinsBefore = Wallet.Balance;
        UserProfile.Instance.Purchases.Add(product.Sku, product.Price, coinsBefore, reasonId: -1, purchase.Order);
        ShopCounts.MarkAsBuyer();
        foreach (var reward in product.Rewards)
            Give(reward);
        purchase.Coins = Wallet.Balance - coinsBefore;
        Moments.Bought(purchase);
    }

    private static void Give(PurchaseReward reward)
    {
        switch (reward.Kind)
        {
            case PurchaseReward.Coins:
                Wallet.Add(reward.Count, source: Wallet.PurchaseSource);
                return;
            case PurchaseReward.NoAds:
                var coins = FirebaseController.Instance.Config.CoinsWithAdRemoval;
                Wallet.Add(coins, source: Wallet.FreeSource);
                return;
        }

        if (PowerIn(reward.Kind) is not { } power)
            return;
        if (power == HoursWithoutLoss)
            RewardGiver.GiveInfiniteLives(reward.Count * RewardGiver.SecondsPerHour);
        else if (!NeverSold.Contains(power))
            OwnedPowers.Add(power, reward.Count);
    }

    /// <summary>2 in "power-2"; null in any other text.</summary>
    private static int? PowerIn(string kind)
    {
        if (!kind.StartsWith(PowerReward, StringComparison.Ordinal))
            return null;
        var digits = kind.AsSpan(PowerReward.Length);
        var isNumber = int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out var power);
        return isNumber ? power : null;
    }
}
