using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Reads one text of a level. If it makes no sense, a <see cref="LevelException"/> names the element in which it
/// stands.
/// </summary>
internal static class LevelText
{
    /// <summary>Larger numbers are mistakes. Only points may be larger.</summary>
    private const int MaxNumber = 100_000;

    internal static int ParseInt(string element, string text)
    {
        var value = ParseUnlimitedInt(element, text);
        if (value is < -MaxNumber or > MaxNumber)
            throw new LevelException(element, $"{text} is too large for a level");
        return value;
    }

    /// <summary>Numbers that are divided by commas.</summary>
    internal static List<int> ParseInts(string element, string text) =>
        [.. text.Split(',').Select(item => ParseInt(element, item))];

    /// <summary>For points, which have no upper limit.</summary>
    internal static int ParseUnlimitedInt(string element, string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new LevelException(element, $"\"{text}\" is no whole number");

    /// <summary>Always with a decimal point: the player's language must not turn 12.5 into 125.</summary>
    internal static float ParseFloat(string element, string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value
            : throw new LevelException(element, $"\"{text}\" is no number");

    internal static bool ParseBool(string element, string text) =>
        bool.TryParse(text, out var value)
            ? value
            : throw new LevelException(element, $"\"{text}\" is neither True nor False");
}
