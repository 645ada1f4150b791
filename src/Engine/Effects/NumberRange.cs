/*
 * Reads a number or a pair of bounds from text and interpolates between them; a lone number fills
 * both ends.
 */
using System.Globalization;

namespace Pelloria.Engine;

/// <summary>A number, or a range to draw from: "0.4" or "0.4..0.8".</summary>
public readonly record struct NumberRange(float From, float To)
{
    /// <summary>
    /// The ends may come in falling order, as "0.8..0.4" parses too.
    /// </summary>
    public float Largest => Math.Max(From, To);

    public float At(float share) => From + (To - From) * share;

    public static bool TryParse(string text, out NumberRange range)
    {
        var dots = text.IndexOf("..", StringComparison.Ordinal);
        var (first, last) = dots < 0 ? (text, text) : (text[..dots], text[(dots + 2)..]);
        // A single & runs both calls, so that both out variables are assigned; && would not
        // compile.
        var isRange = TryParseNumber(first, out var from) & TryParseNumber(last, out var to);
        range = new NumberRange(from, to);
        return isRange;
    }

    private static bool TryParseNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
