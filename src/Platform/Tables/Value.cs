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
