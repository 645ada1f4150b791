namespace Pelloria.Engine;

/// <summary>Which letters a text field takes.</summary>
public enum AllowedCharacters
{
    All,
    Digits,

    /// <summary>
    /// Digits, "-" and "."; <see cref="AllowedText.IsNumberPrefix"/> tells whether they stand where they may.
    /// </summary>
    Number,
    LettersAndDigits,

    /// <summary>Those of an e-mail address: no blanks.</summary>
    Address,
}

internal static class AllowedText
{
    private const string AddressSigns = "@.!#$%&'*+-/=?^_`{|}~";

    internal static bool Allows(this AllowedCharacters allowed, char letter, bool multiline) =>
        allowed switch
        {
            AllowedCharacters.Digits => char.IsAsciiDigit(letter),
            AllowedCharacters.Number => char.IsAsciiDigit(letter) || letter is '-' or '.',
            AllowedCharacters.LettersAndDigits => char.IsLetterOrDigit(letter) || char.IsSurrogate(letter),
            AllowedCharacters.Address => char.IsLetterOrDigit(letter) || AddressSigns.Contains(letter),
            _ => letter == '\n' ? multiline : !char.IsControl(letter),
        };

    /// <summary>
    /// Whether more digits can make a number of it: "-" stands only in front, and there is at most one point.
    /// </summary>
    internal static bool IsNumberPrefix(string text) =>
        text.LastIndexOf('-') <= 0 && text.IndexOf('.') == text.LastIndexOf('.');
}
