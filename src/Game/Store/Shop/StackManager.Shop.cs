/*
 * Spawns the shop, and the window that thanks for a purchase, at once or after a delay. Both ways
 * of thanking end in HandRescueOver, which moves the shared doOpenRescueAfterSuccess onto the
 * window's PurchaseSuccess. The flag must therefore be set before that step.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the shop, and thanks for a purchase.</summary>
public partial class StackManager
{
    public void OpenShopScreen(string lastscreen)
    {
        ShopScreen.lastScreen = lastscreen;
        var shop = SpawnUIScreen(OfferController.Instance.isOfferAvailable ? "ShopScreen_4" : "ShopScreen_0", false, 0);
        if (shop == null) return;
        // Both layouts get the same name, whichever was spawned.
        shop.Name = ScreenNames.ShopScreen;
        shop.AnchoredPosition3 = new Vector3(0, 0, -1500);
    }

    public IEnumerator<Wait> ShowInappSuccessWithDelay(SkuData skuData)
    {
        // What a new installation gets back is no news to the player.
        if (InAppDataManager.Instance.CalledFromAwake) yield break;
        // Outlasts the wait of 1.25 below, so input stays off for about 0.25 seconds after the
        // window appears.
        InputController.instance.DisableInputForDelay(1.5f);
        yield return Wait.Seconds(1.25f);
        var window = SpawnUIScreen(ScreenNames.PurchaseSuccess, false, 0);
        if (window != null)
        {
            var popup = window.GetOrAdd<PurchaseSuccess>();
            // GetOrAdd may return an existing component; "|=" keeps a true that it already holds.
            popup.isFromRemoveAds |= skuData.sku == AdRemoval.Product;
            popup.ProductId = skuData.sku;
            window.AnchoredPosition3 = new Vector3(0, 0, -3000);
        }

        HandRescueOver(window);
    }

    public void ShowInappSuccess(bool doSetAsLastSibling)
    {
        var window = SpawnUIScreen(ScreenNames.PurchaseSuccess, false, 0);
        if (window == null) Log.Info("Common popup is null...");
        else if (doSetAsLastSibling) window.SetLastSibling();
        HandRescueOver(window);
    }

    private void HandRescueOver(SceneObject? window)
    {
        if (window != null) window.GetOrAdd<PurchaseSuccess>().doOpenRescue = doOpenRescueAfterSuccess;
        // Cleared even if no window came, so a later purchase does not inherit the rescue.
        doOpenRescueAfterSuccess = false;
    }
}
