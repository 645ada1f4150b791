using Microsoft.Data.Sqlite;

namespace Pelloria.Platform;

/// <summary>
/// The copy of the world's file that is made once a day. It takes the place of the file if that is ever broken.
/// </summary>
internal sealed class WorldBackup(string path, Action<string> log)
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    /// <summary>
    /// What the names of all copies have behind that of the file, and those of files that were set aside.
    /// </summary>
    private static readonly string[] Remains = [".broken-", ".damaged-", ".copy"];

    private string Copy => path + ".copy";

    internal bool Exists => File.Exists(Copy);

    /// <summary>Puts the copy where the file was.</summary>
    internal void TakePlace() => File.Copy(Copy, path);

    /// <summary>Makes the copy, unless there is one that is less than a day old.</summary>
    internal void Make(WorldFile file)
    {
        var hasOneOfToday = Exists && IsOfToday(File.GetLastWriteTimeUtc(Copy));
        if (file.IsReadOnly || hasOneOfToday)
            return;
        var fresh = $"{Copy}.{Environment.ProcessId}";
        try
        {
            CopyTo(file, fresh);
            File.Move(fresh, Copy, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or SqliteException)
        {
            log($"The world could not be copied: {e.Message}");
            File.Delete(fresh);
        }
    }

    /// <summary>
    /// Removes what was erased from the world's file from all that lies beside it, too: copies, broken files that were
    /// set aside, and the journal. The old copy goes first: a full disk has no room for two.
    /// </summary>
    internal void ForgetForGood(WorldFile file)
    {
        if (file.IsReadOnly)
            return;
        var whole = Path.GetFullPath(path);
        foreach (var old in Directory.GetFiles(Path.GetDirectoryName(whole)!))
            if (Array.Exists(Remains, kind => old.StartsWith(whole + kind, StringComparison.Ordinal)))
                File.Delete(old);
        file.Execute("PRAGMA wal_checkpoint(TRUNCATE)");
        Make(file);
    }

    /// <summary>A date ahead comes from a clock that was wrong: the copy may be as old as it likes.</summary>
    private static bool IsOfToday(DateTime written) =>
        DateTime.UtcNow - written is var age && age >= TimeSpan.Zero && age < Day;

    internal static void CopyTo(WorldFile file, string place)
    {
        PrivateFiles.Create(place).Dispose();
        using var target = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = place, Pooling = false }.ToString()
        );
        target.Open();
        file.Connection.BackupDatabase(target);
        // The copy must be one file.
        WorldOpener.Run(target, "PRAGMA journal_mode = DELETE");
    }
}
