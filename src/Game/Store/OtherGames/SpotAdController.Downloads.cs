/*
 * Gets each picture of the other games from the stored files or, if it is missing or out of date,
 * from the network, and works out when enough of them are here to show the games. The routines
 * walk through a list of ids joined by semicolons and hand each file name to a method that either
 * loads the stored picture or calls Fetch. A fetched picture counts only once KeepPicture has
 * stored it. Then its name goes into a list of names, and a check compares that list with the
 * games to be shown. Icons and banners are dated for each game, wide pictures by one version for
 * all.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fetches pictures that are missing or have changed, a few at a time.</summary>
public sealed partial class SpotAdController
{
    private const string WideVersionKey = "SpotAdLandscapeLastUpdateDate";

    private float pause = 2;

    /// <summary>
    /// Names of icons that were loaded or stored. The completeness check reads this list, not the
    /// files.
    /// </summary>
    public List<string> DownloadedIconList { get; } = [];

    public List<string> DownloadedIconList_Child { get; } = [];

    public List<string> DownloadedBannerList { get; } = [];

    public List<string> DownloadedRoundIconList { get; } = [];

    /// <summary>
    /// Holds the names that WideName returns, ending in .jpg, not the icon names of the list.
    /// </summary>
    public List<string> DownloadLandscapeIconList { get; } = [];

    public List<SpotAdUpdateTime> SpotAdUpdateDateAndTime_Icon { get; private set; } = [];

    public List<SpotAdUpdateTime> SpotAdUpdateDateAndTime_Banner { get; private set; } = [];

    /// <summary>Every shown game has its wide banner here.</summary>
    public bool IsSpotAdLandscapeIconAvailable { get; private set; }

    private static string Bucket => IpAddressManager.instance.blockLoggingData ? "spotaddata" : "spotadlive";

    private static string WideName(string icon) => icon.Replace(".png", ".jpg", StringComparison.Ordinal);

    public IEnumerator<Wait> DownloadSpotAdsIcons(string PriorityId) =>
        Download(PriorityId, OtherGamesFiles.Icons, game => game.IconName, IsIconUpdated, DownloadIcon);

    public IEnumerator<Wait> DownloadSpotAdsBanner(string PriorityId) =>
        Download(PriorityId, OtherGamesFiles.Banners, game => game.BannerName, game => game.UpdateDateAndTime.Length == 0 || game.UpdateDateAndTime != TimeOf(SpotAdUpdateDateAndTime_Banner, game), DownloadBanner);

    /// <summary>
    /// A game without a listed time counts as changed. Without that test its "" would equal the ""
    /// that TimeOf returns for a game never noted. Spaces do not matter: "7 " listed and "7" stored
    /// are the same.
    /// </summary>
    private bool IsIconUpdated(SpotAdDetails game)
    {
        var (listed, stored) = (game.UpdateDateAndTime.Trim(), TimeOf(SpotAdUpdateDateAndTime_Icon, game).Trim());
        return listed.Length == 0 || listed != stored;
    }

    private static string TimeOf(List<SpotAdUpdateTime> times, SpotAdDetails game) => times.Find(time => time.GameId == game.GameId)?.UpdateDateAndTime ?? "";

    /// <summary>Asks for two at once and then waits: nothing else should have to wait for pictures.</summary>
    private IEnumerator<Wait> Download(string ids, string kind, Func<SpotAdDetails, string> fileOf, Func<SpotAdDetails, bool> isUpdated, Action<string, bool> download)
    {
        var list = ids.Split(';');
        for (var i = 0; i < list.Length; i++)
        {
            // An unknown id is skipped but keeps its place in the count, so pauses depend on the
            // position in the list, not on the number of requests.
            if (Find(list[i].Trim()) is not { } game) continue;
            var reading = BackgroundWork.Run(() => files!.ReadPicture(kind, fileOf(game)));
            yield return reading;
            var isWanted = isUpdated(game);
            // Four missing pictures: wait 2 seconds, ask for 0 and 1, wait again, ask for 2 and 3.
            // The answers are not awaited. A stored, unchanged picture at an even place causes no
            // pause.
            if ((isWanted || !reading.Result) && i % 2 == 0) yield return Wait.Seconds(pause);
            download(fileOf(game), isWanted);
        }
    }

    public void DownloadIcon(string IconName, bool IsDateAndTimeUpdted)
    {
        if (!IsDateAndTimeUpdted && LoadSpotAdIcon(IconName) is not null) NoteIcon(IconName);
        else
            Fetch(OtherGamesFiles.Icons, "SpotAdIcons", IconName, () =>
            {
                // The time is noted only after the picture is stored, so a failed fetch is tried
                // again at the next call. It comes before NoteIcon, whose check may save the times
                // at once.
                NoteTime(SpotAdUpdateDateAndTime_Icon, SpotAdDataList.Find(game => game.IconName == IconName));
                NoteIcon(IconName);
            });
    }

    public void DownloadBanner(string BannerName, bool IsDateAndTimeUpdated)
    {
        if (!IsDateAndTimeUpdated && LoadSpotAdBanner(BannerName) is not null) NoteBanner(BannerName);
        else
            Fetch(OtherGamesFiles.Banners, "SpotAdBannerGoogle", BannerName, () =>
            {
                NoteTime(SpotAdUpdateDateAndTime_Banner, SpotAdDataList.Find(game => game.BannerName == BannerName));
                NoteBanner(BannerName);
            });
    }

    private void NoteIcon(string name)
    {
        AddOnce(DownloadedIconList, name);
        if (SpotAdDataList.Exists(game => game.IconName == name && game.IsForKids)) AddOnce(DownloadedIconList_Child, name);
        CheckAllIconAndBannerDownloaded();
    }

    private void NoteBanner(string name)
    {
        AddOnce(DownloadedBannerList, name);
        CheckAllIconAndBannerDownloaded();
    }

    private static void AddOnce(List<string> list, string name)
    {
        if (!list.Contains(name)) list.Add(name);
    }

    /// <summary>
    /// Replaces the game's earlier entry, so that TimeOf, which takes the first match, finds the
    /// new time.
    /// </summary>
    private static void NoteTime(List<SpotAdUpdateTime> times, SpotAdDetails? game)
    {
        if (game is null) return;
        times.RemoveAll(time => time.GameId == game.GameId);
        times.Add(new SpotAdUpdateTime(game.GameId, game.UpdateDateAndTime));
    }

    /// <summary>What is no picture counts as not fetched.</summary>
    private void Fetch(string kind, string folder, string name, Action kept) =>
        DataBaseManager.instance.DownSpotAdLoadDataFromS3(Bucket, folder, name, (status, content) =>
        {
            // The answer may come when this component is already gone.
            if (this == null) return;
            if (status == 0) Log.Warn($"A picture of another game cannot be fetched: {folder}/{name}");
            // With any other status, or without content, the name is not noted, and the checks go
            // on treating the picture as missing.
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

    public void DownloadRoundIcon(string IconName) => Fetch(OtherGamesFiles.RoundIcons, "RoundIcon", IconName, () =>
    {
        AddOnce(DownloadedRoundIconList, IconName);
        CheckAllIconAndBannerDownloaded();
    });

    /// <summary>For the wide strip: only who shows it asks for them.</summary>
    public IEnumerator<Wait> DownloadSpotAdsLandscapeIcons(string PriorityId)
    {
        var list = PriorityId.Split(';');
        for (var i = 0; i < list.Length; i++)
        {
            // Waits before every even place, even if the picture is stored or the id unknown.
            if (i % 2 == 0) yield return Wait.Seconds(pause);
            if (Find(list[i].Trim()) is not { } game) continue;
            var reading = BackgroundWork.Run(() => files!.ReadPicture(OtherGamesFiles.WideIcons, WideName(game.IconName)));
            yield return reading;
            DownloadLandscapeIcon(game.IconName);
        }
    }

    public void DownloadLandscapeIcon(string IconName)
    {
        var name = WideName(IconName);
        // While the two versions differ, even stored wide pictures are fetched again. They become
        // equal only when all shown games have theirs, so a run that was cut short starts over.
        var isNew = Settings.GetText(WideVersionKey) != Settings.GetText(VersionKey);
        if (!isNew && LoadSpotAdLandScapeIcon(name) is not null) Note();
        else Fetch(OtherGamesFiles.WideIcons, "LandscapeBanner", name, Note);

        void Note()
        {
            AddOnce(DownloadLandscapeIconList, name);
            CheckAllLandscapeIconDownloade();
        }
    }

    public void CheckAllLandscapeIconDownloade()
    {
        var shown = Listed(PriorityDataParent);
        // TrueForAll is true for an empty list, hence the test of the count.
        if (shown.Count == 0 || !shown.TrueForAll(game => DownloadLandscapeIconList.Contains(WideName(game.IconName)))) return;
        IsSpotAdLandscapeIconAvailable = true;
        Settings.SetText(WideVersionKey, Settings.GetText(VersionKey));
    }

    // ---- Is everything here? ----

    private List<SpotAdDetails> Listed(string ids) => [.. ids.Split(';').Distinct().Select(Find).OfType<SpotAdDetails>().Where(game => !IsThisGame(game))];

    public void CheckAllIconAndBannerDownloaded()
    {
        var (shown, forKids) = (Listed(PriorityDataParent), Listed(PriorityDataChild));
        // Games for kids need only their icons here. With all their icons but one banner missing,
        // they are ready while IsSpotAdAvailable stays as it was.
        if (forKids.Count > 0 && forKids.TrueForAll(HasIcon))
        {
            Fill(ChildGameList, forKids);
            IsKidsIconDownloaded = true;
            Settings.SetInt(KidsIconsKey, 1);
            TellComplete();
        }

        if (shown.Count + forKids.Count == 0 || !shown.Concat(forKids).All(game => HasIcon(game) && DownloadedBannerList.Contains(game.BannerName))) return;
        Fill(ParentGameList, shown);
        // Must be read before the flag is set: the times are saved at the first completion only,
        // though later pictures pass this check again.
        var isNews = !IsSpotAdAvailable;
        IsSpotAdAvailable = true;
        TellComplete();
        // A program that is ended from outside hears of no pause.
        if (isNews) SaveTimes();

        bool HasIcon(SpotAdDetails game) => DownloadedIconList.Contains(game.IconName);

        static void Fill(List<SpotAdDetails> list, List<SpotAdDetails> games)
        {
            // The check runs for every picture, so a filled list is left alone.
            if (list.Count == 0) list.AddRange(games);
        }
    }

    private void TellComplete()
    {
        Settings.SetText(CompleteKey, Settings.GetText(VersionKey));
        ShowButtonCall();
    }

    // ---- How old the pictures are ----

    /// <summary>Pictures that were here before times were noted count as those of the list.</summary>
    public void DateAndTimePatch()
    {
        // Adds only games without a time. Their stored pictures then count as unchanged, while
        // missing ones are still fetched.
        foreach (var times in new[] { SpotAdUpdateDateAndTime_Icon, SpotAdUpdateDateAndTime_Banner })
            times.AddRange(SpotAdDataList.Where(game => !times.Exists(time => time.GameId == game.GameId)).Select(game => new SpotAdUpdateTime(game.GameId, game.UpdateDateAndTime)).ToList());
        SaveTimes();
    }

    /// <summary>
    /// "12;5,13;7," gives two entries. The empty piece after the last comma has no second part and
    /// is dropped, and a missing file gives an empty list.
    /// </summary>
    private List<SpotAdUpdateTime> ReadTimes(string path) =>
    [
        .. (files!.ReadText(path) ?? "").Split(',').Select(entry => entry.Split(';')).Where(parts => parts.Length > 1).Select(parts => new SpotAdUpdateTime(parts[0], parts[1])),
    ];

    protected override void OnPause(bool paused)
    {
        // Saves once for each pause, even if it is reported repeatedly.
        if (paused && !isPauseCalled) SaveTimes();
        isPauseCalled = paused;
    }

    private void SaveTimes()
    {
        if (files is null) return;
        var (icons, banners) = (Write(SpotAdUpdateDateAndTime_Icon), Write(SpotAdUpdateDateAndTime_Banner));
        // The texts are built before the background work starts, as the lists may change
        // meanwhile. The single & writes the banner times even if writing the icon times fails.
        BackgroundWork.Run(() => files.WriteText(IconTimes, icons) & files.WriteText(BannerTimes, banners));

        // ReadTimes splits at these signs, so ids and times must contain neither commas nor
        // semicolons.
        static string Write(List<SpotAdUpdateTime> times) => string.Concat(times.Select(time => $"{time.GameId};{time.UpdateDateAndTime},"));
    }
}
