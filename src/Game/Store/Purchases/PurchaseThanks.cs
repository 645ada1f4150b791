using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Thanks the player for a purchase. By then a sale has closed its window; the shop stays open below the thanks.
/// </summary>
public static class PurchaseThanks
{
    /// <summary>Seconds until the thanks come. The input stays shut until they can be seen.</summary>
    private const float Delay = PurchaseManager.SuccessDelay + 0.25f,
        InputPause = PurchaseManager.SuccessDelay + 0.5f;

    public static void OnBought(BoughtProduct purchase)
    {
        if (purchase.IsAwaited)
            ScreenStack.Instance.StartRoutine(ThankAfterDelay(purchase));
    }

    private static IEnumerator<Wait> ThankAfterDelay(BoughtProduct purchase)
    {
        // Until the thanks come, no counter shows the new coins. Then FlyingRewards lets them land.
        CoinLabel.CoinsInFlight = purchase.Coins;
        InputController.Instance.DisableInputFor(InputPause);
        Darkness.StayFor(Delay);
        yield return Wait.Seconds(Delay);
        PurchaseSuccess.Open(purchase.Product.Sku, purchase.Coins);
    }
}
