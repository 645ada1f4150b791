using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Moves a button or panel to one place while the advertising banner is there, and to another without it. Templates set
/// the places.
/// </summary>
public sealed class BannerAwarePosition : BannerFollower
{
    /// <summary>The board of this level reaches down to the banner, so most parts leave the screen for it.</summary>
    private const int DeepLevel = 841;

    private static readonly Vector2 PlaceInDeepLevel = new(0, -400);

    public Vector2 PortraitPositionWithBanner;

    public Vector2 PortraitPositionWithoutBanner;

    /// <summary>There is no banner in landscape.</summary>
    public Vector2 LandscapePositionWithoutBanner;

    /// <summary>Keeps a part on screen even in <see cref="DeepLevel"/>.</summary>
    public bool StaysInDeepLevel;

    /// <param name="onlyIfSeen">Makes room only for a banner that can be seen already, not for one that is still
    /// loading.</param>
    public void UpdatePosition(bool onlyIfSeen)
    {
        if (!Object.ActiveInTree)
            return;
        var makesRoom = HasBanner && (!onlyIfSeen || AdMobBanner.Instance.IsShown);
        if (OrientationDetector.IsLandscape)
            Object.AnchoredPosition = LandscapePositionWithoutBanner;
        else
            Object.AnchoredPosition = makesRoom ? PlaceAboveBanner() : PortraitPositionWithoutBanner;
    }

    protected override void Follow() => UpdatePosition(onlyIfSeen: false);

    private Vector2 PlaceAboveBanner()
    {
        var leavesScreen = UserProfile.CurrentLevel == DeepLevel && !StaysInDeepLevel;
        return leavesScreen ? PlaceInDeepLevel : PortraitPositionWithBanner;
    }
}
