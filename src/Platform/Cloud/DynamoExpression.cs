using System.Globalization;
using Amazon.DynamoDBv2.Model;

namespace Pelloria.Platform;

/// <summary>
/// Writes changes and conditions as the real cloud's service wants them: as text, such as "SET #n0 = :v0". Names and
/// values travel apart from it, in two lists; the text has only marks for them.
/// </summary>
internal sealed class DynamoExpression
{
    private readonly Dictionary<string, string> names = [];
    private readonly Dictionary<string, AttributeValue> values = [];

    /// <summary>The service refuses empty lists.</summary>
    internal Dictionary<string, string>? Names => names.Count == 0 ? null : names;

    internal Dictionary<string, AttributeValue>? Values => values.Count == 0 ? null : values;

    /// <summary>The mark for a name, such as "#n0". A name that comes again keeps its mark.</summary>
    internal string MarkOf(string name)
    {
        foreach (var (mark, known) in names)
            if (known == name)
                return mark;
        var made = string.Create(CultureInfo.InvariantCulture, $"#n{names.Count}");
        names[made] = name;
        return made;
    }

    /// <summary>A mark for a value, such as ":v0".</summary>
    private string NewMarkFor(Value value)
    {
        var made = string.Create(CultureInfo.InvariantCulture, $":v{values.Count}");
        values[made] = DynamoRows.ToAttribute(value);
        return made;
    }

    // ---- Changes ----

    /// <summary>Such as "SET #n0 = :v0, #n1 = #n1 + :v1 REMOVE #n2"; null if there is nothing to change.</summary>
    internal string? Changes(Change[] changes)
    {
        // A column that is set to no value is removed.
        var removed = changes.Where(one => one.Kind == ChangeKind.Set && one.Value.IsNone).ToArray();
        string[] set =
        [
            .. changes.Where(one => one.Kind == ChangeKind.Set).Except(removed).Select(WriteSet),
            .. changes.Where(one => one.Kind == ChangeKind.Increment).Select(WriteRaise),
        ];
        string[] add = [.. changes.Where(one => one.Kind == ChangeKind.AddOrCreate).Select(WriteAdd)];
        string[] remove = [.. removed.Select(one => MarkOf(one.Name))];

        string[] parts = [.. Part("SET", set), .. Part("ADD", add), .. Part("REMOVE", remove)];
        return parts.Length > 0 ? string.Join(' ', parts) : null;
    }

    private string WriteSet(Change change) => $"{MarkOf(change.Name)} = {NewMarkFor(change.Value)}";

    private string WriteRaise(Change change)
    {
        var name = MarkOf(change.Name);
        return $"{name} = {name} + {NewMarkFor(change.Value)}";
    }

    private string WriteAdd(Change change) => $"{MarkOf(change.Name)} {NewMarkFor(change.Value)}";

    /// <summary>A part without any changes is left out.</summary>
    private static string[] Part(string word, string[] changes) =>
        changes.Length > 0 ? [$"{word} {string.Join(", ", changes)}"] : [];

    // ---- Conditions ----

    /// <summary>Such as "#n0 = :v0 AND #n1 = :v1", for the rows of a key.</summary>
    internal string KeyCondition(Row key) => string.Join(" AND ", key.Select(PartIs));

    private string PartIs(KeyValuePair<string, Value> part) => $"{MarkOf(part.Key)} = {NewMarkFor(part.Value)}";

    /// <summary>Null if there are no tests.</summary>
    internal string? Conditions(Test[] tests) =>
        tests.Length == 0 ? null : string.Join(" AND ", tests.Select(Condition));

    private string Condition(Test test)
    {
        var name = MarkOf(test.Name);
        var fits = $"{name} {RowTests.OperatorOf(test.Comparison)} {NewMarkFor(test.Value)}";
        // A row that lacks a text must not pass as one with another text. The cloud would let it.
        if (!test.Value.IsNumber)
            return $"(attribute_exists({name}) AND {fits})";
        // A number that is missing counts as 0, which the cloud does not know.
        return RowTests.PassesWithoutAttribute(test) ? $"(attribute_not_exists({name}) OR {fits})" : $"({fits})";
    }
}
