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
    private const string EpisodeBucket = "pl-runtime-episode";

    private bool isAskingForLevelCount;

    /// <summary>The cloud has answered, in this session, how many levels there are.</summary>
    public bool HasLookedForNewLevels { get; private set; }

    /// <summary>How many files are on their way.</summary>
    private int awaitedEpisodeFiles;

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
        if (profile.Episodes.FirstOrDefault(one => one.Number == profile.BuiltInEpisodeCount) is not { } last)
            return;
        var lastLevelBefore = last.LastLevel - last.LevelCount;
        if (UserProfile.LastUnlockedLevel <= lastLevelBefore || isAskingForLevelCount)
            return;
        isAskingForLevelCount = true;
        FetchLevelCount(profile.AppVersion, profile.Platform);
    }

    public void FetchLevelCount(string appVersion, string platform)
    {
        if (WaitsForUser(() => FetchLevelCount(appVersion, platform)))
            return;
        var key = new Row { ["AppVersion"] = appVersion, ["Platform"] = platform };
        Online.Ask(
            "how many levels there are",
            services => services.Tables.Load("PL_EpisodeUpdate", key),
            answer =>
            {
                if (this == null)
                    return;
                isAskingForLevelCount = false;
                // After a request that has failed the next win asks again.
                HasLookedForNewLevels |= answer.IsDone;
                if (answer.Value is { } row)
                    AddedEpisodes.Instance.TakeLevelCount(row.Number("TotalLevels"));
            }
        );
    }

    /// <summary>Fetches everything of an episode.</summary>
    /// <param name="folder">Its folder, such as "pl-episode-54-xmls".</param>
    public void DownloadEpisode(string folder)
    {
        var bucket = Bucket(EpisodeBucket, "pl-runtime-episode-1");
        Online.Ask(
            "look for an episode",
            services => services.ObjectStore.List(bucket, folder + "/"),
            answer =>
            {
                if (this == null)
                    return;
                var files = FilesIn(folder, answer.Value ?? []);
                var hasDocument = files.Exists(file =>
                    file.StartsWith(EpisodeFiles.EpisodePrefix, StringComparison.Ordinal)
                );
                if (answer.IsDone && !hasDocument)
                    Log.Warn($"{bucket} has no {EpisodeFiles.EpisodePrefix}*.xml in a folder {folder}");
                DownloadEpisodeFiles($"{bucket}/{folder}", files);
            }
        );
    }

    /// <param name="paths">Such as "pl-episode-54-xmls/Level-2121.xml".</param>
    private static List<string> FilesIn(string folder, IEnumerable<string> paths) =>
        paths
            .Select(path => path.Split('/'))
            .Where(parts => parts.Length > 1 && parts[0] == folder && parts[1].Length > 0)
            .Select(parts => parts[1])
            .ToList();

    private void DownloadEpisodeFiles(string folder, List<string> files)
    {
        // AddedEpisodes waits for an answer, also if there is nothing to fetch.
        if (files.Count == 0 && awaitedEpisodeFiles == 0)
            TellEpisodeFile(folder, "");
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
                SaveEpisodeFile(DataEncryptor.GetStoredName(fileName), document);
            if (--awaitedEpisodeFiles == 0)
                TellEpisodeFile(folder, fileName);
        });
    }

    public void SaveEpisodeFile(string storedName, XDocument document) =>
        DocumentStorage.SaveInFolder(document, storedName, DataEncryptor.GetStoredName(EpisodeFiles.DiskFolder), true);
}
