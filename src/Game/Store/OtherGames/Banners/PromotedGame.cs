using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

public enum BannerShape
{
    Square = 0,
    Tall = 1,
    Flat = 2,
}

public enum VerticalAlignment
{
    Top = 0,
    Center = 1,
    Bottom = 2,
}

public enum HorizontalAlignment
{
    Left = 0,
    Center = 1,
    Right = 2,
}

/// <summary>
/// One of the games that <see cref="OtherGamesBannerController"/> advertises. They are listed in the template
/// StaticBanner.
/// </summary>
public sealed class PromotedGame : Component
{
    public string GameName = "";

    /// <summary>The game with the lowest number is shown first.</summary>
    public int Priority = 1;

    public bool IsEnabledForAds = true;

    /// <summary>The banner in each shape; empty if there is none.</summary>
    [Names(NameOf.Picture)]
    public string SquarePicture = "",
        TallPicture = "",
        FlatPicture = "";

    /// <summary>The game's id in the store.</summary>
    [Names(NameOf.Nothing)]
    public string PackageName = "";

    /// <summary>How the play button looks on this game's banners; null if the game has no wishes.</summary>
    public PlayButtonLook? ButtonLook => Object.Get<PlayButtonLook>();

    public string PictureOf(BannerShape shape) =>
        shape switch
        {
            BannerShape.Square => SquarePicture,
            BannerShape.Tall => TallPicture,
            _ => FlatPicture,
        };
}

/// <summary>
/// How the play button looks on the banners of one game, and where it stands on each shape. It lies on the same object
/// as the game.
/// </summary>
public sealed class PlayButtonLook : Component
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
    public Vector2 ShadowSize = new(0, -0.06f);

    public VerticalAlignment VerticalOnSquare,
        VerticalOnTall,
        VerticalOnFlat;

    public HorizontalAlignment HorizontalOnSquare,
        HorizontalOnTall,
        HorizontalOnFlat;

    /// <summary>The gap between the button and the edge or corner at which it stands.</summary>
    public Vector2 PositionOnSquare,
        PositionOnTall,
        PositionOnFlat;

    public (VerticalAlignment Vertical, HorizontalAlignment Horizontal, Vector2 Position) PlaceOn(BannerShape shape) =>
        shape switch
        {
            BannerShape.Square => (VerticalOnSquare, HorizontalOnSquare, PositionOnSquare),
            BannerShape.Tall => (VerticalOnTall, HorizontalOnTall, PositionOnTall),
            _ => (VerticalOnFlat, HorizontalOnFlat, PositionOnFlat),
        };
}
