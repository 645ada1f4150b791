using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Decides whether the banner is on screen: some windows must not be covered. Layouts hear when it comes and goes.</summary>
public sealed class BannerAdController : Singleton<BannerAdController>
{
    /// <summary>The banner is meant to be on screen, and screens leave room for it.</summary>
    public static bool IsBannerShown { get; private set; }

    public static event Action? OnBannerShown, OnBannerHidden;

    /// <summary>Windows that the banner must never cover.</summary>
    private static readonly HashSet<string> AlwaysFree = ["ShopScreen_4", "League_Upgrade", "TournamentStartScreen", "StarTournamentStartScreen"];

    /// <summary>Only a very tall window has room below them.</summary>
    private static readonly HashSet<string> FreeUnlessTall =
    [
        "ShopScreen", "ShopScreen_0", "ShopScreen_Coin_0", "ShopScreen_Coin_4", "AdRemoveNote", "StartupScreen", "PowerPurchase_Gameplay", "GDPR-Confirmation",
        "GDPR_Personalized", "GDPR_TermsPrivacy", "GDPR_TermsPrivacyConformation", "MoreGamesMainMenu", "DailyRewards", "ErasureDataRequest",
    ];

    protected override void OnEnable() => ScreenStack.OnScreenChanged += OnScreenChanged;

    protected override void OnDisable() => ScreenStack.OnScreenChanged -= OnScreenChanged;

    public static bool AreAdsRemoved() => AdRemoval.IsOwned;

    public static bool AllowsBanner(string screenName) => !AlwaysFree.Contains(screenName)
        && !(FreeUnlessTall.Contains(screenName) && !ScreenShape.Instance.IsExtraTall)
        && !(screenName == ScreenNames.Map && UserProfile.PlayedEventName.Length > 0);

    /// <summary>Whether it may come on screen now.</summary>
    public static bool CanShowBanner() => AdMobBanner.Instance.IsBannerAvailable() && AllowsBanner(ScreenStack.Instance.PeekScreenName());

    public static void ShowBanner()
    {
        if (!CanShowBanner() || (IsBannerShown && AdMobBanner.Instance.IsShown)) return;
        IsBannerShown = true;
        AdMobBanner.Instance.ShowBanner();
        Listeners.Call(OnBannerShown);
    }

    public static void HideBanner()
    {
        if (!IsBannerShown) return;
        IsBannerShown = false;
        AdMobBanner.Instance.HideBanner();
        Listeners.Call(OnBannerHidden);
    }

    /// <summary>A level that is being laid out leaves room for the banner, although a window may still keep it away.</summary>
    public static void LeaveRoom() => IsBannerShown = true;

    /// <summary>The banner goes together with the level: no layout is left that has to hear of it.</summary>
    public static void HideWithLevel()
    {
        IsBannerShown = false;
        AdMobBanner.Instance.HideBanner();
    }

    /// <summary>A window has closed: what counts is the one that is on top now.</summary>
    public void OnScreenChanged(bool isSpawned, string screenName)
    {
        if (AreAdsRemoved() || OrientationDetector.Instance.CurrentOrientation != OrientationDetector.Portrait || !AdMobBanner.Instance.IsBannerAvailable()) return;
        if (!isSpawned) ShowBanner();
        else if (!AllowsBanner(screenName)) HideBanner();
    }
}
