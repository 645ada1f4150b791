using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads wide banners of the maker's other games, for <see cref="WideGameBanner"/>. The makers' scene "HouseAds"
/// asks for them.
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

    public bool AreComplete => games.Count > 0 && pictures.AreReady(games);

    /// <summary>The file has the name of the game's icon, with another ending.</summary>
    private static string FileOf(OtherGame game) => Path.ChangeExtension(game.IconName, ".jpg");

    /// <summary>The name by which a game's banner can be shown; null if it is not here.</summary>
    public string? PictureOf(OtherGame game) => pictures.PictureOf(game);

    /// <summary>Reads the stored banners of some games, and downloads those that are missing.</summary>
    /// <param name="owner">What is downloaded counts only as long as this component is there.</param>
    internal IEnumerator<Wait> Download(Component owner, List<OtherGame> wanted)
    {
        games = wanted;
        // The dates of these banners are not stored. They are up to date if the list has not changed since they came.
        var areUpToDate = Settings.GetText(CompleteVersionKey) == GameListDownload.Version;
        if (areUpToDate)
            games.ForEach(pictures.Dates.MarkUpToDate);
        return pictures.Download(owner, games, pause: 0);
    }

    private void NoteIfComplete()
    {
        if (AreComplete)
            Settings.SetText(CompleteVersionKey, GameListDownload.Version);
    }
}
