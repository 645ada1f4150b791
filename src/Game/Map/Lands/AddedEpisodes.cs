using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The episodes that were published after release, and are on the road now. <see cref="EpisodeInstaller"/> brings them,
/// as soon as their files are on this device and again at every start.
/// </summary>
public sealed class AddedEpisodes : Singleton<AddedEpisodes>
{
    private EpisodeInstaller? installer;

    private EpisodeInstaller Installer => installer ??= new EpisodeInstaller(this);

    public List<AddedEpisode> Episodes { get; } = [];

    /// <summary>What the loading picture says before some of their levels.</summary>
    public List<AddedLevelTip> Tips { get; } = [];

    public bool IsDownloading => Installer.IsDownloading;

    // ---- Finding them ----

    /// <summary>The episode of a level on the road; null if it came with the game.</summary>
    internal static AddedEpisode? Of(int level) =>
        UserProfile.Instance == null ? null : Find(UserProfile.Instance.Episodes.NumberOf(level));

    /// <returns>Null if the episode came with the game, or is not on the road yet.</returns>
    internal static AddedEpisode? Find(int episode) =>
        HasInstance ? Instance.Episodes.Find(one => one.EpisodeNumber == episode) : null;

    // ---- Adding them ----

    protected override void OnStart() => StartRoutine(AddStored());

    private IEnumerator<Wait> AddStored()
    {
        // The player's records are read first.
        while (UserProfile.Instance == null || UserProfile.LastUnlockedLevel == 0)
            yield return Wait.Frame;
        if (UserProfile.TotalLevels < PublishedLevels.Count)
            Installer.AddPublished();
    }

    /// <summary>The cloud has told how many levels there are by now.</summary>
    /// <param name="levels">All that this version of the game may show. A lower number than before takes none
    /// away.</param>
    public void UpdateLevelCount(int levels)
    {
        Log.Info("Levels that this version may show: " + levels.ToString(CultureInfo.InvariantCulture));
        if (levels < 1)
            return;
        if (PublishedLevels.Count < levels)
            PublishedLevels.Count = levels;
        if (!IsDownloading)
            Installer.AddPublished();
    }

    /// <summary>
    /// Makes the road longer by an episode, and opens its first level to players who had won all others.
    /// </summary>
    internal void Add(AddedEpisode episode, int lastLevelBefore)
    {
        Episodes.Add(episode);
        foreach (var tip in episode.LoadingTips)
            Tips.AddRange(EpisodeDocument.LevelsIn(tip.Levels).Select(level => new AddedLevelTip(tip.TipId, level)));
        episode.HardLevels.ForEach(HardLevels.AddToRoad);

        // What follows goes by the number of levels on the road, so these come first.
        AddToRoad(episode, lastLevelBefore);
        LaterAdditions.UnlockFirstNewLevel();
        // So the player's newest level may be one of those that have come.
        LevelRecords.Load();
    }

    private static void AddToRoad(AddedEpisode episode, int lastLevelBefore)
    {
        if (EpisodeInstaller.OnRoad(episode.EpisodeNumber) is not null)
            return;
        UserProfile.Instance.Episodes.Add(
            new EpisodeLevels
            {
                Number = episode.EpisodeNumber,
                LevelCount = episode.TotalLevels,
                LastLevel = lastLevelBefore + episode.TotalLevels,
            }
        );
    }
}
