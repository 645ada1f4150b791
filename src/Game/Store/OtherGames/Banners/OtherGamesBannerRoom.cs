using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hides the banner for other games while there is no room for it: in windows that are too narrow or too wide, and over
/// films and some screens. Hidden, the banner still goes on from game to game.
/// </summary>
public sealed class OtherGamesBannerRoom : Component
{
    /// <summary>The window's width divided by its height must lie between these two.</summary>
    public float MinAspect = 1,
        MaxAspect = 2.4f;

    /// <summary>
    /// A screen with one of these in its name has no room: questions about the player's data, sales, and windows that
    /// show other games themselves.
    /// </summary>
    private static readonly string[] ScreensWithoutRoom = ["ErasureDataRequest", "SaleScreen", "MoreGames"];

    private float lastAspect;

    /// <summary>A film is shown over the whole window.</summary>
    private bool isFilmShown;

    private static float Aspect => Stage.Current.View.Aspect;

    protected override void OnFrame()
    {
        if (Aspect == lastAspect)
            return;
        lastAspect = Aspect;
        Refresh();
    }

    internal void SetFilmShown(bool isShown)
    {
        isFilmShown = isShown;
        Refresh();
    }

    /// <summary>
    /// Looks whether there is room for the banner now. A screen that opens later is noticed only at the next call.
    /// </summary>
    internal void Refresh() => Object.Require("MainContent").LocalScale = HasRoom() ? Vector3.One : Vector3.Zero;

    private bool HasRoom()
    {
        if (isFilmShown || Aspect <= MinAspect || Aspect >= MaxAspect)
            return false;
        var screen = ScreenStack.Instance.PeekScreenName();
        return !Array.Exists(ScreensWithoutRoom, part => screen.Contains(part, StringComparison.Ordinal));
    }
}
