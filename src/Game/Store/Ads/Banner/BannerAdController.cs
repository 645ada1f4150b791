using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the advertising banner while the window on top has room for it, and tells the layouts, which make that room.
/// <see cref="AdMobBanner"/> alone would show and hide it without a word to them.
/// </summary>
public sealed class BannerAdController : Singleton<BannerAdController>
{
    /// <summary>
    /// The banner is on screen or will soon be, so layouts leave room for it. <see cref="AdMobBanner.IsShown"/> says
    /// whether it can be seen.
    /// </summary>
    public static bool IsBannerExpected { get; private set; }

    /// <summary>Tell layouts to make room for the banner, or to take that room back.</summary>
    public static event Action? OnRoomNeeded,
        OnRoomFreed;

    protected override void OnEnable() => ScreenEvents.OnScreenChanged += OnScreenChanged;

    protected override void OnDisable() => ScreenEvents.OnScreenChanged -= OnScreenChanged;

    public void OnScreenChanged(bool isSpawned, string screenName)
    {
        if (OrientationDetector.IsLandscape || !AdMobBanner.Instance.TryPrepareBanner())
            return;
        var hasClosed = !isSpawned;
        if (hasClosed)
            ShowBanner();
        else if (!BannerRoom.HasRoomIn(screenName))
            HideBanner();
    }

    /// <summary>Shows the banner if one is loaded and the window on top has room for it.</summary>
    public static void ShowBanner()
    {
        if (!AdMobBanner.Instance.TryPrepareBanner() || !BannerRoom.HasRoomIn(ScreenStack.Instance.PeekScreenName()))
            return;
        var isShownAlready = IsBannerExpected && AdMobBanner.Instance.IsShown;
        if (isShownAlready)
            return;
        IsBannerExpected = true;
        AdMobBanner.Instance.ShowOrRequestBanner();
        Listeners.Call(OnRoomNeeded);
    }

    public static void HideBanner()
    {
        if (!IsBannerExpected)
            return;
        IsBannerExpected = false;
        AdMobBanner.Instance.HideBanner();
        Listeners.Call(OnRoomFreed);
    }

    /// <summary>
    /// The banner will be shown soon, even if a window hides it now. For a level, which lays itself out right after
    /// this call: nobody has to be told.
    /// </summary>
    public static void ExpectBanner() => IsBannerExpected = true;
}
