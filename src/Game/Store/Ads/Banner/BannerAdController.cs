using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Decides whether the banner is on screen: some windows must not be covered. Layouts hear when it comes and goes.</summary>
public sealed class BannerAdController : Singleton<BannerAdController>
{
    /// <summary>The banner is meant to be on screen, and screens leave room for it.</summary>
    public static bool isBannerAdLoaded;

    public static event Action? OnBannerAdLoaded, OnBannerAdUnLoaded;

    /// <summary>Windows that the banner must never cover.</summary>
    private static readonly HashSet<string> AlwaysFree = ["ShopScreen_4", "League_Upgrade", "TournamentStartScreen", "StarTournamentStartScreen"];

    /// <summary>Only a very tall window has room below them.</summary>
    private static readonly HashSet<string> FreeUnlessTall =
    [
        "ShopScreen", "ShopScreen_0", "ShopScreen_Coin_0", "ShopScreen_Coin_4", "AdRemoveNote", "StartupScreen", "PowerPurchase_Gameplay", "GDPR-Confirmation",
        "GDPR_Personalized", "GDPR_TermsPrivacy", "GDPR_TermsPrivacyConformation", "MoreGamesMainMenu", "DailyRewards", "ErasureDataRequest",
    ];

    protected override void OnEnable() => StackManager.OnScreenStatusUpdatedEvent += OnScreenStatusUpdatedForBanner;

    protected override void OnDisable() => StackManager.OnScreenStatusUpdatedEvent -= OnScreenStatusUpdatedForBanner;

    public static bool isRemoveAd() => AdRemoval.IsOwned;

    public static bool isBanerAdForThisScreen(string screenName) => !AlwaysFree.Contains(screenName)
        && !(FreeUnlessTall.Contains(screenName) && !ScreenTest.instance.isDeviceExtraTall)
        && !(screenName == ScreenNames.EpisodeScreen && UserProfile.RunningEvent.Length > 0);

    /// <summary>Whether it may come on screen now.</summary>
    public static bool isBanerAdLoad() => AdMobController_Banner.Instance.isBannerAvaiable() && isBanerAdForThisScreen(StackManager.instance.PeekScreenName())
        && !(GamePlayInput.instance != null && GamePlayInput.instance.isHelpOnScreen);

    public static void LoadBannerAd()
    {
        if (!isBanerAdLoad() || (isBannerAdLoaded && AdMobController_Banner.Instance.isShowBannerCalled)) return;
        isBannerAdLoaded = true;
        AdMobController_Banner.Instance.ShowBanner();
        Listeners.Call(OnBannerAdLoaded);
    }

    public static void UnloadBannerAd()
    {
        if (!isBannerAdLoaded) return;
        isBannerAdLoaded = false;
        AdMobController_Banner.Instance.HideBanner();
        Listeners.Call(OnBannerAdUnLoaded);
    }

    /// <summary>A window has closed: what counts is the one that is on top now.</summary>
    public void OnScreenStatusUpdatedForBanner(bool isSpawned, string screenName)
    {
        if (isRemoveAd() || OrientationDetector.instance.currentOrientation != OrientationDetector.Portrait || !AdMobController_Banner.Instance.isBannerAvaiable()) return;
        if (!isSpawned) LoadBannerAd();
        else if (!isBanerAdForThisScreen(screenName)) UnloadBannerAd();
    }
}
