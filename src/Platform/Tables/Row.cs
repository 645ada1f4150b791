using System.Globalization;

namespace Pelloria.Platform;

/// <summary>A row of a table: its attributes by name.</summary>
public sealed class Row : Dictionary<string, Value>
{
    public Row()
        : base(StringComparer.Ordinal) { }

    public Row(IEnumerable<KeyValuePair<string, Value>> values)
        : base(values, StringComparer.Ordinal) { }

    /// <summary>A text; empty if there is none of this name, or if it is a number.</summary>
    public string Text(string name) => TryGetValue(name, out var value) && !value.IsNumber ? value.Text : "";

    /// <summary>A whole number, also one that stands there as a text; 0 if there is none of this name.</summary>
    public int Number(string name) =>
        TryGetValue(name, out var value)
        && int.TryParse(value.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? number
            : 0;
}

/// <summary>Some of the rows that were asked for: lists come a page at a time.</summary>
/// <param name="Rows">May be empty although there is a next page.</param>
/// <param name="Next">What asks for the next page; null after the last one.</param>
public sealed record Page(IReadOnlyList<Row> Rows, Row? Next);
