using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The shop: sells packs of coins and the game without advertising, and pays coins for watching a clip.
/// <see cref="PurchaseManager"/> gives the player what they have bought.
/// </summary>
public class ShopScreen : SellingScreen, IWindow
{
    /// <summary>
    /// The shop's templates: the usual one, and that of <see cref="OfferShopScreen"/>, which also sells the personal
    /// offer.
    /// </summary>
    private const string DefaultTemplate = "ShopScreen_0",
        TemplateWithOffer = "ShopScreen_4";

    /// <summary>How near the window lies: in front of the one that has opened it.</summary>
    private const float Depth = -1500;

    /// <summary>Holds a card for each pack of coins, in their places.</summary>
    public SceneObject? Shelf;

    /// <summary>Sells the game without advertising. Hidden for players who have bought it.</summary>
    public SceneObject? RemoveAdsContent;

    /// <summary>Shows a clip that pays coins.</summary>
    public SceneObject? VideoButton;

    public TextView? VideoCoinsText;

    /// <summary>The products that the player has tapped during this visit, for reports.</summary>
    private readonly List<CatalogueProduct> tappedProducts = [];

    /// <summary>Set right after the shop has opened: OnStart can read it, and OnEnable not yet.</summary>
    private ShopOrigin origin = new(Window: "");

    private ClipCoins? clip;

    /// <summary>The window that has sent the player to the shop.</summary>
    public string OpenedFrom => origin.Window;

    bool IWindow.PausesLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    /// <summary>Is added to the screen's name when the shop's opening is reported.</summary>
    protected virtual string ReportEnding => "";

    private static int CoinsForClip => FirebaseController.Instance.Config.CoinsForShopClip;

    // ---- Opening ----

    /// <param name="from">The window that opens the shop.</param>
    internal static void Open(string from) => Open(new ShopOrigin(from));

    internal static void Open(ShopOrigin origin)
    {
        var template = OfferController.Instance.IsOfferOnSale ? TemplateWithOffer : DefaultTemplate;
        var window = ScreenStack.Instance.OpenScreen(template);
        if (window == null)
            return;
        window.Name = ScreenNames.ShopScreen;
        window.AnchoredPosition3 = new Vector3(0, 0, Depth);
        window.Require<ShopScreen>().origin = origin;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        clip = new ClipCoins(Object, AdMobController.AdPlacement.FreeCoins, CoinsForClip, closesWindow: false);
        clip.Listen();
        if (StoreConnection.Instance.CanReconnect)
            StoreConnection.Instance.Connect();
        ShowProducts();
        ShopCounts.CountVisit();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        clip?.StopListening();
    }

    protected override void OnStart()
    {
        ReportOpening();
        // These players may get the one-time offer later.
        if (origin.IsShortage)
            Settings.SetInt(OneTimeOfferRules.ShortageKey, 1);
    }

    private void ReportOpening()
    {
        var isInLevel = LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning;
        Analytics.Instance.LogScreen((isInLevel ? "shop_coin_gameplay" : "shop_coin_episode") + ReportEnding);
        Analytics.Instance.LogShopOpened();
    }

    // ---- What is sold ----

    private void ShowProducts()
    {
        if (Shelf != null)
            ShopShelf.Fill(Shelf, ProductCatalogue.All);
        ShowCoinsForClip();
        ShowAdRemoval();
    }

    private void ShowAdRemoval()
    {
        if (RemoveAdsContent != null && ProductCatalogue.Find(AdRemoval.Sku) is { } adRemoval)
            ShopShelf.ShowPrice(RemoveAdsContent, adRemoval);
        HideOwnedAdRemoval();
    }

    private void HideOwnedAdRemoval()
    {
        if (AdRemoval.IsOwned && RemoveAdsContent != null && RemoveAdsContent.ActiveSelf)
            ShopShelf.RemoveCard(RemoveAdsContent, neighbour: VideoButton);
    }

    // ---- Buying ----

    public void OnPurchaseButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled)
            return;
        var sku = button.Object.Require<StoreSku>().Sku;
        if (ProductCatalogue.Find(sku) is { } product)
            tappedProducts.Add(product);
        if (sku == AdRemoval.Sku)
            this.Tap(button, nameof(OpenAdRemoval));
        else
            this.Buy(button);
    }

    public void OpenAdRemoval() => ScreenStack.Instance.OpenScreen(AdRemovalWindow.Template);

    /// <summary>
    /// Every open window that sells something hears how a purchase has ended. The shop tells the player only if it is
    /// on top.
    /// </summary>
    public override void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        HideOwnedAdRemoval();
        if (!IsOnTop)
            return;
        if (hasSucceeded)
            PurchaseTelemetry.Report(productId, origin.PurchaseReasonId);
        else
            ScreenStack.Instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed");
    }

    // ---- Coins for a clip ----

    private void ShowCoinsForClip()
    {
        if (VideoCoinsText != null)
            VideoCoinsText.Text = "+" + CoinsForClip.ToString(CultureInfo.InvariantCulture);
    }

    public void OnVideoButtonClicked(Button button) => this.Tap(button, nameof(ShowClip));

    public void ShowClip() => clip?.ShowClip();

    // ---- Leaving ----

    protected override void Report()
    {
        var tapped = string.Join(';', tappedProducts.Select(product => product.CloudName));
        ReportVisit(origin.ReportedPlace, tapped, "Shop Screen");
    }
}
