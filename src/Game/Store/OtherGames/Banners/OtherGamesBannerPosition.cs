using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the banner for other games slide to its place in the window.</summary>
public sealed class OtherGamesBannerPosition : Component
{
    private const float SlideTime = 0.6f;

    /// <summary>
    /// From where a square banner comes: above or below its place, farther away if that is in the middle.
    /// </summary>
    private const float SquareWay = 270,
        SquareWayToMiddle = 525;

    /// <summary>From where all other banners come: from the left or the right.</summary>
    private const float SideWay = 180,
        SideWayToMiddle = 785;

    internal void SlideIn(
        BannerShape shape,
        VerticalAlignment vertical,
        HorizontalAlignment horizontal,
        Vector2 distance
    )
    {
        // A flat banner has only one place. Asked for another, it stays where it was.
        if (shape == BannerShape.Flat && (vertical, horizontal) != (VerticalAlignment.Top, HorizontalAlignment.Left))
            return;
        var anchor = BannerCorners.AnchorOf(vertical, horizontal);
        Object.Pin(anchor, anchor);
        var goal = InwardsFrom(vertical, horizontal, distance, shape);
        Object.AnchoredPosition =
            shape == BannerShape.Square
                ? goal with
                {
                    Y = SquareStart(vertical),
                }
                : goal with
                {
                    X = SideStart(horizontal),
                };
        Object.DoAnchorPos(goal, SlideTime).SetEase(Ease.OutBack);
    }

    /// <summary>
    /// The distance leads from the edge into the window. Only in the middle the shape decides whether it leads up or
    /// down.
    /// </summary>
    private static Vector2 InwardsFrom(
        VerticalAlignment vertical,
        HorizontalAlignment horizontal,
        Vector2 distance,
        BannerShape shape
    )
    {
        var leadsDown =
            vertical == VerticalAlignment.Top || (vertical == VerticalAlignment.Center && shape != BannerShape.Square);
        return new Vector2(
            horizontal == HorizontalAlignment.Right ? -distance.X : distance.X,
            leadsDown ? -distance.Y : distance.Y
        );
    }

    private static float SquareStart(VerticalAlignment vertical) =>
        vertical switch
        {
            VerticalAlignment.Top => SquareWay,
            VerticalAlignment.Center => SquareWayToMiddle,
            _ => -SquareWay,
        };

    private static float SideStart(HorizontalAlignment horizontal) =>
        horizontal switch
        {
            HorizontalAlignment.Left => -SideWay,
            HorizontalAlignment.Center => -SideWayToMiddle,
            _ => SideWay,
        };
}
