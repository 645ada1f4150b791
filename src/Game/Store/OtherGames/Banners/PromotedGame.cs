using Pelloria.Engine;

namespace Pelloria.Game;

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

    /// <summary>How the play button looks on this game's banners; null if it has the look of the game before.</summary>
    public PlayButtonStyle? ButtonStyle => Object.Get<PlayButtonStyle>();

    public string PictureOf(BannerShape shape) =>
        shape switch
        {
            BannerShape.Square => SquarePicture,
            BannerShape.Tall => TallPicture,
            _ => FlatPicture,
        };
}
