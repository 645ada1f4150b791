using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sells the personal offer: in a window on the map, and in a strip below the result of a lost level.</summary>
public sealed class OfferScreen : Component, IWindow
{
    private const string Product = "spuseroffer", Window = nameof(OfferScreen);
    private const float EndPause = 1;

    /// <summary>Where it was opened from. Whoever opens it says so.</summary>
    public string lastScreen = "";

    /// <summary>The player has opened it, with the map's button.</summary>
    public bool isPopupClicked;

    public TextView? txtTitle;

    public ProductView? view;

    /// <summary>The frame, and how high it is without cards for powers.</summary>
    public SceneObject? frame;

    public float heightOfCoins;

    /// <summary>What was bought here.</summary>
    private DataBaseManager.PurchaseType bought;

    private string boughtType = "";
    private bool isBuying;
    private float openedAt;

    private static OfferController Offer => OfferController.Instance;

    private static DataBaseManager Cloud => DataBaseManager.instance;

    private DataBaseManager.OfferPurchasedFrom Place =>
        lastScreen.Contains("Episode", StringComparison.Ordinal) || lastScreen.Contains(ScreenNames.ShopScreen, StringComparison.Ordinal) ? DataBaseManager.OfferPurchasedFrom.OfferPopup
        : lastScreen.Contains(ScreenNames.LevelComplete, StringComparison.Ordinal) ? DataBaseManager.OfferPurchasedFrom.LevelCompleteBanner
        : DataBaseManager.OfferPurchasedFrom.LevelFailBanner;

    private bool IsWindow => Object.Name == Window;

    protected override void OnEnable()
    {
        InAppDataManager.OnPurchaseCompleted += OnPurchaseCompletedEvent;
        OfferController.OnOfferCompleted += OfferController_OnOfferCompleted;
        Analytics.Instance.LogScreenName("offer_limitedtime");
        openedAt = Clock.Real;
        Offer.isNews = false;
        if (txtTitle != null) txtTitle.Text = Offer.LocalTitle;
        ShowProduct();
    }

    protected override void OnDisable()
    {
        InAppDataManager.OnPurchaseCompleted -= OnPurchaseCompletedEvent;
        OfferController.OnOfferCompleted -= OfferController_OnOfferCompleted;
    }

    /// <summary>By now it knows where it stands.</summary>
    protected override void OnStart()
    {
        UserProfile.instance.DisplaySessioncount++;
        UserProfile.instance.UpdateShopOpenCount();
        if (Place == DataBaseManager.OfferPurchasedFrom.OfferPopup) Offer.CurrentOfferShowCount++;
    }

    /// <summary>Of two products, one by chance.</summary>
    private void ShowProduct()
    {
        string?[] products = [Offer.BundleSku, Offer.CoinSku];
        var sold = products.OfType<string>().Select(InAppDataManager.Instance.GetSkuDataForKey).OfType<SkuData>().ToList();
        if (sold.Count == 0 || view == null) return;
        var product = Chance.Pick(sold);
        if (frame != null && !product.IsBundle) frame.Rect!.SetSize(frame.Rect.Size with { Y = heightOfCoins });
        view.Show(product);
    }

    // ---- Buttons ----

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    public void OnBuyButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        isBuying = true;
        this.Buy(button);
    }

    // ---- What happens meanwhile ----

    /// <summary>Every open screen hears it.</summary>
    public void OnPurchaseCompletedEvent(string product, bool isDone)
    {
        InputController.instance.EnableInput();
        if (!isBuying) return;
        isBuying = false;
        if (!IsWindow && !Offer.isOfferAvailable) Destroy(Object);
        if (!isDone)
        {
            StackManager.instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", true);
            return;
        }

        if (!product.Contains(Product, StringComparison.Ordinal)) return;
        bought = SkuData.IsBundleSku(product) ? DataBaseManager.PurchaseType.Bundle : DataBaseManager.PurchaseType.Coins;
        boughtType = InAppDataManager.Instance.GetSkuDataForKey(product)?.inappdescription ?? "";
        Count(bought);
        if (IsWindow) OnClose();
        else UserProfile.instance.ResetShopCountOnPurchase();
    }

    public void OfferController_OnOfferCompleted()
    {
        InputController.instance.DisableInputForDelay(EndPause);
        // The purchase that ended it is still to be counted.
        if (!IsWindow && !isBuying) Destroy(Object);
    }

    void IWindow.OnClosed()
    {
        if (!Constants.AWSSync) return;
        Cloud.InsertUserShopDetails(lastScreen, MathF.Ceiling(Clock.Real - openedAt), boughtType, UserProfile.instance.GetShopCountBeforePurchase(), "OfferPopup");
        if (bought == DataBaseManager.PurchaseType.None) Count(bought);
        else UserProfile.instance.ResetShopCountOnPurchase();
    }

    private void Count(DataBaseManager.PurchaseType type)
    {
        Cloud.UpdateIndividualOfferTable(type, Place, isPopupClicked);
        Cloud.UpdateAllUsersOfferTable(Cloud.OfferCondition, type, Place, isPopupClicked);
    }
}
