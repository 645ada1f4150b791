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
    public bool isOfferAvailable;
}

/// <summary>Purchases and their products.</summary>
public sealed class InAppDataManager : Singleton<InAppDataManager>
{
    /// <summary>Purchases of an earlier installation are being given back.</summary>
    public bool CalledFromAwake;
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

/// <summary>Clips between levels.</summary>
public sealed class AdMobController_Interstitial : Singleton<AdMobController_Interstitial>
{
    /// <summary>The clips have started.</summary>
    public void Init()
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
