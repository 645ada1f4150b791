namespace Pelloria.Game;

/// <summary>
/// Gives the player what they have bought. All that a product holds, and the note that it was bought, are saved
/// together.
/// </summary>
public static class ProductDelivery
{
    /// <summary>Powers that no product gives.</summary>
    private static readonly int[] NeverSold = [PowerIds.Swap, PowerIds.Rocket];

    public static void Deliver(BoughtProduct purchase)
    {
        var coinsBefore = Wallet.Balance;
        RecordPurchase(purchase, coinsBefore);
        foreach (var reward in purchase.Product.Rewards)
            Deliver(reward);
        purchase.Coins = Wallet.Balance - coinsBefore;
        GameEvents.ProductBought(purchase);
    }

    /// <summary>Makes the player a buyer, in the history first: the highest price is taken from that.</summary>
    private static void RecordPurchase(BoughtProduct purchase, int coinBalance)
    {
        var product = purchase.Product;
        UserProfile.Instance.Purchases.Add(product.Sku, product.Price, coinBalance, purchase.Order);
        PayingPlayers.Instance.UpdateHighestPaidPrice();
        PayingPlayerUpload.SendIfPaying();
        ShopCounts.MarkAsBuyer();
    }

    private static void Deliver(PurchaseReward reward)
    {
        switch (reward.Kind)
        {
            case PurchaseReward.Coins:
                Wallet.Add(reward.Count, CoinSource.Purchased);
                break;
            case PurchaseReward.NoAds:
                // Only the coins that come with it: AdRemoval takes the advertising away. The makers can change the
                // number of coins at any time, so the catalogue's own one is not used.
                var coins = FirebaseController.Instance.Config.CoinsWithAdRemoval;
                Wallet.Add(coins, CoinSource.Free);
                break;
            case PurchaseReward.HoursOfLives:
                RewardGiver.GiveInfiniteLives(reward.Count * RewardGiver.SecondsPerHour);
                break;
            default:
                if (reward.PowerId is { } power && !NeverSold.Contains(power))
                    OwnedPowers.Add(power, reward.Count);
                break;
        }
    }
}
