using System.Globalization;

namespace Pelloria.Engine;

/// <summary>A number, or a range to draw from: "0.4" or "0.4..0.8".</summary>
public readonly record struct NumberRange(float From, float To)
{
    public float Largest => Math.Max(From, To);

    public float At(float share) => From + (To - From) * share;

    public static bool TryParse(string text, out NumberRange range)
    {
        var dots = text.IndexOf("..", StringComparison.Ordinal);
        var fits = float.TryParse(
            dots < 0 ? text : text[..dots],
            NumberStyles.Float,
            CultureInfo.InvariantCulture,
            out var from
        );
        var to = from;
        if (dots >= 0)
            fits &= float.TryParse(text[(dots + 2)..], NumberStyles.Float, CultureInfo.InvariantCulture, out to);
        range = new NumberRange(from, to);
        return fits;
    }
}
