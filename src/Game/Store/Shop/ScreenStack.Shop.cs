using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the shop, and thanks for a purchase.</summary>
public partial class ScreenStack
{
    private const float ThanksDelay = 1.25f, ThanksShut = 1.5f;

    public void OpenShopScreen(string lastScreen)
    {
        ShopScreen.LastScreen = lastScreen;
        var shop = OpenScreen(OfferController.Instance.IsOfferAvailable ? "ShopScreen_4" : "ShopScreen_0");
        if (shop == null) return;
        shop.Name = ScreenNames.ShopScreen;
        shop.AnchoredPosition3 = new Vector3(0, 0, -1500);
    }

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
        ThankFor(purchase.Product.Sku);
    }

    /// <param name="product">None for a clip.</param>
    public void ThankFor(string product)
    {
        var window = OpenScreen(ScreenNames.PurchaseSuccess);
        if (window == null) return;
        window.GetOrAdd<PurchaseSuccess>().ProductId = product;
        window.AnchoredPosition3 = new Vector3(0, 0, -3000);
    }
}
