using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets <see cref="EpisodeDownload"/> fetch what is missing of new episodes. Nothing is asked for twice while the game
/// runs.
/// </summary>
internal sealed class EpisodeRequests
{
    /// <summary>Folders and files that have been asked for.</summary>
    private readonly HashSet<string> requested = [];

    /// <summary>Files are on their way. <see cref="NoteEnd"/> follows when the last one has come.</summary>
    public bool IsRunning { get; private set; }

    public bool HasAskedFor(int episode) => requested.Contains(EpisodeFiles.CloudFolder(episode));

    /// <summary>Fetches the document of an episode, and all its levels.</summary>
    public void FetchAll(int episode)
    {
        var folder = EpisodeFiles.CloudFolder(episode);
        if (MayAskFor(folder))
            EpisodeDownload.Begin(folder);
    }

    /// <param name="files">Names of files of the episode's levels.</param>
    public void Fetch(int episode, List<string> files)
    {
        foreach (var file in files)
            if (MayAskFor(file))
                EpisodeDownload.DownloadFile(EpisodeFiles.CloudPath(episode), file);
    }

    private bool MayAskFor(string folderOrFile)
    {
        if (!Internet.IsReachable || !requested.Add(folderOrFile))
            return false;
        IsRunning = true;
        return true;
    }

    /// <summary>The last file on its way has come, or has failed.</summary>
    /// <param name="path">Where the folder of its episode lies in the cloud.</param>
    public void NoteEnd(string path)
    {
        IsRunning = false;
        var episode = EpisodeFiles.EpisodeIn(path);
        if (episode <= 0)
            return;
        requested.Add(EpisodeFiles.CloudFolder(episode));
        // The end says nothing of files that have failed. EpisodeArrivals looks for missing ones next, and marks the
        // episode as complete if there are none. Otherwise the next start fetches all anew.
        EpisodeFiles.SetComplete(episode, false);
    }
}
