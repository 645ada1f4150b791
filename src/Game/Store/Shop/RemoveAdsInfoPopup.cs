/*
 * Shows the price of the game without advertising and the coins that come with it, both read
 * afresh whenever the popup is enabled. A tap on OK leads to PurchaseRemoveAds, which closes the
 * popup and then starts the purchase.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Says what the game free of advertising is like, and sells it.</summary>
public sealed class RemoveAdsInfoPopup : Component, IWindow
{
    public TextView? txtPrice, txtDescription;

    bool IWindow.HoldsLevel => true;

    protected override void OnEnable()
    {
        // The price stays empty while there is no data for the product.
        if (txtPrice != null) txtPrice.Text = InAppDataManager.Instance.GetSkuDataForKey(AdRemoval.Product)?.price ?? "";
        var coins = FirebaseController.Instance.remoteConfig.remove_ads_coin_value;
        // Puts the number in place of "###", without group separators: 1500 gives "1500".
        if (txtDescription != null) txtDescription.setFormattedTextWithID("txtRewardedAds", new TextFormation("###", coins.ToString(CultureInfo.InvariantCulture)));
    }

    public void OnOkButtonPressed(Button button)
    {
        if (!InAppDataManager.Instance.IsAnswering) this.Tap(button, GameUIController.ButtonTypes.green_button_type_2, nameof(PurchaseRemoveAds));
    }

    public void PurchaseRemoveAds()
    {
        if (!Internet.IsReachable)
        {
            // The popup stays open here, so the input is enabled directly and not by closing.
            InputController.instance.EnableInput();
            StackManager.instance.ShowMessage("txt_error", "msg_internet", true);
            return;
        }

        // Closing opens the input again, and only the purchase may do that now.
        OnClose();
        InAppDataManager.Instance.PurchaseProduct(AdRemoval.Product);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed() => MatchIndicator.ResumeHints();
}
