using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads level files that the makers have mended since this version of the game was released, and which are played
/// in place of those that came with it. The cloud has them in numbered folders, such as "Version-13/Level-40.xml". Each
/// new folder also has all files of the older ones.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Settings key: the number of the last folder of which this device has all files that it needs.</summary>
    internal const string KnownVersion = "LastXmlVersion";

    private const string FolderPrefix = "Version-";

    /// <summary>The name of the root element of a level.</summary>
    private const string LevelRoot = "Level";

    /// <summary>Files that are still to be fetched. The known version only rises once there are none left.</summary>
    private readonly List<LevelFileVersion> pendingLevelFiles = [];

    internal IReadOnlyList<LevelFileVersion> PendingLevelFiles => pendingLevelFiles;

    /// <summary>Looks for folders that this device doesn't know, and fetches their files.</summary>
    public void LookForMendedLevels()
    {
        if (!Internet.IsReachable || WaitsForUser(LookForMendedLevels))
            return;
        var bucket = Bucket("pllevels", "pl-levels-2");
        Online.Ask(
            "look for mended levels",
            services => services.ObjectStore.List(bucket, ""),
            answer =>
            {
                // The gateway may have been removed while the list was on its way.
                if (this != null && answer.Value is { } paths)
                    FetchNewFiles(bucket, paths);
            }
        );
    }

    /// <param name="paths">All files of the bucket.</param>
    private void FetchNewFiles(string bucket, IEnumerable<string> paths)
    {
        // This build came with all files that had been mended before it.
        var known = Math.Max(Settings.GetInt(KnownVersion), Constants.LastLevelFileVersion);
        var newFiles = paths
            .Where(path => path.Contains("Level", StringComparison.Ordinal))
            .Select(ReadFileVersion)
            .OfType<LevelFileVersion>()
            .Where(file => file.FolderNumber > known);
        pendingLevelFiles.AddRange(newFiles);
        if (pendingLevelFiles.Count == 0)
            return;

        var newestFolder = pendingLevelFiles.Max(file => file.FolderNumber);
        foreach (var file in pendingLevelFiles.ToArray())
        {
            var hasPassedLevel = LevelOf(file.Name) < UserProfile.LastUnlockedLevel;
            if (hasPassedLevel)
                SkipMendedLevel(file.Name);
            else
                DownloadMendedLevel(file.Name, bucket, newestFolder);
        }
    }

    /// <summary>Reads "Version-13/Level-40.xml". Null for a file that lies in no folder.</summary>
    private static LevelFileVersion? ReadFileVersion(string path) =>
        path.Split('/') is [var folder, var file, ..]
            ? new LevelFileVersion(folder.Replace(FolderPrefix, "", StringComparison.Ordinal).ToIntOrDefault(0), file)
            : null;

    private void DownloadMendedLevel(string fileName, string bucket, int folderNumber)
    {
        AskForDocument(
            FormattableString.Invariant($"{bucket}/{FolderPrefix}{folderNumber}"),
            fileName,
            document =>
            {
                if (document is null)
                    return;
                // A later build that has the levels of this folder itself no longer needs the download.
                SaveLevelFile(DataEncryptor.GetStoredName(fileName), document, lastReplaced: folderNumber - 1);
                StopWaitingFor(fileName, knownVersion: folderNumber);
            },
            LevelRoot
        );
    }

    /// <summary>The player has got beyond this level, so the file is not needed.</summary>
    private void SkipMendedLevel(string fileName)
    {
        // Nothing in this edition sets the key. Devices may have it from an earlier one.
        var versionOfEarlierEdition = Settings.GetInt("UserLevelVersion", Constants.LastLevelFileVersion);
        StopWaitingFor(fileName, versionOfEarlierEdition);
    }

    /// <summary>Notes that a file is done.</summary>
    /// <param name="knownVersion">Becomes the known version if no other file is awaited.</param>
    private void StopWaitingFor(string fileName, int knownVersion)
    {
        if (pendingLevelFiles.Find(file => file.Name == fileName) is { } found)
            pendingLevelFiles.Remove(found);
        if (pendingLevelFiles.Count == 0)
            Settings.SetInt(KnownVersion, knownVersion);
    }

    /// <summary>Stores a level file, in place of an older one with this name.</summary>
    /// <param name="lastReplaced">The last <see cref="Constants.LastLevelFileVersion"/> whose own levels are older than
    /// this file; by default that of this build.</param>
    public void SaveLevelFile(string storedName, XDocument document, int? lastReplaced = null)
    {
        DocumentStorage.Save(document, storedName, isEncrypted: true, notesTime: false);
        LevelReader.TryDownloadAgain(storedName, lastReplaced ?? Constants.LastLevelFileVersion);
    }

    /// <summary>The number of a level by its file: 40 for "Level-40_SPL.xml". 0 if the name has none.</summary>
    private static int LevelOf(string file) =>
        file.Replace(".xml", "", StringComparison.Ordinal).Split('-') is [_, var number, ..]
            ? number.Split('_')[0].ToIntOrDefault(0)
            : 0;
}
