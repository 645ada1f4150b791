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
        var erasedFolders = playersFolders.Where(IsErased).ToArray();
        var others = playersFolders.Except(erasedFolders).Select(ArchiveOwners.RowsIn).ToArray();

        DeleteOrders(folder, others);
        foreach (var erased in erasedFolders)
            FolderSweep.Empty(erased, PlayerFileNames.IsPlayers);
        if (hasArchive)
            FolderSweep.DeleteIfEmpty(archive);

        // Nobody knows whose a half-filled folder is: it goes, too.
        bool IsErased(string left) => ArchiveFolders.IsIncomplete(left) || mark.Covers(ArchiveOwners.IdIn(left));
    }

    private static bool IsPlayersFolder(string path) =>
        ArchiveFolders.IsRealFolder(path) && ArchiveFolders.IsDated(path);

    /// <summary>Deletes all orders but those of other players, and all backups of the list.</summary>
    private static void DeleteOrders(string folder, KnownRows[] others)
    {
        SafeFile.RetryWhileLocked(() =>
            new PurchaseLedger(folder, Log.Warn).KeepOnly(order => Array.Exists(others, one => one.Has(order.Player)))
        );
        FolderSweep.DeleteFiles(folder, name => PlayerFileNames.IsRemnantOf(PurchaseLedger.FileName, name));
    }
}
