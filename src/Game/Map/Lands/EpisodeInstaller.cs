using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Brings episodes that were published after release to the road, one after the other: fetches the files that are
/// missing, and adds an episode as soon as all of them are on this device.
/// </summary>
internal sealed class EpisodeInstaller
{
    private readonly AddedEpisodes added;
    private readonly EpisodeRequests requests;

    internal EpisodeInstaller(AddedEpisodes added)
    {
        this.added = added;
        requests = new EpisodeRequests(onEnd: AddPublished);
    }

    internal bool IsDownloading => requests.IsRunning;

    private static EpisodeList RoadEpisodes => UserProfile.Instance.Episodes;

    /// <summary>An episode as the road has it; null if it has not joined the road yet.</summary>
    internal static EpisodeLevels? OnRoad(int episode) => RoadEpisodes.All.FirstOrDefault(one => one.Number == episode);

    /// <summary>
    /// Adds all published episodes that are on this device, up to the first one that is not. The missing files of that
    /// one are fetched, after which this is called again. That ends also with a file that cannot be read, as
    /// <see cref="EpisodeRequests"/> does not ask for it again and again.
    /// </summary>
    internal void AddPublished()
    {
        var firstNew = RoadEpisodes.BuiltInCount + 1;
        var lastNew = RoadEpisodes.BuiltInCount + CountPublished();
        var hasAdded = false;
        for (var episode = firstNew; episode <= lastNew; episode++)
        {
            if (AddedEpisodes.Find(episode) is not null)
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
        if (OnRoad(RoadEpisodes.BuiltInCount) is not { LevelCount: > 0 } lastBuiltIn)
            return 0;
        var newLevels = PublishedLevels.Count - lastBuiltIn.LastLevel;
        // All episodes have the same number of levels. One that is not whole yet does not count.
        var wholeEpisodes = newLevels / lastBuiltIn.LevelCount;
        return Math.Max(wholeEpisodes, 0);
    }

    /// <summary>Adds an episode to the road. If files are missing, they are fetched.</summary>
    /// <returns>Whether the episode is on the road now. It is not while files are missing, or if its document cannot be
    /// used.</returns>
    private bool AddOrFetch(int episode)
    {
        if (!IsDownloaded(episode) || ReadDocument(episode) is not { } document)
        {
            requests.FetchAll(episode);
            return false;
        }

        // Each land of the road has room for the same number of levels.
        if (OnRoad(episode - 1) is not { } before)
            return false;
        if (EpisodeDocument.Read(document, episode, levels: before.LevelCount) is not { } details)
            return false;

        var missingLevels = EpisodeFiles.FindMissingLevels(before.LastLevel + 1, details.TotalLevels);
        if (missingLevels.Count > 0)
        {
            requests.Fetch(episode, missingLevels);
            return false;
        }

        EpisodeFiles.SetComplete(episode, true);
        added.Add(details, lastLevelBefore: before.LastLevel);
        return true;
    }

    /// <summary>
    /// Whether the files on disk can be used: all were here before, or they have come in this run. Others may be the
    /// rest of a download that was cut short, and old by now.
    /// </summary>
    private bool IsDownloaded(int episode) => EpisodeFiles.AreComplete(episode) || requests.HasRequested(episode);

    private static XDocument? ReadDocument(int episode)
    {
        var name = EpisodeFiles.EpisodePrefix + episode.ToString(CultureInfo.InvariantCulture);
        return DownloadedLevels.Read(name, fromEpisodes: true);
    }
}
