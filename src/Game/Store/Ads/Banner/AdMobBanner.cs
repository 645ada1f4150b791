using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows and hides the advertising banner at the window's lower edge, which <see cref="BannerLoader"/> loads. Banners
/// keep all screens upright, so players on the desktop have none, unless the build value "BannerAds" or the developer
/// panel switches them on.
/// </summary>
public sealed class AdMobBanner : Singleton<AdMobBanner>
{
    /// <summary>Seconds until a banner is requested, when one was to be shown and none was there.</summary>
    private const float DelayAfterMissing = 2;

    /// <summary>Seconds until a banner is requested, when somebody has asked for one.</summary>
    private const float PreparationDelay = 0.2f;

    /// <summary>The player sees a banner now.</summary>
    public bool IsShown { get; private set; }

    /// <summary>The game has banners at all.</summary>
    public static bool IsSwitchedOn =>
        Online.Switches.HasBanner ?? BuildSettings.Instance.GetText("BannerAds", "false") == "true";

    private static BannerLoader Loader => BannerLoader.Instance;

    /// <summary>Called when <see cref="AdService"/> has started.</summary>
    public void Init()
    {
        // Creates the controller, which from then on hides the banner when a window needs its room.
        _ = BannerAdController.Instance;
        if (IsSwitchedOn && !AdRemoval.IsOwned)
            Loader.RequestIfNeeded(delay: 0);
    }

    /// <summary>For the developer panel.</summary>
    public void Switch(bool isOn)
    {
        Online.Switches.HasBanner = isOn;
        if (isOn)
            Init();
        else
            RemoveBanner();
    }

    /// <summary>Takes the banner away, and lets the layout follow the window again.</summary>
    public void RemoveBanner()
    {
        // This also tells the layouts, which take back the banner's room.
        BannerAdController.HideBanner();
        Loader.Stop();
    }

    /// <summary>Requests a banner, unless one is there or on its way.</summary>
    /// <returns>Whether a banner can be shown now.</returns>
    public bool TryPrepareBanner()
    {
        if (!IsSwitchedOn || AdRemoval.IsOwned || !Internet.IsReachable)
            return false;
        Loader.RequestIfNeeded(PreparationDelay);
        return Loader.IsLoaded;
    }

    /// <summary>Shows the loaded banner. Without one it only requests the next.</summary>
    public void ShowOrRequestBanner()
    {
        if (!Internet.IsReachable)
        {
            Loader.DiscardBanner();
            return;
        }

        if (!Loader.IsLoaded)
        {
            if (IsSwitchedOn)
                Loader.RequestIfNeeded(DelayAfterMissing);
            return;
        }

        IsShown = true;
        ShowStrip(true);
        Online.Send("show banner", services => services.Ads.Show(AdKind.Banner), timeout: RequestTimeout.Player);
    }

    public void HideBanner()
    {
        if (IsShown)
            Online.Send("hide banner", Hide, timeout: RequestTimeout.Player);
        IsShown = false;
        ShowStrip(false);
    }

    private static Task Hide(Services services)
    {
        services.Ads.Hide(AdKind.Banner);
        return Task.CompletedTask;
    }

    /// <summary>Shows or hides the background behind the banner.</summary>
    private static void ShowStrip(bool isShown)
    {
        var strip = GameUIController.HasInstance ? GameUIController.Instance.BannerStrip : null;
        strip.SetShown(isShown);
    }
}
