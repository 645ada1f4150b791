using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when the banner is on screen, as some windows must not be covered by it. <see cref="AdMobBanner"/> loads and
/// shows it.
/// </summary>
public sealed class BannerAdController : Singleton<BannerAdController>
{
    /// <summary>The banner is meant to be on screen, so layouts leave room for it. It may still be loading.</summary>
    public static bool IsBannerShown { get; private set; }

    /// <summary>Layouts make room for the banner, or take that room back.</summary>
    public static event Action? OnBannerShown,
        OnBannerHidden;

    /// <summary>Windows that are never shown together with the banner.</summary>
    private static readonly HashSet<string> WithoutBanner =
    [
        "ShopScreen_4",
        "League_Upgrade",
        "TournamentStartScreen",
        "StarTournamentStartScreen",
    ];

    /// <summary>Windows that have room for the banner below them only on a very tall display.</summary>
    private static readonly HashSet<string> WithBannerIfTall =
    [
        "ShopScreen", "ShopScreen_0", "ShopScreen_Coin_0", "ShopScreen_Coin_4", "AdRemoveNote", "StartupScreen", "PowerPurchase_Gameplay", "GDPR-Confirmation",
        "GDPR_Personalized", "GDPR_TermsPrivacy", "GDPR_TermsPrivacyConformation", "MoreGamesMainMenu", "DailyRewards", "ErasureDataRequest",
    ];

    protected override void OnEnable() => ScreenStack.OnScreenChanged += OnScreenChanged;

    protected override void OnDisable() => ScreenStack.OnScreenChanged -= OnScreenChanged;

    public static bool AreAdsRemoved() => AdRemoval.IsOwned;

    public static bool AllowsBanner(string screenName) =>
        !WithoutBanner.Contains(screenName)
        && !(WithBannerIfTall.Contains(screenName) && !ScreenShape.Instance.IsExtraTall)
        && !(screenName == ScreenNames.Map && UserProfile.PlayedEventName.Length > 0);

    public static bool CanShowBanner() =>
        AdMobBanner.Instance.IsBannerAvailable() && AllowsBanner(ScreenStack.Instance.PeekScreenName());

    public static void ShowBanner()
    {
        if (!CanShowBanner() || (IsBannerShown && AdMobBanner.Instance.IsShown))
            return;
        IsBannerShown = true;
        AdMobBanner.Instance.ShowBanner();
        Listeners.Call(OnBannerShown);
    }

    public static void HideBanner()
    {
        if (!IsBannerShown)
            return;
        IsBannerShown = false;
        AdMobBanner.Instance.HideBanner();
        Listeners.Call(OnBannerHidden);
    }

    /// <summary>
    /// A level that is being laid out leaves room for the banner, although a window may still keep it away.
    /// </summary>
    public static void LeaveRoom() => IsBannerShown = true;

    /// <summary>
    /// Hides the banner as a level is removed. Unlike <see cref="HideBanner"/> it tells no layout: they are removed,
    /// too.
    /// </summary>
    public static void HideWithLevel()
    {
        IsBannerShown = false;
        AdMobBanner.Instance.HideBanner();
    }

    public void OnScreenChanged(bool isSpawned, string screenName)
    {
        if (
            AreAdsRemoved()
            || OrientationDetector.Instance.CurrentOrientation != OrientationDetector.Portrait
            || !AdMobBanner.Instance.IsBannerAvailable()
        )
            return;
        var hasClosed = !isSpawned;
        // ShowBanner looks at the window that is on top now.
        if (hasClosed)
            ShowBanner();
        else if (!AllowsBanner(screenName))
            HideBanner();
    }
}
