using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the window that thanks the player for a purchase.</summary>
public partial class ScreenStack
{
    /// <summary>Seconds until the thanks come. The input stays shut until they can be seen.</summary>
    private const float ThanksDelay = 1.25f,
        InputPauseBeforeThanks = 1.5f;

    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.IsAwaited)
            Instance.StartRoutine(Instance.ThankAfterDelay(purchase));
    }

    /// <summary>
    /// Waits until the window that has sold the product has closed. Until the thanks come, no counter shows the new
    /// coins.
    /// </summary>
    public IEnumerator<Wait> ThankAfterDelay(BoughtProduct purchase)
    {
        CoinLabel.CoinsInFlight = purchase.Coins;
        InputController.Instance.DisableInputFor(InputPauseBeforeThanks);
        Darkness.StayFor(ThanksDelay);
        yield return Wait.Seconds(ThanksDelay);
        PurchaseSuccess.Open(purchase.Product.Sku);
    }
}
