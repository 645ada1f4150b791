using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads level files that the makers have mended since this version of the game was released. In the cloud each
/// version of them has a folder: "Version-13/Level-40.xml". A downloaded file is played in place of the one that came
/// with the game.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Settings key: the last version of which this device has all files that it needs.</summary>
    internal const string KnownVersion = "LastXmlVersion";

    private const string VersionFolder = "Version-";

    /// <summary>The name of the root element of a level.</summary>
    private const string LevelRoot = "Level";

    /// <summary>Files that are still to be fetched. The known version only rises once there are none left.</summary>
    private readonly List<LevelFileVersion> pendingLevelFiles = [];

    internal IReadOnlyList<LevelFileVersion> PendingLevelFiles => pendingLevelFiles;

    /// <summary>Looks for versions that this device doesn't know, and fetches their files.</summary>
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
                if (this == null || answer.Value is not { } names)
                    return;
                // This build came with all files that had been mended before it.
                var known = Math.Max(Settings.GetInt(KnownVersion), Constants.LastLevelFileVersion);
                pendingLevelFiles.AddRange(
                    names
                        .Where(name => name.Contains("Level", StringComparison.Ordinal))
                        .Select(ReadFileVersion)
                        .OfType<LevelFileVersion>()
                        .Where(file => file.FolderNumber > known)
                );
                if (PendingLevelFiles.Count == 0)
                    return;
                // All are fetched from the newest folder: it has every file that has ever been mended.
                var newest = PendingLevelFiles.Max(one => one.FolderNumber);
                foreach (var one in PendingLevelFiles.ToArray())
                    DownloadMendedLevel(one.Name, $"{bucket}/{VersionFolder}", newest);
            }
        );
    }

    /// <summary>Reads "Version-13/Level-40.xml". Null for a file that lies in no folder.</summary>
    private static LevelFileVersion? ReadFileVersion(string path) =>
        path.Split('/') is [var folder, var file, ..]
            ? new LevelFileVersion(folder.Replace(VersionFolder, "", StringComparison.Ordinal).ToIntOrDefault(0), file)
            : null;

    /// <summary>Fetches one file, unless the player has already got beyond its level.</summary>
    /// <param name="folderPrefix">The bucket and the beginning of the folder's name.</param>
    /// <param name="version">The number of the folder.</param>
    public void DownloadMendedLevel(string fileName, string folderPrefix, int version)
    {
        if (LevelOf(fileName) < UserProfile.LastUnlockedLevel)
        {
            Settle(Settings.GetInt("UserLevelVersion", Constants.LastLevelFileVersion));
            return;
        }

        AskForDocument(
            FormattableString.Invariant($"{folderPrefix}{version}"),
            fileName,
            document =>
            {
                if (document is null)
                    return;
                SaveLevelFile(DataEncryptor.GetStoredName(fileName), document, version - 1);
                Settle(version);
            },
            LevelRoot
        );

        // This file is done. The last one of them raises the known version.
        void Settle(int known)
        {
            if (pendingLevelFiles.Find(one => one.Name == fileName) is { } found)
                pendingLevelFiles.Remove(found);
            if (PendingLevelFiles.Count == 0)
                Settings.SetInt(KnownVersion, known);
        }
    }

    /// <summary>Stores a level file, in place of an older one with this name.</summary>
    /// <param name="version">The last version of the game's own levels that it replaces; by default that of this
    /// build.</param>
    public void SaveLevelFile(string storedName, XDocument document, int? version = null)
    {
        DocumentStorage.Save(document, storedName, isEncrypted: true, notesTime: false);
        LevelReader.TryDownloadAgain(storedName, version ?? Constants.LastLevelFileVersion);
    }

    /// <summary>The number of a level by its file: 40 for "Level-40_SPL.xml". 0 if the name has none.</summary>
    private static int LevelOf(string file) =>
        file.Replace(".xml", "", StringComparison.Ordinal).Split('-') is [_, var number, ..]
            ? number.Split('_')[0].ToIntOrDefault(0)
            : 0;
}
