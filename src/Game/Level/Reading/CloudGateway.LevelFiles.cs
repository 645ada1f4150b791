using System.Text;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Level files that were mended after the release. Each version of them is a folder, "Version-13/Level-40.xml"; what the player can
/// still meet is fetched and goes before the level that came with the game.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>Settings key: the last version whose files are all here.</summary>
    internal const string KnownVersion = "LastXmlVersion";

    private const string VersionFolder = "Version-";

    /// <summary>Files still to be fetched or passed over. The known version only rises once there are none.</summary>
    private readonly List<LevelFileVersion> pendingLevelFiles = [];

    internal IReadOnlyList<LevelFileVersion> PendingLevelFiles => pendingLevelFiles;

    /// <summary>Looks for versions that this device does not know.</summary>
    public void LookForMendedLevels()
    {
        if (!Internet.IsReachable || WaitsForUser(LookForMendedLevels)) return;
        var bucket = Bucket("pllevels", "pl-levels-2");
        Online.Ask("look for mended levels", services => services.ObjectStore.List(bucket, ""), answer =>
        {
            if (this == null || answer.Value is not { } names) return;
            // What was mended before this build came with it.
            var known = Math.Max(Settings.GetInt(KnownVersion), Constants.LastLevelFileVersion);
            foreach (var name in names.Where(name => name.Contains("Level", StringComparison.Ordinal)))
                if (name.Split('/') is [var folder, var file, ..] && folder.Replace(VersionFolder, "", StringComparison.Ordinal).ToIntOrDefault(0) is var version && version > known)
                    pendingLevelFiles.Add(new LevelFileVersion(version, file));
            if (PendingLevelFiles.Count == 0) return;
            // The newest folder holds all that has been mended so far.
            var newest = PendingLevelFiles.Max(one => one.FolderNumber);
            foreach (var one in PendingLevelFiles.ToArray()) DownloadMendedLevel(one.Name, $"{bucket}/{VersionFolder}", newest);
        });
    }

    public void DownloadMendedLevel(string fileName, string folderPrefix, int version)
    {
        if (LevelOf(fileName) < UserProfile.LastUnlockedLevel)
        {
            Settle(Settings.GetInt("UserLevelVersion", Constants.LastLevelFileVersion));
            return;
        }

        AskForDocument(FormattableString.Invariant($"{folderPrefix}{version}"), fileName, document =>
        {
            if (document is null) return;
            SaveLevelFile(DataEncryptor.GetStoredName(fileName), document, version - 1);
            Settle(version);
        }, LevelRoot);

        void Settle(int known)
        {
            if (pendingLevelFiles.Find(one => one.Name == fileName) is { } found) pendingLevelFiles.Remove(found);
            if (PendingLevelFiles.Count == 0) Settings.SetInt(KnownVersion, known);
        }
    }

    /// <summary>Takes the place of a stored file of this name.</summary>
    /// <param name="version">The last version of the game's own levels that it replaces; by default that of this build.</param>
    public void SaveLevelFile(string storedName, XDocument document, int? version = null)
    {
        DocumentStorage.Save(document, storedName, isEncrypted: true, notesTime: false);
        LevelReader.TryDownloadAgain(storedName, version ?? Constants.LastLevelFileVersion);
    }

    // ---- What all downloaded documents share ----

    private const string LevelRoot = "Level";

    /// <summary>Those who make levels try them in a bucket of their own first.</summary>
    private static string Bucket(string live, string trial) => CloudSession.IsTrialCloud ? trial : live;

    /// <summary>40 for "Level-40_SPL.xml"; 0 for what is no level.</summary>
    private static int LevelOf(string file) =>
        file.Replace(".xml", "", StringComparison.Ordinal).Split('-') is [_, var number, ..] ? number.Split('_')[0].ToIntOrDefault(0) : 0;

    /// <summary>Brings a document, read beside the game; none if it is missing or damaged.</summary>
    /// <param name="folder">A bucket, and what lies before the file in it.</param>
    /// <param name="file">The file's own name.</param>
    /// <param name="take">Takes it.</param>
    /// <param name="root">The name of its root; with any other it counts as damaged.</param>
    private void AskForDocument(string folder, string file, Action<XDocument?> take, string? root = null) => Online.Ask("fetch a document", async services =>
    {
        if (await services.ObjectStore.Read(folder, file).ConfigureAwait(false) is not { } bytes) return null;
        using var text = new StreamReader(new MemoryStream(bytes), Encoding.UTF8);
        try
        {
            var document = DocumentStorage.Parse((await text.ReadToEndAsync().ConfigureAwait(false)).Trim());
            return root is null || document.Root!.Name.LocalName == root ? document : throw new XmlException($"<{document.Root.Name.LocalName}> is no {root}");
        }
        catch (XmlException e)
        {
            // Its makers look for it by the name.
            throw new NotDoneException(Outcome.Refused, $"{folder}/{file}: {e.Message}", e);
        }
    }, answer =>
    {
        if (this == null) return;
        // Whoever has uploaded the rest looks for it, too.
        if (answer is { IsDone: true, Value: null }) Log.Warn($"{folder}/{file} is missing");
        else if (answer.Value is null) WriteLog(nameof(AskForDocument), $" {folder}/{file}: {answer.Outcome}");
        take(answer.Value);
    });
}
