using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reads numbers from texts that may be no numbers, writes values for logs, and copies texts.</summary>
public static class TextExtensions
{
    public static int ToIntOrDefault(this string? text, int defaultValue) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;

    public static long ToLongOrDefault(this string? text, long defaultValue) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;

    /// <summary>With a decimal point whatever the player's language: "1.5" must not become 15.</summary>
    public static float ToFloatOrDefault(this string? text, float defaultValue) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : defaultValue;

    /// <summary>For logs and reports: {level=3,stars=2}.</summary>
    public static string ToText(this IReadOnlyDictionary<string, object?>? values)
    {
        if (values is null)
            return "";
        var pairs = values.Select(pair => $"{pair.Key}={Convert.ToString(pair.Value, CultureInfo.InvariantCulture)}");
        return "{" + string.Join(",", pairs) + "}";
    }

    public static void CopyToClipboard(this string text) => Clipboard.Copy(text);
}
