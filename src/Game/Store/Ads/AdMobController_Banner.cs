using Pelloria.Engine;

namespace Pelloria.Game;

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
