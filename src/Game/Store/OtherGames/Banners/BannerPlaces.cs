using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

internal static class BannerCorners
{
    /// <summary>The anchor for a corner, an edge or the middle.</summary>
    internal static Vector2 Of(MyVerticalAlignment vertical, MyHorizontalAlignment horizontal) => new((int)horizontal / 2f, 1 - (int)vertical / 2f);

    internal static void Pin(this SceneObject part, Vector2 corner, Vector2 pivot)
    {
        var rect = part.AddRect();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (corner, corner, pivot);
    }
}

/// <summary>Lets the banner slide in from the nearest edge.</summary>
public sealed class BannerAdsPosition : Component
{
    private const float Time = 0.6f, Above = 270, FarAbove = 525, Beside = 180, FarBeside = 785;

    protected override void OnEnable() => StaticBannerAdsController.OnBannerPositionChange += OnBannerPositionChange;

    protected override void OnDisable() => StaticBannerAdsController.OnBannerPositionChange -= OnBannerPositionChange;

    /// <summary>A flat banner has only one place, the upper left corner.</summary>
    public void OnBannerPositionChange(MyVerticalAlignment verticalAlignment, MyHorizontalAlignment horizontalAlignment, BannerAdType currentAdType, Vector2 position)
    {
        if (currentAdType == BannerAdType.HorizontalBanner && (verticalAlignment, horizontalAlignment) != (MyVerticalAlignment.TOP, MyHorizontalAlignment.LEFT)) return;
        var corner = BannerCorners.Of(verticalAlignment, horizontalAlignment);
        Object.Pin(corner, corner);
        var isSquare = currentAdType == BannerAdType.SquareBanner;
        var goesDown = verticalAlignment == MyVerticalAlignment.TOP || (!isSquare && verticalAlignment == MyVerticalAlignment.CENTER);
        var goal = new Vector2(horizontalAlignment == MyHorizontalAlignment.RIGHT ? -position.X : position.X, goesDown ? -position.Y : position.Y);
        Object.AnchoredPosition = isSquare
            ? goal with { Y = verticalAlignment switch { MyVerticalAlignment.TOP => Above, MyVerticalAlignment.CENTER => FarAbove, _ => -Above } }
            : goal with { X = horizontalAlignment switch { MyHorizontalAlignment.LEFT => -Beside, MyHorizontalAlignment.CENTER => -FarBeside, _ => Beside } };
        Object.DoAnchorPos(goal, Time).SetEase(Ease.OutBack);
    }
}

/// <summary>Gives the play button the look and the place that the promoted game wants.</summary>
public sealed class PlayButtonPosition : Component
{
    protected override void OnEnable() => StaticBannerAdsController.OnButtonPositionChange += OnButtonPositionChange;

    protected override void OnDisable() => StaticBannerAdsController.OnButtonPositionChange -= OnButtonPositionChange;

    public void OnButtonPositionChange(BannerAdDetails bannerAdDetails, BannerAdType adType)
    {
        if (bannerAdDetails.buttonProperties is not { } look || look == null) return;
        var picture = Object.Require<ImageView>();
        picture.Sprite = look.spriteImages;
        picture.SetNativeSize();
        var (vertical, horizontal, position) = look.PlaceOn(adType);
        var corner = BannerCorners.Of(vertical, horizontal);
        Object.Pin(corner, new Vector2(0.5f));
        // Whole inside the banner, wherever it is pinned: the offset leads inwards from every edge.
        var inwards = new Vector2(corner.X == 1 ? -position.X : position.X, corner.Y == 1 ? -position.Y : position.Y);
        Object.AnchoredPosition = inwards + Object.Rect!.Size * (new Vector2(0.5f) - corner);

        var text = Object.Require("Text").Require<TextView>();
        (text.FontSize, text.Color) = (look.fontSize, look.fontColor);
        (text.OutlineColor, text.OutlineWidth) = look.HasStrock ? (look.strockColor, look.strockSize.X) : (Color.Clear, 0);
        (text.ShadowColor, text.ShadowOffset) = look.HasShadow ? (look.shadowColor, look.shadowSize) : (Color.Clear, Vector2.Zero);
    }
}
