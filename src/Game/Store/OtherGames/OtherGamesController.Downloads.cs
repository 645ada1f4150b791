using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fetches pictures that are missing or have changed, a few at a time.</summary>
public sealed partial class OtherGamesController
{
    private const string WideVersionKey = "SpotAdLandscapeLastUpdateDate";

    private float pause = 2;

    public List<string> DownloadedIcons { get; } = [];

    public List<string> DownloadedKidsIcons { get; } = [];

    public List<string> DownloadedBanners { get; } = [];

    public List<string> DownloadedRoundIcons { get; } = [];

    public List<string> DownloadedWideIcons { get; } = [];

    public List<GamePictureDate> IconDates { get; private set; } = [];

    public List<GamePictureDate> BannerDates { get; private set; } = [];

    /// <summary>Every shown game has its wide banner here.</summary>
    public bool HasWideIcons { get; private set; }

    private static string Bucket => CloudSession.IsTrialCloud ? "spotaddata" : "spotadlive";

    private static string WideName(string icon) => icon.Replace(".png", ".jpg", StringComparison.Ordinal);

    public IEnumerator<Wait> DownloadIcons(string ids) =>
        Download(ids, OtherGamesFiles.Icons, game => game.IconName, IsIconUpdated, DownloadIcon);

    public IEnumerator<Wait> DownloadBanners(string ids) =>
        Download(ids, OtherGamesFiles.Banners, game => game.BannerName, game => game.PictureDate.Length == 0 || game.PictureDate != TimeOf(BannerDates, game), DownloadBanner);

    private bool IsIconUpdated(OtherGame game)
    {
        var (listed, stored) = (game.PictureDate.Trim(), TimeOf(IconDates, game).Trim());
        return listed.Length == 0 || listed != stored;
    }

    private static string TimeOf(List<GamePictureDate> times, OtherGame game) => times.Find(time => time.GameId == game.GameId)?.Date ?? "";

    /// <summary>Asks for two at once and then waits: nothing else should have to wait for pictures.</summary>
    private IEnumerator<Wait> Download(string ids, string kind, Func<OtherGame, string> fileOf, Func<OtherGame, bool> isUpdated, Action<string, bool> download)
    {
        var list = ids.Split(';');
        for (var i = 0; i < list.Length; i++)
        {
            if (Find(list[i].Trim()) is not { } game) continue;
            var reading = BackgroundWork.Run(() => files!.ReadPicture(kind, fileOf(game)));
            yield return reading;
            var isWanted = isUpdated(game);
            if ((isWanted || !reading.Result) && i % 2 == 0) yield return Wait.Seconds(pause);
            download(fileOf(game), isWanted);
        }
    }

    public void DownloadIcon(string iconName, bool isUpdated)
    {
        if (!isUpdated && GetIcon(iconName) is not null) NoteIcon(iconName);
        else
            Fetch(OtherGamesFiles.Icons, "SpotAdIcons", iconName, () =>
            {
                NoteTime(IconDates, AllGames.Find(game => game.IconName == iconName));
                NoteIcon(iconName);
            });
    }

    public void DownloadBanner(string bannerName, bool isUpdated)
    {
        if (!isUpdated && GetBanner(bannerName) is not null) NoteBanner(bannerName);
        else
            Fetch(OtherGamesFiles.Banners, "SpotAdBannerGoogle", bannerName, () =>
            {
                NoteTime(BannerDates, AllGames.Find(game => game.BannerName == bannerName));
                NoteBanner(bannerName);
            });
    }

    private void NoteIcon(string name)
    {
        AddOnce(DownloadedIcons, name);
        if (AllGames.Exists(game => game.IconName == name && game.IsForKids)) AddOnce(DownloadedKidsIcons, name);
        FillReadyGames();
    }

    private void NoteBanner(string name)
    {
        AddOnce(DownloadedBanners, name);
        FillReadyGames();
    }

    private static void AddOnce(List<string> list, string name)
    {
        if (!list.Contains(name)) list.Add(name);
    }

    private static void NoteTime(List<GamePictureDate> times, OtherGame? game)
    {
        if (game is null) return;
        times.RemoveAll(time => time.GameId == game.GameId);
        times.Add(new GamePictureDate(game.GameId, game.PictureDate));
    }

    /// <summary>What is no picture counts as not fetched.</summary>
    private void Fetch(string kind, string folder, string name, Action kept) =>
        CloudGateway.Instance.FetchOtherGameFile(Bucket, folder, name, (status, content) =>
        {
            if (this == null) return;
            if (status == 0) Log.Warn($"A picture of another game cannot be fetched: {folder}/{name}");
            if (status == 1 && content is not null) StartRoutine(KeepPicture(kind, name, content, kept));
        });

    private IEnumerator<Wait> KeepPicture(string kind, string name, byte[] content, Action kept)
    {
        var keeping = BackgroundWork.Run(() => files!.KeepPicture(kind, name, content));
        yield return keeping;
        if (keeping.Result) kept();
        else Log.Warn($"{kind}/{name} of another game is no picture that can be shown");
    }

    // ---- Round and wide ones ----

    public void DownloadRoundIcon(string iconName) => Fetch(OtherGamesFiles.RoundIcons, "RoundIcon", iconName, () =>
    {
        AddOnce(DownloadedRoundIcons, iconName);
        FillReadyGames();
    });

    /// <summary>For the wide strip: only who shows it asks for them.</summary>
    public IEnumerator<Wait> DownloadWideIcons(string ids)
    {
        var list = ids.Split(';');
        for (var i = 0; i < list.Length; i++)
        {
            if (i % 2 == 0) yield return Wait.Seconds(pause);
            if (Find(list[i].Trim()) is not { } game) continue;
            var reading = BackgroundWork.Run(() => files!.ReadPicture(OtherGamesFiles.WideIcons, WideName(game.IconName)));
            yield return reading;
            DownloadWideIcon(game.IconName);
        }
    }

    public void DownloadWideIcon(string iconName)
    {
        var name = WideName(iconName);
        var isNew = Settings.GetText(WideVersionKey) != Settings.GetText(VersionKey);
        if (!isNew && GetWideIcon(name) is not null) Note();
        else Fetch(OtherGamesFiles.WideIcons, "LandscapeBanner", name, Note);

        void Note()
        {
            AddOnce(DownloadedWideIcons, name);
            FinishWideIcons();
        }
    }

    public void FinishWideIcons()
    {
        var shown = Listed(ShownGameIds);
        if (shown.Count == 0 || !shown.TrueForAll(game => DownloadedWideIcons.Contains(WideName(game.IconName)))) return;
        HasWideIcons = true;
        Settings.SetText(WideVersionKey, Settings.GetText(VersionKey));
    }

    // ---- Is everything here? ----

    private List<OtherGame> Listed(string ids) => [.. ids.Split(';').Distinct().Select(Find).OfType<OtherGame>().Where(game => !IsThisGame(game))];

    public void FillReadyGames()
    {
        var (shown, forKids) = (Listed(ShownGameIds), Listed(KidsGameIds));
        if (forKids.Count > 0 && forKids.TrueForAll(HasIcon))
        {
            Fill(KidsGames, forKids);
            HasKidsIcons = true;
            Settings.SetInt(KidsIconsKey, 1);
            TellComplete();
        }

        if (shown.Count + forKids.Count == 0 || !shown.Concat(forKids).All(game => HasIcon(game) && DownloadedBanners.Contains(game.BannerName))) return;
        Fill(ShownGames, shown);
        var isNews = !HasAllPictures;
        HasAllPictures = true;
        TellComplete();
        // A program that is ended from outside hears of no pause.
        if (isNews) SaveTimes();

        bool HasIcon(OtherGame game) => DownloadedIcons.Contains(game.IconName);

        static void Fill(List<OtherGame> list, List<OtherGame> games)
        {
            if (list.Count == 0) list.AddRange(games);
        }
    }

    private void TellComplete()
    {
        Settings.SetText(CompleteKey, Settings.GetText(VersionKey));
        TellGamesReady();
    }

    // ---- How old the pictures are ----

    /// <summary>Pictures that were here before times were noted count as those of the list.</summary>
    public void AddMissingDates()
    {
        foreach (var times in new[] { IconDates, BannerDates })
            times.AddRange(AllGames.Where(game => !times.Exists(time => time.GameId == game.GameId)).Select(game => new GamePictureDate(game.GameId, game.PictureDate)).ToList());
        SaveTimes();
    }

    private List<GamePictureDate> ReadTimes(string path) =>
    [
        .. (files!.ReadText(path) ?? "").Split(',').Select(entry => entry.Split(';')).Where(parts => parts.Length > 1).Select(parts => new GamePictureDate(parts[0], parts[1])),
    ];

    protected override void OnPause(bool paused)
    {
        if (paused && !wasPaused) SaveTimes();
        wasPaused = paused;
    }

    private void SaveTimes()
    {
        if (files is null) return;
        var (icons, banners) = (Write(IconDates), Write(BannerDates));
        BackgroundWork.Run(() => files.WriteText(IconTimes, icons) & files.WriteText(BannerTimes, banners));

        static string Write(List<GamePictureDate> times) => string.Concat(times.Select(time => $"{time.GameId};{time.Date},"));
    }
}
