using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The names by which an advertising network knows the clips and banners of this game. An edition with such a network
/// has them among its build values, and one for tests those that the network offers for that. Here they are empty: the
/// game shows clips of its own.
/// </summary>
internal static class AdUnits
{
    internal static string IdOf(AdKind kind)
    {
        var buildValue = kind switch
        {
            AdKind.Rewarded => "RewardedAdUnit",
            AdKind.BetweenLevels => "InterstitialAdUnit",
            _ => "BannerAdUnit",
        };
        return BuildSettings.Instance.GetText(buildValue, "");
    }
}
