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
    /// <summary>The episodes that have joined the road in this session.</summary>
    public List<AddedEpisode> Episodes { get; } = [];

    /// <summary>What the loading picture says before some of their levels.</summary>
    public List<AddedLevelTip> Tips { get; } = [];

    private readonly EpisodeRequests requests = new();

    public bool IsDownloading => requests.IsRunning;

    private static UserProfile Profile => UserProfile.Instance;

    /// <summary>The episode of a level on the road, if it came after release and can be played.</summary>
    internal static AddedEpisode? Of(int level) => Profile == null ? null : Find(Profile.Episodes.NumberOf(level, ""));

    /// <summary>An episode by its number, if it came after release and can be played.</summary>
    internal static AddedEpisode? Find(int episode) =>
        episode > Profile.Episodes.BuiltInCount ? Instance.Episodes.Find(one => one.EpisodeNumber == episode) : null;

    /// <summary>An episode as the road has it; null if it has not joined the road yet.</summary>
    private static EpisodeLevels? OnRoad(int episode) =>
        Profile.Episodes.All.FirstOrDefault(one => one.Number == episode);

    protected override void OnEnable() => EpisodeDownload.OnDownloaded += OnEpisodeFileDownloaded;

    protected override void OnDisable() => EpisodeDownload.OnDownloaded -= OnEpisodeFileDownloaded;

    protected override void OnStart() => StartRoutine(Begin());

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
        if (!IsDownloading)
            AddPublishedEpisodes();
    }

    private void OnEpisodeFileDownloaded(string path, string fileName)
    {
        requests.NoteEnd(path);
        AddPublishedEpisodes();
    }

    // ---- One episode after the other ----

    /// <summary>
    /// Adds all published episodes that are on disk, up to the first one that is not. That one is fetched, and the
    /// others wait for it.
    /// </summary>
    private void AddPublishedEpisodes()
    {
        var lastEpisode = Profile.Episodes.BuiltInCount + CountPublished();
        var hasAdded = false;
        for (var episode = Profile.Episodes.BuiltInCount + 1; episode <= lastEpisode; episode++)
        {
            if (Episodes.Exists(one => one.EpisodeNumber == episode))
                continue;
            if (!AddOrFetch(episode))
                break;
            hasAdded = true;
        }

        // If the road is not shown now, it finds the new levels itself when it is shown next.
        var road = MapRoad.Instance;
        if (hasAdded && road != null && road.Object.ActiveInTree)
            road.Object.Require<RoadGrowth>().DrawWhenFree();
    }

    /// <summary>How many whole episodes have been published for this version.</summary>
    private static int CountPublished()
    {
        if (OnRoad(Profile.Episodes.BuiltInCount) is not { LevelCount: > 0 } lastBuiltIn)
            return 0;
        var newLevels = PublishedLevels.Count - lastBuiltIn.LastLevel;
        return Math.Max(newLevels / lastBuiltIn.LevelCount, 0);
    }

    /// <summary>Adds an episode to the road, or asks the cloud for what is missing of it.</summary>
    /// <returns>Whether its levels can be played now.</returns>
    private bool AddOrFetch(int episode)
    {
        // What is on disk otherwise may be the rest of a download that was cut short, and old by now.
        var wasDownloaded = EpisodeFiles.AreComplete(episode) || requests.HasAskedFor(episode);
        if (!wasDownloaded || ReadDocument(episode) is not { } document)
        {
            requests.FetchAll(episode);
            return false;
        }

        if (OnRoad(episode - 1) is not { } before)
            return false;
        // Each land of the road has room for the same number of levels.
        if (EpisodeDocument.Read(document, episode, levels: before.LevelCount) is not { } details)
            return false;

        var missing = EpisodeFiles.FindMissingLevels(before.LastLevel + 1, details.TotalLevels);
        requests.Fetch(episode, missing);
        if (missing.Count > 0)
            return false;

        Add(details, EpisodeDocument.HardLevels(document), lastLevelBefore: before.LastLevel);
        return true;
    }

    private static XDocument? ReadDocument(int episode) =>
        DownloadedLevels.Read(EpisodeFiles.EpisodePrefix + episode.ToString(CultureInfo.InvariantCulture), true);

    /// <summary>
    /// Makes the road longer by an episode, and opens its first level to players who had won all others.
    /// </summary>
    private void Add(AddedEpisode episode, List<int> hardLevels, int lastLevelBefore)
    {
        foreach (var level in hardLevels)
            HardLevels.AddToRoad(level);
        foreach (var tip in episode.LoadingTips)
            Tips.AddRange(EpisodeDocument.LevelsIn(tip.Levels).Select(level => new AddedLevelTip(tip.TipId, level)));
        Episodes.Add(episode);
        EpisodeFiles.SetComplete(episode.EpisodeNumber, true);

        if (OnRoad(episode.EpisodeNumber) is null)
            Profile.Episodes.Add(
                new EpisodeLevels
                {
                    Number = episode.EpisodeNumber,
                    LevelCount = episode.TotalLevels,
                    LastLevel = lastLevelBefore + episode.TotalLevels,
                }
            );
        LaterAdditions.UnlockFirstNewLevel();
        LevelRecords.Load();
    }
}
