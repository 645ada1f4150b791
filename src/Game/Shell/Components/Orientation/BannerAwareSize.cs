using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives an element one size while the banner at the lower edge is shown, and another without it.</summary>
public sealed class BannerAwareSize : BannerFollower
{
    public Vector2 PortraitSizeWithBanner,
        PortraitSizeWithoutBanner,
        LandscapeSizeWithBanner,
        LandscapeSizeWithoutBanner;

    public void SetRectSize()
    {
        switch (OrientationDetector.Instance.CurrentOrientation)
        {
            case Orientation.Landscape:
                Object.GetOrAddRect().SizeDelta = HasBanner ? LandscapeSizeWithBanner : LandscapeSizeWithoutBanner;
                break;
            case Orientation.Portrait:
                Object.GetOrAddRect().SizeDelta = HasBanner ? PortraitSizeWithBanner : PortraitSizeWithoutBanner;
                break;
        }
    }

    protected override void UpdateLayout() => SetRectSize();
}
