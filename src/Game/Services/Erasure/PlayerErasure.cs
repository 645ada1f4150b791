using System.Text.RegularExpressions;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Takes everything of a player out of their folder. A mark is written and the program ends; the next start deletes, before anything
/// is read. So nothing that is still in memory can come back, and a start that is cut short is taken up by the one after it.
/// </summary>
public static partial class PlayerErasure
{
    /// <summary>
    /// Holds all ids of the player who goes, for some have left two roads here, and nothing else may know that by then. Others who have
    /// left something here keep it, unless the mark is empty.
    /// </summary>
    private const string Mark = "erase-all";

    /// <summary>Ends the program and starts it again; set by a program that can.</summary>
    public static Action? StartAgain;

    /// <summary>The folder may hold other things too: only what the game has written goes.</summary>
    internal static readonly string[] Files =
    [
        "saving.txt", "settings.json", UserProfile.LevelFileName, UserProfile.EventLevelFileName, UserProfile.UserFileName, UserProfile.PurchaseFileName,
        UserProfile.OtherGamesFileName, FriendRequestLog.FileName, FolderIdentity.FileName, FriendsDesk.FileName, EventLog.FileName, EventLog.OlderName, RemoteConfig.CacheName, AttemptHistory.FileName,
        LogFile.Name, LogFile.OlderName,
    ];

    /// <summary>What belongs to other games; the deepest folders first. The player may have put banners of their own beside ours.</summary>
    private static readonly (string Folder, Func<string, bool> IsOurs)[] OtherGamesFolders =
    [
        .. OtherGamesFiles.Kinds.Select(kind => (Path.Combine(OtherGamesFiles.Folder, kind), (Func<string, bool>)(_ => true))),
        (OtherGamesFiles.Folder, _ => true),
        (GamePictureManager.Folder, GamePictureManager.IsOwn),
    ];

    public static void Begin()
    {
        if (Stage.Current.DataFolder is { } folder)
        {
            try
            {
                var player = KnownRows.Current;
                PrivateFiles.Write(Path.Combine(folder, Mark), player.Own.Length > 0 ? string.Join(' ', player.All) : "");
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"The player's data cannot be erased now: {e.Message}");
                return;
            }
        }

        StartAgain?.Invoke();
    }

    /// <summary>To be called at every start, before anything reads the folder. False if something could not be deleted; the next start tries again.</summary>
    public static bool Finish(string folder)
    {
        var mark = Path.Combine(folder, Mark);
        if (!File.Exists(mark)) return true;
        try
        {
            var player = File.ReadAllText(mark).Split(' ');
            Delete(folder, name => Array.Exists(Files, file => IsOf(file, name)));
            var left = Path.Combine(folder, PlayerArchive.Folder);
            var hasLeft = PlayerArchive.IsOwn(left);
            var players = (hasLeft ? Directory.GetDirectories(left).Where(path => PlayerArchive.IsOwn(path) && PlayerArchive.IsDated(path)) : [])
                .ToLookup(path => player is [""] || PlayerArchive.IsHalf(path) || player.Contains(PlayerArchive.IdOf(path)));
            KeepOrders(folder, [.. players[false].Select(PlayerArchive.RowsOf)]);
            foreach (var one in players[true]) DeleteFolder(one, name => Array.Exists(Files, file => IsOf(file, name)));
            if (hasLeft) DeleteFolder(left, _ => false);

            var outbox = Path.Combine(folder, ShareWindow.Outbox);
            if (PlayerArchive.IsOwn(outbox)) DeleteFolder(outbox, Shared().IsMatch);
            foreach (var (pictures, isOurs) in OtherGamesFolders)
                if (Path.Combine(folder, pictures) is var path && PlayerArchive.IsOwn(path)) DeleteFolder(path, isOurs);
            // Last: until here the next start begins anew.
            SafeFile.RetryWhileLocked(() => File.Delete(mark));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The player's data could not be erased: {e.Message}");
            return false;
        }
    }

    /// <summary>What others have paid for stays theirs.</summary>
    private static void KeepOrders(string folder, KnownRows[] others)
    {
        SafeFile.RetryWhileLocked(() => new PurchaseLedger(folder, Log.Warn).Keep(order => others.Any(one => one.Has(order.Player))));
        Delete(folder, name => name != PurchaseLedger.FileName && IsOf(PurchaseLedger.FileName, name));
    }

    private static void Delete(string folder, Func<string, bool> which)
    {
        foreach (var path in Directory.GetFiles(folder).Where(path => which(Path.GetFileName(path)))) SafeFile.RetryWhileLocked(() => File.Delete(path));
    }

    private static void DeleteFolder(string folder, Func<string, bool> which)
    {
        Delete(folder, which);
        if (!Directory.EnumerateFileSystemEntries(folder).Any()) SafeFile.RetryWhileLocked(() => Directory.Delete(folder));
    }

    /// <summary>The file itself, its backup, a damaged one that was kept, and what a save cut short has left.</summary>
    private static bool IsOf(string file, string name) => name.StartsWith(file, StringComparison.Ordinal) && Remains().IsMatch(name[file.Length..]);

    [GeneratedRegex(@"^(\.bak|\.new|\.damaged\d*|\.\d+\.new)?$")]
    private static partial Regex Remains();

    [GeneratedRegex(@"^\d{4}-\d\d-\d\d \d\d-\d\d-\d\d\.(txt|svg)$")]
    private static partial Regex Shared();
}
