using Microsoft.Data.Sqlite;

namespace Pelloria.Platform;

/// <summary>Opens worlds that live in memory only. What is written there is gone with the program.</summary>
internal static class MemoryWorld
{
    internal static WorldFile Empty(bool isReadOnly = false)
    {
        var connection = new SqliteConnection("Data Source=:memory:");
        connection.Open();
        return new WorldFile(connection, isReadOnly);
    }

    /// <summary>Reads a world's file that cannot be written. Without one that can be read the world is empty.</summary>
    internal static WorldFile ReadFrom(string path, Action<string> log)
    {
        var memory = Empty(isReadOnly: true);
        if (!File.Exists(path))
            return memory;
        try
        {
            var address = Uri.EscapeDataString(Path.GetFullPath(path));
            using var source = new SqliteConnection(
                $"Data Source=file:{address}?immutable=1;Mode=ReadOnly;Pooling=False"
            );
            source.Open();
            source.BackupDatabase(memory.Connection);
        }
        catch (SqliteException e)
        {
            // If the copying fails half-way, SQLite undoes it, and the world is empty.
            log($"The world cannot be read either ({e.Message})");
        }

        return memory;
    }
}
