using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives the player what they have bought. All that a product holds, and the note that it was bought, are saved
/// together.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>The catalogue names powers in a product by their id, such as "power-2".</summary>
    private const string PowerReward = "power-";

    /// <summary>Under this id a product holds hours without loss of lives.</summary>
    private const int HoursWithoutLoss = 20;

    /// <summary>Powers that no product gives.</summary>
    private static readonly int[] NeverSold = [PowerIds.Swap, PowerIds.Rocket];

    public static void GiveBoughtCoins(BoughtProduct purchase) => GiveProduct(purchase);

    public static void GiveProduct(BoughtProduct purchase)
    {
        var product = purchase.Product;
        var coinsBefore = CoinBalance;
        Instance.RecordPurchase(product.Sku, product.Price, coinsBefore, reasonId: -1, purchase.Order);
        Settings.SetInt(HasBoughtKey, 1);
        foreach (var reward in product.Rewards)
            Instance.Grant(reward);
        purchase.Coins = CoinBalance - coinsBefore;
        Moments.Bought(purchase);
    }

    private void Grant(PurchaseReward reward)
    {
        switch (reward.Kind)
        {
            case PurchaseReward.Coins:
                AddCoins(reward.Count, source: PurchasedCoinsSource);
                return;
            case PurchaseReward.NoAds:
                AddCoins(FirebaseController.Instance.Config.CoinsWithAdRemoval, source: FreeCoinsSource);
                return;
        }

        if (PowerIn(reward.Kind) is not { } power)
            return;
        if (power == HoursWithoutLoss)
            GiveInfiniteLives(reward.Count * SecondsPerHour);
        else if (!NeverSold.Contains(power))
            SetPowerCount(power, GetPowerCount(power) + reward.Count);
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
