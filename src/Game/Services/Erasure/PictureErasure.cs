using System.Text.RegularExpressions;

namespace Pelloria.Game;

/// <summary>Deletes what the player has shared with other programs, and pictures of other games.</summary>
internal static partial class PictureErasure
{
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

    /// <summary>Deletes texts and pictures that the player has shared with other programs.</summary>
    internal static void DeleteShared(string folder)
    {
        var outbox = Path.Combine(folder, ShareWindow.Outbox);
        if (ArchiveFolders.IsRealFolder(outbox))
            FolderSweep.Empty(outbox, SharedName().IsMatch);
    }

    internal static void DeleteOtherGames(string folder)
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
