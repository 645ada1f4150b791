namespace Pelloria.Platform;

/// <summary>
/// Does what happens by itself in the <see cref="World"/> on this machine, such as the beginning of an event. That is
/// done just before somebody reads or writes a table that it is about.
/// </summary>
internal sealed class WorldChores(
    WorldOptions options,
    WorldConnection connection,
    BackupErasure backupErasure,
    IReadOnlyList<IChore> chores
)
{
    /// <summary>Chores that have failed, and that the log has heard of: each is told once.</summary>
    private readonly HashSet<string> warned = [];

    /// <summary>Everything is due again.</summary>
    internal void Reset()
    {
        foreach (var chore in chores)
            chore.Reset();
    }

    /// <summary>Does what is due for a table. Then nobody who was erased stays in the backup.</summary>
    internal void RunDueChores(string table)
    {
        foreach (var chore in chores)
        {
            if (!chore.IsDue(table, options.Clock()))
                continue;
            try
            {
                Do(chore, table);
            }
            // As long as the file is open, what stands in the tables can be read without the chore.
            catch (RequestFailedException e) when (connection.IsOpen)
            {
                PutOff(chore, e);
                // Another program holds the file: the other chores would wait as long as this one.
                if (e.Outcome == Outcome.Unreachable)
                    break;
            }
        }

        backupErasure.UpdateIfOutdated();
    }

    /// <summary>Nothing of the chore has happened, and the next request tries it again.</summary>
    private void PutOff(IChore chore, RequestFailedException reason)
    {
        chore.Reset();
        var name = chore.GetType().Name;
        if (warned.Add(name))
            options.Log($"{name}: {reason.Message}");
    }

    private void Do(IChore chore, string table) =>
        backupErasure.DoInTransaction(open =>
        {
            chore.Do(open, table, options.Clock());
            return true;
        });
}
