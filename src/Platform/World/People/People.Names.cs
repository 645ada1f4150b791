using System.Text.RegularExpressions;

namespace Pelloria.Platform;

/// <summary>Makes names that players have typed fit to be shown to others.</summary>
public sealed partial class People
{
    private const int LongestName = 16;

    /// <summary>
    /// Makes a typed name one short line without characters that labels take for orders; none if nothing is left.
    /// </summary>
    public static string? CleanName(string typed, int longest = LongestName)
    {
        var name = WithoutPiles(new string([.. typed.Where(IsAllowed)])).Trim();
        if (name.Length > longest)
            name = name[..longest].TrimEnd();
        return name.Length == 0 ? null : name;
    }

    private static bool IsAllowed(char letter) =>
        !char.IsControl(letter)
        && !char.IsSurrogate(letter)
        && letter is not ('<' or '>' or '{' or '}' or '\u2028' or '\u2029');

    /// <summary>
    /// Leaves a letter at most two accents, invisible characters between them or not: a pile would cover the text
    /// above.
    /// </summary>
    public static string WithoutPiles(string name) => Pile().Replace(name, "");

    [GeneratedRegex(@"(?<=\p{M}\p{Cf}*\p{M}\p{Cf}*)\p{M}")]
    private static partial Regex Pile();
}
