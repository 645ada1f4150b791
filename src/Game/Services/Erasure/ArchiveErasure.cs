using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Deletes what a player has left on this device when somebody else took it over, and keeps the files and purchases of
/// all others.
/// </summary>
internal static class ArchiveErasure
{
    internal static void Delete(string folder, ErasureMark mark)
    {
        var archive = Path.Combine(folder, ArchiveFolders.Name);
        var hasArchive = ArchiveFolders.IsRealFolder(archive);
        var playersFolders = hasArchive ? Directory.GetDirectories(archive).Where(IsPlayersFolder).ToArray() : [];
        var erasedFolders = playersFolders.Where(left => IsErased(left, mark)).ToArray();
        var remainingPlayers = playersFolders.Except(erasedFolders).Select(ArchiveOwners.RowsIn).ToArray();

        DeleteOrders(folder, remainingPlayers);
        foreach (var erased in erasedFolders)
            FolderSweep.DeleteFilesAndEmptyFolder(erased, PlayerFileNames.IsPlayerFile);
        if (hasArchive)
            FolderSweep.DeleteIfEmpty(archive);
    }

    private static bool IsPlayersFolder(string path) =>
        ArchiveFolders.IsRealFolder(path) && ArchiveFolders.IsDated(path);

    /// <summary>Nobody knows whose a half-filled folder is: it goes, too.</summary>
    private static bool IsErased(string playersFolder, ErasureMark mark) =>
        ArchiveFolders.IsIncomplete(playersFolder) || mark.AppliesTo(ArchiveOwners.IdIn(playersFolder));

    /// <summary>
    /// Deletes the purchases of all but the remaining players, and all backups of their list. Whoever played here last
    /// is the one who is erased, so the remaining players are all in the archive. An order names the row of its player
    /// in the cloud.
    /// </summary>
    private static void DeleteOrders(string folder, KnownRows[] remainingPlayers)
    {
        SafeFile.RetryWhileLocked(() =>
            new PurchaseLedger(folder, Log.Warn).KeepOnly(order =>
                Array.Exists(remainingPlayers, rows => rows.Has(order.Player))
            )
        );
        FolderSweep.DeleteFiles(folder, name => PlayerFileNames.IsRemnantOf(PurchaseLedger.FileName, name));
    }
}
