using System.Globalization;
using System.Text.Json.Nodes;

namespace Pelloria.Platform;

/// <summary>
/// Writes changes and conditions as the makers' server wants them: as text, such as "set #Gold = :Gold". Values travel
/// apart from it, in a list; the text has only marks for them. So do some names.
/// </summary>
/// <example>
/// All marks that there are:
/// <code>
/// #Gold     a name       always in changes; in conditions only where the server needs it
/// :Gold     a value      of the attribute "Gold"; a second one has ":Gold_"
/// :v_id0    a value      of the first part of a key; the second has ":v_id1"
/// </code>
/// </example>
internal sealed class DataApiExpression
{
    /// <summary>
    /// Attributes whose names are words of the cloud's own language: in a condition these have marks.
    /// </summary>
    private static readonly string[] ReservedNames = ["Rank", "Value", "Name", "Status"];

    private readonly JsonObject names = [];
    private readonly JsonObject values = [];

    /// <summary>Adds what the marks stand for to a request.</summary>
    internal void AddMarksTo(JsonObject request)
    {
        if (names.Count > 0)
            request["ExpressionAttributeNames"] = names;
        if (values.Count > 0)
            request["ExpressionAttributeValues"] = values;
    }

    /// <summary>Notes a mark for a name.</summary>
    /// <returns>The mark, such as "#Gold".</returns>
    private string MarkName(string name)
    {
        names[$"#{name}"] = name;
        return $"#{name}";
    }

    /// <summary>Notes a mark for a value.</summary>
    /// <param name="mark">
    /// Such as ":Gold". Each value needs its own: with two conditions on one attribute there are two.
    /// </param>
    /// <returns>The same mark.</returns>
    private string MarkValue(string mark, Value value)
    {
        values[mark] = DataApiRows.ToJson(value);
        return mark;
    }

    // ---- Changes ----

    /// <summary>Such as "set #Gold = :Gold,#Level = #Level + :Level remove #Name".</summary>
    internal string Changes(Change[] changes)
    {
        List<string> set = [],
            add = [],
            remove = [];
        foreach (var change in changes)
        {
            var name = MarkName(change.Name);
            if (change.Value.IsNone)
            {
                remove.Add(name);
                continue;
            }

            var value = MarkValue($":{change.Name}", change.Value);
            if (change.Kind == ChangeKind.AddOrCreate)
                add.Add($"{name} {value}");
            else if (change.Kind == ChangeKind.Increment)
                set.Add($"{name} = {name} + {value}");
            else
                set.Add($"{name} = {value}");
        }

        return string.Join(' ', [.. Part("set", set), .. Part("add", add), .. Part("remove", remove)]);
    }

    /// <summary>A part without any changes is left out.</summary>
    private static string[] Part(string word, List<string> changes) =>
        changes.Count > 0 ? [$"{word} {string.Join(',', changes)}"] : [];

    // ---- Conditions ----

    /// <summary>Such as "Unique_Id = :v_id0 and LevelNo = :v_id1", for the rows of a key.</summary>
    internal string KeyCondition(Row key) => string.Join(" and ", key.Select(PartIs));

    private string PartIs(KeyValuePair<string, Value> part, int index)
    {
        var mark = string.Create(CultureInfo.InvariantCulture, $":v_id{index}");
        var name = NameInCondition(part.Key);
        return $"{name} = {MarkValue(mark, part.Value)}";
    }

    /// <summary>Whether a row is there, or is not.</summary>
    /// <param name="keyName">An attribute that every row has.</param>
    internal string Existence(string keyName, Must must)
    {
        var function = must == Must.BeNew ? "attribute_not_exists" : "attribute_exists";
        return $"{function}({MarkName(keyName)})";
    }

    /// <summary>Which rows a search is to find.</summary>
    internal string ConditionsOfSearch(Test[] tests) =>
        string.Join(" and ", tests.Select(test => Condition(test, NameInCondition(test.Name))));

    /// <summary>When a row may be changed. Here the server wants marks for all names.</summary>
    internal string ConditionsOfChange(Test[] tests) =>
        string.Join(" and ", tests.Select(test => Condition(test, MarkName(test.Name))));

    /// <param name="name">The attribute's name, or the mark for it.</param>
    private string Condition(Test test, string name)
    {
        // A second condition on the same attribute needs another mark for its value: ":Gold_" after ":Gold".
        var mark = $":{test.Name}";
        while (values.ContainsKey(mark))
            mark += "_";

        MarkValue(mark, test.Value);
        var fits = $"{name} {OperatorOf(test.Comparison)} {mark}";

        // A row that lacks a text must not pass as one with another text. The server would let it.
        if (test is { Value.IsNumber: false, Comparison: Comparison.IsNot })
            return $"attribute_exists({name}) and {fits}";
        // A number that is missing counts as 0, which the server does not know.
        return RowTests.PassesWithoutAttribute(test) ? $"(attribute_not_exists({name}) or {fits})" : fits;
    }

    private string NameInCondition(string name) => ReservedNames.Contains(name) ? MarkName(name) : name;

    private static string OperatorOf(Comparison comparison) =>
        comparison == Comparison.IsNot ? "!=" : RowTests.OperatorOf(comparison);
}
