using System.Collections.Concurrent;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reads and writes files of the maker's other games. Several threads may do so at once.</summary>
/// <param name="root">Their folder. Null if the player has none: then they live in memory, and are gone when the game
/// ends.</param>
internal sealed class OtherGamesStorage(string? root)
{
    /// <summary>Larger files are neither stored nor read.</summary>
    internal const int MaxBytes = 4 * 1024 * 1024;

    private readonly ConcurrentDictionary<string, byte[]> memory = [];

    private readonly Lock writing = new();

    /// <returns>Null if there is no such file, or if it cannot be read.</returns>
    internal byte[]? Read(string path)
    {
        // A copy, for whoever reads a picture turns its bytes round.
        if (root is null)
            return memory.TryGetValue(path, out var kept) ? (byte[])kept.Clone() : null;
        try
        {
            var file = new FileInfo(Path.Combine(root, path));
            return file.Exists && file.Length <= MaxBytes ? File.ReadAllBytes(file.FullName) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{OtherGamesFiles.Folder}/{path} cannot be read: {e.Message}");
            return null;
        }
    }

    /// <returns>False if the file cannot be written.</returns>
    internal bool Write(string path, byte[] data)
    {
        if (root is null)
        {
            memory[path] = data;
            return true;
        }

        try
        {
            lock (writing)
                SafeFile.WriteWithoutBackup(Path.Combine(root, path), data);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{OtherGamesFiles.Folder}/{path} cannot be kept: {e.Message}");
            return false;
        }
    }
}
