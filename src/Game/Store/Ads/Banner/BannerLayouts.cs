using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of parts that make room for the banner.</summary>
public abstract class BannerFollower : Component
{
    /// <summary>Without a network there is none, whatever was shown before.</summary>
    protected static bool HasBanner => BannerAdController.isBannerAdLoaded && Internet.IsReachable;

    protected abstract void Follow();

    protected override void OnEnable()
    {
        BannerAdController.OnBannerAdLoaded += Follow;
        BannerAdController.OnBannerAdUnLoaded += Follow;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Follow();
    }

    protected override void OnDisable()
    {
        BannerAdController.OnBannerAdLoaded -= Follow;
        BannerAdController.OnBannerAdUnLoaded -= Follow;
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
    }

    private void OnOrientationChanged(int orientation) => Follow();
}

/// <summary>Has one place with the banner and one without.</summary>
public sealed class BannerAdPlaceMaker_PositionShift : BannerFollower
{
    private const string PauseMenu = "Settings-Content", Skip = "SkipBtn";

    /// <summary>Its board reaches down to the banner.</summary>
    private const int DeepLevel = 841;

    private static readonly Vector2 DeepPlace = new(0, -400), UsualPlace = new(0, 110);

    public Vector2 pos_Portrait_WithBanner, pos_Portrait_WithoutBanner, pos_Landscape_WithBanner, pos_Landscape_WithoutBanner;

    /// <summary>It stands at the lower edge.</summary>
    public bool IsBottomPart = true;

    /// <summary>It has a place of its own above the banner, not the usual one.</summary>
    public bool ShouldIgnoreReset;

    public float Delay;

    /// <param name="shouldCheckForDisplay">Only a banner that can be seen counts, not one that is meant to come.</param>
    public void PosionSetter(bool shouldCheckForDisplay)
    {
        if (!Object.ActiveInTree) return;
        if (Delay > 0) CallLater(nameof(PlaceLate), Delay);
        else Place(shouldCheckForDisplay);
    }

    public void PlaceLate() => Place(false);

    protected override void Follow() => PosionSetter(false);

    private void Place(bool shouldCheckForDisplay)
    {
        var orientation = OrientationDetector.instance.currentOrientation;
        if (orientation == OrientationDetector.LandscapeLeft)
        {
            if (Object.Name != Skip) Object.AnchoredPosition = pos_Landscape_WithoutBanner;
        }
        else if (orientation == OrientationDetector.Portrait)
        {
            Object.AnchoredPosition = HasBanner ? AboveBanner(shouldCheckForDisplay && Object.Name == PauseMenu) : pos_Portrait_WithoutBanner;
        }
    }

    private Vector2 AboveBanner(bool mustBeSeen)
    {
        var banner = AdMobController_Banner.Instance;
        var above = pos_Portrait_WithBanner + new Vector2(0, IsBottomPart ? banner.UpdateInYAxis : 0);
        if (mustBeSeen) return banner.isShowBannerCalled ? above : pos_Portrait_WithoutBanner;
        if (!ShouldIgnoreReset) return UsualPlace;
        return IsBottomPart && Object.Name != PauseMenu && UserProfile.CurrentLevel == DeepLevel ? DeepPlace : above;
    }
}

/// <summary>Goes up by a fixed amount while the banner is there, or grows by one.</summary>
public sealed class ManagePosOnBannerAds : BannerFollower
{
    private const float Rise = 80, SignRise = 40, Growth = 110, Later = 0.1f;

    public bool UpdatePosition, UpdateRectSize, CallWithDelay;

    /// <summary>What it has been moved and enlarged by, to be taken back exactly.</summary>
    private float risen, grown;

    public void Shift()
    {
        var isUp = BannerAdController.isBannerAdLoaded;
        var (rise, growth) = (isUp && UpdatePosition ? Object.Name == "ComingSoon-Pre" ? SignRise : Rise : 0, isUp && UpdateRectSize ? Growth : 0);
        Object.AnchoredPosition += new Vector2(0, rise - risen);
        Object.AddRect().SizeDelta += new Vector2(0, growth - grown);
        (risen, grown) = (rise, growth);
    }

    protected override void Follow()
    {
        if (CallWithDelay) CallLater(nameof(Shift), Later);
        else Shift();
    }
}
