using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Moves a button or panel to one place while the advertising banner is there, and to another without it. Templates set
/// both.
/// </summary>
public sealed class BannerAwarePosition : BannerFollower
{
    /// <summary>
    /// Names of objects: the pause menu in the template "GamePlay", and the button with which a lesson goes on.
    /// </summary>
    private const string PauseMenu = "Settings-Content",
        SkipButton = "SkipBtn";

    /// <summary>The board of this level reaches down to the banner, so parts at the lower edge make way.</summary>
    private const int DeepLevel = 841;

    private static readonly Vector2 PlaceInDeepLevel = new(0, -400),
        UsualPlace = new(0, 110);

    public Vector2 PortraitPositionWithBanner;

    public Vector2 PortraitPositionWithoutBanner;

    /// <summary>There is no banner in landscape.</summary>
    public Vector2 LandscapePositionWithoutBanner;

    /// <summary>False for parts that also stay where they are in <see cref="DeepLevel"/>.</summary>
    public bool IsBottomPart = true;

    /// <summary>
    /// Above the banner it goes to <see cref="PortraitPositionWithBanner"/>. If false, to <see cref="UsualPlace"/>.
    /// </summary>
    public bool HasOwnPlace;

    /// <summary>Seconds.</summary>
    public float Delay;

    /// <param name="onlyIfSeen">Makes room only for a banner that can be seen already, not for one that is still
    /// loading.</param>
    public void UpdatePosition(bool onlyIfSeen)
    {
        if (!Object.ActiveInTree)
            return;
        if (Delay > 0)
            CallLater(nameof(PlaceLate), Delay);
        else
            Place(onlyIfSeen);
    }

    public void PlaceLate() => Place(onlyIfSeen: false);

    protected override void Follow() => UpdatePosition(onlyIfSeen: false);

    private void Place(bool onlyIfSeen)
    {
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        if (orientation == OrientationDetector.LandscapeLeft)
        {
            if (Object.Name != SkipButton)
                Object.AnchoredPosition = LandscapePositionWithoutBanner;
        }
        else if (orientation == OrientationDetector.Portrait)
        {
            Object.AnchoredPosition = HasBanner ? PlaceAboveBanner(onlyIfSeen) : PortraitPositionWithoutBanner;
        }
    }

    private Vector2 PlaceAboveBanner(bool onlyIfSeen)
    {
        if (onlyIfSeen)
            return AdMobBanner.Instance.IsShown ? PortraitPositionWithBanner : PortraitPositionWithoutBanner;
        if (!HasOwnPlace)
            return UsualPlace;
        var makesWay = IsBottomPart && Object.Name != PauseMenu && UserProfile.CurrentLevel == DeepLevel;
        return makesWay ? PlaceInDeepLevel : PortraitPositionWithBanner;
    }
}
