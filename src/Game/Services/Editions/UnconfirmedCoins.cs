using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// For editions whose store grants coins before it has confirmed the purchase: takes the coins back if no confirmation
/// comes in time, and lets the player write to support. The store of this edition confirms first.
/// </summary>
public static class UnconfirmedCoins
{
    /// <param name="isConfirmed">Asked once, when the time is over.</param>
    public static IEnumerator<Wait> TakeBack(CatalogueProduct product, Func<bool> isConfirmed)
    {
        yield return Wait.Seconds(CloudWait.UsualTimeout);
        if (isConfirmed())
            yield break;

        CloudWait.Instance.End(nameof(PurchaseManager.PurchaseProduct));
        if (product.Rewards.Find(reward => reward.Kind == PurchaseReward.Coins) is { } coins)
            Wallet.Spend(coins.Count);
        PurchaseSupportScreen.Open(product);
    }
}
