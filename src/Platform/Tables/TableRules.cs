using System.Globalization;

namespace Pelloria.Platform;

/// <summary>
/// Refuses what the real cloud does not take: rows without their key, values of the wrong kind, two changes of one
/// attribute and so on. Each check throws a <see cref="RequestFailedException"/> that says why.
/// </summary>
internal static class TableRules
{
    private const int LongestName = 255;

    /// <summary>A key on its own has all its parts, and nothing else.</summary>
    internal static void CheckKey(CloudTable table, Row key)
    {
        CheckHasKey(table, key);
        if (key.Count != table.Keys.Count())
            throw Refusal(table.Name, "a key with more than its parts");
    }

    internal static void CheckRow(CloudTable table, Row row)
    {
        CheckHasKey(table, row);
        foreach (var (name, value) in row)
        {
            CheckName(table.Name, name);
            CheckValue(table, name, value);
        }
    }

    /// <summary>Rows that replace others as a whole.</summary>
    internal static void CheckWholeRows(CloudTable table, IReadOnlyList<Row> rows)
    {
        var keys = new HashSet<string>(StringComparer.Ordinal);
        foreach (var row in rows)
        {
            CheckRow(table, row);
            if (row.Values.Any(value => value.IsNone))
                throw Refusal(table.Name, "a whole row cannot take attributes away");
            var key = string.Join('\0', table.Keys.Select(part => KeyText(row[part.Name])));
            if (!keys.Add(key))
                throw Refusal(table.Name, "one key twice");
        }
    }

    internal static void CheckChanges(CloudTable table, Change[] changes)
    {
        if (changes.Length == 0)
            throw Refusal(table.Name, "nothing to change");
        var names = new HashSet<string>(StringComparer.Ordinal);
        foreach (var change in changes)
        {
            CheckName(table.Name, change.Name);
            if (!names.Add(change.Name))
                throw Refusal(table.Name, $"{change.Name} is changed twice");
            if (table.Keys.Any(part => part.Name == change.Name))
                throw Refusal(table.Name, $"{change.Name} is part of the key");
            if (change.Kind != ChangeKind.Set && !change.Value.IsNumber)
                throw Refusal(table.Name, $"{change.Name} can only be raised by a number");
            CheckValue(table, change.Name, change.Value);
        }
    }

    /// <summary>Any value may be asked for: one of the wrong kind finds nothing.</summary>
    internal static void CheckTests(string table, Test[] tests)
    {
        foreach (var test in tests)
            CheckName(table, test.Name);
    }

    /// <param name="key">Of the table or the index: the first part, and the range key or not.</param>
    internal static void CheckQuery(CloudTable table, string? index, Row key)
    {
        var (first, range) = table.KeysOf(index);
        CheckHasPart(table.Name, first, key);
        if (range is not null && key.ContainsKey(range.Name))
            CheckHasPart(table.Name, range, key);
        if (key.Keys.FirstOrDefault(name => name != first.Name && name != range?.Name) is { } other)
            throw Refusal(table.Name, $"{other} is no key of {index ?? "the table"}");
    }

    internal static RequestFailedException Refusal(string table, string why) => new(Outcome.Refused, $"{table}: {why}");

    /// <summary>A row has its key, and other attributes beside it.</summary>
    private static void CheckHasKey(CloudTable table, Row row)
    {
        foreach (var part in table.Keys)
            CheckHasPart(table.Name, part, row);
    }

    private static void CheckHasPart(string table, KeyPart part, Row row)
    {
        if (!row.TryGetValue(part.Name, out var value) || value.IsNone)
            throw Refusal(table, $"no {part.Name}");
        CheckKind(table, part, value);
    }

    private static void CheckKind(string table, KeyPart part, Value value)
    {
        if (value.IsNumber != part.IsNumber)
            throw Refusal(table, $"{part.Name} is a {(part.IsNumber ? "number" : "text")}");
        if (value.Text.Length == 0)
            throw Refusal(table, $"{part.Name} is empty");
    }

    private static void CheckValue(CloudTable table, string name, Value value)
    {
        if (value.IsNone)
            return;
        if (value.IsNumber && !IsDecimal(value.Text, out _))
            throw Refusal(table.Name, $"{name} is no number");
        foreach (var index in table.Indexes)
        {
            if (index.Key.Name == name)
                CheckKind(table.Name, index.Key, value);
            if (index.Range?.Name == name)
                CheckKind(table.Name, index.Range, value);
        }
    }

    private static void CheckName(string table, string name)
    {
        if (name.Length is 0 or > LongestName || name.AsSpan().ContainsAny('"', '\\', '\0'))
            throw Refusal(table, "no name for an attribute");
    }

    /// <summary>The numbers 1 and 1.0 are one key.</summary>
    private static string KeyText(Value value) =>
        value.IsNumber && IsDecimal(value.Text, out var number) ? Numbers.Write(number) : value.Text;

    private static bool IsDecimal(string text, out decimal number) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
