using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Pictures that promote the maker's other games. There are none while no service offers them.</summary>
public sealed class SpotAdController : Singleton<SpotAdController>
{
    public bool IsSpotAdAvailable;
}

/// <summary>Chooses when the map may show one.</summary>
public sealed class CrossPromotionBannerManager : Singleton<CrossPromotionBannerManager>
{
    public bool IsBannerDownloaded;

    /// <summary>All pictures of the listed games.</summary>
    public int numberOfImagesToDownload;

    public static event Action? OnSpotAdBannerDownloaded;

    public void TellDownloaded() => Listeners.Call(OnSpotAdBannerDownloaded);

    public bool CheckForBannerCount() => false;
}
