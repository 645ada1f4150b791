using Microsoft.Data.Sqlite;

namespace Pelloria.Platform;

/// <summary>
/// Opens the world's file when somebody first works in it, and anew should it turn out to be broken. For one thread at
/// a time.
/// </summary>
/// <param name="onBroken">Called when another file takes the place of a broken one.</param>
internal sealed class WorldConnection(WorldOptions options, Action onBroken)
{
    /// <summary>None for a world in memory.</summary>
    private readonly WorldOpener? opener = options.File is { } path ? new WorldOpener(path, options.Log) : null;

    /// <summary>Numbers of failures that the log has heard of: each is told once.</summary>
    private readonly HashSet<int> loggedFailures = [];

    private WorldFile? file;

    internal bool IsOpen => file is not null;

    /// <summary>Works in the file. If that is broken, the work is done once more in the one that replaces it.</summary>
    internal T Do<T>(Func<WorldFile, T> work)
    {
        try
        {
            return DoWithRetry(work);
        }
        catch (SqliteException e)
        {
            throw LogAndTranslate(e);
        }
    }

    private T DoWithRetry<T>(Func<WorldFile, T> work)
    {
        try
        {
            return work(file ??= Open());
        }
        catch (SqliteException e) when (opener is not null && SqliteErrors.IsBroken(e))
        {
            Close();
            onBroken();
            return work(file ??= Open());
        }
    }

    /// <summary>
    /// As <see cref="Do"/>, for work that changes something: all of it happens, or nothing. In a file that replaces a
    /// broken one it is begun anew.
    /// </summary>
    internal T DoInTransaction<T>(Func<WorldFile, T> work) =>
        Do(open =>
        {
            open.Execute("BEGIN IMMEDIATE");
            try
            {
                var result = work(open);
                open.Execute("COMMIT");
                return result;
            }
            catch
            {
                RollBack(open);
                throw;
            }
        });

    /// <summary>Removes from the copies beside the file who was erased from it.</summary>
    internal void UpdateCopies() =>
        Do(open =>
        {
            opener?.Backup.ReplaceAll(open);
            return true;
        });

    internal void Close()
    {
        file?.Dispose();
        file = null;
    }

    private WorldFile Open()
    {
        var open = opener?.Open() ?? MemoryWorld.Empty();
        try
        {
            WorldSchema.Prepare(open);
            opener?.Backup.MakeIfDue(open);
            return open;
        }
        catch
        {
            // A file that stays open could hold its lock, and keep out the next request and other programs.
            open.Dispose();
            throw;
        }
    }

    private static void RollBack(WorldFile open)
    {
        try
        {
            open.Execute("ROLLBACK");
        }
        catch (SqliteException)
        {
            // It has rolled back by itself.
        }
    }

    private RequestFailedException LogAndTranslate(SqliteException e)
    {
        if (loggedFailures.Add(e.SqliteErrorCode))
            options.Log($"The world's file: {e.Message}");
        return SqliteErrors.Translate(e);
    }
}
