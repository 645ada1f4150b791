using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Bought coins that nobody has confirmed in time go back, and the player can write to support. For stores that ask for
/// it; ours confirms a purchase before it grants anything.
/// </summary>
public static class UnconfirmedCoins
{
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
