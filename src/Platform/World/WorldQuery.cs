namespace Pelloria.Platform;

/// <summary>
/// Finds rows that share a key, such as all levels of one player, in the world's file. The row with the highest range
/// key comes first.
/// </summary>
/// <example>
/// A second page of a player's levels. The first one has ended with level 60:
/// <code>
/// SELECT row FROM (the table) WHERE k = (the player) AND (r) &lt; (60) ORDER BY r DESC LIMIT (the size)
/// </code>
/// </example>
/// <param name="index">Null to look by the table's own key.</param>
/// <param name="key">The key and, if it matters, the range key.</param>
/// <param name="from">The <see cref="Page.Next"/> of the page before; null for the first page.</param>
/// <param name="size">Most rows on a page.</param>
internal sealed class WorldQuery(CloudTable table, string? index, Row key, Row? from, int size)
{
    private const string KeyColumn = WorldSchema.KeyColumn,
        RangeColumn = WorldSchema.RangeColumn;

    /// <summary>Gives each value its own mark in the SQL, in whatever order they are added.</summary>
    private readonly SqlValues values = new();

    /// <summary>Rows are ordered by it.</summary>
    /// <param name="Sql">A column, or a part of the row's JSON.</param>
    private sealed record SortKey(string Sql, Func<Row, object> ValueIn);

    internal Page Run(WorldFile file)
    {
        var (keyPart, rangePart) = table.KeysOf(index);

        List<string> conditions = [KeyCondition(keyPart, KeyColumn)];
        if (rangePart is not null && key.ContainsKey(rangePart.Name))
            conditions.Add(KeyCondition(rangePart, RangeColumn));

        var order = OrderBy(rangePart);
        if (from is not null)
            conditions.Add(AfterRowCondition(from, order));

        var sql = $"""
            SELECT row FROM {WorldSchema.QuoteName(table.Name)}
            WHERE {string.Join(" AND ", conditions)}
            ORDER BY {string.Join(", ", order.Select(one => $"{one.Sql} DESC"))}
            LIMIT {values.Add(size)}
            """;
        var rows = file.Query(sql, reader => RowJson.Read(reader.GetString(0)), values.All);
        var isLastPage = rows.Count < size;
        return new Page(rows, isLastPage ? null : KeysIn(rows[^1], keyPart, rangePart));
    }

    /// <param name="ownColumn">Where the table keeps this part of its own key.</param>
    private string KeyCondition(KeyPart part, string ownColumn)
    {
        var column = index is null ? ownColumn : WorldSchema.Attribute(part);
        return $"{column} = {values.Add(ValueOf(part, key))}";
    }

    /// <summary>
    /// Together these columns must tell any two rows apart, or a page could not begin between them.
    /// </summary>
    private SortKey[] OrderBy(KeyPart? rangePart)
    {
        var ownKey = new SortKey(KeyColumn, row => WorldRows.KeyOf(table, row));
        var ownRange = new SortKey(RangeColumn, row => WorldRows.RangeOf(table, row));
        // All rows that are found have the same key.
        if (index is null)
            return [ownRange];
        // Rows may share all keys of an index: then their own order them.
        if (rangePart is null)
            return [ownKey, ownRange];
        var rangeInIndex = new SortKey(WorldSchema.Attribute(rangePart), row => ValueOf(rangePart, row));
        return [rangeInIndex, ownKey, ownRange];
    }

    /// <summary>Such as "(k, r) &lt; (@1, @2)": the order goes down, so what comes later is lower.</summary>
    private string AfterRowCondition(Row last, SortKey[] order)
    {
        var columns = string.Join(", ", order.Select(one => one.Sql));
        var lastValues = string.Join(", ", order.Select(one => values.Add(one.ValueIn(last))));
        return $"({columns}) < ({lastValues})";
    }

    private static object ValueOf(KeyPart part, Row row) => WorldRows.ToSql(row[part.Name]);

    /// <summary>The keys of a row, both its own and those of the index.</summary>
    private Row KeysIn(Row row, KeyPart keyPart, KeyPart? rangePart)
    {
        var keys = table.KeyOf(row);
        keys[keyPart.Name] = row[keyPart.Name];
        if (rangePart is not null)
            keys[rangePart.Name] = row[rangePart.Name];
        return keys;
    }
}
