namespace Pelloria.Platform;

/// <summary>The rows of one key, the highest range key first, a page at a time.</summary>
internal sealed class WorldQuery(CloudTable table, string? index, Row key, Row? from, int size)
{
    private readonly List<object?> values = [];
    private readonly List<string> conditions = [];

    /// <summary>A column by which the rows are ordered, and its value in a row.</summary>
    private sealed record Column(string Name, Func<Row, object?> ValueIn);

    internal Page Run(WorldFile file)
    {
        var (first, range) = table.KeysOf(index);
        var isOwnKey = index is null;
        conditions.Add($"{(isOwnKey ? "k" : WorldSchema.Attribute(first))} = {Parameter(ToSql(key, first))}");
        if (range is not null && key.ContainsKey(range.Name))
            conditions.Add($"{(isOwnKey ? "r" : WorldSchema.Attribute(range))} = {Parameter(ToSql(key, range))}");

        var order = isOwnKey ? [RangeColumn] : OrderOf(range);
        if (from is not null)
        {
            var columns = string.Join(", ", order.Select(column => column.Name));
            var last = string.Join(", ", order.Select(column => Parameter(column.ValueIn(from))));
            conditions.Add($"({columns}) < ({last})");
        }

        var sql =
            $"SELECT row FROM {WorldSchema.Name(table.Name)} WHERE {string.Join(" AND ", conditions)} "
            + $"ORDER BY {string.Join(", ", order.Select(column => column.Name + " DESC"))} LIMIT {Parameter(size)}";
        var rows = file.Query(sql, reader => RowJson.Read(reader.GetString(0)), [.. values]);
        return new Page(rows, rows.Count < size ? null : NextOf(rows[^1], first, range));
    }

    private Column RangeColumn => new("r", row => WorldTables.RangeOf(table, row));

    /// <summary>Rows of an index may share both its keys: then their own keys order them.</summary>
    private Column[] OrderOf(KeyPart? indexRange)
    {
        Column[] ownKeys = [new("k", row => WorldTables.KeyOf(table, row)), RangeColumn];
        return indexRange is null
            ? ownKeys
            : [new(WorldSchema.Attribute(indexRange), row => ToSql(row, indexRange)), .. ownKeys];
    }

    private static object ToSql(Row row, KeyPart part) => WorldTables.ToSql(row[part.Name]);

    /// <summary>Where the next page begins: all keys of the last row.</summary>
    private Row NextOf(Row last, KeyPart first, KeyPart? range)
    {
        var next = table.KeyOf(last);
        next[first.Name] = last[first.Name];
        if (range is not null)
            next[range.Name] = last[range.Name];
        return next;
    }

    /// <summary>Adds a value to the query.</summary>
    /// <returns>Its mark in the text, such as "@0".</returns>
    private string Parameter(object? value)
    {
        values.Add(value);
        return $"@{values.Count - 1}";
    }
}
