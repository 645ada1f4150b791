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
    /// <summary>
    /// This file holds all ids of the player, as the settings that know them go first. Files of players who have left
    /// this device stay, unless they have one of these ids. An empty mark deletes them all.
    /// </summary>
    private const string Mark = "erase-all";

    /// <summary>Ends the program and starts it again; set by a program that can.</summary>
    public static Action? StartAgain;

    /// <summary>All that the game writes for a player. Other files in the folder stay.</summary>
    internal static readonly string[] Files =
    [
        "saving.txt", "settings.json", FolderIdentity.FileName,
        UserProfile.LevelFileName, UserProfile.EventLevelFileName,
        UserProfile.UserFileName, UserProfile.PurchaseFileName, UserProfile.OtherGamesFileName,
        FriendRequestLog.FileName, FriendsDesk.FileName,
        RemoteConfig.CacheName, AttemptHistory.FileName,
        EventLog.FileName, EventLog.OlderName,
        LogFile.Name, LogFile.OlderName,
    ];

    /// <summary>
    /// Folders with pictures of other games, the deepest first. The player may have put banners of their own beside
    /// ours: those stay.
    /// </summary>
    private static readonly (string Folder, Func<string, bool> IsOurs)[] OtherGamesFolders =
    [
        .. OtherGamesFiles.Kinds.Select(kind => (Path.Combine(OtherGamesFiles.Folder, kind), AnyFile)),
        (OtherGamesFiles.Folder, AnyFile),
        (GamePictureFolder.Name, GamePictureFolder.IsOwn),
    ];

    private static Func<string, bool> AnyFile => static _ => true;

    public static void Begin()
    {
        if (Stage.Current.DataFolder is { } folder)
        {
            try
            {
                var player = KnownRows.Current;
                PrivateFiles.Write(
                    Path.Combine(folder, Mark),
                    player.PlayerId.Length > 0 ? string.Join(' ', player.All) : ""
                );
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
        var mark = Path.Combine(folder, Mark);
        if (!File.Exists(mark))
            return true;
        try
        {
            var ids = File.ReadAllText(mark).Split(' ');
            Delete(folder, IsPlayerFile);
            DeleteArchived(folder, ids);
            DeleteShared(folder);
            DeleteOtherGames(folder);
            // Last: as long as the mark is there, the next start deletes again.
            SafeFile.RetryWhileLocked(() => File.Delete(mark));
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
    private static void DeleteArchived(string folder, string[] ids)
    {
        var archive = Path.Combine(folder, PlayerArchive.Folder);
        var hasArchive = PlayerArchive.IsRealFolder(archive);
        List<string> erasedFolders = [];
        List<KnownRows> others = [];
        foreach (var left in hasArchive ? Directory.GetDirectories(archive) : [])
        {
            var isPlayers = PlayerArchive.IsRealFolder(left) && PlayerArchive.IsDated(left);
            if (!isPlayers)
                continue;
            if (IsErased(left, ids))
                erasedFolders.Add(left);
            else
                others.Add(PlayerArchive.RowsOf(left));
        }

        DeleteOrders(folder, others);
        foreach (var erased in erasedFolders)
            DeleteFolder(erased, IsPlayerFile);
        if (hasArchive)
            DeleteIfEmpty(archive);
    }

    /// <summary>Nobody knows whose a half-filled folder is: it goes, too.</summary>
    private static bool IsErased(string leftFolder, string[] ids)
    {
        var isEverybody = ids is [""];
        return isEverybody || PlayerArchive.IsHalf(leftFolder) || ids.Contains(PlayerArchive.IdOf(leftFolder));
    }

    /// <summary>Deletes all orders but those of other players, and all backups of the list.</summary>
    private static void DeleteOrders(string folder, List<KnownRows> others)
    {
        SafeFile.RetryWhileLocked(() =>
            new PurchaseLedger(folder, Log.Warn).Keep(order => others.Any(one => one.Has(order.Player)))
        );
        Delete(folder, name => name != PurchaseLedger.FileName && IsFileOrRemnant(PurchaseLedger.FileName, name));
    }

    /// <summary>Deletes texts and pictures that the player has shared with other programs.</summary>
    private static void DeleteShared(string folder)
    {
        var outbox = Path.Combine(folder, ShareWindow.Outbox);
        if (PlayerArchive.IsRealFolder(outbox))
            DeleteFolder(outbox, SharedName().IsMatch);
    }

    private static void DeleteOtherGames(string folder)
    {
        foreach (var (pictures, isOurs) in OtherGamesFolders)
        {
            var path = Path.Combine(folder, pictures);
            if (PlayerArchive.IsRealFolder(path))
                DeleteFolder(path, isOurs);
        }
    }

    private static void Delete(string folder, Func<string, bool> which)
    {
        foreach (var path in Directory.GetFiles(folder).Where(path => which(Path.GetFileName(path))))
            SafeFile.RetryWhileLocked(() => File.Delete(path));
    }

    /// <summary>Deletes some of a folder's files, and the folder if nothing is left in it.</summary>
    private static void DeleteFolder(string folder, Func<string, bool> which)
    {
        Delete(folder, which);
        DeleteIfEmpty(folder);
    }

    private static void DeleteIfEmpty(string folder)
    {
        if (!Directory.EnumerateFileSystemEntries(folder).Any())
            SafeFile.RetryWhileLocked(() => Directory.Delete(folder));
    }

    private static bool IsPlayerFile(string name) => Array.Exists(Files, file => IsFileOrRemnant(file, name));

    /// <summary>
    /// Whether a name is that of the file itself, of its backup, of a damaged one that was kept, or of what a save cut
    /// short has left.
    /// </summary>
    private static bool IsFileOrRemnant(string file, string name) =>
        name.StartsWith(file, StringComparison.Ordinal) && RemnantEnding().IsMatch(name[file.Length..]);

    [GeneratedRegex(@"^(\.bak|\.new|\.damaged\d*|\.\d+\.new)?$")]
    private static partial Regex RemnantEnding();

    [GeneratedRegex(@"^\d{4}-\d\d-\d\d \d\d-\d\d-\d\d\.(txt|svg)$")]
    private static partial Regex SharedName();
}
