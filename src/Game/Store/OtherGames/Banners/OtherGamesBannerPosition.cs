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

    internal void SlideIn(BannerShape shape, BannerPlace place)
    {
        place.Pin(Object, pivot: place.Anchor);
        var goal = place.InwardOffset;
        Object.AnchoredPosition =
            shape == BannerShape.Square
                ? goal with
                {
                    Y = StartHeight(place.Vertical),
                }
                : goal with
                {
                    X = StartBeside(place.Horizontal),
                };
        Object.DoAnchorPos(goal, SlideTime).SetEase(Ease.OutBack);
    }

    // ---- Where it starts, outside the window. Counted from the edge or middle at which its place is ----

    private static float StartHeight(VerticalAlignment place) =>
        place switch
        {
            VerticalAlignment.Top => 270,
            VerticalAlignment.Bottom => -270,
            _ => 525,
        };

    private static float StartBeside(HorizontalAlignment place) =>
        place switch
        {
            HorizontalAlignment.Left => -180,
            HorizontalAlignment.Right => 180,
            _ => -785,
        };
}
