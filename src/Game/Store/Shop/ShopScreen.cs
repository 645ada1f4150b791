using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The shop for coins. Whoever sends the player here steps aside first (<see cref="ScreenStack.StepAside"/>) and is back when the
/// shop closes. It grants nothing itself.
/// </summary>
public class ShopScreen : SellingScreen, IWindow
{
    private const string PowerPlace = "powerPurchase";
    private const float VisitTime = 0.5f;
    private const int UsualPlace = 8;

    /// <summary>Buyers see the larger packs first.</summary>
    private static readonly int[] OrderForNew = [0, 1, 2, 3, 4, 5], OrderForBuyers = [4, 3, 1, 0, 2, 5];

    /// <summary>Holds a card for each pack of coins, in their places.</summary>
    public SceneObject? Shelf;

    /// <summary>Frees the game of advertising, until that is bought.</summary>
    public SceneObject? RemoveAdsContent;

    public SceneObject? VideoButton;
    public TextView? VideoCoinsText;

    /// <summary>What the player has wanted to buy, for reports.</summary>
    private string clickedInApp = "";

    private bool isClipAwaited;

    public string OpenedFrom { get; private set; } = "";

    bool IWindow.HoldsLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected virtual string ReportEnding => "";

    private static int CoinsForClip => FirebaseController.Instance.Config.watch_video_free_coins;

    /// <summary>Why the player buys, by a number that reports have for it.</summary>
    private int PurchaseReasonId => OpenedFrom switch
    {
        ScreenNames.RescueScreen => 1,
        nameof(LifeScreen) => 9,
        ScreenNames.BoostScreen => 10,
        _ => PowerOf(OpenedFrom) is > 0 and < 7 and var power ? power + 1 : UsualPlace,
    };

    private string PlaceName => OpenedFrom switch
    {
        ScreenNames.Map => "Episode",
        nameof(LifeScreen) => "Life",
        _ when OpenedFrom.StartsWith(PowerPlace, StringComparison.Ordinal) => Power.Of(PowerOf(OpenedFrom))?.ShopName ?? "",
        _ => OpenedFrom,
    };

    /// <param name="place">A window, or the power that the player lacks.</param>
    internal static void Open(string place)
    {
        var window = ScreenStack.Instance.OpenScreen(OfferController.Instance.IsOfferAvailable ? "ShopScreen_4" : "ShopScreen_0");
        if (window == null) return;
        window.Name = ScreenNames.ShopScreen;
        window.AnchoredPosition3 = new System.Numerics.Vector3(0, 0, -1500);
        window.Require<ShopScreen>().OpenedFrom = place;
    }

    /// <summary>Makes room for the shop. The window that sells a power for coins is back after it, unless a box of powers was bought meanwhile.</summary>
    public static void OpenForPower(int id, Action<int> back)
    {
        var boxes = CountBoxes();
        ScreenStack.Instance.StepAside(() => back(id), () => CountBoxes() > boxes);
        Open(PowerPlace + id.ToString(CultureInfo.InvariantCulture));
    }

    private static int CountBoxes() => UserProfile.Instance.BoughtSkus.Count(CatalogueProduct.IsBundleSku);

    protected override void OnEnable()
    {
        base.OnEnable();
        AdMobController.OnAdVideoCompleted += OnClipSeen;
        AdMobController.OnAdVideoFailed += OnClipFailed;
        PurchaseManager.Instance.ReconnectStore();
        ShowProducts();
        UserProfile.Instance.CountShopVisit();
        CallLater(nameof(DisplaySalePopup), VisitTime);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        AdMobController.OnAdVideoCompleted -= OnClipSeen;
        AdMobController.OnAdVideoFailed -= OnClipFailed;
    }

    protected override void OnStart()
    {
        Analytics.Instance.LogScreen((LevelScreen.Instance != null && LevelScreen.Instance.IsLevelRunning ? "shop_coin_gameplay" : "shop_coin_episode") + ReportEnding);
        Analytics.Instance.LogShopOpened();
        var lacksSomething = OpenedFrom == nameof(LifeScreen) || OpenedFrom.StartsWith(ScreenNames.RescueScreen, StringComparison.Ordinal) || PowerOf(OpenedFrom) > 0;
        if (lacksSomething) Settings.SetInt(OneTimeOfferManager.ShortageKey, 1);
    }

    /// <summary>A newcomer is shown what is made for them, but not over what they are buying.</summary>
    public void DisplaySalePopup()
    {
        if (!InputController.IsInputEnabled)
        {
            CallLater(nameof(DisplaySalePopup), VisitTime);
            return;
        }

        if (IsOnTop && ThemeSalePopup.IsDue)
        {
            ThemeSalePopup.OpenOver("Shop Screen");
            return;
        }

        if (IsOnTop && StarterPackController.Instance.IsDueInShop) StarterPackController.Instance.ShowInShop();
    }

    private static int PowerOf(string place) => place.StartsWith(PowerPlace, StringComparison.Ordinal) ? place[PowerPlace.Length..].ToIntOrDefault(0) : 0;

    // ---- What is sold ----

    public void ShowProducts()
    {
        var products = PurchaseManager.Instance.Products;
        if (products.Count == 0) return;
        if (Shelf != null)
        {
            var order = UserProfile.GetPurchaseCount() > 0 ? OrderForBuyers : OrderForNew;
            foreach (var (place, card) in Shelf.Children.Where(child => child.Find("btn-buy") != null).Take(order.Length).ToList().Index()) ShowPack(card, order[place], products[order[place]]);
        }

        if (VideoCoinsText != null) VideoCoinsText.Text = "+" + CoinsForClip.ToString(CultureInfo.InvariantCulture);
        if (RemoveAdsContent == null) return;
        RemoveAdsContent.Require("btn-buy").Require<StoreSku>().Take(products[^1]);
        RemoveAdsContent.Require("btn-buy/label").Require<TextView>().Text = products[^1].Price;
        if (AdRemoval.IsOwned) HideAdRemoval();
    }

    private static void ShowPack(SceneObject card, int number, CatalogueProduct product)
    {
        card.Name = string.Create(CultureInfo.InvariantCulture, $"Coin-{number}");
        card.Require("picture").Require<ImageView>().Sprite = Selling.PictureOf(product);
        card.Require("Text").Require<TextView>().Text = Selling.FormatCount(product.Coins);
        card.Require("btn-buy/label").Require<TextView>().Text = product.Price;
        card.Require("btn-buy").Require<StoreSku>().Take(product);
    }

    /// <summary>What stands beside it takes the middle.</summary>
    private void HideAdRemoval()
    {
        if (RemoveAdsContent == null || !RemoveAdsContent.ActiveSelf) return;
        RemoveAdsContent.SetActive(false);
        if (VideoButton != null) VideoButton.AnchoredPosition += (RemoveAdsContent.AnchoredPosition - VideoButton.AnchoredPosition) / 2;
    }

    // ---- Buying ----

    public void OnPurchaseButtonPressed(Button button)
    {
        if (!InputController.IsInputEnabled) return;
        var sku = button.Object.Require<StoreSku>().Sku;
        if (PurchaseManager.Instance.FindProduct(sku) is { } product) clickedInApp += (clickedInApp.Length > 0 ? ";" : "") + product.Description;
        if (sku == AdRemoval.Product) this.Tap(button, nameof(OpenAdRemoval));
        else this.Buy(button);
    }

    public void OpenAdRemoval() => ScreenStack.Instance.OpenScreen("RemoveAdsInfoPopup");

    /// <summary>Every open screen hears it.</summary>
    public override void OnPurchaseCompleted(string productId, bool hasSucceeded)
    {
        InputController.Instance.EnableInput();
        if (AdRemoval.IsOwned) HideAdRemoval();
        if (!IsOnTop) return;
        if (hasSucceeded) UserProfile.Instance.ReportPurchase(productId, PurchaseReasonId);
        else ScreenStack.Instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", true);
    }

    // ---- Coins for a clip ----

    public void OnVideoButtonClicked(Button button) => this.Tap(button, nameof(ShowClip));

    public void ShowClip() => isClipAwaited = ClipCoins.Show(AdMobController.AdPlacement.FreeCoins);

    private void OnClipFailed() => isClipAwaited = false;

    private void OnClipSeen()
    {
        if (!isClipAwaited || AdMobController.Instance.CurrentPlacement != AdMobController.AdPlacement.FreeCoins) return;
        isClipAwaited = false;
        ClipCoins.Pay(CoinsForClip, Object, false);
    }

    // ---- Leaving ----

    protected override void Report() => ReportVisit(PlaceName, clickedInApp, "Shop Screen");
}

/// <summary>Coins for a clip, from the shop and after a purchase that went wrong.</summary>
internal static class ClipCoins
{
    private const float ThanksDelay = 0.5f;

    /// <returns>Whether a clip has begun. If not, the player has been told why.</returns>
    internal static bool Show(AdMobController.AdPlacement placement)
    {
        if (!Internet.IsReachable) ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);
        else if (!AdMobController.Instance.IsAdAvailable()) ScreenStack.Instance.ShowMessage("txt_note", "txt_notVideoMsg", true);
        else
        {
            AdMobController.Instance.ShowRewardedVideo(placement);
            return true;
        }

        return false;
    }

    /// <summary>At once: the player may close the window before the thanks come.</summary>
    /// <param name="window">Has shown the clip.</param>
    /// <param name="isDone">The thanks take its place.</param>
    internal static void Pay(int coins, SceneObject window, bool isDone)
    {
        UserProfile.AddCoins(coins, source: UserProfile.FreeCoinsSource);
        CoinLabel.CoinsInFlight = coins;
        ScreenStack.Instance.StartRoutine(Thank(window, isDone));
    }

    private static IEnumerator<Wait> Thank(SceneObject window, bool isDone)
    {
        yield return Wait.Seconds(ThanksDelay);
        if (ScreenStack.Instance.PeekScreen() != window)
        {
            CoinLabel.CoinsInFlight = 0;
            yield break;
        }

        if (isDone) ScreenStack.Instance.Close(window);
        PurchaseSuccess.Open();
    }
}

/// <summary>Draws the eye to the buttons that sell, one after the other.</summary>
public sealed class ShopButtonHighlight : Component
{
    private const float FirstPause = 1, NextPause = 0.2f, LastPause = 2, Time = 0.8f;

    /// <summary>Holds cards with a "btn-buy" each.</summary>
    public SceneObject? Shelf;

    protected override void OnEnable() => StartRoutine(Run());

    private IEnumerator<Wait> Run()
    {
        while (Shelf != null)
        {
            yield return Wait.Seconds(FirstPause);
            foreach (var card in Shelf.Children.ToList())
            {
                if (card.Find("btn-buy") is not { } button) continue;
                button.DoPunchScale(new System.Numerics.Vector3(-0.15f, 0.2f, 0), Time, 4);
                yield return Wait.Seconds(NextPause);
            }

            yield return Wait.Seconds(LastPause);
        }
    }
}
