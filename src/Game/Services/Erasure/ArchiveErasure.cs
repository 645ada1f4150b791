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
        List<string> erasedFolders = [];
        List<KnownRows> others = [];
        foreach (var left in hasArchive ? Directory.GetDirectories(archive) : [])
        {
            var isPlayersFolder = ArchiveFolders.IsRealFolder(left) && ArchiveFolders.IsDated(left);
            if (!isPlayersFolder)
                continue;
            // Nobody knows whose a half-filled folder is: it goes, too.
            if (ArchiveFolders.IsIncomplete(left) || mark.Covers(ArchiveFolders.IdOf(left)))
                erasedFolders.Add(left);
            else
                others.Add(ArchiveFolders.RowsOf(left));
        }

        DeleteOrders(folder, others);
        foreach (var erased in erasedFolders)
            FolderSweep.Empty(erased, PlayerFileNames.IsPlayers);
        if (hasArchive)
            FolderSweep.DeleteIfEmpty(archive);
    }

    /// <summary>Deletes all orders but those of other players, and all backups of the list.</summary>
    private static void DeleteOrders(string folder, List<KnownRows> others)
    {
        SafeFile.RetryWhileLocked(() =>
            new PurchaseLedger(folder, Log.Warn).KeepOnly(order => others.Any(one => one.Has(order.Player)))
        );
        FolderSweep.DeleteFiles(folder, name => PlayerFileNames.IsRemnantOf(PurchaseLedger.FileName, name));
    }
}
