using System.Text.RegularExpressions;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Deletes everything that belongs to a player from this device. First it only writes a mark and ends the program; the
/// next start deletes before it reads anything. So nothing that is still in memory can be saved again, and the mark
/// stays until all is gone.
/// </summary>
public static partial class PlayerErasure
{
    /// <summary>Ends the program and starts it again; set by a program that can.</summary>
    public static Action? StartAgain;

    /// <summary>
    /// Folders with pictures of other games, the deepest first. The player may have put banners of their own beside
    /// ours: those stay.
    /// </summary>
    private static readonly (string Folder, Func<string, bool> IsOurs)[] OtherGamesFolders =
    [
        .. OtherGamesFiles.Kinds.Select(kind => (Path.Combine(OtherGamesFiles.Folder, kind), AnyFile)),
        (OtherGamesFiles.Folder, AnyFile),
        (GamePictureFolder.Name, GamePictureFolder.IsBuiltIn),
    ];

    private static Func<string, bool> AnyFile => static _ => true;

    public static void Begin()
    {
        if (Stage.Current.DataFolder is { } folder)
        {
            try
            {
                ErasureMark.Write(folder, KnownRows.Current);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"The player's data cannot be erased now: {e.Message}");
                return;
            }
        }

        StartAgain?.Invoke();
    }

    /// <summary>
    /// To be called at every start, before anything reads the folder. False if something could not be deleted; the next
    /// start tries again.
    /// </summary>
    public static bool Finish(string folder)
    {
        if (!ErasureMark.IsIn(folder))
            return true;
        try
        {
            var mark = ErasureMark.Read(folder);
            FolderSweep.DeleteFiles(folder, PlayerFileNames.IsPlayers);
            DeleteArchived(folder, mark);
            DeleteShared(folder);
            DeleteOtherGames(folder);
            // Last: as long as the mark is there, the next start deletes again.
            ErasureMark.Delete(folder);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The player's data could not be erased: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// Deletes what the player has left here when somebody else took over the device, and keeps the files and purchases
    /// of all others.
    /// </summary>
    private static void DeleteArchived(string folder, ErasureMark mark)
    {
        var archive = Path.Combine(folder, ArchiveFolders.Name);
        var hasArchive = ArchiveFolders.IsRealFolder(archive);
        List<string> erasedFolders = [];
        List<KnownRows> others = [];
        foreach (var left in hasArchive ? Directory.GetDirectories(archive) : [])
        {
            var isPlayers = ArchiveFolders.IsRealFolder(left) && ArchiveFolders.IsDated(left);
            if (!isPlayers)
                continue;
            // Nobody knows whose a half-filled folder is: it goes, too.
            if (ArchiveFolders.IsHalf(left) || mark.Covers(ArchiveFolders.IdOf(left)))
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
            new PurchaseLedger(folder, Log.Warn).Keep(order => others.Any(one => one.Has(order.Player)))
        );
        FolderSweep.DeleteFiles(folder, name => PlayerFileNames.IsRemnantOf(PurchaseLedger.FileName, name));
    }

    /// <summary>Deletes texts and pictures that the player has shared with other programs.</summary>
    private static void DeleteShared(string folder)
    {
        var outbox = Path.Combine(folder, ShareWindow.Outbox);
        if (ArchiveFolders.IsRealFolder(outbox))
            FolderSweep.Empty(outbox, SharedName().IsMatch);
    }

    private static void DeleteOtherGames(string folder)
    {
        foreach (var (pictures, isOurs) in OtherGamesFolders)
        {
            var path = Path.Combine(folder, pictures);
            if (ArchiveFolders.IsRealFolder(path))
                FolderSweep.Empty(path, isOurs);
        }
    }

    [GeneratedRegex(@"^\d{4}-\d\d-\d\d \d\d-\d\d-\d\d\.(txt|svg)$")]
    private static partial Regex SharedName();
}
