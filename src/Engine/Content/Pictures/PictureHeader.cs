using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;

namespace Pelloria.Engine;

/// <summary>What the first element of a drawing says of it.</summary>
internal sealed partial record PictureHeader(Vector2 Size, PictureSlice Slice)
{
    /// <summary>The opening tag of a drawing ends within so many bytes.</summary>
    private const int MaxBytes = 2048;

    /// <param name="root">The first element, with the values of its family filled in.</param>
    /// <returns>None if it does not tell the size.</returns>
    internal static PictureHeader? Read(string root) =>
        ParseNumbers(ViewBox().Match(root)) is [_, _, > 0 and var width, > 0 and var height]
            ? new PictureHeader(new Vector2(width, height), ReadSlice(root))
            : null;

    /// <summary>
    /// The opening tag from "&lt;svg" on, without its "&gt;"; empty if the file has none, or none that is short enough.
    /// </summary>
    internal static string FindIn(string file)
    {
        using var stream = File.OpenRead(file);
        Span<byte> bytes = stackalloc byte[MaxBytes];
        var length = stream.ReadAtLeast(bytes, MaxBytes, throwOnEndOfStream: false);
        var text = Encoding.UTF8.GetString(bytes[..length]);
        var start = text.IndexOf("<svg", StringComparison.Ordinal);
        if (start < 0)
            return "";
        var end = text.IndexOf('>', start);
        return end < 0 ? "" : text[start..end];
    }

    private static PictureSlice ReadSlice(string root) =>
        ParseNumbers(SliceMark().Match(root)) is [var left, var top, var right, var bottom]
            ? new PictureSlice(left, top, right, bottom)
            : default;

    /// <summary>The numbers in an attribute; none if one of them is damaged.</summary>
    private static float[] ParseNumbers(Match attribute)
    {
        if (!attribute.Success)
            return [];
        var parts = attribute.Groups[1].Value.Split((char[])[' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            var isNumber = float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]);
            if (!isNumber || !float.IsFinite(numbers[i]))
                return [];
        }

        return numbers;
    }

    [GeneratedRegex("""viewBox\s*=\s*["']([^"']*)["']""")]
    private static partial Regex ViewBox();

    [GeneratedRegex("""data-slice\s*=\s*["']([^"']*)["']""")]
    private static partial Regex SliceMark();
}
