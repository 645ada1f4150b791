using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads wide banners of the maker's other games. Players of this edition see none: only the makers' scene
/// "HouseAds" asks for them, and <see cref="OtherGameStrips"/> shows them in other editions.
/// </summary>
public sealed class WideBanners
{
    /// <summary>Settings key: the version of the list whose wide banners are all here.</summary>
    private const string CompleteVersionKey = "SpotAdLandscapeLastUpdateDate";

    private readonly OtherGamePictures pictures;

    /// <summary>The games whose banners are wanted.</summary>
    private List<OtherGame> games = [];

    internal WideBanners(OtherGamesFiles files)
    {
        pictures = new OtherGamePictures(files, OtherGamesFiles.WideBanners, "LandscapeBanner", FileOf);
        pictures.PictureReady += NoteIfComplete;
    }

    /// <summary>Every wanted game has its banner here.</summary>
    public bool AreComplete { get; private set; }

    /// <summary>The name by which a game's banner can be shown; null if it is not here.</summary>
    public string? PictureOf(OtherGame game) => pictures.PictureOf(game);

    /// <summary>The file has the name of the game's icon, with another ending.</summary>
    private static string FileOf(OtherGame game) => game.IconName.Replace(".png", ".jpg", StringComparison.Ordinal);

    /// <summary>Downloads the banners of some games that are missing here.</summary>
    internal IEnumerator<Wait> Download(Component owner, List<OtherGame> wanted, float pause)
    {
        games = wanted;
        // Their dates are not stored. Instead, all banners are fetched again if the list has changed.
        if (Settings.GetText(CompleteVersionKey) == GameListDownload.Version)
            games.ForEach(pictures.Dates.Note);
        return pictures.Download(owner, games, pause);
    }

    private void NoteIfComplete()
    {
        if (!pictures.AreReady(games))
            return;
        AreComplete = true;
        Settings.SetText(CompleteVersionKey, GameListDownload.Version);
    }
}
