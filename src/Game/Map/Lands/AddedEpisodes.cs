using System.Globalization;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Adds episodes to the road that were published after release. The cloud tells how many levels there are by now. The
/// files of each new episode are fetched once; as soon as all of them are on disk, its forty levels join the road, one
/// episode after the other. Episodes that are on disk join again at every start.
/// </summary>
public sealed class AddedEpisodes : Singleton<AddedEpisodes>
{
    internal const string EpisodeFilePrefix = "Episode-";

    /// <summary>The folder of all downloaded episodes, before its name is enciphered.</summary>
    internal const string FolderName = "Episodelevels";

    private const string LevelFilePrefix = "Level-";

    /// <summary>
    /// The folder of all downloaded episodes below the data folder: <see cref="FolderName"/> as it is stored, once this
    /// has started.
    /// </summary>
    public string DirectoryName { get; private set; } = "EpisodeLevels";

    /// <summary>Those that have joined the road in this session.</summary>
    public List<AddedEpisode> Episodes { get; } = [];

    /// <summary>What the loading picture says before some of their levels.</summary>
    public List<AddedLevelTip> Tips { get; } = [];

    /// <summary>Files are on their way.</summary>
    public bool IsDownloading { get; private set; }

    /// <summary>
    /// While files were on their way, the cloud has told of more levels. They are looked for when the last file has
    /// come.
    /// </summary>
    private bool hasMoreToFetch;

    /// <summary>Folders and files that have been asked for since the game began: nothing is asked for twice.</summary>
    private readonly HashSet<string> requested = [];

    /// <summary>
    /// How many episodes have been published for this version, whether they have been fetched or not.
    /// </summary>
    private int addedCount;

    private static UserProfile Profile => UserProfile.Instance;

    /// <summary>The episode of a level on the road, if it came after release and can be played.</summary>
    internal static AddedEpisode? Of(int level) => Profile == null ? null : Find(Profile.GetEpisodeNumber(level, ""));

    internal static AddedEpisode? Find(int episode) =>
        episode > Profile.BuiltInEpisodeCount ? Instance.Episodes.Find(one => one.EpisodeNumber == episode) : null;

    private static string CountKey(string version) => "LevelUpdateForVersion_" + version;

    /// <summary>All levels that this version may show by now.</summary>
    internal static int KnownLevels
    {
        get => Settings.GetInt(CountKey(Profile.AppVersion));
        private set => Settings.SetInt(CountKey(Profile.AppVersion), value);
    }

    /// <summary>Settings key: 1 once all files of an episode have been on disk.</summary>
    private static string DoneKey(int episode) => $"RuntimeEpisode_{episode}_xmlDownloaded";

    private static string Folder(int episode) => $"pl-episode-{episode}-xmls";

    /// <summary>Where the files of an added episode lie in the cloud.</summary>
    internal static string BucketOf(int episode) => "pl-runtime-episode/" + Folder(episode);

    private static EpisodeLevels? Row(int episode) =>
        Profile.Episodes.FirstOrDefault(one => one._episodeNumber == episode);

    protected override void OnEnable() => CloudGateway.OnEpisodeFileDownloaded += OnEpisodeFileDownloaded;

    protected override void OnDisable() => CloudGateway.OnEpisodeFileDownloaded -= OnEpisodeFileDownloaded;

    protected override void OnStart()
    {
        DirectoryName = DataEncryptor.GetStoredName(FolderName);
        StartRoutine(Begin());
    }

    private IEnumerator<Wait> Begin()
    {
        // The player's records are read first.
        while (UserProfile.Instance == null || UserProfile.LastUnlockedLevel == 0)
            yield return Wait.Frame;
        AddKnownEpisodes();
    }

    public void AddKnownEpisodes()
    {
        if (UserProfile.TotalLevels < KnownLevels)
            LoadAddedEpisodes();
    }

    // ---- How many there are ----

    /// <summary>
    /// Lets a new version of the game keep the episodes of the old one. There may be no network to ask how many levels
    /// the new one may show.
    /// </summary>
    /// <param name="version">The one that ran last.</param>
    internal static void KeepLevelCountOf(string version)
    {
        if (KnownLevels == 0 && GameVersion.IsOlder(version, Profile.AppVersion))
            KnownLevels = Settings.GetInt(CountKey(version));
    }

    /// <param name="levels">All levels that this version may show by now.</param>
    public void TakeLevelCount(int levels)
    {
        Log.Info("Levels that this version may show: " + levels.ToString(CultureInfo.InvariantCulture));
        if (levels < 1)
            return;
        if (KnownLevels < levels)
            KnownLevels = levels;
        if (IsDownloading)
            hasMoreToFetch = true;
        else
            LoadAddedEpisodes();
    }

    public void LoadAddedEpisodes()
    {
        // A part of an episode does not count yet.
        if (Row(Profile.BuiltInEpisodeCount) is not { _totalLevelsInEpisode: > 0 } last)
            return;
        addedCount = Math.Max((KnownLevels - last._lastLevelNumber) / last._totalLevelsInEpisode, 0);
        LoadEpisodesAfter(Profile.BuiltInEpisodeCount);
    }

    // ---- One episode after the other ----

    /// <summary>Takes in what is on disk, up to the first episode that has to be waited for.</summary>
    public void LoadEpisodesAfter(int lastEpisode)
    {
        var registered = false;
        for (var episode = lastEpisode + 1; episode <= Profile.BuiltInEpisodeCount + addedCount; episode++)
        {
            if (Episodes.Exists(one => one.EpisodeNumber == episode))
                continue;
            if (Settings.GetInt(DoneKey(episode)) == 0 || ReadDocument(episode) is not { } document)
            {
                FetchOnce(Folder(episode), () => CloudGateway.Instance.DownloadEpisode(Folder(episode)));
                break;
            }

            if (!AddEpisode(document, episode))
                break;
            registered = true;
        }

        if (registered)
            ShowNewLevels();
    }

    public void OnEpisodeFileDownloaded(string path, string xmlName)
    {
        var episode = EpisodeIn(path);
        // AddDownloadedEpisode sets it again if it has to fetch more.
        IsDownloading = false;
        if (episode > 0)
        {
            requested.Add(Folder(episode));
            Settings.SetInt(DoneKey(episode), 0);
            AddDownloadedEpisode(episode);
        }

        if (IsDownloading || !hasMoreToFetch)
            return;
        hasMoreToFetch = false;
        LoadAddedEpisodes();
    }

    /// <param name="path">Such as "pl-runtime-episode/pl-episode-54-xmls"; without a number in that place there is no
    /// episode, 0.</param>
    private static int EpisodeIn(string path)
    {
        var words = path.Split('/') is [_, var folder, ..] ? folder.Split('-') : [];
        return words.Length > 2 ? words[2].ToIntOrDefault(0) : 0;
    }

    public void AddDownloadedEpisode(int episode)
    {
        if (Episodes.Exists(one => one.EpisodeNumber == episode))
            return;
        if (ReadDocument(episode) is not { } document)
            return;
        var isPlayable = AddEpisode(document, episode);
        if (!isPlayable)
            return;
        ShowNewLevels();
        LoadEpisodesAfter(episode);
    }

    private static XDocument? ReadDocument(int episode) =>
        UserProfile.ReadStoredLevel(EpisodeFilePrefix + episode.ToString(CultureInfo.InvariantCulture), true);

    private void FetchOnce(string name, Action fetch)
    {
        if (!Internet.IsReachable || !requested.Add(name))
            return;
        IsDownloading = true;
        fetch();
    }

    // ---- Taking one in ----

    /// <returns>Whether its levels can be played now.</returns>
    public bool AddEpisode(XDocument document, int episode)
    {
        if (Row(episode - 1) is not { } before)
            return false;
        // The road has room for as many levels in each land.
        if (EpisodeDocument.Read(document, episode, before._totalLevelsInEpisode) is not { } details)
            return false;
        var missing = FindMissingLevels(episode, details.TotalLevels);
        foreach (var name in missing)
            FetchOnce(name, () => CloudGateway.Instance.DownloadEpisodeFile(BucketOf(episode), name));
        if (missing.Count > 0)
            return false;
        foreach (var level in EpisodeDocument.HardLevels(document))
            HardLevels.AddToRoad(level);
        AddTips(details.LoadingTips);
        Episodes.RemoveAll(one => one.EpisodeNumber == episode);
        Episodes.Add(details);
        Settings.SetInt(DoneKey(episode), 1);
        ExtendRoad(episode);
        return true;
    }

    /// <summary>Names of the files of an episode's levels that are not on disk.</summary>
    private List<string> FindMissingLevels(int episode, int levels)
    {
        var first = Row(episode - 1)!._lastLevelNumber + 1;
        return Enumerable
            .Range(first, levels)
            .Select(level => $"{LevelFilePrefix}{level}.xml")
            .Where(name => !DocumentStorage.FileExistsInFolder(DataEncryptor.GetStoredName(name), DirectoryName))
            .ToList();
    }

    public void AddTips(List<AddedEpisode.LoadingTip> tips)
    {
        foreach (var tip in tips)
            Tips.AddRange(EpisodeDocument.Levels(tip.Levels).Select(level => new AddedLevelTip(tip.TipId, level)));
    }

    /// <summary>
    /// Makes the road longer by an episode, unless it has it already, and opens its first level to players who had won
    /// all others.
    /// </summary>
    public void ExtendRoad(int episode)
    {
        if (
            Row(episode) is null
            && Row(episode - 1) is { } before
            && Episodes.Find(one => one.EpisodeNumber == episode) is { } added
        )
        {
            var last = before._lastLevelNumber + added.TotalLevels;
            Profile.AddEpisode(new EpisodeLevels(episode, added.TotalLevels, last));
        }

        Profile.UnlockFirstNewLevel();
        Profile.LoadLevelRecords();
    }

    private void ShowNewLevels()
    {
        StopRoutine(nameof(DrawNewLevelsOnFreeMap));
        StartRoutine(nameof(DrawNewLevelsOnFreeMap));
    }

    /// <summary>
    /// Waits until nothing else happens on the map, and then draws the road with its new levels. If the road is shown
    /// anew before, it finds them itself.
    /// </summary>
    public IEnumerator<Wait> DrawNewLevelsOnFreeMap()
    {
        while (!IsMapFree)
            yield return Wait.Frame;
        MapRoad.Instance!.AddNewEpisodes();
    }

    private static bool IsMapFree
    {
        get
        {
            var (map, road) = (MapController.Instance, MapRoad.Instance);
            if (map == null || road == null || !road.Object.ActiveInTree)
                return false;
            var isWindowOpenOrDue = !MapController.IsMapOnTop || MapController.Entries.Count > 0;
            var isBusy = Introduction.IsOnMap || map.IsReturning;
            return !isWindowOpenOrDue && !isBusy && map.State is { UnlocksLevel: false, OpensBoostScreen: false };
        }
    }
}
