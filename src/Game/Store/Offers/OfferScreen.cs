using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sells the personal offer: in a window on the map, and in a strip below the result of a lost level.</summary>
public sealed class OfferScreen : SaleScreen
{
    private const string Window = nameof(OfferScreen);
    private const float EndPause = 1;

    /// <summary>The player has opened it, with the map's button.</summary>
    public bool isPopupClicked;

    public TextView? txtTitle;

    private static OfferController Offer => OfferController.Instance;

    private static DataBaseManager Cloud => DataBaseManager.instance;

    private DataBaseManager.OfferPurchasedFrom Place =>
        lastScreen.Contains("Episode", StringComparison.Ordinal) || lastScreen.Contains(ScreenNames.ShopScreen, StringComparison.Ordinal) ? DataBaseManager.OfferPurchasedFrom.OfferPopup
        : lastScreen.Contains(ScreenNames.LevelComplete, StringComparison.Ordinal) ? DataBaseManager.OfferPurchasedFrom.LevelCompleteBanner
        : DataBaseManager.OfferPurchasedFrom.LevelFailBanner;

    /// <summary>Under which title it is counted; the purchase that ends the offer, too.</summary>
    private string condition = "";

    private bool IsWindow => Object.Name == Window;

    protected override bool IsUncovered => !IsWindow || IsOnTop;

    protected override void OnEnable()
    {
        base.OnEnable();
        OfferController.OnOfferCompleted += OfferController_OnOfferCompleted;
        Analytics.Instance.LogScreenName("offer_limitedtime");
        condition = Cloud.OfferCondition;
        Offer.isNews = false;
        if (txtTitle != null) txtTitle.Text = Offer.LocalTitle;
        // Of two products, one by chance.
        string?[] products = [Offer.BundleSku, Offer.CoinSku];
        var sold = products.OfType<string>().Select(InAppDataManager.Instance.GetSkuDataForKey).OfType<SkuData>().ToList();
        if (sold.Count > 0) Show(Chance.Pick(sold));
        else End();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OfferController.OnOfferCompleted -= OfferController_OnOfferCompleted;
    }

    /// <summary>Only now is it known where the window was opened from.</summary>
    protected override void OnStart()
    {
        UserProfile.instance.DisplaySessioncount++;
        UserProfile.instance.UpdateShopOpenCount();
        if (Place == DataBaseManager.OfferPurchasedFrom.OfferPopup) Offer.CurrentOfferShowCount++;
    }

    public override void OnClose()
    {
        if (IsWindow) base.OnClose();
        else Destroy(Object);
    }

    protected override void OnBought(string sku)
    {
        Count(SkuData.IsBundleSku(sku) ? DataBaseManager.PurchaseType.Bundle : DataBaseManager.PurchaseType.Coins);
        if (!IsWindow) UserProfile.instance.ResetShopCountOnPurchase();
    }

    public void OfferController_OnOfferCompleted()
    {
        InputController.instance.DisableInputForDelay(EndPause);
        End();
    }

    protected override void Report()
    {
        ReportVisit(lastScreen, boughtType, "OfferPopup");
        if (boughtType.Length == 0) Count(DataBaseManager.PurchaseType.None);
    }

    private void Count(DataBaseManager.PurchaseType type)
    {
        Cloud.UpdateIndividualOfferTable(type, Place, isPopupClicked);
        Cloud.UpdateAllUsersOfferTable(condition, type, Place, isPopupClicked);
    }
}
