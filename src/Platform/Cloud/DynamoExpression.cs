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
    internal string Name(string name)
    {
        foreach (var (mark, known) in names)
            if (known == name)
                return mark;
        var made = string.Create(CultureInfo.InvariantCulture, $"#n{names.Count}");
        names[made] = name;
        return made;
    }

    /// <summary>A mark for a value, such as ":v0".</summary>
    private string Value(Value value)
    {
        var made = string.Create(CultureInfo.InvariantCulture, $":v{values.Count}");
        values[made] = DynamoRows.ToAttribute(value);
        return made;
    }

    // ---- Changes ----

    /// <summary>Such as "SET #n0 = :v0, #n1 = #n1 + :v1 REMOVE #n2"; null if there is nothing to change.</summary>
    internal string? Changes(Change[] changes)
    {
        // Marks are numbered in this order.
        string[] set =
        [
            .. changes.Where(one => one.Kind == ChangeKind.Set && !one.Value.IsNone).Select(Set),
            .. changes.Where(one => one.Kind == ChangeKind.Raise).Select(Raise),
        ];
        string[] add = [.. changes.Where(one => one.Kind == ChangeKind.Add).Select(Add)];
        string[] remove = [.. changes.Where(one => one.Value.IsNone).Select(one => Name(one.Name))];

        string[] parts = [.. Part("SET", set), .. Part("ADD", add), .. Part("REMOVE", remove)];
        return parts.Length > 0 ? string.Join(' ', parts) : null;
    }

    private string Set(Change change) => $"{Name(change.Name)} = {Value(change.Value)}";

    private string Raise(Change change) => $"{Name(change.Name)} = {Name(change.Name)} + {Value(change.Value)}";

    private string Add(Change change) => $"{Name(change.Name)} {Value(change.Value)}";

    /// <summary>A part without any changes is left out.</summary>
    private static string[] Part(string word, string[] changes) =>
        changes.Length > 0 ? [$"{word} {string.Join(", ", changes)}"] : [];

    // ---- Conditions ----

    /// <summary>Such as "#n0 = :v0 AND #n1 = :v1", for the rows of a key.</summary>
    internal string KeyIs(Row key) => string.Join(" AND ", key.Select(one => $"{Name(one.Key)} = {Value(one.Value)}"));

    /// <summary>Null if there are no tests.</summary>
    internal string? Conditions(Test[] tests) =>
        tests.Length == 0 ? null : string.Join(" AND ", tests.Select(Condition));

    private string Condition(Test test)
    {
        var name = Name(test.Name);
        var fits = $"{name} {RowTests.SignOf(test.Comparison)} {Value(test.Value)}";
        if (!test.Value.IsNumber)
            return $"(attribute_exists({name}) AND {fits})";
        return RowTests.HoldsWithoutAttribute(test) ? $"(attribute_not_exists({name}) OR {fits})" : $"({fits})";
    }
}
