using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Reads and writes rows of players while other devices may do the same. A write is only done if the row is still as it
/// was read. If the answer to a write gets lost, the next try is refused for that reason: whoever reads the row again
/// then finds nothing left to change.
/// </summary>
internal sealed class AccountStore(ITables tables)
{
    /// <summary>Counts the writes of this class, so that each can see whether another one was faster.</summary>
    private const string WritesColumn = "CoinWrites";

    /// <summary>How often a write is tried again while other devices are faster.</summary>
    private const int MaxRetries = 12;

    /// <summary>
    /// Columns that must still be as they were read. The makers write coins or a level into a row by hand, and don't
    /// raise the count of writes: so these are compared, too.
    /// </summary>
    private static readonly string[] ComparedColumns =
    [
        WritesColumn,
        ProfileColumn.Coins,
        ProfileColumn.GrantedCoins,
        AccountRow.LevelColumn,
    ];

    internal async Task<Row?> Load(string id) =>
        await tables.Load(AccountRow.Table, new Row { [AccountRow.IdColumn] = id }).ConfigureAwait(false);

    /// <summary>Writes what differs, if the row is still as it was read.</summary>
    /// <param name="id">The row's id.</param>
    /// <param name="stored">The row as it was read; none if there was none.</param>
    /// <param name="wanted">What it is to say.</param>
    /// <param name="attempt">How often this was tried before. After too many times the failure is thrown.</param>
    /// <returns>The row as it is now. None if somebody else was faster: then read the row again.</returns>
    internal async Task<Row?> TryWrite(string id, Row? stored, Row wanted, int attempt)
    {
        stored ??= [];
        var row = new Row(wanted) { [AccountRow.IdColumn] = id };
        var changes = FindChanges(stored, row);
        if (changes.Count == 0)
            return row;

        var writes = stored.Number(WritesColumn) + 1;
        row[WritesColumn] = writes;
        changes.Add(Change.Set(WritesColumn, writes));
        Test[] isStillAsRead = [.. ComparedColumns.Select(name => RequireUnchanged(stored, name))];
        try
        {
            await tables
                .Update(AccountRow.Table, new Row { [AccountRow.IdColumn] = id }, [.. changes], isStillAsRead)
                .ConfigureAwait(false);
        }
        catch (RequestFailedException e) when (e.Outcome == Outcome.ConditionFailed && attempt < MaxRetries)
        {
            return null;
        }

        RemoveEmptyColumns(row);
        return row;
    }

    /// <summary>The columns that differ, besides the id and the count of writes.</summary>
    private static List<Change> FindChanges(Row stored, Row row)
    {
        List<Change> changes = [];
        foreach (var (name, value) in row)
        {
            var isSame = stored.TryGetValue(name, out var old) && old == value;
            if (!isSame && name is not (AccountRow.IdColumn or WritesColumn))
                changes.Add(Change.Set(name, value));
        }

        return changes;
    }

    /// <summary>The cloud deletes a column that is set to nothing.</summary>
    private static void RemoveEmptyColumns(Row row)
    {
        foreach (var name in row.Where(one => one.Value.IsNone).Select(one => one.Key).ToArray())
            row.Remove(name);
    }

    /// <summary>
    /// Compares with the value itself, not with its number: whoever granted coins by hand may have written a text. For
    /// the cloud a missing column passes as 0.
    /// </summary>
    private static Test RequireUnchanged(Row row, string name) =>
        new(name, Comparison.Is, row.TryGetValue(name, out var value) ? value : 0);
}
