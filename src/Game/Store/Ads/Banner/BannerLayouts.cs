using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of parts that make room for the banner.</summary>
public abstract class BannerFollower : Component
{
    /// <summary>Without a network there is none, whatever was shown before.</summary>
    protected static bool HasBanner => BannerAdController.IsBannerShown && Internet.IsReachable;

    protected abstract void Follow();

    protected override void OnEnable()
    {
        BannerAdController.OnBannerShown += Follow;
        BannerAdController.OnBannerHidden += Follow;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Follow();
    }

    protected override void OnDisable()
    {
        BannerAdController.OnBannerShown -= Follow;
        BannerAdController.OnBannerHidden -= Follow;
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
    }

    private void OnOrientationChanged(int orientation) => Follow();
}

/// <summary>Has one place with the banner and one without.</summary>
public sealed class BannerAwarePosition : BannerFollower
{
    private const string PauseMenu = "Settings-Content", Skip = "SkipBtn";

    /// <summary>Its board reaches down to the banner.</summary>
    private const int DeepLevel = 841;

    private static readonly Vector2 DeepPlace = new(0, -400), UsualPlace = new(0, 110);

    public Vector2 PortraitPositionWithBanner, PortraitPositionWithoutBanner, LandscapePositionWithBanner, LandscapePositionWithoutBanner;

    /// <summary>It stands at the lower edge.</summary>
    public bool IsBottomPart = true;

    /// <summary>It has a place of its own above the banner, not the usual one.</summary>
    public bool HasOwnPlace;

    public float Delay;

    /// <param name="shouldCheckForDisplay">Only a banner that can be seen counts, not one that is meant to come.</param>
    public void UpdatePosition(bool shouldCheckForDisplay)
    {
        if (!Object.ActiveInTree) return;
        if (Delay > 0) CallLater(nameof(PlaceLate), Delay);
        else Place(shouldCheckForDisplay);
    }

    public void PlaceLate() => Place(false);

    protected override void Follow() => UpdatePosition(false);

    private void Place(bool shouldCheckForDisplay)
    {
        var orientation = OrientationDetector.Instance.CurrentOrientation;
        if (orientation == OrientationDetector.LandscapeLeft)
        {
            if (Object.Name != Skip) Object.AnchoredPosition = LandscapePositionWithoutBanner;
        }
        else if (orientation == OrientationDetector.Portrait)
        {
            Object.AnchoredPosition = HasBanner ? AboveBanner(shouldCheckForDisplay && Object.Name == PauseMenu) : PortraitPositionWithoutBanner;
        }
    }

    private Vector2 AboveBanner(bool mustBeSeen)
    {
        if (mustBeSeen) return AdMobBanner.Instance.IsShown ? PortraitPositionWithBanner : PortraitPositionWithoutBanner;
        if (!HasOwnPlace) return UsualPlace;
        return IsBottomPart && Object.Name != PauseMenu && UserProfile.CurrentLevel == DeepLevel ? DeepPlace : PortraitPositionWithBanner;
    }
}

/// <summary>Goes up by a fixed amount while the banner is there, or grows by one.</summary>
public sealed class BannerAwareShift : BannerFollower
{
    private const float Rise = 80, SignRise = 40, Growth = 110, Later = 0.1f;

    public bool Rises, Grows, IsDelayed;

    /// <summary>What it has been moved and enlarged by, to be taken back exactly.</summary>
    private float risen, grown;

    public void Shift()
    {
        var isUp = BannerAdController.IsBannerShown;
        var (rise, growth) = (isUp && Rises ? Object.Name == "ComingSoon-Pre" ? SignRise : Rise : 0, isUp && Grows ? Growth : 0);
        Object.AnchoredPosition += new Vector2(0, rise - risen);
        Object.AddRect().SizeDelta += new Vector2(0, growth - grown);
        (risen, grown) = (rise, growth);
    }

    protected override void Follow()
    {
        if (IsDelayed) CallLater(nameof(Shift), Later);
        else Shift();
    }
}
