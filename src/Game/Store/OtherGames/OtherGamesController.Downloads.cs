using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Downloads the pictures of other games that are missing here or have changed. The games are shown once all their pictures are here.</summary>
public sealed partial class OtherGamesController
{
    /// <summary>Files with the dates of the stored icons and banners.</summary>
    private const string IconDatesFile = "SpotAdDateAndTime_Icon.csv", BannerDatesFile = "SpotAdDateAndTime_Banner.csv";

    /// <summary>Settings key: 1 once <see cref="NoteMissingDates"/> has done its work.</summary>
    private const string DatesNotedKey = "DateAndTimePatch";

    /// <summary>Settings key: the version of the list whose wide banners are all here.</summary>
    private const string WideVersionKey = "SpotAdLandscapeLastUpdateDate";

    /// <summary>Names of the files that are here and up to date.</summary>
    private readonly List<string> readyIcons = [], readyBanners = [], readyWideIcons = [];

    private readonly PictureDates iconDates = new(), bannerDates = new();

    /// <summary>Seconds after every second picture: nothing else in the game should have to wait for them.</summary>
    private float pause = 2;

    private bool wasPaused;

    public IReadOnlyList<string> DownloadedIcons => readyIcons;

    /// <summary>Every shown game has its wide banner here.</summary>
    public bool HasWideIcons { get; private set; }

    private static string WideName(string icon) => icon.Replace(".png", ".jpg", StringComparison.Ordinal);

    // ---- What is downloaded ----

    private IEnumerator<Wait> DownloadPictures()
    {
        yield return StartRoutine(DownloadIcons(ListedKidsGames));
        if (!HasEnoughSessions) yield break;
        yield return StartRoutine(DownloadIcons(ListedGames));
        yield return StartRoutine(DownloadBanners(ListedGames));
        yield return StartRoutine(DownloadBanners(ListedKidsGames));
    }

    private IEnumerator<Wait> DownloadIcons(List<OtherGame> games) =>
        Download(games, OtherGamesFiles.Icons, "SpotAdIcons", game => game.IconName, readyIcons, iconDates);

    private IEnumerator<Wait> DownloadBanners(List<OtherGame> games) =>
        Download(games, OtherGamesFiles.Banners, "SpotAdBannerGoogle", game => game.BannerName, readyBanners, bannerDates);

    /// <param name="games">Whose pictures are wanted.</param>
    /// <param name="kind">The kind of picture, one of the folders that <see cref="OtherGamesFiles"/> names.</param>
    /// <param name="cloudFolder">The folder of such pictures in the cloud.</param>
    /// <param name="fileOf">The name of a game's picture file.</param>
    /// <param name="ready">Gets that name once the picture is here.</param>
    /// <param name="dates">Tells whether the stored picture is still the right one.</param>
    private IEnumerator<Wait> Download(List<OtherGame> games, string kind, string cloudFolder, Func<OtherGame, string> fileOf, List<string> ready, PictureDates dates)
    {
        for (var i = 0; i < games.Count; i++)
        {
            var game = games[i];
            var file = fileOf(game);
            var reading = BackgroundWork.Run(() => files!.ReadPicture(kind, file));
            yield return reading;
            if (reading.Result && dates.IsCurrent(game))
            {
                NoteReady(file);
                continue;
            }

            if (i % 2 == 0) yield return Wait.Seconds(pause);
            Fetch(kind, cloudFolder, file, () =>
            {
                dates.Note(game);
                NoteReady(file);
            });
        }

        void NoteReady(string file)
        {
            if (!ready.Contains(file)) ready.Add(file);
            FillReadyGames();
        }
    }

    /// <param name="kept">Is called once the picture is stored here. Anything but a picture counts as not fetched.</param>
    private void Fetch(string kind, string cloudFolder, string file, Action kept) =>
        CloudGateway.Instance.FetchOtherGameFile(Bucket, cloudFolder, file, content =>
        {
            if (this != null && content is not null) StartRoutine(KeepPicture(kind, file, content, kept));
        });

    private IEnumerator<Wait> KeepPicture(string kind, string file, byte[] content, Action kept)
    {
        var keeping = BackgroundWork.Run(() => files!.KeepPicture(kind, file, content));
        yield return keeping;
        if (keeping.Result) kept();
        else Log.Warn($"{kind}/{file} of another game is no picture that can be shown");
    }

    // ---- Is everything here? ----

    private void FillReadyGames()
    {
        if (ListedKidsGames.Count > 0 && ListedKidsGames.TrueForAll(HasIcon))
        {
            if (KidsGames.Count == 0) KidsGames.AddRange(ListedKidsGames);
            HasKidsIcons = true;
            Settings.SetInt(KidsIconsKey, 1);
            TellComplete();
        }

        if (ListedGames.Count + ListedKidsGames.Count == 0 || !ListedGames.Concat(ListedKidsGames).All(game => HasIcon(game) && HasBanner(game))) return;
        if (ShownGames.Count == 0) ShownGames.AddRange(ListedGames);
        var isNews = !HasAllPictures;
        HasAllPictures = true;
        TellComplete();
        // OnPause would come too late: it is not called when the program is ended from outside.
        if (isNews) SavePictureDates();

        bool HasIcon(OtherGame game) => readyIcons.Contains(game.IconName);

        bool HasBanner(OtherGame game) => readyBanners.Contains(game.BannerName);
    }

    private void TellComplete()
    {
        Settings.SetText(CompleteKey, Settings.GetText(VersionKey));
        TellGamesReady();
    }

    // ---- Dates of the stored pictures ----

    /// <summary>Once on each device: pictures that were stored before there were dates count as those of the present list.</summary>
    private void NoteMissingDates()
    {
        if (Settings.GetInt(DatesNotedKey) == 1) return;
        AllGames.ForEach(iconDates.NoteIfUnknown);
        AllGames.ForEach(bannerDates.NoteIfUnknown);
        SavePictureDates();
        Settings.SetInt(DatesNotedKey, 1);
    }

    protected override void OnPause(bool paused)
    {
        if (paused && !wasPaused) SavePictureDates();
        wasPaused = paused;
    }

    private void SavePictureDates()
    {
        if (files is null) return;
        var (icons, banners) = (iconDates.Write(), bannerDates.Write());
        BackgroundWork.Run(() => files.WriteText(IconDatesFile, icons) & files.WriteText(BannerDatesFile, banners));
    }

    // ---- Other pictures, which only those ask for who show them ----

    public void DownloadRoundIcon(string iconName) => Fetch(OtherGamesFiles.RoundIcons, "RoundIcon", iconName, FillReadyGames);

    /// <summary>Downloads the wide banners of the shown games. They have no dates: if the list has changed, all of them are fetched again.</summary>
    public IEnumerator<Wait> DownloadWideIcons()
    {
        var isListNew = Settings.GetText(WideVersionKey) != Settings.GetText(VersionKey);
        for (var i = 0; i < ListedGames.Count; i++)
        {
            if (i % 2 == 0) yield return Wait.Seconds(pause);
            var file = WideName(ListedGames[i].IconName);
            var reading = BackgroundWork.Run(() => files!.ReadPicture(OtherGamesFiles.WideIcons, file));
            yield return reading;
            if (reading.Result && !isListNew) NoteWideIcon(file);
            else Fetch(OtherGamesFiles.WideIcons, "LandscapeBanner", file, () => NoteWideIcon(file));
        }
    }

    private void NoteWideIcon(string file)
    {
        readyWideIcons.Add(file);
        if (!ListedGames.TrueForAll(game => readyWideIcons.Contains(WideName(game.IconName)))) return;
        HasWideIcons = true;
        Settings.SetText(WideVersionKey, Settings.GetText(VersionKey));
    }
}
