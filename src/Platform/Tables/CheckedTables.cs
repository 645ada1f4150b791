using System.Buffers;
using System.Globalization;
using System.Xml;

namespace Pelloria.Platform;

/// <summary>
/// Stands before every implementation and refuses what the real service refuses, so that nothing passes on this machine
/// that would fail there.
/// </summary>
public sealed class CheckedTables(ITables inner) : ITables
{
    /// <summary>How many rows <see cref="Put"/> takes at once.</summary>
    public const int MostRows = 25;

    private const int LongestName = 255;

    /// <summary>Characters that players' files cannot hold: a single one in a name would stop all saving.</summary>
    private static readonly SearchValues<char> Unseen = SearchValues.Create([
        .. Enumerable
            .Range(0, char.MaxValue + 1)
            .Select(code => (char)code)
            .Where(letter => !XmlConvert.IsXmlChar(letter) && !char.IsSurrogate(letter)),
    ]);

    public async Task<Row?> Load(string table, Row key)
    {
        CheckKey(CloudTables.Find(table), key, isAlone: true);
        return await inner.Load(table, key).ConfigureAwait(false) is { } row ? Readable(row) : null;
    }

    public Task Save(string table, Row row, Must must = Must.Nothing)
    {
        CheckRow(CloudTables.Find(table), row);
        return inner.Save(table, row, must);
    }

    public Task Put(string table, IReadOnlyList<Row> rows)
    {
        var found = CloudTables.Find(table);
        if (rows.Count is 0 or > MostRows)
            throw Refusal(table, $"{rows.Count} rows at once: 1 to {MostRows} are allowed");
        var seen = new HashSet<string>(StringComparer.Ordinal);
        foreach (var row in rows)
        {
            CheckRow(found, row);
            if (row.Values.Any(value => value.IsNone))
                throw Refusal(table, "a whole row cannot take attributes away");
            if (!seen.Add(string.Join('\0', found.Keys.Select(part => Normal(row[part.Name])))))
                throw Refusal(table, "one key twice");
        }

        return inner.Put(table, rows);
    }

    public Task Update(string table, Row key, Change[] changes, params Test[] only)
    {
        var found = CloudTables.Find(table);
        CheckKey(found, key, isAlone: true);
        if (changes.Length == 0)
            throw Refusal(table, "nothing to change");
        var seen = new HashSet<string>(StringComparer.Ordinal);
        foreach (var change in changes)
        {
            CheckName(table, change.Name);
            if (!seen.Add(change.Name))
                throw Refusal(table, $"{change.Name} is changed twice");
            if (found.Keys.Any(part => part.Name == change.Name))
                throw Refusal(table, $"{change.Name} is part of the key");
            if (change.Kind != ChangeKind.Set && !change.Value.IsNumber)
                throw Refusal(table, $"{change.Name} can only be raised by a number");
            CheckValue(found, change.Name, change.Value);
        }

        foreach (var test in only)
            CheckName(table, test.Name);
        return Write(table, key, changes, only);
    }

    /// <summary>Makes the changes. If a counter in the row is a text, it becomes a number first.</summary>
    private async Task Write(string table, Row key, Change[] changes, Test[] only)
    {
        try
        {
            await inner.Update(table, key, changes, only).ConfigureAwait(false);
        }
        catch (NotDoneException e) when (e.Outcome == Outcome.Refused)
        {
            // Nothing can be added to a text. Whoever made the row may have written its counters so.
            var row = await inner.Load(table, key).ConfigureAwait(false) ?? [];
            var raised = changes.Where(change => change.Kind != ChangeKind.Set).Select(change => change.Name);
            var textCounters = row.Where(one => !one.Value.IsNumber && raised.Contains(one.Key)).ToArray();
            if (textCounters.Length == 0)
                throw;

            Change[] toNumbers = [.. textCounters.Select(one => Change.Set(one.Key, row.Number(one.Key)))];
            Test[] areUnchanged = [.. textCounters.Select(one => new Test(one.Key, Comparison.Is, one.Value))];
            await inner.Update(table, key, toNumbers, areUnchanged).ConfigureAwait(false);
            await inner.Update(table, key, changes, only).ConfigureAwait(false);
        }
    }

    public Task Delete(string table, Row key)
    {
        CheckKey(CloudTables.Find(table), key, isAlone: true);
        return inner.Delete(table, key);
    }

    public async Task<Page> Query(string table, string? index, Row key, Row? from = null)
    {
        var found = CloudTables.Find(table);
        var (first, range) = found.KeysOf(index);
        CheckPart(table, first, key);
        if (range is not null && key.ContainsKey(range.Name))
            CheckPart(table, range, key);
        if (key.Keys.FirstOrDefault(name => name != first.Name && name != range?.Name) is { } other)
            throw Refusal(table, $"{other} is no key of {index ?? "the table"}");
        return Readable(await inner.Query(table, index, key, from).ConfigureAwait(false));
    }

    public async Task<Page> Scan(string table, Row? from = null, params Test[] only)
    {
        CloudTables.Find(table);
        foreach (var test in only)
            CheckName(table, test.Name);
        return Readable(await inner.Scan(table, from, only).ConfigureAwait(false));
    }

    /// <summary>Without the characters that players' files cannot hold.</summary>
    private static Page Readable(Page page)
    {
        foreach (var row in page.Rows)
            Readable(row);
        return page;
    }

    private static Row Readable(Row row)
    {
        foreach (var (name, value) in row.Where(one => one.Value.Text.AsSpan().ContainsAny(Unseen)).ToArray())
            row[name] = value with { Text = string.Concat(value.Text.Where(letter => !Unseen.Contains(letter))) };
        return row;
    }

    private static void CheckRow(CloudTable table, Row row)
    {
        CheckKey(table, row, isAlone: false);
        foreach (var (name, value) in row)
        {
            CheckName(table.Name, name);
            CheckValue(table, name, value);
        }
    }

    /// <param name="isAlone">The row is only a key: it may hold nothing else.</param>
    private static void CheckKey(CloudTable table, Row row, bool isAlone)
    {
        foreach (var part in table.Keys)
            CheckPart(table.Name, part, row);
        if (isAlone && row.Count != table.Keys.Count())
            throw Refusal(table.Name, "a key with more than its parts");
    }

    private static void CheckPart(string table, KeyPart part, Row row)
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
        if (value.IsNumber && !decimal.TryParse(value.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out _))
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

    private static string Normal(Value value) =>
        value.IsNumber && decimal.TryParse(value.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? Numbers.Write(number)
            : value.Text;

    private static NotDoneException Refusal(string table, string why) => new(Outcome.Refused, $"{table}: {why}");
}
