using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of components that make room for the advertising banner at the window's lower edge while it is there.
/// </summary>
public abstract class BannerFollower : Component
{
    /// <summary>Without a network no banner can be seen, even if it is meant to be on screen.</summary>
    protected static bool HasBanner => BannerAdController.IsBannerExpected && Internet.IsReachable;

    /// <summary>Lays the object out anew: the banner has come or gone, or the window has been turned.</summary>
    protected abstract void UpdateLayout();

    protected override void OnEnable()
    {
        BannerAdController.OnRoomNeeded += UpdateLayout;
        BannerAdController.OnRoomFreed += UpdateLayout;
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        UpdateLayout();
    }

    protected override void OnDisable()
    {
        BannerAdController.OnRoomNeeded -= UpdateLayout;
        BannerAdController.OnRoomFreed -= UpdateLayout;
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
    }

    private void OnOrientationChanged(Orientation orientation) => UpdateLayout();
}
