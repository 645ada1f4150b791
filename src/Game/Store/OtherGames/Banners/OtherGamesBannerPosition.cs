using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the banner for other games slide to its place in the window.</summary>
public sealed class OtherGamesBannerPosition : Component
{
    private const float SlideTime = 0.6f;

    /// <summary>
    /// Where a square banner starts, above or below its place: farther away if that is in the middle.
    /// </summary>
    private const float SquareStart = 270,
        SquareStartForMiddle = 525;

    /// <summary>Where all other banners start, to the left or to the right.</summary>
    private const float SideStart = 180,
        SideStartForMiddle = 785;

    internal void SlideIn(BannerShape shape, BannerPlace place)
    {
        // A flat banner has only one place. Asked for another, it stays where it was.
        var isUpperLeft = place is { Vertical: VerticalAlignment.Top, Horizontal: HorizontalAlignment.Left };
        if (shape == BannerShape.Flat && !isUpperLeft)
            return;

        place.Pin(Object, pivot: place.Anchor);
        var goal = place.InwardOffset;
        // In the middle of a side, only square banners go up by the distance.
        if (place.Vertical == VerticalAlignment.Center && shape != BannerShape.Square)
            goal.Y = -goal.Y;

        var start = goal;
        if (shape == BannerShape.Square)
            start.Y = VerticalStart(place.Vertical);
        else
            start.X = SidewaysStart(place.Horizontal);
        Object.AnchoredPosition = start;
        Object.DoAnchorPos(goal, SlideTime).SetEase(Ease.OutBack);
    }

    private static float VerticalStart(VerticalAlignment vertical) =>
        vertical switch
        {
            VerticalAlignment.Top => SquareStart,
            VerticalAlignment.Center => SquareStartForMiddle,
            _ => -SquareStart,
        };

    private static float SidewaysStart(HorizontalAlignment horizontal) =>
        horizontal switch
        {
            HorizontalAlignment.Left => -SideStart,
            HorizontalAlignment.Center => -SideStartForMiddle,
            _ => SideStart,
        };
}
