using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fetches what is missing of new episodes, one episode after the other. While the game runs, each episode is asked for
/// once, and each level that is still missing then once more.
/// </summary>
/// <param name="onEnd">Called when all files that were asked for have come, or have failed.</param>
internal sealed class EpisodeRequests(Action onEnd)
{
    private readonly HashSet<int> requestedEpisodes = [];
    private readonly HashSet<string> requestedLevels = [];

    /// <summary>Files are on their way. Meanwhile nobody asks for those of another episode.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Files of the episode have been asked for since the game was started.</summary>
    public bool HasRequested(int episode) => requestedEpisodes.Contains(episode);

    /// <summary>Fetches the document of an episode, and all its levels.</summary>
    public void FetchAll(int episode)
    {
        if (Internet.IsReachable && requestedEpisodes.Add(episode))
            StartDownload(episode).FetchAll();
    }

    /// <param name="levels">Names of files of the episode's levels.</param>
    public void Fetch(int episode, List<string> levels)
    {
        if (!Internet.IsReachable)
            return;
        var wanted = levels.Where(requestedLevels.Add).ToList();
        if (wanted.Count == 0)
            return;
        requestedEpisodes.Add(episode);
        StartDownload(episode).Fetch(wanted);
    }

    private EpisodeDownload StartDownload(int episode)
    {
        IsRunning = true;
        // If the game ends before all files are here, the next start fetches all of them anew.
        EpisodeFiles.SetComplete(episode, false);
        return new EpisodeDownload(episode, OnDownloadEnded);
    }

    private void OnDownloadEnded()
    {
        IsRunning = false;
        onEnd();
    }
}
