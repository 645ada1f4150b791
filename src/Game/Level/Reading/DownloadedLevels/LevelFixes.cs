using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads level files that the makers have mended since this version of the game was released. The cloud has them in
/// numbered folders, such as "Version-13/Level-40.xml". Each new folder also has all files of the older ones.
/// </summary>
internal static class LevelFixes
{
    /// <summary>
    /// Settings key: the number of the last folder of which this device has all files that the player needs. Others who
    /// play here may not have passed as many levels, and need more of them.
    /// </summary>
    internal const string KnownVersionKey = "LastXmlVersion";

    /// <summary>
    /// The number of the last folder whose files this version of the game includes. Older downloads are passed over.
    /// </summary>
    internal static int IncludedVersion { get; set; } = 12;

    /// <summary>Files that are still to be fetched. The known version only rises once there are none left.</summary>
    [PerPlayer]
    private static readonly List<LevelFixFile> PendingFiles = [];

    internal static IReadOnlyList<LevelFixFile> Pending => PendingFiles;

    /// <summary>Looks for folders that are new for this player, and fetches their files.</summary>
    internal static void CheckForUpdates()
    {
        if (!Internet.IsReachable || CloudAccess.DeferUntilSessionOpens(CheckForUpdates))
            return;
        var bucket = CloudDocuments.Bucket("pllevels", "pl-levels-2");
        Online.Send(
            "look for mended levels",
            services => services.ObjectStore.List(bucket, ""),
            answer =>
            {
                if (answer.Value is { } paths)
                    DownloadNewFiles(bucket, paths);
            }
        );
    }

    /// <param name="paths">All files of the bucket.</param>
    private static void DownloadNewFiles(string bucket, IEnumerable<string> paths)
    {
        // This build came with all files that had been mended before it.
        var knownVersion = Math.Max(Settings.GetInt(KnownVersionKey), IncludedVersion);
        var newFiles = paths
            .Where(path => path.Contains("Level", StringComparison.Ordinal))
            .Select(LevelFixFile.Read)
            .OfType<LevelFixFile>()
            .Where(file => file.FolderNumber > knownVersion)
            .ToList();
        PendingFiles.AddRange(newFiles.Except(PendingFiles));
        if (PendingFiles.Count == 0)
            return;

        // It has the files of all older ones, too.
        var newestFolder = PendingFiles.Max(file => file.FolderNumber);
        // Levels that the player has passed will not be played again for the first time.
        PendingFiles.RemoveAll(file => file.Level < UserProfile.LastUnlockedLevel);
        SaveVersionIfComplete(newestFolder);
        // A level that lies in two new folders is pending twice, and fetched as often: each download takes out one
        // entry.
        foreach (var file in PendingFiles.ToArray())
            Download(file.Name, bucket, newestFolder);
    }

    private static void Download(string fileName, string bucket, int newestFolder)
    {
        CloudDocuments.Download(
            FormattableString.Invariant($"{bucket}/{LevelFixFile.FolderPrefix}{newestFolder}"),
            fileName,
            document =>
            {
                if (document is null)
                    return;
                // A later build may have the levels of this folder itself. Then it no longer needs the download.
                var lastReplaced = newestFolder - 1;
                DownloadedLevels.Save(DataEncryptor.GetStoredName(fileName), document, lastReplaced);
                // None if another player has taken over: the file is of use to them, too, but they may need others.
                if (PendingFiles.Find(file => file.Name == fileName) is not { } done)
                    return;
                PendingFiles.Remove(done);
                SaveVersionIfComplete(newestFolder);
            },
            DownloadedLevels.RootName
        );
    }

    /// <summary>After the last file, the device has all that this player needs up to the newest folder.</summary>
    private static void SaveVersionIfComplete(int newestFolder)
    {
        if (PendingFiles.Count == 0)
            Settings.SetInt(KnownVersionKey, newestFolder);
    }
}
