using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads the pictures of other games that are missing here or have changed. The games are shown once all their
/// pictures are here.
/// </summary>
public sealed partial class OtherGamesController
{
    /// <summary>Files with the dates of the stored icons and banners.</summary>
    private const string IconDatesFile = "SpotAdDateAndTime_Icon.csv",
        BannerDatesFile = "SpotAdDateAndTime_Banner.csv";

    /// <summary>Settings key: 1 once <see cref="NoteMissingDates"/> has done its work.</summary>
    private const string DatesNotedKey = "DateAndTimePatch";

    /// <summary>Settings key: the version of the list whose wide banners are all here.</summary>
    private const string WideVersionKey = "SpotAdLandscapeLastUpdateDate";

    private readonly PictureKind icons = new(OtherGamesFiles.Icons, "SpotAdIcons", game => game.IconName);

    private readonly PictureKind banners = new(OtherGamesFiles.Banners, "SpotAdBannerGoogle", game => game.BannerName);

    /// <summary>The games whose wide banners are here.</summary>
    private readonly HashSet<OtherGame> gamesWithWideIcon = [];

    /// <summary>Seconds after every second picture: nothing else in the game should have to wait for them.</summary>
    private float pause = 2;

    private bool wasPaused;

    public IReadOnlyList<string> DownloadedIcons => icons.ReadyFiles;

    /// <summary>Every shown game has its wide banner here.</summary>
    public bool HasWideIcons { get; private set; }

    /// <summary>Each game has one picture of a kind.</summary>
    /// <param name="folder">Where such pictures are stored: one of the folders that <see cref="OtherGamesFiles"/>
    /// names.</param>
    /// <param name="cloudFolder">Where they are in the cloud.</param>
    /// <param name="fileOf">The name of a game's picture in both folders.</param>
    private sealed class PictureKind(string folder, string cloudFolder, Func<OtherGame, string> fileOf)
    {
        internal string Folder => folder;

        internal string CloudFolder => cloudFolder;

        /// <summary>The names of the pictures that are here and up to date.</summary>
        internal List<string> ReadyFiles { get; } = [];

        internal PictureDates Dates { get; } = new();

        internal string FileOf(OtherGame game) => fileOf(game);

        internal bool IsReady(OtherGame game) => ReadyFiles.Contains(fileOf(game));
    }

    private static string WideName(string icon) => icon.Replace(".png", ".jpg", StringComparison.Ordinal);

    // ---- What is downloaded ----

    private IEnumerator<Wait> DownloadPictures()
    {
        yield return StartRoutine(Download(icons, ListedKidsGames));
        if (!HasEnoughSessions)
            yield break;
        yield return StartRoutine(Download(icons, ListedGames));
        yield return StartRoutine(Download(banners, ListedGames));
        yield return StartRoutine(Download(banners, ListedKidsGames));
    }

    private IEnumerator<Wait> Download(PictureKind kind, List<OtherGame> games)
    {
        for (var i = 0; i < games.Count; i++)
        {
            var game = games[i];
            var file = kind.FileOf(game);
            var reading = BackgroundWork.Run(() => files!.ReadPicture(kind.Folder, file));
            yield return reading;
            if (reading.Result && kind.Dates.IsCurrent(game))
            {
                NoteReady(kind, game);
                continue;
            }

            if (i % 2 == 0)
                yield return Wait.Seconds(pause);
            Fetch(kind.Folder, kind.CloudFolder, file, () =>
            {
                kind.Dates.Note(game);
                NoteReady(kind, game);
            });
        }
    }

    private void NoteReady(PictureKind kind, OtherGame game)
    {
        if (!kind.IsReady(game))
            kind.ReadyFiles.Add(kind.FileOf(game));
        FillReadyGames();
    }

    /// <param name="folder">Where the picture is to be stored.</param>
    /// <param name="cloudFolder">Where it is in the cloud.</param>
    /// <param name="file">Its name in both folders.</param>
    /// <param name="kept">Is called once the picture is stored here. Anything but a picture counts as not
    /// fetched.</param>
    private void Fetch(string folder, string cloudFolder, string file, Action kept) =>
        CloudGateway.Instance.FetchOtherGameFile(Bucket, cloudFolder, file, content =>
        {
            if (this != null && content is not null)
                StartRoutine(KeepPicture(folder, file, content, kept));
        });

    private IEnumerator<Wait> KeepPicture(string folder, string file, byte[] content, Action kept)
    {
        var keeping = BackgroundWork.Run(() => files!.KeepPicture(folder, file, content));
        yield return keeping;
        if (keeping.Result)
            kept();
        else
            Log.Warn($"{folder}/{file} of another game is no picture that can be shown");
    }

    // ---- Is everything here? ----

    /// <summary>
    /// Shows the games for kids as soon as they have icons, and all games as soon as they have icons and banners.
    /// </summary>
    private void FillReadyGames()
    {
        if (ListedKidsGames.Count > 0 && ListedKidsGames.TrueForAll(icons.IsReady))
        {
            if (KidsGames.Count == 0)
                KidsGames.AddRange(ListedKidsGames);
            HasKidsIcons = true;
            Settings.SetInt(KidsIconsKey, 1);
            TellComplete();
        }

        List<OtherGame> all = [.. ListedGames, .. ListedKidsGames];
        if (all.Count == 0 || !all.TrueForAll(game => icons.IsReady(game) && banners.IsReady(game)))
            return;
        if (ShownGames.Count == 0)
            ShownGames.AddRange(ListedGames);
        var isNews = !HasAllPictures;
        HasAllPictures = true;
        TellComplete();
        // OnPause would come too late: it is not called when the program is ended from outside.
        if (isNews)
            SavePictureDates();
    }

    private void TellComplete()
    {
        Settings.SetText(CompleteKey, Settings.GetText(VersionKey));
        TellGamesReady();
    }

    // ---- Dates of the stored pictures ----

    /// <summary>
    /// Once on each device: pictures that were stored before there were dates count as those of the present list.
    /// </summary>
    private void NoteMissingDates()
    {
        if (Settings.GetInt(DatesNotedKey) == 1)
            return;
        AllGames.ForEach(icons.Dates.NoteIfUnknown);
        AllGames.ForEach(banners.Dates.NoteIfUnknown);
        SavePictureDates();
        Settings.SetInt(DatesNotedKey, 1);
    }

    protected override void OnPause(bool paused)
    {
        if (paused && !wasPaused)
            SavePictureDates();
        wasPaused = paused;
    }

    private void SavePictureDates()
    {
        if (files is null)
            return;
        var (iconDates, bannerDates) = (icons.Dates.Write(), banners.Dates.Write());
        BackgroundWork.Run(() =>
            files.WriteText(IconDatesFile, iconDates) & files.WriteText(BannerDatesFile, bannerDates)
        );
    }

    // ---- Other pictures, which only those ask for who show them ----

    public void DownloadRoundIcon(string iconName) =>
        Fetch(OtherGamesFiles.RoundIcons, "RoundIcon", iconName, FillReadyGames);

    /// <summary>
    /// Downloads the wide banners of the shown games. They have no dates: if the list has changed, all of them are
    /// fetched again.
    /// </summary>
    public IEnumerator<Wait> DownloadWideIcons()
    {
        var isListNew = Settings.GetText(WideVersionKey) != Settings.GetText(VersionKey);
        for (var i = 0; i < ListedGames.Count; i++)
        {
            if (i % 2 == 0)
                yield return Wait.Seconds(pause);
            var game = ListedGames[i];
            var file = WideName(game.IconName);
            var reading = BackgroundWork.Run(() => files!.ReadPicture(OtherGamesFiles.WideIcons, file));
            yield return reading;
            if (reading.Result && !isListNew)
                NoteWideIcon(game);
            else
                Fetch(OtherGamesFiles.WideIcons, "LandscapeBanner", file, () => NoteWideIcon(game));
        }
    }

    private void NoteWideIcon(OtherGame game)
    {
        gamesWithWideIcon.Add(game);
        if (!ListedGames.TrueForAll(gamesWithWideIcon.Contains))
            return;
        HasWideIcons = true;
        Settings.SetText(WideVersionKey, Settings.GetText(VersionKey));
    }
}
