using Microsoft.Data.Sqlite;

namespace Pelloria.Platform;

/// <summary>
/// Opens the world's file, whatever state it is in. If it is broken, yesterday's copy takes its place or, without one,
/// a new world. If it cannot be written, it is read into memory, and what happens there is not kept.
/// </summary>
internal sealed class WorldOpener(string path, Action<string> log)
{
    private static readonly TimeSpan LockTimeout = TimeSpan.FromSeconds(5);

    internal WorldBackup Backup { get; } = new(path, log);

    internal WorldFile Open()
    {
        try
        {
            return WithoutBrokenRows(TryOpen() ?? Heal());
        }
        // Another program holds it: the next request tries again.
        catch (Exception e)
            when (e is IOException or UnauthorizedAccessException
                || (e is SqliteException fault && !SqliteErrors.IsBusy(fault))
            )
        {
            log($"The world cannot be written ({e.Message}): it is read, and nothing new is kept");
            return MemoryWorld.ReadFrom(path, log);
        }
    }

    /// <summary>Opens the file. Throws if it can't be written, or if another program holds it for too long.</summary>
    /// <returns>Null if the file is broken.</returns>
    private WorldFile? TryOpen()
    {
        CreatePrivately();
        var connection = new SqliteConnection(
            new SqliteConnectionStringBuilder
            {
                DataSource = path,
                Pooling = false,
                DefaultTimeout = (int)LockTimeout.TotalSeconds,
            }.ToString()
        );
        try
        {
            connection.Open();
            Run(
                connection,
                "PRAGMA busy_timeout = 5000; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA secure_delete = ON"
            );
            if (Run(connection, "PRAGMA quick_check(1)") is not "ok")
                throw new SqliteException("damaged", SqliteErrors.Corrupt);
            // A folder that lets nobody write shows only now.
            Run(
                connection,
                "BEGIN IMMEDIATE; CREATE TABLE IF NOT EXISTS meta (name TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID; COMMIT"
            );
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

    /// <summary>Sets a broken file aside, and puts the copy or a new world in its place.</summary>
    internal WorldFile Heal()
    {
        using var onlyProgram = WorldLock.Take(path, LockTimeout);
        // Another program may have done it while this one waited for the lock.
        if (TryOpen() is { } mended)
            return mended;

        var aside = $"{path}.broken-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
        foreach (var ending in new[] { "", "-wal", "-shm" })
            if (File.Exists(path + ending))
                File.Move(path + ending, aside + ending, overwrite: true);

        if (Backup.Exists)
        {
            Backup.TakePlace();
            log(
                $"The world's file was broken; it is kept as {Path.GetFileName(aside)}, and yesterday's copy takes its place"
            );
            if (TryOpen() is { } restored)
                return restored;
            File.Delete(path);
        }

        log($"The world's file was broken; it is kept as {Path.GetFileName(aside)}, and a new world begins");
        return TryOpen() ?? throw new IOException("even a new world is broken");
    }

    /// <summary>
    /// Deletes rows that cannot be read: each would make all requests fail that come across it. Most of them are
    /// written anew by the player's device. A copy of the file with these rows is kept beside it.
    /// </summary>
    private WorldFile WithoutBrokenRows(WorldFile file)
    {
        try
        {
            var broken = WorldSchema.BrokenTables(file);
            if (broken.Count == 0)
                return file;
            var aside = $"{path}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            WorldBackup.CopyTo(file, aside);
            foreach (var table in broken)
            {
                var count = WorldSchema.DropBrokenRows(file, table);
                log(
                    $"The world's file: {count} damaged rows of {table} are gone; they are kept in {Path.GetFileName(aside)}"
                );
            }

            return file;
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    internal static object? Run(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }
}
