/*
 * Fills in the price and a coin count from the configuration each time it is enabled, then passes
 * an accepted offer to PurchaseManager. Nothing is granted here; AdRemoval does that.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Explains the game without advertising, and sells it.</summary>
public sealed class AdRemovalWindow : Component, IWindow
{
    internal const string Template = "RemoveAdsInfoPopup";

    public TextView? PriceText,
        DescriptionText;

    bool IWindow.PausesLevel => true;

    protected override void OnEnable()
    {
        // A product missing from the catalogue leaves the price blank.
        if (PriceText != null)
            PriceText.Text = ProductCatalogue.Find(AdRemoval.Sku)?.Price ?? "";
        var coins = FirebaseController.Instance.Config.CoinsWithAdRemoval;
        if (DescriptionText != null)
            DescriptionText.SetFormattedTextById("txtRewardedAds", coins);
    }

    public void OnOkButtonPressed(Button button)
    {
        // Ignores taps while an earlier purchase still awaits its result.
        if (!PurchaseManager.Instance.IsResultPending)
            this.Tap(button, nameof(PurchaseRemoveAds));
    }

    public void PurchaseRemoveAds()
    {
        if (!Internet.IsReachable)
        {
            // The window stays open on this path, so closing can't enable the input.
            InputController.Instance.EnableInput();
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
            return;
        }

        // First, as closing opens the input again. The purchase shuts it until the store has answered.
        OnClose();
        PurchaseManager.Instance.PurchaseProduct(AdRemoval.Sku);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    /// <summary>
    /// Also runs just before a purchase, so closing doesn't mean the player declined.
    /// </summary>
    public void OnClose() => ScreenStack.Instance.Close(Object);

    void IWindow.OnClosed() => HintFinder.ResumeHints();
}
