namespace Pelloria.Platform;

/// <summary>
/// Checks each request for the cloud's tables before anybody answers it, and refuses what the real cloud would refuse.
/// So a faulty request is found on this machine already. <see cref="TableRules"/> has the rules.
/// </summary>
public sealed class CheckedTables(ITables inner) : ITables
{
    /// <summary>How many rows <see cref="ReplaceRows"/> takes at once. The real cloud takes no more.</summary>
    public const int MaxRows = 25;

    public async Task<Row?> Load(string table, Row key)
    {
        TableRules.CheckKey(CloudTables.Find(table), key);
        var row = await inner.Load(table, key).ConfigureAwait(false);
        if (row is not null)
            ReadableText.Clean(row);
        return row;
    }

    public Task Save(string table, Row row, Must must = Must.Nothing)
    {
        TableRules.CheckRow(CloudTables.Find(table), row);
        return inner.Save(table, row, must);
    }

    public Task ReplaceRows(string table, IReadOnlyList<Row> rows)
    {
        if (rows.Count is 0 or > MaxRows)
            throw TableRules.Refusal(table, $"{rows.Count} rows at once: 1 to {MaxRows} are allowed");
        TableRules.CheckWholeRows(CloudTables.Find(table), rows);
        return inner.ReplaceRows(table, rows);
    }

    public Task Update(string table, Row key, Change[] changes, params Test[] conditions)
    {
        var found = CloudTables.Find(table);
        TableRules.CheckKey(found, key);
        TableRules.CheckChanges(found, changes);
        TableRules.CheckTests(table, conditions);
        // Somebody may have written a counter as a text, which the cloud cannot raise.
        return TextCounters.Update(inner, table, key, changes, conditions);
    }

    public Task Delete(string table, Row key)
    {
        TableRules.CheckKey(CloudTables.Find(table), key);
        return inner.Delete(table, key);
    }

    public async Task<Page> Query(string table, string? index, Row key, Row? from = null)
    {
        TableRules.CheckQuery(CloudTables.Find(table), index, key);
        return Readable(await inner.Query(table, index, key, from).ConfigureAwait(false));
    }

    public async Task<Page> Scan(string table, Row? from = null, params Test[] conditions)
    {
        // Throws if there is no such table.
        CloudTables.Find(table);
        TableRules.CheckTests(table, conditions);
        return Readable(await inner.Scan(table, from, conditions).ConfigureAwait(false));
    }

    private static Page Readable(Page page)
    {
        foreach (var row in page.Rows)
            ReadableText.Clean(row);
        return page;
    }
}
