using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sells the offer that is made to this player alone. There are two templates: a window on the map, and a strip that is
/// a part of the window <see cref="LevelFail"/>.
/// </summary>
public sealed class OfferScreen : SaleScreen
{
    /// <summary>Seconds for which taps are ignored when the offer is over and closes.</summary>
    private const float ClosingPause = 1;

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

    /// <summary>False for the strip. Only the window's template is called like this class.</summary>
    private bool IsWindow => Object.Name == nameof(OfferScreen);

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
        var found = skus.OfType<string>().Select(PurchaseManager.Instance.FindProduct);
        var products = found.OfType<CatalogueProduct>().ToList();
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

    /// <summary>
    /// <see cref="Place"/> follows from <see cref="SaleScreen.LastScreen"/>, which is set after OnEnable.
    /// </summary>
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
        InputController.Instance.DisableInputFor(ClosingPause);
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
