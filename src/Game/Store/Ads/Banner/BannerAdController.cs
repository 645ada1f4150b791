using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides when the banner is on screen, as some windows must not be covered by it. <see cref="AdMobBanner"/> loads and
/// shows it.
/// </summary>
public sealed class BannerAdController : Singleton<BannerAdController>
{
    /// <summary>
    /// The banner is on screen or will soon be, so layouts leave room for it. <see cref="AdMobBanner.IsShown"/> says
    /// whether it can be seen.
    /// </summary>
    public static bool IsBannerExpected { get; private set; }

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
        // What sells something.
        "ShopScreen", "ShopScreen_0", "ShopScreen_Coin_0", "ShopScreen_Coin_4",
        "AdRemoveNote", "StartupScreen", "PowerPurchase_Gameplay",
        // Questions about the player's data.
        "GDPR-Confirmation", "GDPR_Personalized", "GDPR_TermsPrivacy", "GDPR_TermsPrivacyConformation",
        "ErasureDataRequest",
        // Others.
        "MoreGamesMainMenu", "DailyRewards",
    ];

    protected override void OnEnable() => ScreenNews.OnScreenChanged += OnScreenChanged;

    protected override void OnDisable() => ScreenNews.OnScreenChanged -= OnScreenChanged;

    /// <summary>Whether a window has room for the banner. The map has, unless it is the map of an event.</summary>
    public static bool AllowsBanner(string screenName)
    {
        if (WithoutBanner.Contains(screenName))
            return false;
        if (WithBannerIfTall.Contains(screenName))
            return ScreenShape.Instance.IsExtraTall;
        return screenName != ScreenNames.Map || UserProfile.PlayedEventName.Length == 0;
    }

    /// <summary>Shows the banner if one is loaded and the window on top has room for it.</summary>
    public static void ShowBanner()
    {
        if (!AdMobBanner.Instance.TryPrepareBanner() || !AllowsBanner(ScreenStack.Instance.PeekScreenName()))
            return;
        if (IsBannerExpected && AdMobBanner.Instance.IsShown)
            return;
        IsBannerExpected = true;
        AdMobBanner.Instance.ShowBanner();
        Listeners.Call(OnBannerShown);
    }

    public static void HideBanner()
    {
        if (!IsBannerExpected)
            return;
        IsBannerExpected = false;
        AdMobBanner.Instance.HideBanner();
        Listeners.Call(OnBannerHidden);
    }

    /// <summary>
    /// Lets a level be laid out with room for the banner, even if a window still hides the banner. No layout is told:
    /// the caller lays the level out.
    /// </summary>
    public static void LeaveRoom() => IsBannerExpected = true;

    /// <summary>
    /// Hides the banner as a level is removed. Unlike <see cref="HideBanner"/> it tells no layout: they are removed,
    /// too.
    /// </summary>
    public static void HideWithLevel()
    {
        IsBannerExpected = false;
        AdMobBanner.Instance.HideBanner();
    }

    public void OnScreenChanged(bool isSpawned, string screenName)
    {
        if (OrientationDetector.IsLandscape || !AdMobBanner.Instance.TryPrepareBanner())
            return;
        var hasClosed = !isSpawned;
        if (hasClosed)
            ShowBanner();
        else if (!AllowsBanner(screenName))
            HideBanner();
    }
}
