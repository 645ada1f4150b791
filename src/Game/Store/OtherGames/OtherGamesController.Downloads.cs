using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads the icons and banners of other games that are missing here or have changed. The games are shown once all
/// their pictures are here.
/// </summary>
public sealed partial class OtherGamesController
{
    /// <summary>Files with the dates of the stored icons and banners.</summary>
    private const string IconDatesFile = "SpotAdDateAndTime_Icon.csv",
        BannerDatesFile = "SpotAdDateAndTime_Banner.csv";

    /// <summary>Settings key: 1 once <see cref="NoteMissingDates"/> has done its work.</summary>
    private const string DatesNotedKey = "DateAndTimePatch";

    private readonly OtherGamePictures icons = new(OtherGamesFiles.Icons, "SpotAdIcons", game => game.IconName);

    private readonly OtherGamePictures banners = new(OtherGamesFiles.Banners, "SpotAdBannerGoogle", game =>
        game.BannerName
    );

    private bool wasPaused;

    /// <summary>
    /// Seconds between every two pictures that are fetched, so that nothing else in the game has to wait for them.
    /// </summary>
    private float PauseAfterTwoPictures => isWantedNow ? 0 : 2;

    public IReadOnlyList<string> DownloadedIcons => icons.ReadyFiles;

    // ---- Downloading ----

    private IEnumerator<Wait> DownloadPictures()
    {
        yield return StartRoutine(Download(icons, ListedKidsGames));
        if (!HasEnoughSessions)
            yield break;
        yield return StartRoutine(Download(icons, ListedGames));
        yield return StartRoutine(Download(banners, ListedGames));
        yield return StartRoutine(Download(banners, ListedKidsGames));
    }

    /// <summary>Reads the stored pictures of some games, and fetches those that are missing or out of date.</summary>
    private IEnumerator<Wait> Download(OtherGamePictures pictures, List<OtherGame> games)
    {
        for (var i = 0; i < games.Count; i++)
        {
            var game = games[i];
            var file = pictures.FileOf(game);
            var reading = BackgroundWork.Run(() => files!.ReadPicture(pictures.Folder, file));
            yield return reading;
            var isStored = reading.Result;
            if (isStored && pictures.Dates.IsCurrent(game))
            {
                NoteReady(pictures, game);
                continue;
            }

            if (i % 2 == 0)
                yield return Wait.Seconds(PauseAfterTwoPictures);
            Fetch(pictures.Folder, pictures.CloudFolder, file, () =>
            {
                pictures.Dates.Note(game);
                NoteReady(pictures, game);
            });
        }
    }

    private void NoteReady(OtherGamePictures pictures, OtherGame game)
    {
        pictures.NoteReady(game);
        ShowCompleteLists();
    }

    /// <summary>Nobody asks for these icons at present.</summary>
    public void DownloadRoundIcon(string iconName) =>
        Fetch(OtherGamesFiles.RoundIcons, "RoundIcon", iconName, ShowCompleteLists);

    /// <param name="folder">Where the picture is to be stored.</param>
    /// <param name="cloudFolder">Where it is in the cloud.</param>
    /// <param name="file">Its name in both folders.</param>
    /// <param name="stored">Is called once the picture is stored here, and never for anything but a picture.</param>
    private void Fetch(string folder, string cloudFolder, string file, Action stored) =>
        OtherGameFiles.Fetch(Bucket, cloudFolder, file, content =>
        {
            if (this != null && content is not null)
                StartRoutine(Store(folder, file, content, stored));
        });

    private IEnumerator<Wait> Store(string folder, string file, byte[] content, Action stored)
    {
        var storing = BackgroundWork.Run(() => files!.KeepPicture(folder, file, content));
        yield return storing;
        if (storing.Result)
            stored();
        else
            Log.Warn($"{folder}/{file} of another game is no picture that can be shown");
    }

    // ---- Is everything here? ----

    /// <summary>
    /// Shows the games for kids as soon as they have icons, and all games as soon as they have icons and banners.
    /// </summary>
    private void ShowCompleteLists()
    {
        if (ListedKidsGames.Count > 0 && ListedKidsGames.TrueForAll(icons.IsReady))
            ShowKidsGames();
        List<OtherGame> all = [.. ListedGames, .. ListedKidsGames];
        if (all.Count > 0 && all.TrueForAll(icons.IsReady) && all.TrueForAll(banners.IsReady))
            ShowAllGames();
    }

    private void ShowKidsGames()
    {
        if (KidsGames.Count == 0)
            KidsGames.AddRange(ListedKidsGames);
        HasKidsIcons = true;
        Settings.SetInt(KidsIconsKey, 1);
        TellComplete();
    }

    private void ShowAllGames()
    {
        if (ShownGames.Count == 0)
            ShownGames.AddRange(ListedGames);
        var isFirstTime = !HasAllPictures;
        HasAllPictures = true;
        TellComplete();
        // OnPause would come too late: it is not called when the program is ended from outside.
        if (isFirstTime)
            SavePictureDates();
    }

    private void TellComplete()
    {
        Settings.SetText(CompleteKey, Settings.GetText(VersionKey));
        TellGamesReady();
    }

    // ---- Dates of the stored pictures ----

    private IEnumerator<Wait> ReadPictureDates()
    {
        var readingIconDates = BackgroundWork.Run(() => files!.ReadText(IconDatesFile));
        var readingBannerDates = BackgroundWork.Run(() => files!.ReadText(BannerDatesFile));
        yield return readingIconDates;
        yield return readingBannerDates;
        icons.Dates.Read(readingIconDates.Result);
        banners.Dates.Read(readingBannerDates.Result);
    }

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
        var iconDates = icons.Dates.Write();
        var bannerDates = banners.Dates.Write();
        BackgroundWork.Run(() =>
        {
            var areIconsSaved = files.WriteText(IconDatesFile, iconDates);
            return files.WriteText(BannerDatesFile, bannerDates) && areIconsSaved;
        });
    }
}
