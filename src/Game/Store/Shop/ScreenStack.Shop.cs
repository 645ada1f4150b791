using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Thanks for a purchase.</summary>
public partial class ScreenStack
{
    private const float ThanksDelay = 1.25f, ThanksShut = 1.5f;

    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.IsAwaited) Instance.StartRoutine(Instance.ThankAfterDelay(purchase));
    }

    /// <summary>After those who sold it have heard of the purchase, and closed. Until then its coins are not counted anywhere.</summary>
    public IEnumerator<Wait> ThankAfterDelay(BoughtProduct purchase)
    {
        CoinLabel.CoinsInFlight = purchase.Coins;
        InputController.Instance.DisableInputFor(ThanksShut);
        Darkness.StayFor(ThanksDelay);
        yield return Wait.Seconds(ThanksDelay);
        PurchaseSuccess.Open(purchase.Product.Sku);
    }
}
