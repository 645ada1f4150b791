using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sells the offer that is made to this player alone: in a window on the map, and in a strip below the result of a lost
/// level. There it is no window of its own, but a part of <see cref="LevelFail"/>.
/// </summary>
public sealed class OfferScreen : SaleScreen
{
    /// <summary>Name of the template that is a window.</summary>
    private const string Window = nameof(OfferScreen);

    /// <summary>Seconds for which taps are ignored when the offer is over and closes.</summary>
    private const float EndPause = 1;

    /// <summary>The player has tapped the offer's button on the map. Set by the map's queue.</summary>
    public bool IsOpenedByPlayer;

    public TextView? TitleText;

    private static OfferController Offer => OfferController.Instance;

    private static CloudGateway Cloud => CloudGateway.Instance;

    private CloudGateway.OfferPlace Place =>
        LastScreen switch
        {
            ScreenNames.Map or ScreenNames.ShopScreen => CloudGateway.OfferPlace.OfferPopup,
            ScreenNames.LevelComplete => CloudGateway.OfferPlace.LevelCompleteBanner,
            _ => CloudGateway.OfferPlace.LevelFailBanner,
        };

    /// <summary>
    /// The title under which the cloud counts the offer. Kept here, as the last purchase is counted after the offer has
    /// ended.
    /// </summary>
    private string condition = "";

    private bool IsWindow => Object.Name == Window;

    protected override bool IsUncovered => !IsWindow || IsOnTop;

    protected override void OnEnable()
    {
        base.OnEnable();
        OfferController.OnOfferCompleted += OnOfferCompleted;
        Analytics.Instance.LogScreen("offer_limitedtime");
        condition = Cloud.OfferCondition;
        Offer.NotePhaseSeen();
        if (TitleText != null)
            TitleText.Text = Offer.LocalTitle;
        ShowOneProduct();
    }

    /// <summary>There is room for one product. If the offer has two, chance decides.</summary>
    private void ShowOneProduct()
    {
        string?[] skus = [Offer.BundleSku, Offer.CoinSku];
        var products = skus.OfType<string>()
            .Select(PurchaseManager.Instance.FindProduct)
            .OfType<CatalogueProduct>()
            .ToList();
        if (products.Count > 0)
            Show(Chance.Pick(products));
        else
            End();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OfferController.OnOfferCompleted -= OnOfferCompleted;
    }

    /// <summary>Unlike in OnEnable, <see cref="SaleScreen.LastScreen"/> is known now, and with it the place.</summary>
    protected override void OnStart()
    {
        SalePopupLimit.CountShown();
        UserProfile.Instance.CountShopVisit();
        if (Place == CloudGateway.OfferPlace.OfferPopup)
            Offer.CountShow();
    }

    public override void OnClose()
    {
        if (IsWindow)
            base.OnClose();
        else
            Destroy(Object);
    }

    protected override void OnBought(string sku)
    {
        Count(CatalogueProduct.IsBundleSku(sku) ? CloudGateway.PurchaseType.Bundle : CloudGateway.PurchaseType.Coins);
        if (!IsWindow)
            UserProfile.Instance.ResetShopVisitsBeforePurchase();
    }

    public void OnOfferCompleted()
    {
        InputController.Instance.DisableInputFor(EndPause);
        End();
    }

    protected override void Report()
    {
        ReportVisit(LastScreen, BoughtType, "OfferPopup");
        if (BoughtType.Length == 0)
            Count(CloudGateway.PurchaseType.None);
    }

    private void Count(CloudGateway.PurchaseType type)
    {
        Cloud.CountOwnOfferVisit(type, Place, IsOpenedByPlayer);
        Cloud.CountOfferVisit(condition, type, Place, IsOpenedByPlayer);
    }
}
