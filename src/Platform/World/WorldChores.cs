namespace Pelloria.Platform;

/// <summary>
/// Does what happens by itself in the <see cref="World"/> on this machine, such as the beginning of an event. That is
/// done just before somebody reads or writes a table that it is about.
/// </summary>
internal sealed class WorldChores(
    WorldOptions options,
    WorldConnection connection,
    ErasedCopies copies,
    IReadOnlyList<IChore> chores
)
{
    /// <summary>Chores that have failed, and that the log has heard of: each is told once.</summary>
    private readonly HashSet<string> warned = [];

    /// <summary>Everything is due again.</summary>
    internal void Forget()
    {
        foreach (var chore in chores)
            chore.Forget();
    }

    internal void BringUpToDate(string table)
    {
        foreach (var chore in chores)
        {
            if (!chore.IsDue(table, options.Clock()))
                continue;
            try
            {
                Do(chore, table);
            }
            catch (NotDoneException e) when (connection.IsOpen)
            {
                // What stands in the tables can still be read. The chore was taken back, so the next request tries it
                // again.
                chore.Forget();
                if (warned.Add(chore.GetType().Name))
                    options.Log($"{chore.GetType().Name}: {e.Message}");
                // Another program holds the file: the other chores would wait as long as this one.
                if (e.Outcome == Outcome.Unreachable)
                    break;
            }
        }

        copies.UpdateIfOutdated();
    }

    private void Do(IChore chore, string table) =>
        copies.DoInTransaction(open =>
        {
            chore.Do(open, table, options.Clock());
            return true;
        });
}
