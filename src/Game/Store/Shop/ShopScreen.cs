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
