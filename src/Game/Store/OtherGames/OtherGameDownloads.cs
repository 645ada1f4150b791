using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads the list of the maker's other games, and then the icons and banners that are missing here or have changed.
/// Players who allow the use of their data get all this after a few sessions. If they have opened the catalogue,
/// they get the list and the icons of the games for kids even before.
/// </summary>
/// <param name="owner">What is downloaded counts only as long as this component is there.</param>
/// <param name="files">Stores all that is downloaded.</param>
internal sealed class OtherGameDownloads(Component owner, OtherGamesFiles files)
{
    /// <summary>
    /// Settings key: in which session the pictures of all games are downloaded first. The remote configuration sets it.
    /// </summary>
    internal const string SessionKey = "SpotAd_Download_Start_SessionCount";

    internal const int DefaultSession = 3;

    internal OtherGamePictures Icons { get; } = new(files, OtherGamesFiles.Icons, "SpotAdIcons", game => game.IconName);

    internal OtherGamePictures Banners { get; } =
        new(files, OtherGamesFiles.Banners, "SpotAdBannerGoogle", game => game.BannerName);

    internal StoredPictureDates Dates => new(files, Icons.Dates, Banners.Dates);

    /// <summary>For those who make the game: pictures are downloaded in any session, and without pauses.</summary>
    internal bool SkipsDelays { get; set; }

    /// <summary>Seconds before every two pictures, so that nothing else in the game has to wait for them.</summary>
    internal float Pause => SkipsDelays ? 0 : 2;

    /// <summary>The player has played often enough for the pictures of all games to be downloaded.</summary>
    private bool HasEnoughSessions =>
        SkipsDelays || SessionManager.Instance.SessionCount >= Settings.GetInt(SessionKey, DefaultSession);

    /// <summary>Whether the player gets the list. <see cref="Download"/> says which pictures come with it.</summary>
    internal bool MayLoadList
    {
        get
        {
            var hasOpenedCatalogue = Settings.GetInt(CatalogueKeys.Opened) == 1;
            return ConsentController.AllowsUseOfData && (hasOpenedCatalogue || HasEnoughSessions);
        }
    }

    /// <param name="onLoaded">Gets the games. Not called if there is no list, neither in the cloud nor here.</param>
    internal void LoadList(Action<List<OtherGame>> onLoaded) => new GameListDownload(files).Start(owner, onLoaded);

    internal void LoadPictures(DownloadedGameList list)
    {
        Dates.AddMissingDates(list.All);
        owner.StartRoutine(Download(list));
    }

    private IEnumerator<Wait> Download(DownloadedGameList list)
    {
        // Games for kids can be shown with their icons alone, so these come first, and their banners last.
        yield return owner.StartRoutine(Icons.Download(owner, list.ForKids, Pause));
        if (!HasEnoughSessions)
            yield break;
        yield return owner.StartRoutine(Icons.Download(owner, list.ForEverybody, Pause));
        yield return owner.StartRoutine(Banners.Download(owner, list.ForEverybody, Pause));
        yield return owner.StartRoutine(Banners.Download(owner, list.ForKids, Pause));
    }
}
