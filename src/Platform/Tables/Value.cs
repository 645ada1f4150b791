using System.Globalization;

namespace Pelloria.Platform;

/// <summary>A value in a table: a text or a number. Numbers travel as decimal text.</summary>
public readonly record struct Value(string Text, bool IsNumber)
{
    /// <summary>No value. Whoever saves it takes the attribute away.</summary>
    public static Value None => default;

    public bool IsNone => Text is null;

    public static Value Of(string? text) => new(text!, IsNumber: false);

    /// <summary>A number that is written already, such as "2.50".</summary>
    public static Value Number(string text) => new(text, IsNumber: true);

    public static Value Of(long number) => Number(number.ToString(CultureInfo.InvariantCulture));

    public static Value Of(double number) =>
        Number(number.ToString("0.################", CultureInfo.InvariantCulture));

    public static implicit operator Value(string? text) => Of(text);

    public static implicit operator Value(long number) => Of(number);

    public override string ToString() => Text;
}

/// <summary>A row of a table: its attributes by name.</summary>
public sealed class Row : Dictionary<string, Value>
{
    public Row()
        : base(StringComparer.Ordinal) { }

    public Row(IEnumerable<KeyValuePair<string, Value>> values)
        : base(values, StringComparer.Ordinal) { }

    /// <summary>A text; empty when there is none.</summary>
    public string Text(string name) => TryGetValue(name, out var value) && !value.IsNumber ? value.Text : "";

    /// <summary>A whole number; 0 when there is none.</summary>
    public int Number(string name) =>
        TryGetValue(name, out var value)
        && int.TryParse(value.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? number
            : 0;
}

/// <summary>Some rows, and where to go on. An empty page may have a next one.</summary>
public sealed record Page(IReadOnlyList<Row> Rows, Row? Next);

/// <summary>What a row has to be like before it is saved. If it isn't, nothing is written.</summary>
public enum Must
{
    Nothing,
    Exist,
    BeNew,
}
