using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The shop for coins. Whoever sends the player here steps aside first (<see cref="StackManager.StepAside"/>) and is back when the
/// shop closes. It grants nothing itself.
/// </summary>
public class ShopScreen : SellingScreen, IWindow
{
    private const string PowerPlace = "powerPurchase";
    private const float VisitTime = 0.5f;
    private const int UsualPlace = 8;

    /// <summary>Buyers see the larger packs first.</summary>
    private static readonly int[] OrderForNew = [0, 1, 2, 3, 4, 5], OrderForBuyers = [4, 3, 1, 0, 2, 5];

    /// <summary>Where the shop was opened from. Set before it opens.</summary>
    public static string lastScreen = "";

    /// <summary>Holds a card for each pack of coins, in their places.</summary>
    public SceneObject? shelf;

    /// <summary>Frees the game of advertising, until that is bought.</summary>
    public SceneObject? removeAdsContent;

    public SceneObject? videoButton;
    public TextView? txtWatchVideoCoins;

    /// <summary>What the player has wanted to buy, for reports.</summary>
    private string clickedInApp = "";

    private bool isClipAwaited;

    bool IWindow.HoldsLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected virtual string ReportEnding => "";

    private static int CoinsForClip => FirebaseController.Instance.remoteConfig.watch_video_free_coins;

    /// <summary>Why the player buys, by a number that reports have for it.</summary>
    private static int FlurryInappreasonId => lastScreen switch
    {
        ScreenNames.RescueScreen => 1,
        nameof(LifeScreen) => 9,
        ScreenNames.BoostScreen => 10,
        _ => PowerOf(lastScreen) is > 0 and < 7 and var power ? power + 1 : UsualPlace,
    };

    private static string PlaceName => lastScreen switch
    {
        ScreenNames.EpisodeScreen => "Episode",
        nameof(LifeScreen) => "Life",
        _ when lastScreen.StartsWith(PowerPlace, StringComparison.Ordinal) => Power.Of(PowerOf(lastScreen))?.ShopName ?? "",
        _ => lastScreen,
    };

    /// <summary>Makes room for the shop. The window that sells a power for coins is back after it, unless a box of powers was bought meanwhile.</summary>
    public static void OpenForPower(int id, Action<int> back)
    {
        UserProfile.instance.HasPurchasedPowerBundle = false;
        StackManager.instance.StepAside(() => back(id), () => UserProfile.instance.HasPurchasedPowerBundle);
        StackManager.instance.OpenShopScreen(PowerPlace + id.ToString(CultureInfo.InvariantCulture));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        AdMobController.OnAdVideoCompleted += OnClipSeen;
        AdMobController.OnAdVideoFailed += OnClipFailed;
        InAppDataManager.Instance.InitInAppProducts();
        SetShopData();
        UserProfile.instance.UpdateShopOpenCount();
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
        Analytics.Instance.LogScreenName((GamePlayUI.instance != null && GamePlayUI.instance.isGamePlay ? "shop_coin_gameplay" : "shop_coin_episode") + ReportEnding);
        Analytics.Instance.Log_UserEnterInShop();
        var lacksSomething = lastScreen == nameof(LifeScreen) || lastScreen.StartsWith(ScreenNames.RescueScreen, StringComparison.Ordinal) || PowerOf(lastScreen) > 0;
        if (lacksSomething) Settings.SetInt(InAppoffersManager.ShortageKey, 1);
    }

    /// <summary>A newcomer is shown what is made for them, but not over what they are buying.</summary>
    public void DisplaySalePopup()
    {
        if (!InputController.canInput)
        {
            CallLater(nameof(DisplaySalePopup), VisitTime);
            return;
        }

        if (IsOnTop && ThemeSale_Single.IsDue)
        {
            ThemeSale_Single.OpenOver("Shop Screen");
            return;
        }

        var starter = StartupOfferController.Instance;
        if (!IsOnTop || !starter.isStartupOfferAvailable || !starter.doShowOnShopScreen) return;
        starter.doShowOnShopScreen = false;
        starter.ShowStartupOffer(ScreenNames.ShopScreen);
    }

    private static int PowerOf(string place) => place.StartsWith(PowerPlace, StringComparison.Ordinal) ? place[PowerPlace.Length..].TryParseInt(0) : 0;

    // ---- What is sold ----

    public void SetShopData()
    {
        var products = InAppDataManager.Instance.InAppData;
        if (products.Count == 0) return;
        if (shelf != null)
        {
            var order = UserProfile.GetTotalInAppCount() > 0 ? OrderForBuyers : OrderForNew;
            foreach (var (place, card) in shelf.Children.Where(child => child.Find("btn-buy") != null).Take(order.Length).ToList().Index()) ShowPack(card, order[place], products[order[place]]);
        }

        if (txtWatchVideoCoins != null) txtWatchVideoCoins.Text = "+" + CoinsForClip.ToString(CultureInfo.InvariantCulture);
        if (removeAdsContent == null) return;
        removeAdsContent.Require("btn-buy").Require<StoreSKU>().Take(products[^1]);
        removeAdsContent.Require("btn-buy/label").Require<TextView>().Text = products[^1].price;
        if (AdRemoval.IsOwned) HideAdRemoval();
    }

    private static void ShowPack(SceneObject card, int number, SkuData product)
    {
        card.Name = string.Create(CultureInfo.InvariantCulture, $"Coin-{number}");
        card.Require("picture").Require<ImageView>().Sprite = Selling.PictureOf(product);
        card.Require("Text").Require<TextView>().Text = Selling.Count(product.Coins);
        card.Require("btn-buy/label").Require<TextView>().Text = product.price;
        card.Require("btn-buy").Require<StoreSKU>().Take(product);
    }

    /// <summary>What stands beside it takes the middle.</summary>
    private void HideAdRemoval()
    {
        if (removeAdsContent == null || !removeAdsContent.ActiveSelf) return;
        removeAdsContent.SetActive(false);
        if (videoButton != null) videoButton.AnchoredPosition += (removeAdsContent.AnchoredPosition - videoButton.AnchoredPosition) / 2;
    }

    // ---- Buying ----

    public void OnPurchaseButtonPressed(Button button)
    {
        if (!InputController.canInput) return;
        var sku = button.Object.Require<StoreSKU>().sku;
        if (InAppDataManager.Instance.GetSkuDataForKey(sku) is { } product) clickedInApp += (clickedInApp.Length > 0 ? ";" : "") + product.inappdescription;
        if (sku == AdRemoval.Product) this.Tap(button, GameUIController.ButtonTypes.green_button_type_2, nameof(OpenAdRemoval));
        else this.Buy(button);
    }

    public void OpenAdRemoval() => StackManager.instance.SpawnUIScreen(nameof(RemoveAdsInfoPopup));

    /// <summary>Every open screen hears it.</summary>
    public override void OnPurchaseCompletedEvent(string ProductId, bool didSucceded)
    {
        InputController.instance.EnableInput();
        if (AdRemoval.IsOwned) HideAdRemoval();
        if (!IsOnTop) return;
        if (didSucceded) UserProfile.instance.FlurryForInapp(ProductId, lastScreen, FlurryInappreasonId);
        else StackManager.instance.ShowMessage("txt_inapp_fail", "txtPurchaseFailed", true);
    }

    // ---- Coins for a clip ----

    public void OnVideoButtonClicked(Button button) => this.Tap(button, GameUIController.ButtonTypes.Circlebutton_orange, nameof(ShowClip));

    public void ShowClip() => isClipAwaited = ClipCoins.Show(AdMobController.AdPlacement.FreeCoins);

    private void OnClipFailed() => isClipAwaited = false;

    private void OnClipSeen()
    {
        if (!isClipAwaited || AdMobController.Instance.currentAd != AdMobController.AdPlacement.FreeCoins) return;
        isClipAwaited = false;
        ClipCoins.Pay(CoinsForClip, Object, false);
    }

    // ---- Leaving ----

    protected override void OnLeft()
    {
        base.OnLeft();
        lastScreen = "";
    }

    protected override void Report() => ReportVisit(PlaceName, clickedInApp, "Shop Screen");
}

/// <summary>Coins for a clip, from the shop and after a purchase that went wrong.</summary>
internal static class ClipCoins
{
    private const float ThanksDelay = 0.5f;

    /// <returns>Whether a clip has begun. If not, the player has been told why.</returns>
    internal static bool Show(AdMobController.AdPlacement placement)
    {
        if (!Internet.IsReachable) StackManager.instance.ShowMessage("txt_error", "msg_internet", true);
        else if (!AdMobController.Instance.IsAdAvailable(placement)) StackManager.instance.ShowMessage("txt_note", "txt_notVideoMsg", true);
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
        UserProfile.AddCurrency(coins, goldType: UserProfile.FreeGoldType);
        GameCurrency.CoinsInFlight = coins;
        StackManager.instance.StartRoutine(Thank(window, isDone));
    }

    private static IEnumerator<Wait> Thank(SceneObject window, bool isDone)
    {
        yield return Wait.Seconds(ThanksDelay);
        if (StackManager.instance.PeekScreen() != window)
        {
            GameCurrency.CoinsInFlight = 0;
            yield break;
        }

        if (isDone) StackManager.instance.Close(window);
        StackManager.instance.ThankFor("");
    }
}

/// <summary>Draws the eye to the buttons that sell, one after the other.</summary>
public sealed class ShopButtonHighlight : Component
{
    private const float FirstPause = 1, NextPause = 0.2f, LastPause = 2, Time = 0.8f;

    /// <summary>Holds cards with a "btn-buy" each.</summary>
    public SceneObject? shelf;

    protected override void OnEnable() => StartRoutine(Run());

    private IEnumerator<Wait> Run()
    {
        while (shelf != null)
        {
            yield return Wait.Seconds(FirstPause);
            foreach (var card in shelf.Children.ToList())
            {
                if (card.Find("btn-buy") is not { } button) continue;
                button.DoPunchScale(new System.Numerics.Vector3(-0.15f, 0.2f, 0), Time, 4);
                yield return Wait.Seconds(NextPause);
            }

            yield return Wait.Seconds(LastPause);
        }
    }
}
