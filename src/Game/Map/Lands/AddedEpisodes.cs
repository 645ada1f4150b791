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
    /// <summary>
    /// The folder of all downloaded episodes below the data folder: <see cref="EpisodeFiles.DiskFolder"/> as it is
    /// stored, once this has started.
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
    /// <see cref="AddPublishedEpisodes"/> counts them.
    /// </summary>
    private int publishedCount;

    private static UserProfile Profile => UserProfile.Instance;

    /// <summary>The episode of a level on the road, if it came after release and can be played.</summary>
    internal static AddedEpisode? Of(int level) => Profile == null ? null : Find(Profile.GetEpisodeNumber(level, ""));

    internal static AddedEpisode? Find(int episode) =>
        episode > Profile.BuiltInEpisodeCount ? Instance.Episodes.Find(one => one.EpisodeNumber == episode) : null;

    /// <summary>An episode as the road has it; null if it has not joined the road yet.</summary>
    private static EpisodeLevels? OnRoad(int episode) => Profile.Episodes.FirstOrDefault(one => one.Number == episode);

    protected override void OnEnable() => CloudGateway.OnEpisodeFileDownloaded += OnEpisodeFileDownloaded;

    protected override void OnDisable() => CloudGateway.OnEpisodeFileDownloaded -= OnEpisodeFileDownloaded;

    protected override void OnStart()
    {
        DirectoryName = DataEncryptor.GetStoredName(EpisodeFiles.DiskFolder);
        StartRoutine(Begin());
    }

    private IEnumerator<Wait> Begin()
    {
        // The player's records are read first.
        while (UserProfile.Instance == null || UserProfile.LastUnlockedLevel == 0)
            yield return Wait.Frame;
        if (UserProfile.TotalLevels < PublishedLevels.Count)
            AddPublishedEpisodes();
    }

    /// <param name="levels">All levels that this version may show by now.</param>
    public void TakeLevelCount(int levels)
    {
        Log.Info("Levels that this version may show: " + levels.ToString(CultureInfo.InvariantCulture));
        if (levels < 1)
            return;
        if (PublishedLevels.Count < levels)
            PublishedLevels.Count = levels;
        if (IsDownloading)
            hasMoreToFetch = true;
        else
            AddPublishedEpisodes();
    }

    /// <summary>Counts the episodes that there should be, and adds those that the road lacks.</summary>
    public void AddPublishedEpisodes()
    {
        if (OnRoad(Profile.BuiltInEpisodeCount) is not { LevelCount: > 0 } lastBuiltIn)
            return;
        // A part of an episode does not count yet.
        var newLevels = PublishedLevels.Count - lastBuiltIn.LastLevel;
        publishedCount = Math.Max(newLevels / lastBuiltIn.LevelCount, 0);
        AddEpisodesAfter(Profile.BuiltInEpisodeCount);
    }

    // ---- One episode after the other ----

    /// <summary>
    /// Adds the episodes that are on disk, up to the first one that is not. That one is fetched, and the others wait
    /// for it.
    /// </summary>
    public void AddEpisodesAfter(int lastEpisode)
    {
        var hasAdded = false;
        for (var episode = lastEpisode + 1; episode <= Profile.BuiltInEpisodeCount + publishedCount; episode++)
        {
            if (HasAdded(episode))
                continue;
            if (!EpisodeFiles.AreComplete(episode) || ReadDocument(episode) is not { } document)
            {
                var folder = EpisodeFiles.CloudFolder(episode);
                FetchOnce(folder, () => CloudGateway.Instance.DownloadEpisode(folder));
                break;
            }

            if (!AddEpisode(document, episode))
                break;
            hasAdded = true;
        }

        if (hasAdded)
            ShowNewLevels();
    }

    private bool HasAdded(int episode) => Episodes.Exists(one => one.EpisodeNumber == episode);

    public void OnEpisodeFileDownloaded(string path, string xmlName)
    {
        var episode = EpisodeFiles.EpisodeIn(path);
        // AddDownloadedEpisode sets it again if it has to fetch more.
        IsDownloading = false;
        if (episode > 0)
        {
            requested.Add(EpisodeFiles.CloudFolder(episode));
            EpisodeFiles.SetComplete(episode, false);
            AddDownloadedEpisode(episode);
        }

        if (IsDownloading || !hasMoreToFetch)
            return;
        hasMoreToFetch = false;
        AddPublishedEpisodes();
    }

    /// <summary>The files of an episode have come: adds it, and goes on with the next one.</summary>
    public void AddDownloadedEpisode(int episode)
    {
        if (HasAdded(episode) || ReadDocument(episode) is not { } document)
            return;
        var isPlayable = AddEpisode(document, episode);
        if (!isPlayable)
            return;
        ShowNewLevels();
        AddEpisodesAfter(episode);
    }

    private static XDocument? ReadDocument(int episode) =>
        UserProfile.ReadStoredLevel(EpisodeFiles.EpisodePrefix + episode.ToString(CultureInfo.InvariantCulture), true);

    /// <param name="name">The folder or file that is fetched.</param>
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
        if (OnRoad(episode - 1) is not { } before)
            return false;
        // The road has room for as many levels in each land.
        if (EpisodeDocument.Read(document, episode, before.LevelCount) is not { } details)
            return false;

        var missing = FindMissingFiles(before.LastLevel + 1, details.TotalLevels);
        foreach (var name in missing)
            FetchOnce(name, () => CloudGateway.Instance.DownloadEpisodeFile(EpisodeFiles.CloudPath(episode), name));
        if (missing.Count > 0)
            return false;

        foreach (var level in EpisodeDocument.HardLevels(document))
            HardLevels.AddToRoad(level);
        AddTips(details.LoadingTips);
        Episodes.RemoveAll(one => one.EpisodeNumber == episode);
        Episodes.Add(details);
        EpisodeFiles.SetComplete(episode, true);
        ExtendRoad(episode);
        return true;
    }

    /// <summary>Names of the files of levels that are not on disk.</summary>
    private List<string> FindMissingFiles(int firstLevel, int levels) =>
        EpisodeFiles
            .OfLevels(firstLevel, levels)
            .Where(name => !DocumentStorage.FileExistsInFolder(DataEncryptor.GetStoredName(name), DirectoryName))
            .ToList();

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
        var added = Episodes.Find(one => one.EpisodeNumber == episode);
        if (OnRoad(episode) is null && OnRoad(episode - 1) is { } before && added is not null)
        {
            var lastLevel = before.LastLevel + added.TotalLevels;
            Profile.AddEpisode(
                new EpisodeLevels
                {
                    Number = episode,
                    LevelCount = added.TotalLevels,
                    LastLevel = lastLevel,
                }
            );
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
            return !isWindowOpenOrDue && !isBusy && map.State is { UnlocksLevel: false, OpensLevelWindow: false };
        }
    }
}
