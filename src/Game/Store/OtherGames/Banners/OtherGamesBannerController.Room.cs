using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Hides the banner for other games while there is no room for it: in upright and very wide windows, and over some
/// screens. Hidden, the banner still goes on from game to game.
/// </summary>
public sealed partial class OtherGamesBannerController
{
    /// <summary>The window's width divided by its height must lie between these two.</summary>
    public float MinAspect = 1,
        MaxAspect = 2.4f;

    private float lastAspect;

    private static float Aspect => Stage.Current.View.Aspect;

    protected override void OnFrame()
    {
        if (Aspect == lastAspect)
            return;
        lastAspect = Aspect;
        UpdateVisibility();
    }

    /// <summary>
    /// Hides the banner as long as there is no room for it. Hidden, it still goes on from game to game.
    /// </summary>
    public void UpdateVisibility() => Object.Require("MainContent").LocalScale = HasRoom() ? Vector3.One : Vector3.Zero;

    /// <summary>Hides the banner until <see cref="UpdateVisibility"/> is called.</summary>
    public void HideTemporarily() => Object.Require("MainContent").LocalScale = Vector3.Zero;

    private bool HasRoom()
    {
        if (Aspect <= MinAspect || Aspect >= MaxAspect)
            return false;
        var screen = ScreenStack.Instance.PeekScreenName();
        var isExcluded = screen is "DailyRewards555" or "ErasureDataRequest";
        var isSale = screen.Contains("SaleScreen", StringComparison.Ordinal);
        var showsOtherGames = screen.Contains("MoreGames", StringComparison.Ordinal);
        return !isExcluded && !isSale && !showsOtherGames;
    }
}
