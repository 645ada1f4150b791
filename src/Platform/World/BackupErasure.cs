namespace Pelloria.Platform;

/// <summary>
/// Makes sure that whoever is erased from the world's file does not stay known in the backup beside it. That is made
/// anew, but only after the transaction that erases somebody: before its end the file still knows them.
/// </summary>
internal sealed class BackupErasure(WorldConnection connection, Action<string> log)
{
    /// <summary>The transaction that runs now erases somebody.</summary>
    private bool isErasing;

    /// <summary>Somebody was erased from the file, but not yet from the copies.</summary>
    private bool areCopiesOutdated;

    private bool hasWarned;

    /// <summary>To be called in the transaction that erases somebody.</summary>
    internal void OnErased() => isErasing = true;

    /// <summary>All work that may erase somebody goes through here: only so it is known whether it has.</summary>
    internal T DoInTransaction<T>(Func<WorldFile, T> work)
    {
        var result = connection.DoInTransaction(open =>
        {
            isErasing = false;
            return work(open);
        });
        areCopiesOutdated |= isErasing;
        return result;
    }

    internal void UpdateIfOutdated()
    {
        if (!areCopiesOutdated)
            return;
        try
        {
            connection.UpdateCopies();
            areCopiesOutdated = false;
        }
        catch (Exception e) when (e is RequestFailedException or IOException or UnauthorizedAccessException)
        {
            // The next request tries this again.
            if (!hasWarned)
                log($"Somebody who was erased is still known beside the world's file: {e.Message}");
            hasWarned = true;
        }
    }
}
