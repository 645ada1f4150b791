namespace Pelloria.Game;

/// <summary>
/// The pictures of the maker's other games that are on this device. Windows get the name by which one can be shown, or
/// null if it is not here.
/// </summary>
public sealed class ShownGamePictures
{
    private readonly OtherGamesFiles files;

    internal ShownGamePictures(OtherGamesFiles files)
    {
        this.files = files;
        WideBanners = new WideBanners(files);
    }

    public WideBanners WideBanners { get; }

    public string? IconOf(OtherGame game) =>
        game.IsBuiltIn
            ? PictureFolder.FindSprite("Icons", Path.GetFileNameWithoutExtension(game.IconName))
            : files.NameOf(OtherGamesFiles.Icons, game.IconName);

    /// <summary>A game without a banner has its icon in its place.</summary>
    public string? BannerOf(OtherGame game) => files.NameOf(OtherGamesFiles.Banners, game.BannerName) ?? IconOf(game);
}
