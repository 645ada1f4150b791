using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// How the play button looks on the banners of one game, and where it stands on each of their shapes. The template
/// StaticBanner sets the fields, on the object of the <see cref="PromotedGame"/>.
/// </summary>
public sealed class PlayButtonStyle : Component
{
    [Names(NameOf.Picture)]
    public string Sprite = "";

    public int FontSize = 24;

    public Color FontColor = Color.White,
        StrokeColor = Color.Clear,
        ShadowColor = Color.Clear;

    public bool HasStroke,
        HasShadow;

    /// <summary>The width of the text's outline, as a share of the font size.</summary>
    public float StrokeWidth = 0.12f;

    /// <summary>How far the text's shadow lies to the right and up, as a share of the font size.</summary>
    public Vector2 ShadowOffset = new(0, -0.06f);

    // Its place on a square banner.
    public VerticalAlignment VerticalOnSquare;
    public HorizontalAlignment HorizontalOnSquare;
    public Vector2 PositionOnSquare;

    // Its place on a tall banner.
    public VerticalAlignment VerticalOnTall;
    public HorizontalAlignment HorizontalOnTall;
    public Vector2 PositionOnTall;

    // Its place on a flat banner.
    public VerticalAlignment VerticalOnFlat;
    public HorizontalAlignment HorizontalOnFlat;
    public Vector2 PositionOnFlat;

    public BannerPlace PlaceOn(BannerShape shape) =>
        shape switch
        {
            BannerShape.Square => new BannerPlace(VerticalOnSquare, HorizontalOnSquare, PositionOnSquare),
            BannerShape.Tall => new BannerPlace(VerticalOnTall, HorizontalOnTall, PositionOnTall),
            _ => new BannerPlace(VerticalOnFlat, HorizontalOnFlat, PositionOnFlat),
        };
}
