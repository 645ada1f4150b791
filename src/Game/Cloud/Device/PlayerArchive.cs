using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the files of players who have left this device to somebody else, until they return. Each has a folder in
/// "left", beside the files of whoever plays now: <see cref="ArchiveOwners"/> says whose it is, and
/// <see cref="ArchivedPlayer"/> reads it.
/// </summary>
internal static class PlayerArchive
{
    internal const string SettingsFile = "settings.json";

    /// <summary>The files that are kept for a player's return, besides their settings.</summary>
    internal static readonly string[] Files =
    [
        ProfileFiles.LevelFileName,
        ProfileFiles.EventLevelFileName,
        ProfileFiles.UserFileName,
        ProfileFiles.PurchaseFileName,
    ];

    /// <summary>
    /// Copies the files of a player who leaves into a folder such as "left/2027-01-02 18-30-00 a1b2", and deletes what
    /// they had left before.
    /// </summary>
    /// <param name="player">Their id.</param>
    /// <returns>False if not everything could be kept. Then nothing has changed.</returns>
    internal static bool ArchiveFiles(string player)
    {
        if (Stage.Current.DataFolder is not { } data)
            return true;
        if (!PlayerFiles.Current.Flush())
            return false;

        var target = Path.Combine(data, ArchiveFolders.Name, ArchiveFolders.MakeName(player));
        try
        {
            // Listed before the new folder is there, which belongs to the same player.
            var incomplete = Array.FindAll(ArchiveFolders.All, ArchiveFolders.IsIncomplete);
            string[] outdated = [.. ArchiveOwners.FoldersOf(player), .. incomplete];
            CopyFiles(data, target);
            // Folders are named by the second: a player who leaves twice in one uses theirs again.
            foreach (var folder in outdated.Where(folder => folder != target))
                Delete(folder);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The files of the account that leaves could not be kept: {e.Message}");
            Delete(target);
            return false;
        }
    }

    private static void CopyFiles(string data, string target)
    {
        Directory.CreateDirectory(target);
        foreach (var file in Files)
        {
            if (File.Exists(Path.Combine(data, file)))
                File.Copy(Path.Combine(data, file), Path.Combine(target, file), overwrite: true);
        }

        // The settings come last, and whole: a folder without them counts as incomplete.
        SafeFile.WriteWithoutBackup(
            Path.Combine(target, SettingsFile),
            File.ReadAllBytes(Path.Combine(data, SettingsFile))
        );
    }

    // ---- Deleting ----

    /// <summary>
    /// Deletes what a player has left, as they play here themselves. This happens when all that changes in this frame
    /// has been written.
    /// </summary>
    internal static void DeleteFilesAtFrameEnd(string player)
    {
        if (Stage.Current.DataFolder is not { } data)
            return;
        foreach (var folder in ArchiveOwners.FoldersOf(player))
            PlayerFiles.Current.DeleteAtFrameEnd(Path.GetRelativePath(data, folder));
    }

    /// <summary>Deletes at once all that a player has left here. Some have left files under several ids.</summary>
    internal static void DeleteFilesNow(KnownRows player)
    {
        foreach (var folder in ArchiveFolders.All.Where(folder => player.Has(ArchiveOwners.IdIn(folder))))
            Delete(folder);
    }

    private static void Delete(string folder)
    {
        try
        {
            SafeFile.RetryWhileLocked(() =>
            {
                if (Directory.Exists(folder))
                    Directory.Delete(folder, recursive: true);
            });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"Old files of an account are left: {e.Message}");
        }
    }
}
