namespace Pelloria.Platform;

/// <summary>The rows of one key, the highest range key first, a page at a time.</summary>
internal sealed class WorldQuery(CloudTable table, string? index, Row key, Row? from, int size)
{
    private readonly List<object?> values = [];
    private readonly List<string> conditions = [];

    internal Page Run(WorldFile file)
    {
        var (first, range) = table.KeysOf(index);
        var isOwn = index is null;
        var keyColumn = isOwn ? "k" : WorldSchema.Attribute(first);
        var rangeColumn =
            range is null ? null
            : isOwn ? "r"
            : WorldSchema.Attribute(range);
        conditions.Add($"{keyColumn} = {Parameter(WorldTables.ToSql(key[first.Name]))}");
        if (range is not null && key.TryGetValue(range.Name, out var wanted))
            conditions.Add($"{rangeColumn} = {Parameter(WorldTables.ToSql(wanted))}");

        // Rows of an index may share both its keys: their own keys go on.
        string[] order =
            isOwn ? ["r"]
            : rangeColumn is null ? ["k", "r"]
            : [rangeColumn, "k", "r"];
        if (from is not null)
        {
            var last = new List<object?>();
            if (!isOwn && range is not null)
                last.Add(WorldTables.ToSql(from[range.Name]));
            if (!isOwn)
                last.Add(WorldTables.KeyOf(table, from));
            last.Add(WorldTables.RangeOf(table, from));
            conditions.Add($"({string.Join(", ", order)}) < ({string.Join(", ", last.Select(Parameter))})");
        }

        var sql =
            $"SELECT row FROM {WorldSchema.Name(table.Name)} WHERE {string.Join(" AND ", conditions)} "
            + $"ORDER BY {string.Join(", ", order.Select(column => column + " DESC"))} LIMIT {Parameter(size)}";
        var rows = file.Query(sql, reader => RowJson.Read(reader.GetString(0)), [.. values]);
        return new Page(rows, rows.Count < size ? null : NextOf(rows[^1], first, range));
    }

    private Row NextOf(Row last, KeyPart first, KeyPart? range)
    {
        var next = table.KeyOf(last);
        next[first.Name] = last[first.Name];
        if (range is not null)
            next[range.Name] = last[range.Name];
        return next;
    }

    private string Parameter(object? value)
    {
        values.Add(value);
        return $"@{values.Count - 1}";
    }
}
