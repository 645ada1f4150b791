/*
 * Moves the banner and restyles its play button when OtherGamesBannerController raises its static
 * events, which each component hears only while enabled. The banner is pinned, put at a start
 * position and animated to its goal; the button takes picture, place and text style from the
 * promoted game. Both get their anchor points from BannerCorners.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Relies on the numbers of the enums: horizontal 0, 1, 2 give X 0, 0.5, 1, while vertical counts
/// from the top, so 0 gives Y 1 and 2 gives Y 0.
/// </summary>
internal static class BannerCorners
{
    /// <summary>The anchor for a corner, an edge or the middle.</summary>
    internal static Vector2 Of(VerticalAlignment vertical, HorizontalAlignment horizontal) => new((int)horizontal / 2f, 1 - (int)vertical / 2f);

    internal static void Pin(this SceneObject part, Vector2 corner, Vector2 pivot)
    {
        var rect = part.AddRect();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (corner, corner, pivot);
    }
}

/// <summary>Lets the banner slide in from the nearest edge.</summary>
public sealed class OtherGamesBannerPosition : Component
{
    private const float Time = 0.6f, Above = 270, FarAbove = 525, Beside = 180, FarBeside = 785;

    protected override void OnEnable() => OtherGamesBannerController.OnBannerPositionChange += OnBannerPositionChange;

    protected override void OnDisable() => OtherGamesBannerController.OnBannerPositionChange -= OnBannerPositionChange;

    /// <summary>A flat banner has only one place, the upper left corner.</summary>
    public void OnBannerPositionChange(VerticalAlignment verticalAlignment, HorizontalAlignment horizontalAlignment, BannerShape shape, Vector2 position)
    {
        if (shape == BannerShape.Flat && (verticalAlignment, horizontalAlignment) != (VerticalAlignment.Top, HorizontalAlignment.Left)) return;
        var corner = BannerCorners.Of(verticalAlignment, horizontalAlignment);
        // With the corner as pivot too, the goal is the gap between the edges, whatever the
        // banner's size.
        Object.Pin(corner, corner);
        var isSquare = shape == BannerShape.Square;
        // Position holds gaps, so the sign depends on the edge: 30,40 at the upper left becomes
        // 30,-40, and 40,60 at the lower right becomes -40,60.
        var goesDown = verticalAlignment == VerticalAlignment.Top || (!isSquare && verticalAlignment == VerticalAlignment.Center);
        var goal = new Vector2(horizontalAlignment == HorizontalAlignment.Right ? -position.X : position.X, goesDown ? -position.Y : position.Y);
        // The start differs from the goal in one axis only: squares move vertically, the other
        // shapes sideways.
        Object.AnchoredPosition = isSquare
            ? goal with { Y = verticalAlignment switch { VerticalAlignment.Top => Above, VerticalAlignment.Center => FarAbove, _ => -Above } }
            : goal with { X = horizontalAlignment switch { HorizontalAlignment.Left => -Beside, HorizontalAlignment.Center => -FarBeside, _ => Beside } };
        Object.DoAnchorPos(goal, Time).SetEase(Ease.OutBack);
    }
}

/// <summary>Gives the play button the look and the place that the promoted game wants.</summary>
public sealed class PromotedPlayButton : Component
{
    protected override void OnEnable() => OtherGamesBannerController.OnButtonPositionChange += OnButtonPositionChange;

    protected override void OnDisable() => OtherGamesBannerController.OnButtonPositionChange -= OnButtonPositionChange;

    public void OnButtonPositionChange(PromotedGame game, BannerShape shape)
    {
        if (game.ButtonLook is not { } look || look == null) return;
        var picture = Object.Require<ImageView>();
        picture.Sprite = look.Sprite;
        // Must come before the position below, which is computed from this size.
        picture.SetNativeSize();
        var (vertical, horizontal, position) = look.PlaceOn(shape);
        var corner = BannerCorners.Of(vertical, horizontal);
        Object.Pin(corner, new Vector2(0.5f));
        // Whole inside the banner, wherever it is pinned: the offset leads inwards from every edge.
        var inwards = new Vector2(corner.X == 1 ? -position.X : position.X, corner.Y == 1 ? -position.Y : position.Y);
        // The pivot is the button's middle, so half its size is added inwards: at corner 1,1 a 200
        // by 80 button with position 10,20 lands at -110,-60.
        Object.AnchoredPosition = inwards + Object.Rect!.Size * (new Vector2(0.5f) - corner);

        var text = Object.Require("Text").Require<TextView>();
        (text.FontSize, text.Color) = (look.FontSize, look.FontColor);
        (text.OutlineColor, text.OutlineWidth) = look.HasStroke ? (look.StrokeColor, look.StrokeSize.X) : (Color.Clear, 0);
        (text.ShadowColor, text.ShadowOffset) = look.HasShadow ? (look.ShadowColor, look.ShadowSize) : (Color.Clear, Vector2.Zero);
    }
}
