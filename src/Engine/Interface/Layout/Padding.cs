using System.Globalization;
using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Room at the inner edges of a layout; written "left,top,right,bottom" like margins, or as one number for all four.
/// </summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    internal Vector2 Total => new(Left + Right, Top + Bottom);

    public static bool TryParse(string text, out Padding padding)
    {
        padding = default;
        var parts = text.Split(',');
        Span<float> edges = stackalloc float[4];
        if (parts.Length is not (1 or 4))
            return false;
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out edges[i]))
                return false;
        if (parts.Length == 1)
            edges.Fill(edges[0]);
        padding = new Padding(edges[0], edges[1], edges[2], edges[3]);
        return true;
    }
}
