using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Brings episodes that were published after release to the road, one after the other: fetches the files that are
/// missing, and adds an episode as soon as all of them are on this device.
/// </summary>
internal sealed class EpisodeArrivals(AddedEpisodes added)
{
    private readonly EpisodeRequests requests = new();

    internal bool AreDownloading => requests.IsRunning;

    private static EpisodeList RoadEpisodes => UserProfile.Instance.Episodes;

    /// <summary>An episode as the road has it; null if it has not joined the road yet.</summary>
    private static EpisodeLevels? OnRoad(int episode) => RoadEpisodes.All.FirstOrDefault(one => one.Number == episode);

    /// <summary>The last file on its way has come, or has failed.</summary>
    /// <param name="path">Where the folder of its episode lies in the cloud.</param>
    internal void OnDownloaded(string path)
    {
        requests.NoteEnd(path);
        AddPublished();
    }

    /// <summary>
    /// Adds all published episodes that are on this device, up to the first one that is not. That one is fetched, and
    /// the others wait for it.
    /// </summary>
    internal void AddPublished()
    {
        var lastEpisode = RoadEpisodes.BuiltInCount + CountPublished();
        var hasAdded = false;
        for (var episode = RoadEpisodes.BuiltInCount + 1; episode <= lastEpisode; episode++)
        {
            if (added.Episodes.Exists(one => one.EpisodeNumber == episode))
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

        added.Add(details, EpisodeDocument.HardLevels(document), lastLevelBefore: before.LastLevel);
        return true;
    }

    private static XDocument? ReadDocument(int episode) =>
        DownloadedLevels.Read(
            EpisodeFiles.EpisodePrefix + episode.ToString(CultureInfo.InvariantCulture),
            fromEpisodes: true
        );
}
