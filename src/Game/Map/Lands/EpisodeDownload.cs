using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Downloads the files of an episode that was published after release.</summary>
internal static class EpisodeDownload
{
    /// <summary>
    /// No file is on its way any more: all have come, or have failed. Tells the path of the last one's folder, as
    /// <see cref="EpisodeFiles.CloudPath"/>.
    /// </summary>
    internal static event Action<string>? OnDownloaded;

    /// <summary>
    /// How many files are on their way, of all episodes: the road adds new episodes in their order, so whoever waits
    /// for one waits for all.
    /// </summary>
    private static int awaitedFiles;

    /// <summary>
    /// Fetches all files of an episode. <see cref="OnDownloaded"/> is raised once, when the last one has
    /// come or failed, or if there are none.
    /// </summary>
    /// <param name="folder">Its folder, such as "pl-episode-54-xmls".</param>
    internal static void Begin(string folder)
    {
        var bucket = CloudDocuments.Bucket(live: "pl-runtime-episode", trial: "pl-runtime-episode-1");
        Online.Ask(
            "look for an episode",
            services => services.ObjectStore.List(bucket, folder + "/"),
            answer =>
            {
                var files = FilesIn(folder, answer.Value ?? []);
                if (answer.IsDone && !files.Exists(IsEpisodeDocument))
                    Log.Warn($"{bucket} has no {EpisodeFiles.EpisodePrefix}*.xml in a folder {folder}");
                DownloadFiles($"{bucket}/{folder}", files);
            }
        );
    }

    /// <summary>Whether a file describes the episode itself; all others are levels.</summary>
    private static bool IsEpisodeDocument(string file) =>
        file.StartsWith(EpisodeFiles.EpisodePrefix, StringComparison.Ordinal);

    /// <summary>The names of the files that lie in a folder, without it.</summary>
    /// <param name="paths">Such as "pl-episode-54-xmls/Level-2121.xml".</param>
    private static List<string> FilesIn(string folder, IEnumerable<string> paths) =>
        paths
            .Select(path => path.Split('/'))
            .Where(parts => parts.Length > 1 && parts[0] == folder && parts[1].Length > 0)
            .Select(parts => parts[1])
            .ToList();

    private static void DownloadFiles(string path, List<string> files)
    {
        // Without files none can come last, but AddedEpisodes waits for the end of the download all the same. If files
        // of another episode are on their way, it hears of the last of those.
        var isNothingAwaited = files.Count == 0 && awaitedFiles == 0;
        if (isNothingAwaited)
            Listeners.Call(OnDownloaded, path);
        foreach (var file in files)
            DownloadFile(path, file);
    }

    /// <summary>
    /// Fetches and stores one file. <see cref="OnDownloaded"/> is raised when the last one on its way has
    /// come or failed.
    /// </summary>
    /// <param name="path">The episode's folder with the bucket before it.</param>
    internal static void DownloadFile(string path, string fileName)
    {
        if (string.IsNullOrEmpty(fileName))
            return;
        awaitedFiles++;
        CloudDocuments.Ask(path, fileName, document =>
        {
            if (document is not null)
                SaveFile(fileName, document);
            awaitedFiles--;
            if (awaitedFiles == 0)
                Listeners.Call(OnDownloaded, path);
        });
    }

    private static void SaveFile(string fileName, XDocument document) =>
        DocumentStorage.SaveInFolder(
            document,
            DataEncryptor.GetStoredName(fileName),
            EpisodeFiles.StoredFolder,
            isEncrypted: true
        );
}
