using Microsoft.Data.Sqlite;

namespace Pelloria.Platform;

/// <summary>
/// Opens the world's file, whatever state it is in. If it is broken, its last copy takes its place or, without one, a
/// new world. If it cannot be written, it is read into memory, and what happens there is not kept.
/// </summary>
internal sealed class WorldOpener(string path, Action<string> log)
{
    /// <summary>How long to wait for another program that holds the file.</summary>
    private static readonly TimeSpan LockTimeout = TimeSpan.FromSeconds(5);

    private static readonly string Settings = $"""
        PRAGMA busy_timeout = {LockTimeout.TotalMilliseconds:0};
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = NORMAL;
        PRAGMA secure_delete = ON
        """;

    /// <summary>A folder that lets nobody write shows only when something is written.</summary>
    private const string FirstWrite = """
        BEGIN IMMEDIATE;
        CREATE TABLE IF NOT EXISTS meta (name TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID;
        COMMIT
        """;

    internal WorldBackup Backup { get; } = new(path, log);

    internal WorldFile Open()
    {
        try
        {
            var file = TryOpen() ?? ReplaceBrokenFile();
            return WithoutBrokenRows(file);
        }
        catch (Exception e) when (CannotBeWritten(e))
        {
            log($"The world cannot be written ({e.Message}): it is read, and nothing new is kept");
            return MemoryWorld.ReadFrom(path, log);
        }
    }

    /// <summary>False if another program is writing to the file: then the next request tries again.</summary>
    private static bool CannotBeWritten(Exception e) =>
        e is IOException or UnauthorizedAccessException || (e is SqliteException fault && !SqliteErrors.IsBusy(fault));

    // ---- Opening what is there ----

    /// <summary>Opens the file. Throws if it can't be written, or if another program holds it for too long.</summary>
    /// <returns>Null if the file is broken.</returns>
    private WorldFile? TryOpen()
    {
        CreatePrivately();
        var options = new SqliteConnectionStringBuilder
        {
            DataSource = path,
            Pooling = false,
            DefaultTimeout = (int)LockTimeout.TotalSeconds,
        };
        var connection = new SqliteConnection(options.ToString());
        try
        {
            connection.Open();
            Run(connection, Settings);
            var isDamaged = Run(connection, "PRAGMA quick_check(1)") is not "ok";
            if (isDamaged)
            {
                connection.Dispose();
                return null;
            }

            Run(connection, FirstWrite);
            return new WorldFile(connection, isReadOnly: false);
        }
        catch (SqliteException e)
        {
            connection.Dispose();
            if (SqliteErrors.IsBroken(e))
                return null;
            throw;
        }
    }

    /// <summary>
    /// Makes folder and file if they are missing, for nobody but the player to read. SQLite gives the files that it
    /// makes beside them the same rights.
    /// </summary>
    private void CreatePrivately()
    {
        var folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        if (!Directory.Exists(folder))
            PrivateFiles.MakeFolder(folder);
        if (!File.Exists(path))
            PrivateFiles.Create(path).Dispose();
    }

    internal static object? Run(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    // ---- A broken file ----

    /// <summary>Sets a broken file aside, and puts the copy or a new world in its place.</summary>
    private WorldFile ReplaceBrokenFile()
    {
        using var onlyProgram = RepairLock.Take(path, LockTimeout);
        // Another program may have done it while this one waited for the lock.
        if (TryOpen() is { } mended)
            return mended;
        var keptAs = SetAside();
        return TryRestoreCopy(keptAs) ?? BeginAnew(keptAs);
    }

    /// <returns>The name under which the file is kept.</returns>
    private string SetAside()
    {
        var keptAs = $"{path}.broken-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        foreach (var ending in new[] { "", "-wal", "-shm" })
            if (File.Exists(path + ending))
                File.Move(path + ending, keptAs + ending, overwrite: true);
        return Path.GetFileName(keptAs);
    }

    /// <returns>Null if there is no copy, or if that is broken, too.</returns>
    private WorldFile? TryRestoreCopy(string keptAs)
    {
        if (!Backup.Exists)
            return null;
        Backup.Restore();
        log($"The world's file was broken; it is kept as {keptAs}, and yesterday's copy takes its place");
        var restored = TryOpen();
        // What lies there is only a copy of the broken copy.
        if (restored is null)
            File.Delete(path);
        return restored;
    }

    private WorldFile BeginAnew(string keptAs)
    {
        log($"The world's file was broken; it is kept as {keptAs}, and a new world begins");
        return TryOpen() ?? throw new IOException("even a new world is broken");
    }

    // ---- Broken rows ----

    /// <summary>
    /// Deletes rows that cannot be read: each would make all requests fail that come across it. Most of them are
    /// written anew by the player's device. A copy of the file with these rows is kept beside it.
    /// </summary>
    private WorldFile WithoutBrokenRows(WorldFile file)
    {
        try
        {
            var broken = WorldSchema.FindBrokenTables(file);
            if (broken.Count > 0)
                DeleteBrokenRows(file, broken);
            return file;
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    private void DeleteBrokenRows(WorldFile file, List<string> tables)
    {
        var copy = $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        WorldBackup.CopyTo(file, copy);
        foreach (var table in tables)
        {
            var count = WorldSchema.DropBrokenRows(file, table);
            var keptAs = Path.GetFileName(copy);
            log($"The world's file: {count} damaged rows of {table} are gone; they are kept in {keptAs}");
        }
    }
}
