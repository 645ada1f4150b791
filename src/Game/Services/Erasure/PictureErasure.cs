namespace Pelloria.Game;

/// <summary>Deletes pictures of the makers' other games, with which those are advertised.</summary>
internal static class PictureErasure
{
    /// <summary>
    /// Folders with pictures of other games, the deepest first. The player may have put banners of their own beside
    /// ours: those stay.
    /// </summary>
    private static readonly (string Folder, Func<string, bool> IsOurs)[] OtherGamesFolders =
    [
        .. OtherGamesFiles.Subfolders.Select(kind => (Path.Combine(OtherGamesFiles.Folder, kind), AllAreOurs)),
        (OtherGamesFiles.Folder, AllAreOurs),
        (GamePictureFolder.Name, GamePictureFolder.IsBuiltIn),
    ];

    private static Func<string, bool> AllAreOurs => static _ => true;

    internal static void DeleteOtherGames(string folder)
    {
        foreach (var (pictures, isOurs) in OtherGamesFolders)
        {
            var path = Path.Combine(folder, pictures);
            if (ArchiveFolders.IsRealFolder(path))
                FolderSweep.DeleteFilesAndEmptyFolder(path, isOurs);
        }
    }
}
