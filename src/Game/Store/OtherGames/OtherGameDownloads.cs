using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads the list of the maker's other games, and then the icons and banners that are missing here or have changed:
/// once the player has agreed, and not before the third session.
/// </summary>
/// <param name="owner">What is downloaded counts only as long as this component is there.</param>
/// <param name="files">Stores all that is downloaded.</param>
internal sealed class OtherGameDownloads(Component owner, OtherGamesFiles files)
{
    /// <summary>
    /// Settings key: in which session the pictures of all games are downloaded first. The remote configuration sets it.
    /// </summary>
    internal const string SessionKey = "SpotAd_Download_Start_SessionCount";

    /// <summary>Files with the dates of the stored icons and banners.</summary>
    private const string IconDatesFile = "SpotAdDateAndTime_Icon.csv",
        BannerDatesFile = "SpotAdDateAndTime_Banner.csv";

    /// <summary>Settings key: 1 once <see cref="NoteMissingDates"/> has done its work.</summary>
    private const string DatesNotedKey = "DateAndTimePatch";

    internal OtherGamePictures Icons { get; } = new(files, OtherGamesFiles.Icons, "SpotAdIcons", game => game.IconName);

    internal OtherGamePictures Banners { get; } =
        new(files, OtherGamesFiles.Banners, "SpotAdBannerGoogle", game => game.BannerName);

    /// <summary>For those who make the game: pictures are downloaded in any session, and without pauses.</summary>
    internal bool IsHurried { get; set; }

    /// <summary>Seconds after every two pictures, so that nothing else in the game has to wait for them.</summary>
    internal float Pause => IsHurried ? 0 : 2;

    private bool HasEnoughSessions =>
        IsHurried || SessionManager.Instance.SessionCount >= Settings.GetInt(SessionKey, 3);

    /// <summary>Players who have opened the catalogue get the list and the games for kids earlier.</summary>
    internal bool MayBegin
    {
        get
        {
            var hasOpenedCatalogue = Settings.GetInt(CatalogueKeys.Opened) == 1;
            return ConsentController.AllowsAnalytics && (hasOpenedCatalogue || HasEnoughSessions);
        }
    }

    /// <param name="take">Gets the games. Not called if there is no list, neither in the cloud nor here.</param>
    internal void LoadList(Action<List<OtherGame>> take) => new GameListDownload(files).Begin(owner, take);

    internal void LoadPictures(DownloadedGameList list)
    {
        NoteMissingDates(list.All);
        owner.StartRoutine(Download(list));
    }

    private IEnumerator<Wait> Download(DownloadedGameList list)
    {
        yield return owner.StartRoutine(Icons.Download(owner, list.ForKids, Pause));
        if (!HasEnoughSessions)
            yield break;
        yield return owner.StartRoutine(Icons.Download(owner, list.ForEverybody, Pause));
        yield return owner.StartRoutine(Banners.Download(owner, list.ForEverybody, Pause));
        yield return owner.StartRoutine(Banners.Download(owner, list.ForKids, Pause));
    }

    // ---- Dates of the stored pictures ----

    internal IEnumerator<Wait> ReadDates()
    {
        var readingIconDates = BackgroundWork.Run(() => files.ReadText(IconDatesFile));
        var readingBannerDates = BackgroundWork.Run(() => files.ReadText(BannerDatesFile));
        yield return readingIconDates;
        yield return readingBannerDates;
        Icons.Dates.Read(readingIconDates.Result);
        Banners.Dates.Read(readingBannerDates.Result);
    }

    internal void SaveDates()
    {
        var iconDates = Icons.Dates.Write();
        var bannerDates = Banners.Dates.Write();
        BackgroundWork.Run(() => files.WriteText(IconDatesFile, iconDates));
        BackgroundWork.Run(() => files.WriteText(BannerDatesFile, bannerDates));
    }

    /// <summary>
    /// Once on each device: pictures that were stored before there were dates count as those of the present list.
    /// </summary>
    private void NoteMissingDates(List<OtherGame> games)
    {
        if (Settings.GetInt(DatesNotedKey) == 1)
            return;
        games.ForEach(Icons.Dates.NoteIfUnknown);
        games.ForEach(Banners.Dates.NoteIfUnknown);
        SaveDates();
        Settings.SetInt(DatesNotedKey, 1);
    }
}
