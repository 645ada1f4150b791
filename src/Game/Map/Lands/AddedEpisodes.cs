using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The episodes of the road that were published after release. <see cref="EpisodeArrivals"/> adds them as soon as their
/// files are on this device, and again at every start.
/// <para><see cref="PublishedLevels"/> remembers how many levels there are by now, <see cref="EpisodeDownload"/> brings
/// the files, and <see cref="EpisodeFiles"/> knows their names.</para>
/// </summary>
public sealed class AddedEpisodes : Singleton<AddedEpisodes>
{
    private EpisodeArrivals? arrivals;

    private EpisodeArrivals Arrivals => arrivals ??= new EpisodeArrivals(this);

    /// <summary>The episodes that have joined the road in this session.</summary>
    public List<AddedEpisode> Episodes { get; } = [];

    /// <summary>What the loading picture says before some of their levels.</summary>
    public List<AddedLevelTip> Tips { get; } = [];

    public bool IsDownloading => Arrivals.AreDownloading;

    private static UserProfile Profile => UserProfile.Instance;

    /// <summary>The episode of a level on the road, if it came after release and can be played.</summary>
    internal static AddedEpisode? Of(int level) => Profile == null ? null : Find(Profile.Episodes.NumberOf(level, ""));

    /// <summary>An episode by its number, if it came after release and can be played.</summary>
    internal static AddedEpisode? Find(int episode) =>
        episode > Profile.Episodes.BuiltInCount ? Instance.Episodes.Find(one => one.EpisodeNumber == episode) : null;

    protected override void OnEnable() => EpisodeDownload.OnDownloaded += OnDownloaded;

    protected override void OnDisable() => EpisodeDownload.OnDownloaded -= OnDownloaded;

    protected override void OnStart() => StartRoutine(AddStored());

    private IEnumerator<Wait> AddStored()
    {
        // The player's records are read first.
        while (UserProfile.Instance == null || UserProfile.LastUnlockedLevel == 0)
            yield return Wait.Frame;
        if (UserProfile.TotalLevels < PublishedLevels.Count)
            Arrivals.AddPublished();
    }

    /// <summary>The cloud has told how many levels there are by now.</summary>
    /// <param name="levels">All that this version of the game may show.</param>
    public void TakeLevelCount(int levels)
    {
        Log.Info("Levels that this version may show: " + levels.ToString(CultureInfo.InvariantCulture));
        if (levels < 1)
            return;
        if (PublishedLevels.Count < levels)
            PublishedLevels.Count = levels;
        if (!IsDownloading)
            Arrivals.AddPublished();
    }

    private void OnDownloaded(string path) => Arrivals.OnDownloaded(path);

    /// <summary>
    /// Makes the road longer by an episode, and opens its first level to players who had won all others.
    /// </summary>
    internal void Add(AddedEpisode episode, List<int> hardLevels, int lastLevelBefore)
    {
        foreach (var level in hardLevels)
            HardLevels.AddToRoad(level);
        foreach (var tip in episode.LoadingTips)
            Tips.AddRange(EpisodeDocument.LevelsIn(tip.Levels).Select(level => new AddedLevelTip(tip.TipId, level)));
        Episodes.Add(episode);
        EpisodeFiles.SetComplete(episode.EpisodeNumber, true);

        var isOnRoad = Profile.Episodes.All.Any(one => one.Number == episode.EpisodeNumber);
        if (!isOnRoad)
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
