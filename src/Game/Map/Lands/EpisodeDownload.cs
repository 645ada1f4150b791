using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Downloads the files of an episode that was published after release.</summary>
/// <param name="onEnd">Called once: when the last file has come or has failed, or if there are no files.</param>
internal sealed class EpisodeDownload(int episode, Action onEnd)
{
    /// <summary>How many files are still on their way.</summary>
    private int awaitedFiles;

    /// <summary>Fetches the episode's document and all its levels.</summary>
    internal void FetchAll()
    {
        var folder = EpisodeFiles.CloudFolder(episode);
        Online.Send(
            "look for an episode",
            services => services.ObjectStore.List(EpisodeFiles.Bucket, folder + "/"),
            answer =>
            {
                var files = FilesIn(folder, answer.Value ?? []);
                if (answer.IsDone && !files.Exists(IsEpisodeDocument))
                    Log.Warn($"{EpisodeFiles.Bucket} has no {EpisodeFiles.EpisodePrefix}*.xml in a folder {folder}");
                Fetch(files);
            }
        );
    }

    /// <summary>The names of the files that lie in a folder, without it.</summary>
    /// <param name="paths">Such as "pl-episode-54-xmls/Level-2121.xml".</param>
    private static List<string> FilesIn(string folder, IEnumerable<string> paths) =>
        paths
            .Select(path => path.Split('/'))
            .Where(parts => parts.Length > 1 && parts[0] == folder && parts[1].Length > 0)
            .Select(parts => parts[1])
            .ToList();

    /// <summary>Whether a file describes the episode itself; all others are levels.</summary>
    private static bool IsEpisodeDocument(string file) =>
        file.StartsWith(EpisodeFiles.EpisodePrefix, StringComparison.Ordinal);

    /// <param name="files">Names of files in the episode's folder.</param>
    internal void Fetch(List<string> files)
    {
        awaitedFiles = files.Count;
        if (files.Count == 0)
            onEnd();
        foreach (var file in files)
            CloudDocuments.Download(EpisodeFiles.CloudPath(episode), file, document => OnFileFetched(file, document));
    }

    private void OnFileFetched(string file, XDocument? document)
    {
        if (document is not null)
            DocumentStorage.SaveInFolder(
                document,
                DataEncryptor.GetStoredName(file),
                EpisodeFiles.StoredFolder,
                isEncrypted: true
            );
        awaitedFiles--;
        if (awaitedFiles == 0)
            onEnd();
    }
}
