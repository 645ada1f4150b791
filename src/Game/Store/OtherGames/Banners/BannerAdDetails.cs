using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

public enum BannerAdType
{
    SquareBanner = 0,
    VerticalBanner = 1,
    HorizontalBanner = 2,
}

public enum MyVerticalAlignment
{
    TOP = 0,
    CENTER = 1,
    BOTTOM = 2,
}

public enum MyHorizontalAlignment
{
    LEFT = 0,
    CENTER = 1,
    RIGHT = 2,
}

/// <summary>A game that a banner can promote; the template lists them.</summary>
public sealed class BannerAdDetails : Component
{
    public string gameName = "";

    /// <summary>Lower ones come first.</summary>
    public int setPriority = 1;

    public bool IsEnableForAd = true;

    /// <summary>One picture for each shape; empty if there is none.</summary>
    [Names(NameOf.Picture)]
    public string squareBannerImages = "", verticalBannerImages = "", horizontalBannerImages = "";

    /// <summary>Where the game can be had.</summary>
    public string windowsUrl = "", AndroidUrl = "", IosUrl = "";

    /// <summary>On the same object.</summary>
    public BannerAdButtonDetails? buttonProperties => Object.Get<BannerAdButtonDetails>();

    public string PictureOf(BannerAdType type) => type switch
    {
        BannerAdType.SquareBanner => squareBannerImages,
        BannerAdType.VerticalBanner => verticalBannerImages,
        _ => horizontalBannerImages,
    };
}

/// <summary>The play button on the banners of a game: its look, and its place on each shape.</summary>
public sealed class BannerAdButtonDetails : Component
{
    [Names(NameOf.Picture)]
    public string spriteImages = "";

    public int fontSize = 24;

    public Color fontColor = Color.White, strockColor = Color.Clear, shadowColor = Color.Clear;

    public bool HasStrock, HasShadow;

    /// <summary>Shares of the font size.</summary>
    public Vector2 strockSize = new(0.12f), shadowSize = new(0, -0.06f);

    public MyVerticalAlignment squareVertical, verticalVertical, horizontalVertical;

    public MyHorizontalAlignment squareHorizontal, verticalHorizontal, horizontalHorizontal;

    public Vector2 squarePosition, verticalPosition, horizontalPosition;

    public (MyVerticalAlignment Vertical, MyHorizontalAlignment Horizontal, Vector2 Position) PlaceOn(BannerAdType type) => type switch
    {
        BannerAdType.SquareBanner => (squareVertical, squareHorizontal, squarePosition),
        BannerAdType.VerticalBanner => (verticalVertical, verticalHorizontal, verticalPosition),
        _ => (horizontalVertical, horizontalHorizontal, horizontalPosition),
    };
}
