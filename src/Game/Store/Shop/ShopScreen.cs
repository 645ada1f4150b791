using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The shop: sells packs of coins and the game without advertising, and pays coins for watching a clip. A window that
/// sends the player here closes first (<see cref="ScreenStack.StepAside"/>), and opens again when the shop closes.
/// <see cref="PurchaseManager"/> gives the player what they have bought.
/// </summary>
public class ShopScreen : SellingScreen, IWindow
{
    /// <summary>
    /// The shop's templates: the usual one, and that of <see cref="OfferShopScreen"/>, which also sells the personal
    /// offer.
    /// </summary>
    private const string UsualTemplate = "ShopScreen_0",
        TemplateWithOffer = "ShopScreen_4";

    /// <summary>
    /// With the number of a power this is the place of a player who lacks that power: "powerPurchase3".
    /// </summary>
    private const string PowerPlace = "powerPurchase";

    /// <summary>Seconds until the shop shows a sale by itself, and between two tries.</summary>
    private const float SaleDelay = 0.5f;

    /// <summary>See <see cref="PurchaseReasonId"/>.</summary>
    private const int NoSpecialReason = 8;

    /// <summary>
    /// Which pack of coins stands in which place. Players who have bought something before see the larger packs first.
    /// </summary>
    private static readonly int[] OrderForNew = [0, 1, 2, 3, 4, 5],
        OrderForBuyers = [4, 3, 1, 0, 2, 5];

    /// <summary>Holds a card for each pack of coins, in their places.</summary>
    public SceneObject? Shelf;

    /// <summary>Sells the game without advertising. Hidden for players who have bought it.</summary>
    public SceneObject? RemoveAdsContent;

    /// <summary>Shows a clip that pays coins.</summary>
    public SceneObject? VideoButton;

    public TextView? VideoCoinsText;

    /// <summary>
    /// All products that the player has tapped during this visit, with ";" between them, for reports.
    /// </summary>
    private string clickedInApp = "";

    /// <summary>The shop has shown a clip, and has not heard yet how it ended.</summary>
    private bool isClipAwaited;

    /// <summary>
    /// The window from which the shop was opened, or <see cref="PowerPlace"/> with the number of a power.
    /// </summary>
    public string OpenedFrom { get; private set; } = "";

    bool IWindow.HoldsLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    /// <summary>Is added to the shop's name in reports.</summary>
    protected virtual string ReportEnding => "";

    private static int CoinsForClip => FirebaseController.Instance.Config.CoinsForShopClip;

    /// <summary>
    /// Why the player buys something, as a number that reports have for it. 2 to 7 are the powers 1 to 6.
    /// </summary>
    private int PurchaseReasonId =>
        OpenedFrom switch
        {
            ScreenNames.RescueScreen => 1,
            nameof(LifeScreen) => 9,
            ScreenNames.BoostScreen => 10,
            _ => PowerOf(OpenedFrom) is > 0 and < 7 and var power ? power + 1 : NoSpecialReason,
        };

    /// <summary>The place from which the shop was opened, as reports name it.</summary>
    private string PlaceName =>
        OpenedFrom switch
        {
            ScreenNames.Map => "Episode",
            nameof(LifeScreen) => "Life",
            _ when OpenedFrom.StartsWith(PowerPlace, StringComparison.Ordinal) => Power
                .Of(PowerOf(OpenedFrom))
                ?.ShopName
                ?? "",
            _ => OpenedFrom,
        };

    /// <param name="place">See <see cref="OpenedFrom"/>.</param>
    internal static void Open(string place)
    {
        var window = ScreenStack.Instance.OpenScreen(
            OfferController.Instance.IsOfferAvailable ? TemplateWithOffer : UsualTemplate
        );
        if (window == null)
            return;
        window.Name = ScreenNames.ShopScreen;
        window.AnchoredPosition3 = new System.Numerics.Vector3(0, 0, -1500);
        window.Require<ShopScreen>().OpenedFrom = place;
    }

    /// <summary>
    /// Opens the shop for a player who has too few coins for a power. The window that sells the power closes, and opens
    /// again after the shop.
    /// </summary>
    /// <param name="back">Opens that window. Not called if the player has bought a bundle, which brings powers.</param>
    public static void OpenForPower(int id, Action<int> back)
    {
        var bundlesBefore = CountBundles();
        ScreenStack.Instance.StepAside(() => back(id), () => CountBundles() > bundlesBefore);
        Open(PowerPlace + id.ToString(CultureInfo.InvariantCulture));
    }

    private static int CountBundles() => UserProfile.Instance.BoughtSkus.Count(CatalogueProduct.IsBundleSku);

    protected override void OnEnable()
    {
        base.OnEnable();
        AdMobController.OnAdVideoCompleted += OnClipSeen;
        AdMobController.OnAdVideoFailed += OnClipFailed;
        PurchaseManager.Instance.ReconnectStore();
        ShowProducts();
        UserProfile.Instance.CountShopVisit();
        CallLater(nameof(DisplaySalePopup), SaleDelay);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        AdMobController.OnAdVideoCompleted -= OnClipSeen;
        AdMobController.OnAdVideoFailed -= OnClipFailed;
    }

    protected override void OnStart()
    {
        var isInLevel = LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;
        Analytics.Instance.LogScreen((isInLevel ? "shop_coin_gameplay" : "shop_coin_episode") + ReportEnding);
        Analytics.Instance.LogShopOpened();
        // Players who come because they lack something may get the special offer later.
        var lacksSomething =
            OpenedFrom == nameof(LifeScreen)
            || OpenedFrom.StartsWith(ScreenNames.RescueScreen, StringComparison.Ordinal)
            || PowerOf(OpenedFrom) > 0;
        if (lacksSomething)
            Settings.SetInt(OneTimeOfferManager.ShortageKey, 1);
    }

    /// <summary>Opens the season's sale or the starter pack over the shop, if one of them is due.</summary>
    public void DisplaySalePopup()
    {
        // The player may be buying something already: then the sale waits.
        if (!InputController.IsInputEnabled)
        {
            CallLater(nameof(DisplaySalePopup), SaleDelay);
            return;
        }

        if (!IsOnTop)
            return;
        if (ThemeSalePopup.IsDue)
            ThemeSalePopup.OpenOver("Shop Screen");
        else if (StarterPackController.Instance.IsDueInShop)
            StarterPackController.Instance.ShowInShop();
    }

    /// <returns>The number of the power that the player lacks, or 0.</returns>
    private static int PowerOf(string place) =>
        place.StartsWith(PowerPlace, StringComparison.Ordinal) ? place[PowerPlace.Length..].ToIntOrDefault(0) : 0;

    // ---- What is sold ----

    public void ShowProducts()
    {
        var products = PurchaseManager.Instance.Products;
        if (products.Count == 0)
            return;
        if (Shelf != null)
            ShowPacks(Shelf, products);
        if (VideoCoinsText != null)
            VideoCoinsText.Text = "+" + CoinsForClip.ToString(CultureInfo.InvariantCulture);
        // The last product of the catalogue is the game without advertising.
        if (RemoveAdsContent != null)
            ShowAdRemoval(RemoveAdsContent, products[^1]);
    }

    private static void ShowPacks(SceneObject shelf, List<CatalogueProduct> products)
    {
        var order = UserProfile.GetPurchaseCount() > 0 ? OrderForBuyers : OrderForNew;
        var cards = shelf.Children.Where(child => child.Find("btn-buy") != null).Take(order.Length).ToList();
        foreach (var (place, card) in cards.Index())
            ShowPack(card, order[place], products[order[place]]);
    }

    private void ShowAdRemoval(SceneObject card, CatalogueProduct product)
    {
        card.Require("btn-buy").Require<StoreSku>().Take(product);
        card.Require("btn-buy/label").Require<TextView>().Text = product.Price;
        if (AdRemoval.IsOwned)
            HideAdRemoval();
    }

    private static void ShowPack(SceneObject card, int number, CatalogueProduct product)
    {
        card.Name = string.Create(CultureInfo.InvariantCulture, $"Coin-{number}");
        card.Require("picture").Require<ImageView>().Sprite = Selling.PictureOf(product);
        card.Require("Text").Require<TextView>().Text = Selling.FormatCount(product.Coins);
        card.Require("btn-buy/label").Require<TextView>().Text = product.Price;
        card.Require("btn-buy").Require<StoreSku>().Take(product);
    }

    /// <summary>The button for a clip, which stands beside it, moves into the middle of both places.</summary>
    private void HideAdRemoval()
    {
        if (RemoveAdsContent == null || !RemoveAdsContent.ActiveSelf)
            return;
        RemoveAdsContent.SetActive(false);
        if (VideoButton != null)
            VideoButton.AnchoredPosition += (RemoveAdsContent.AnchoredPosition - VideoButton.AnchoredPosition) / 2;
    }

    // ---- Buying ----

    public void OnPurchaseButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        var sku = button.Object.Require<StoreSku>().Sku;
        if (PurchaseManager.Instance.FindProduct(sku) is { } product)
            NoteTap(product);
        if (sku == AdRemoval.Product)
            this.Tap(button, nameof(OpenAdRemoval));
        else
            this.Buy(button);
    }

    private void NoteTap(CatalogueProduct product) =>
        clickedInApp += (clickedInApp.Length > 0 ? ";" : "") + product.Description;

    public void OpenAdRemoval() => ScreenStack.Instance.OpenScreen("RemoveAdsInfoPopup");

    /// <summary>Every open window hears how a purchase has ended. Only the one on top tells the player.</summary>
    public override void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        InputController.Instance.EnableInput();
        if (AdRemoval.IsOwned)
            HideAdRemoval();
        if (!IsOnTop)
            return;
        if (hasSucceeded)
            UserProfile.Instance.ReportPurchase(productId, PurchaseReasonId);
        else
            ScreenStack.Instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", true);
    }

    // ---- Coins for a clip ----

    public void OnVideoButtonClicked(Button button) => this.Tap(button, nameof(ShowClip));

    public void ShowClip() => isClipAwaited = ClipCoins.Show(AdMobController.AdPlacement.FreeCoins);

    private void OnClipFailed() => isClipAwaited = false;

    private void OnClipSeen()
    {
        if (!isClipAwaited || AdMobController.Instance.CurrentPlacement != AdMobController.AdPlacement.FreeCoins)
            return;
        isClipAwaited = false;
        ClipCoins.Pay(CoinsForClip, Object, closesWindow: false);
    }

    // ---- Leaving ----

    protected override void Report() => ReportVisit(PlaceName, clickedInApp, "Shop Screen");
}
