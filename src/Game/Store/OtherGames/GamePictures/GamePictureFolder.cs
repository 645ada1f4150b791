using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads pictures of the maker's other games. They come with this game, and are copied into a folder of the player's
/// data. Whoever replaces a picture there sees that one, until a newer version of the game brings another.
/// </summary>
internal static class GamePictureFolder
{
    /// <summary>The folder's name, both in the player's data and in the game's.</summary>
    internal const string Name = "Banners";

    /// <summary>Larger files are not read.</summary>
    private const int MaxBytes = 4 * 1024 * 1024;

    /// <summary>The folder in the player's data; null if nothing is stored.</summary>
    internal static string? PlayerFolder => Stage.Current.DataFolder is { } data ? Path.Combine(data, Name) : null;

    /// <summary>The pictures that came with this game.</summary>
    private static string BuiltInFolder => ContentFolder.At("data/" + Name);

    /// <summary>
    /// Whether this game has brought a picture of that name. When players erase their data, only files with such names
    /// are deleted from their folder.
    /// </summary>
    internal static bool IsBuiltIn(string file) => File.Exists(Path.Combine(BuiltInFolder, file));

    /// <param name="playerFolder">Null if nothing is stored.</param>
    /// <param name="files">The wanted files. Those that are missing or broken in both folders are missing in the
    /// result, too.</param>
    /// <returns>Each file with the name by which its picture can be shown.</returns>
    internal static List<(string File, string Picture)> ReadAll(string? playerFolder, string[] files)
    {
        List<(string, string)> found = [];
        foreach (var file in files)
            if (ReadNewest(playerFolder, file) is { } picture)
                found.Add((file, picture));
        return found;
    }

    private static string? ReadNewest(string? playerFolder, string file)
    {
        // The player's older file is not shown any more, but not replaced either: they may have made it themselves.
        if (HasNewerPicture(playerFolder, file))
            return Read(BuiltInFolder, file);
        if (Read(playerFolder, file) is { } stored)
            return stored;

        var builtIn = Read(BuiltInFolder, file);
        if (builtIn is not null && playerFolder is not null)
            CopyBuiltIn(playerFolder, file);
        return builtIn;
    }

    /// <summary>Whether the game has brought a picture that is newer than the one in the player's folder.</summary>
    private static bool HasNewerPicture(string? playerFolder, string file)
    {
        if (playerFolder is null)
            return false;
        var stored = new FileInfo(Path.Combine(playerFolder, file));
        var builtIn = new FileInfo(Path.Combine(BuiltInFolder, file));
        return stored.Exists && builtIn.Exists && stored.LastWriteTimeUtc < builtIn.LastWriteTimeUtc;
    }

    /// <summary>Copies a picture that came with this game into the player's folder.</summary>
    private static void CopyBuiltIn(string playerFolder, string file)
    {
        try
        {
            SafeFile.WriteWithoutBackup(
                Path.Combine(playerFolder, file),
                File.ReadAllBytes(Path.Combine(BuiltInFolder, file))
            );
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Name}/{file} cannot be copied: {e.Message}");
        }
    }

    /// <summary>Reads a picture, so that it can be shown.</summary>
    /// <param name="folder">Null if nothing is stored.</param>
    /// <returns>The name by which the picture can be shown; null if there is none.</returns>
    internal static string? Read(string? folder, string file)
    {
        if (folder is null)
            return null;
        try
        {
            var info = new FileInfo(Path.Combine(folder, file));
            var isReadable = info.Exists && info.Length <= MaxBytes;
            return isReadable ? PictureCatalog.AddVersion(file, File.ReadAllBytes(info.FullName)) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Name}/{file}: {e.Message}");
            return null;
        }
    }
}
