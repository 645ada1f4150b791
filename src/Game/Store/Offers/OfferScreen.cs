using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sells the personal offer: in a window on the map, and in a strip below the result of a lost level.</summary>
public sealed class OfferScreen : SaleScreen
{
    private const string Window = nameof(OfferScreen);
    private const float EndPause = 1;

    /// <summary>The player has opened it, with the map's button.</summary>
    public bool IsOpenedByPlayer;

    public TextView? TitleText;

    private static OfferController Offer => OfferController.Instance;

    private static CloudGateway Cloud => CloudGateway.Instance;

    private CloudGateway.OfferPlace Place =>
        LastScreen.Contains("Episode", StringComparison.Ordinal) || LastScreen.Contains(ScreenNames.ShopScreen, StringComparison.Ordinal) ? CloudGateway.OfferPlace.OfferPopup
        : LastScreen.Contains(ScreenNames.LevelComplete, StringComparison.Ordinal) ? CloudGateway.OfferPlace.LevelCompleteBanner
        : CloudGateway.OfferPlace.LevelFailBanner;

    /// <summary>Under which title it is counted; the purchase that ends the offer, too.</summary>
    private string condition = "";

    private bool IsWindow => Object.Name == Window;

    protected override bool IsUncovered => !IsWindow || IsOnTop;

    protected override void OnEnable()
    {
        base.OnEnable();
        OfferController.OnOfferCompleted += OnOfferCompleted;
        Analytics.Instance.LogScreen("offer_limitedtime");
        condition = Cloud.OfferCondition;
        Offer.NoteSeen();
        if (TitleText != null) TitleText.Text = Offer.LocalTitle;
        // Of two products, one by chance.
        string?[] products = [Offer.BundleSku, Offer.CoinSku];
        var sold = products.OfType<string>().Select(PurchaseManager.Instance.FindProduct).OfType<CatalogueProduct>().ToList();
        if (sold.Count > 0) Show(Chance.Pick(sold));
        else End();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OfferController.OnOfferCompleted -= OnOfferCompleted;
    }

    /// <summary>Only now is it known where the window was opened from.</summary>
    protected override void OnStart()
    {
        ThemeSalePopup.CountShown();
        UserProfile.Instance.CountShopVisit();
        if (Place == CloudGateway.OfferPlace.OfferPopup) Offer.CountShow();
    }

    public override void OnClose()
    {
        if (IsWindow) base.OnClose();
        else Destroy(Object);
    }

    protected override void OnBought(string sku)
    {
        Count(CatalogueProduct.IsBundleSku(sku) ? CloudGateway.PurchaseType.Bundle : CloudGateway.PurchaseType.Coins);
        if (!IsWindow) UserProfile.Instance.ResetShopVisitsBeforePurchase();
    }

    public void OnOfferCompleted()
    {
        InputController.Instance.DisableInputFor(EndPause);
        End();
    }

    protected override void Report()
    {
        ReportVisit(LastScreen, BoughtType, "OfferPopup");
        if (BoughtType.Length == 0) Count(CloudGateway.PurchaseType.None);
    }

    private void Count(CloudGateway.PurchaseType type)
    {
        Cloud.CountOwnOfferVisit(type, Place, IsOpenedByPlayer);
        Cloud.CountOfferVisit(condition, type, Place, IsOpenedByPlayer);
    }
}
