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

/// <summary>A game that a banner can promote; the template lists them.</summary>
public sealed class PromotedGame : Component
{
    public string GameName = "";

    /// <summary>Lower ones come first.</summary>
    public int Priority = 1;

    public bool IsEnabledForAds = true;

    /// <summary>One picture for each shape; empty if there is none.</summary>
    [Names(NameOf.Picture)]
    public string SquarePicture = "", TallPicture = "", FlatPicture = "";

    /// <summary>Where the game can be had.</summary>
    public string WindowsUrl = "", AndroidUrl = "", IosUrl = "";

    /// <summary>On the same object.</summary>
    public PlayButtonLook? ButtonLook => Object.Get<PlayButtonLook>();

    public string PictureOf(BannerShape type) => type switch
    {
        BannerShape.Square => SquarePicture,
        BannerShape.Tall => TallPicture,
        _ => FlatPicture,
    };
}

/// <summary>The play button on the banners of a game: its look, and its place on each shape.</summary>
public sealed class PlayButtonLook : Component
{
    [Names(NameOf.Picture)]
    public string Sprite = "";

    public int FontSize = 24;

    public Color FontColor = Color.White, StrokeColor = Color.Clear, ShadowColor = Color.Clear;

    public bool HasStroke, HasShadow;

    /// <summary>Shares of the font size.</summary>
    public Vector2 StrokeSize = new(0.12f), ShadowSize = new(0, -0.06f);

    public VerticalAlignment VerticalOnSquare, VerticalOnTall, VerticalOnFlat;

    public HorizontalAlignment HorizontalOnSquare, HorizontalOnTall, HorizontalOnFlat;

    public Vector2 PositionOnSquare, PositionOnTall, PositionOnFlat;

    public (VerticalAlignment Vertical, HorizontalAlignment Horizontal, Vector2 Position) PlaceOn(BannerShape type) => type switch
    {
        BannerShape.Square => (VerticalOnSquare, HorizontalOnSquare, PositionOnSquare),
        BannerShape.Tall => (VerticalOnTall, HorizontalOnTall, PositionOnTall),
        _ => (VerticalOnFlat, HorizontalOnFlat, PositionOnFlat),
    };
}
