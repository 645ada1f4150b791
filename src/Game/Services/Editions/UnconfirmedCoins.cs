using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes coins back that the player got before the store had confirmed the purchase, and lets them write to the makers.
/// For editions of the game whose store confirms late. Here nobody gets anything before that.
/// </summary>
public static class UnconfirmedCoins
{
    /// <param name="isConfirmed">Asked once, when the time is over.</param>
    public static IEnumerator<Wait> TakeBack(CatalogueProduct product, Func<bool> isConfirmed)
    {
        yield return Wait.Seconds(CloudWait.CommonTimeout);
        if (isConfirmed())
            yield break;

        PurchaseWait.OpenInput();
        // Takes nothing from a player who has fewer left.
        Wallet.Spend(product.CountOf(PurchaseReward.Coins));
        PurchaseSupportScreen.Open(product);
    }
}
