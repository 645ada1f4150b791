using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the banner for other games slide to its place in the window: a square one from above or below, any other from
/// the left or right.
/// </summary>
public sealed class OtherGamesBannerPosition : Component
{
    private const float SlideTime = 0.6f;

    /// <summary>How far the banner slides to a place at the window's edge, and to one in the middle.</summary>
    private const float WayToEdge = 270,
        WayToMiddle = 785;

    internal void SlideIn(BannerShape shape, BannerPlace place)
    {
        place.Pin(Object, pivot: place.Anchor);
        var goal = place.InwardOffset;
        Object.AnchoredPosition = goal + (shape == BannerShape.Square ? WayUpOrDown(place) : WaySideways(place));
        Object.DoAnchorPos(goal, SlideTime).SetEase(Ease.OutBack);
    }

    private static Vector2 WayUpOrDown(BannerPlace place) =>
        place.Vertical switch
        {
            VerticalAlignment.Top => new(0, WayToEdge),
            VerticalAlignment.Bottom => new(0, -WayToEdge),
            _ => new(0, WayToMiddle),
        };

    private static Vector2 WaySideways(BannerPlace place) =>
        place.Horizontal switch
        {
            HorizontalAlignment.Left => new(-WayToEdge, 0),
            HorizontalAlignment.Right => new(WayToEdge, 0),
            _ => new(-WayToMiddle, 0),
        };
}
