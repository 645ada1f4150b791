using System.Globalization;
using System.Text;

namespace Pelloria.Engine;

/// <summary>
/// Fills in <c>{name}</c>, <c>{c.mid}</c> and small sums such as <c>{i*40-100}</c>.
/// Braces without a known name in them stay as they are: texts have placeholders of their own.
/// </summary>
internal sealed class Placeholders(ContentTables tables, Placeholders? outer = null)
{
    private readonly Dictionary<string, string> values = outer is null ? [] : new(outer.values);

    internal ContentTables Tables => tables;

    internal void Set(string name, string value) => values[name] = value;

    internal string Fill(string text)
    {
        var open = text.IndexOf('{');
        if (open < 0)
            return text;
        var result = new StringBuilder();
        var at = 0;
        while (open >= 0)
        {
            var close = text.IndexOf('}', open);
            if (close < 0)
                break;
            result.Append(text, at, open - at);
            var inner = text[(open + 1)..close];
            result.Append(Value(inner.Trim()) ?? text[open..(close + 1)]);
            at = close + 1;
            open = text.IndexOf('{', at);
        }

        return result.Append(text, at, text.Length - at).ToString();
    }

    /// <summary>The value of a name, an entry of a table such as "c.mid", or a sum; none for anything else.</summary>
    private string? Value(string inner) =>
        values.GetValueOrDefault(inner)
        ?? EntryOfTable(inner)
        ?? PlaceholderSum.Solve(inner, values)?.ToString("0.######", CultureInfo.InvariantCulture);

    /// <summary>Where "c" stands for 2, "c.mid" is the entry "mid" of the key 2 in table "c".</summary>
    private string? EntryOfTable(string inner)
    {
        var parts = inner.Split('.', 2);
        return parts.Length == 2 && values.TryGetValue(parts[0], out var key)
            ? tables.Entry(parts[0], key, parts[1])
            : null;
    }
}
