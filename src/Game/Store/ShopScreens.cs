using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The shop for coins.</summary>
public sealed class ShopScreen : Component, IWindow
{
    /// <summary>Where the shop was opened from; it goes back there.</summary>
    public static string lastScreen = "";

    bool IWindow.HoldsLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;
}

/// <summary>The form to tell support of a purchase that went wrong.</summary>
public sealed class IAPSupportScreen : Component
{
    public SkuData? skuData;
}

/// <summary>Offers for a limited time.</summary>
public sealed class OfferController : Singleton<OfferController>
{
    public bool isOfferAvailable, isOfferCountDownStarted;

    /// <summary>The server's title, in English.</summary>
    public string OfferTitle = "";

    public int CurrentOfferShowCount, CurrentPurchaseCount, MaxOfferPopupShowCount = 2, MaxOfferPurchaseCount = 1;

    /// <summary>The offer, or the time until it, begins or is over.</summary>
    public static event Action? OnOfferStarted, OnOfferCompleted, OnOfferCountDownStarted, OnOfferCountDownCompleted;

    public void TellStart() => Listeners.Call(OnOfferStarted);

    public void TellEnd() => Listeners.Call(OnOfferCompleted);

    public void TellCountDownStart() => Listeners.Call(OnOfferCountDownStarted);

    public void TellCountDownEnd() => Listeners.Call(OnOfferCountDownCompleted);

    public void CheckOffers()
    {
    }

    /// <summary>A new session may see the offer again.</summary>
    public void ResetPopupShowCount()
    {
    }
}

/// <summary>The window of an offer.</summary>
public sealed class OfferScreen : Component
{
    public string lastScreen = "";
    public bool isPopupClicked;
}

/// <summary>The offer for new players.</summary>
public sealed class StartupOfferController : Singleton<StartupOfferController>
{
    public bool doShowPopup, isStartupOfferAvailable, doShowOnEpisodeScreen;

    public void CheckforStartupOffer()
    {
    }
}

/// <summary>Its window.</summary>
public sealed class StartupScreen : Component
{
    public string lastScreen = "";
}

/// <summary>Offers that the server makes to single players.</summary>
public sealed class InAppoffersManager : Singleton<InAppoffersManager>
{
    public static event Action<bool, int>? InAppOfferStatus;

    public void TellStatus(bool isOn, int offer) => Listeners.Call(InAppOfferStatus, isOn, offer);

    public void IsOfferActive()
    {
    }
}

/// <summary>Sales on fixed days.</summary>
public sealed class CommonSale_Timer : Singleton<CommonSale_Timer>
{
    public double saleTime;

    public void StartCommonSaleTimer()
    {
    }
}

/// <summary>A sale for one day.</summary>
public sealed class SingleDaySaleController : Singleton<SingleDaySaleController>
{
    public void ShowSingleDaySale(string lastScreen, bool isPopup)
    {
    }
}

/// <summary>Purchases and their products.</summary>
public sealed class InAppDataManager : Singleton<InAppDataManager>
{
    /// <summary>Purchases of an earlier installation are being given back.</summary>
    public bool CalledFromAwake;

    /// <summary>The store's currency, and the order of the last purchase.</summary>
    public string CurrancyCode = "", OrderReceiptId = "";

    /// <summary>The catalogue.</summary>
    public List<SkuData> InAppData = [];

    /// <summary>The catalogue's entry of a product.</summary>
    public SkuData? GetSkuDataForKey(string product) => InAppData.Find(one => one.sku == product);

    /// <summary>The same by the name that purchases have in the cloud.</summary>
    public SkuData? GetSkuDataForDescriptions(string description) => InAppData.Find(one => one.inappdescription == description);

    /// <summary>A purchase has ended: the product, and whether it went through.</summary>
    public static event Action<string, bool>? OnPurchaseCompleted;

    public void TellPurchase(string product, bool isDone) => Listeners.Call(OnPurchaseCompleted, product, isDone);
}

/// <summary>The window that thanks for a purchase.</summary>
public sealed class PurchaseSuccess : Component, IWindow
{
    public string ProductId = "";
    public bool isFromRemoveAds;

    /// <summary>The rescue offer comes back when it closes.</summary>
    public bool doOpenRescue;

    int IWindow.Order => 6;
}

/// <summary>The banner at the lower edge.</summary>
public sealed class AdMobController_Banner : Singleton<AdMobController_Banner>
{
    public bool isBannerDownloaded;

    /// <summary>The clips have started.</summary>
    public void Init()
    {
    }

    /// <summary>Never for those who have bought the game free of advertising.</summary>
    public bool isBannerAvaiable() => isBannerDownloaded && Settings.GetInt("removeAds") == 0 && Internet.IsReachable;

    public void ShowBanner()
    {
    }

    public void HideBanner()
    {
    }
}

/// <summary>Whether screens have to leave room for the banner.</summary>
public static class BannerAdController
{
    public static bool isBannerAdLoaded;

    public static void LoadBannerAd()
    {
        var isHelpOpen = GamePlayInput.instance != null && GamePlayInput.instance.isHelpOnScreen;
        if (isHelpOpen || !AdMobController_Banner.Instance.isBannerAvaiable()) return;
        isBannerAdLoaded = true;
        AdMobController_Banner.Instance.ShowBanner();
    }

    public static void UnloadBannerAd()
    {
        if (!isBannerAdLoaded) return;
        isBannerAdLoaded = false;
        AdMobController_Banner.Instance.HideBanner();
    }
}
