using Microsoft.Data.Sqlite;

namespace Pelloria.Platform;

/// <summary>
/// The copy of the world's file, renewed at a start of the game once it is a day old. It takes the place of the file if
/// that is ever broken.
/// </summary>
internal sealed class WorldBackup(string path, Action<string> log)
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    /// <summary>
    /// Follow the name of the world's file in those of its copies, and of broken files that <see cref="WorldOpener"/>
    /// has set aside.
    /// </summary>
    private static readonly string[] EndingsOfCopies = [".broken-", ".damaged-", ".copy"];

    private string CopyPath => path + ".copy";

    internal bool Exists => File.Exists(CopyPath);

    /// <summary>Puts the copy where the file was.</summary>
    internal void Restore() => File.Copy(CopyPath, path);

    /// <summary>Makes the copy, unless there is one that is less than a day old.</summary>
    internal void MakeIfDue(WorldFile file)
    {
        var hasRecentOne = Exists && IsRecent(File.GetLastWriteTimeUtc(CopyPath));
        if (file.IsReadOnly || hasRecentOne)
            return;
        // The old copy stays until the new one is complete.
        var fresh = $"{CopyPath}.{Environment.ProcessId}";
        try
        {
            CopyTo(file, fresh);
            File.Move(fresh, CopyPath, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
        {
            log($"The world could not be copied: {e.Message}");
            File.Delete(fresh);
        }
    }

    /// <summary>A date ahead comes from a clock that was wrong: the copy may be as old as it likes.</summary>
    private static bool IsRecent(DateTime written)
    {
        var age = DateTime.UtcNow - written;
        return age >= TimeSpan.Zero && age < Day;
    }

    /// <summary>
    /// Somebody was erased from the world's file, and must not stay in what lies beside it. Deletes all copies, and
    /// broken files that were set aside, empties the journal, and makes a new copy. That comes last, as a full disk has
    /// no room for two. If it fails, the next start makes it.
    /// </summary>
    internal void ReplaceAll(WorldFile file)
    {
        if (file.IsReadOnly)
            return;
        var whole = Path.GetFullPath(path);
        foreach (var other in Directory.GetFiles(Path.GetDirectoryName(whole)!))
            if (Array.Exists(EndingsOfCopies, ending => other.StartsWith(whole + ending, StringComparison.Ordinal)))
                File.Delete(other);
        file.Execute("PRAGMA wal_checkpoint(TRUNCATE)");
        MakeIfDue(file);
    }

    /// <summary>Copies the world into a new file.</summary>
    internal static void CopyTo(WorldFile file, string newPath)
    {
        PrivateFiles.Create(newPath).Dispose();
        using var target = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = newPath, Pooling = false }.ToString()
        );
        target.Open();
        file.Connection.BackupDatabase(target);
        // The copy must be one file.
        WorldOpener.Run(target, "PRAGMA journal_mode = DELETE");
    }
}
