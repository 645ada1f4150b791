using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// All rows of a table by their keys. A page counts the rows that were looked at, so it may be empty and have a next
/// one.
/// </summary>
internal static class WorldScan
{
    internal static Page Run(WorldFile file, CloudTable table, Row? from, Test[] only, int size)
    {
        List<object?> values = [size];
        var where = "";
        if (from is not null)
        {
            values.AddRange([WorldTables.KeyOf(table, from), WorldTables.RangeOf(table, from)]);
            where = "WHERE (k, r) > (@1, @2)";
        }

        // The file does most of the sorting out; what it lets pass is looked at once more, with all the rules.
        var filter =
            only.Length == 0
                ? "row"
                : $"CASE WHEN {string.Join(" AND ", only.Select(test => Condition(test, values)))} THEN row END";
        var found = file.Query(
            $"SELECT {filter}, k, r FROM {WorldSchema.Name(table.Name)} {where} ORDER BY k, r LIMIT @0",
            reader =>
                (
                    Row: reader.IsDBNull(0) ? null : reader.GetString(0),
                    Key: reader.GetValue(1),
                    Range: reader.GetValue(2)
                ),
            [.. values]
        );
        var rows = found
            .Where(one => one.Row is not null)
            .Select(one => RowJson.Read(one.Row!))
            .Where(row => Tests.Hold(row, only))
            .ToList();
        return new Page(rows, found.Count < size ? null : NextOf(table, found[^1].Key, found[^1].Range));
    }

    private static string Condition(Test test, List<object?> values)
    {
        values.Add($"$.\"{test.Name}\"");
        values.Add(WorldTables.ToSql(test.Value));
        var attribute = $"json_extract(row, @{values.Count - 2})";
        if (test.Value.IsNumber)
            attribute = $"coalesce({attribute}, 0)";
        var sign = test.Comparison switch
        {
            Comparison.Is => "=",
            Comparison.IsNot => "<>",
            Comparison.Below => "<",
            Comparison.AtMost => "<=",
            Comparison.Above => ">",
            _ => ">=",
        };
        return $"{attribute} {sign} @{values.Count - 1}";
    }

    private static Row NextOf(CloudTable table, object key, object range)
    {
        var next = new Row { [table.Key.Name] = ToValue(key, table.Key) };
        if (table.Range is not null)
            next[table.Range.Name] = ToValue(range, table.Range);
        return next;
    }

    private static Value ToValue(object stored, KeyPart part) =>
        new(Convert.ToString(stored, CultureInfo.InvariantCulture)!, part.IsNumber);
}
