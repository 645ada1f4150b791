using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Looks through all rows of a table in the world's file, and finds those that pass some tests. The size of a
/// page counts the rows that are looked at, not those that are found: a page may be empty, and have a next one.
/// </summary>
/// <example>
/// All players above level 50. A row that does not pass comes without its text, for it counts as looked at:
/// <code>
/// SELECT CASE WHEN (the level) > 50 THEN row END, k, r FROM (the table) ORDER BY k, r LIMIT (the size)
/// </code>
/// </example>
/// <param name="from">The <see cref="Page.Next"/> of the page before; null for the first page.</param>
/// <param name="size">How many rows a page looks at.</param>
internal sealed class WorldScan(CloudTable table, Row? from, Test[] tests, int size)
{
    private const string Keys = $"{WorldSchema.KeyColumn}, {WorldSchema.RangeColumn}";

    /// <summary>Gives each value its own mark in the SQL, in whatever order they are added.</summary>
    private readonly SqlValues values = new();

    /// <param name="Json">Null if the row does not pass the tests.</param>
    private sealed record ScannedRow(string? Json, object Key, object Range);

    internal Page Run(WorldFile file)
    {
        var seen = file.Query(
            WriteSql(),
            reader => new ScannedRow(
                reader.IsDBNull(0) ? null : reader.GetString(0),
                reader.GetValue(1),
                reader.GetValue(2)
            ),
            values.All
        );
        // The SQL leaves out most rows, but does not know all rules: what it lets pass is tested once more.
        var rows = seen.Select(one => one.Json)
            .OfType<string>()
            .Select(RowJson.Read)
            .Where(row => RowTests.PassesAll(row, tests))
            .ToList();
        var isLastPage = seen.Count < size;
        return new Page(rows, isLastPage ? null : KeyOf(seen[^1]));
    }

    private string WriteSql()
    {
        var passes = string.Join(" AND ", tests.Select(Condition));
        var rowIfItPasses = tests.Length == 0 ? "row" : $"CASE WHEN {passes} THEN row END";
        return $"""
            SELECT {rowIfItPasses}, {Keys} FROM {WorldSchema.QuoteName(table.Name)}
            {(from is null ? "" : AfterRowClause(from))}
            ORDER BY {Keys} LIMIT {values.Add(size)}
            """;
    }

    private string AfterRowClause(Row last)
    {
        var key = values.Add(WorldRows.KeyOf(table, last));
        var range = values.Add(WorldRows.RangeOf(table, last));
        return $"WHERE ({Keys}) > ({key}, {range})";
    }

    private string Condition(Test test)
    {
        var attribute = $"json_extract(row, {values.Add($"$.\"{test.Name}\"")})";
        // TableRules lets no name pass that would break the quotes. A missing number counts as 0.
        if (test.Value.IsNumber)
            attribute = $"coalesce({attribute}, 0)";
        return $"{attribute} {RowTests.OperatorOf(test.Comparison)} {values.Add(WorldRows.ToSql(test.Value))}";
    }

    private Row KeyOf(ScannedRow row)
    {
        var key = new Row { [table.Key.Name] = ToValue(row.Key, table.Key) };
        if (table.Range is not null)
            key[table.Range.Name] = ToValue(row.Range, table.Range);
        return key;
    }

    private static Value ToValue(object stored, KeyPart part) =>
        new(Convert.ToString(stored, CultureInfo.InvariantCulture)!, part.IsNumber);
}
