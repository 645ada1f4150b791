using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Moves a button or panel to one place while the advertising banner is there, and to another without it. Templates set
/// the places.
/// </summary>
public sealed class BannerAwarePosition : BannerFollower
{
    public Vector2 PortraitPositionWithBanner;

    public Vector2 PortraitPositionWithoutBanner;

    /// <summary>There is no banner in landscape.</summary>
    public Vector2 LandscapePositionWithoutBanner;

    /// <summary>Makes room only while the banner can be seen, and not while it is still loading.</summary>
    public bool WaitsForBanner;

    protected override void UpdateLayout() => UpdatePosition();

    public void UpdatePosition()
    {
        if (Object.ActiveInTree)
            Object.AnchoredPosition = ChoosePosition();
    }

    private Vector2 ChoosePosition()
    {
        if (OrientationDetector.IsLandscape)
            return LandscapePositionWithoutBanner;
        var makesRoom = HasBanner && (!WaitsForBanner || AdMobBanner.Instance.IsShown);
        return makesRoom ? PortraitPositionWithBanner : PortraitPositionWithoutBanner;
    }
}
