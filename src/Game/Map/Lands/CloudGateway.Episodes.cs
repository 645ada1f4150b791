using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks the cloud for episodes that were published after release: first how many levels there are by now, and then for
/// the files of new ones.
/// </summary>
public sealed partial class CloudGateway
{
    // ---- How many levels there are ----

    private bool isAskingForLevelCount;

    /// <summary>The cloud has answered, in this session, how many levels there are.</summary>
    public bool HasLookedForNewLevels { get; private set; }

    /// <summary>
    /// Called when the player runs out of levels. Without a network the question waits, for there may be no further win
    /// after which to ask again.
    /// </summary>
    internal void AskForNewEpisodesWhenOnline()
    {
        StopRoutine(nameof(WaitForInternetAndAsk));
        StartRoutine(nameof(WaitForInternetAndAsk));
    }

    public IEnumerator<Wait> WaitForInternetAndAsk()
    {
        while (!Internet.IsReachable)
            yield return Wait.Frame;
        AskForNewEpisodes();
    }

    /// <summary>
    /// Asks only for players who have come to the last episode of this build: others don't need new ones yet.
    /// </summary>
    public void AskForNewEpisodes()
    {
        var profile = UserProfile.Instance;
        if (profile == null || WaitsForUser(AskForNewEpisodes))
            return;
        if (isAskingForLevelCount || !HasReachedLastBuiltInEpisode(profile))
            return;

        isAskingForLevelCount = true;
        FetchLevelCount(BuildInfo.Version, BuildInfo.Platform);
    }

    private static bool HasReachedLastBuiltInEpisode(UserProfile profile)
    {
        var last = profile.Episodes.All.FirstOrDefault(episode => episode.Number == profile.Episodes.BuiltInCount);
        if (last is null)
            return false;
        var lastLevelBeforeIt = last.LastLevel - last.LevelCount;
        return UserProfile.LastUnlockedLevel > lastLevelBeforeIt;
    }

    /// <summary>Asks how many levels this version of the game may show.</summary>
    private void FetchLevelCount(string appVersion, string platform)
    {
        var key = new Row { ["AppVersion"] = appVersion, ["Platform"] = platform };
        Online.Ask(
            "how many levels there are",
            services => services.Tables.Load("PL_EpisodeUpdate", key),
            answer =>
            {
                // The gateway may have been removed meanwhile.
                if (this == null)
                    return;

                isAskingForLevelCount = false;
                // After a request that has failed the next win asks again.
                if (answer.IsDone)
                    HasLookedForNewLevels = true;
                if (answer.Value is { } row)
                    AddedEpisodes.Instance.TakeLevelCount(row.Number("TotalLevels"));
            }
        );
    }

    // ---- The files of an episode ----

    /// <summary>How many files are on their way, of all episodes.</summary>
    private int awaitedEpisodeFiles;

    /// <summary>
    /// Fetches all files of an episode. <see cref="OnEpisodeFileDownloaded"/> is raised once, when the last one has
    /// come or failed, or if there are none.
    /// </summary>
    /// <param name="folder">Its folder, such as "pl-episode-54-xmls".</param>
    public void DownloadEpisode(string folder)
    {
        var bucket = Bucket(live: "pl-runtime-episode", trial: "pl-runtime-episode-1");
        Online.Ask(
            "look for an episode",
            services => services.ObjectStore.List(bucket, folder + "/"),
            answer =>
            {
                if (this == null)
                    return;

                var files = FilesIn(folder, answer.Value ?? []);
                if (answer.IsDone && !files.Exists(IsEpisodeDocument))
                    Log.Warn($"{bucket} has no {EpisodeFiles.EpisodePrefix}*.xml in a folder {folder}");
                DownloadEpisodeFiles($"{bucket}/{folder}", files);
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

    private void DownloadEpisodeFiles(string folder, List<string> files)
    {
        // Without files none can come last, but AddedEpisodes waits for the end of the download all the same. If files
        // of another episode are on their way, it hears of the last of those.
        var isNothingAwaited = files.Count == 0 && awaitedEpisodeFiles == 0;
        if (isNothingAwaited)
            TellEpisodeFile(folder, name: "");
        foreach (var file in files)
            DownloadEpisodeFile(folder, file);
    }

    /// <summary>
    /// Fetches and stores one file. <see cref="OnEpisodeFileDownloaded"/> is raised when the last one on its way has
    /// come or failed.
    /// </summary>
    public void DownloadEpisodeFile(string folder, string fileName)
    {
        if (string.IsNullOrEmpty(fileName))
            return;
        awaitedEpisodeFiles++;
        AskForDocument(folder, fileName, document =>
        {
            if (document is not null)
                SaveEpisodeFile(fileName, document);
            awaitedEpisodeFiles--;
            if (awaitedEpisodeFiles == 0)
                TellEpisodeFile(folder, fileName);
        });
    }

    private static void SaveEpisodeFile(string fileName, XDocument document) =>
        DocumentStorage.SaveInFolder(
            document,
            DataEncryptor.GetStoredName(fileName),
            DataEncryptor.GetStoredName(EpisodeFiles.DiskFolder),
            isEncrypted: true
        );
}
