using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Buys a product for money when the player taps its button, in the shop or in a sale.</summary>
internal static class BuyButtonTap
{
    /// <summary>Seconds until the button has sprung back, and the purchase begins.</summary>
    private const float TapTime = 0.4f;

    /// <summary>Seconds after which the input opens again, even if the purchase has not begun.</summary>
    private const float MaxInputPause = 5;

    /// <summary>
    /// Buys the product of the button's <see cref="StoreSku"/>. The input stays shut until the store has answered.
    /// </summary>
    /// <returns>False if nothing happens, because the input is shut or another purchase is just ending.</returns>
    public static bool Buy(this Component window, Button button)
    {
        if (PurchaseManager.Instance.IsResultPending || !ButtonTaps.TryTap(button, MaxInputPause))
            return false;
        window.StartRoutine(StartPurchase(button.Object.Require<StoreSku>().Sku));
        return true;
    }

    private static IEnumerator<Wait> StartPurchase(string sku)
    {
        yield return Wait.Seconds(TapTime);
        if (Internet.IsReachable)
        {
            PurchaseManager.Instance.PurchaseProduct(sku);
            yield break;
        }

        InputController.Instance.EnableInput();
        ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
    }
}
