using System.Globalization;

namespace Pelloria.Game;

/// <summary>Numbers as designers type them: "5", "10,000", "1,3", or nothing yet.</summary>
internal static class TypedText
{
    /// <summary>Whether a designer has not chosen a number yet: the field has "0", or no number at all.</summary>
    internal static bool IsUnset(string text) => text == "0" || !HasOnlyNumbers(text);

    /// <summary>True for "5" and "1,3", false for "5a" or an empty text.</summary>
    internal static bool HasOnlyNumbers(string text) => text.Any(char.IsAsciiDigit) && !text.Any(char.IsLetter);

    /// <summary>The text that was typed, or the usual one if no number was chosen.</summary>
    internal static string OrDefault(string text, string defaultText) => IsUnset(text) ? defaultText : text;

    /// <summary>
    /// The game shows "10,000", and so it is typed. In a document the comma would begin the next number.
    /// </summary>
    internal static string ScoreOrDefault(string text, string defaultScore) =>
        HasOnlyNumbers(text) ? string.Concat(text.Where(char.IsAsciiDigit)) : defaultScore;

    /// <summary>
    /// Several numbers for one thing, in a list that has commas between the things: "1,3" becomes "1/3".
    /// </summary>
    internal static string AsOneEntry(string text) => text.Replace(',', '/');

    /// <summary>A percentage, which may have a decimal point; null for what is no number, such as "100,".</summary>
    internal static decimal? ParsePercentage(string text)
    {
        const NumberStyles style =
            NumberStyles.AllowLeadingSign
            | NumberStyles.AllowDecimalPoint
            | NumberStyles.AllowLeadingWhite
            | NumberStyles.AllowTrailingWhite;
        return decimal.TryParse(text, style, CultureInfo.InvariantCulture, out var share) ? share : null;
    }

    internal static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
