using System.Text.RegularExpressions;

namespace Pelloria.Platform;

/// <summary>Makes names that players have typed fit to be shown to others.</summary>
public static partial class PersonName
{
    /// <summary>
    /// The most characters of a name that players type. The field in UserAvatarSelection.tpl has room for them.
    /// </summary>
    public const int MaxNameLength = 16;

    /// <summary>
    /// Makes a typed name one short line, without characters that labels take for orders, and without pictures, which
    /// no font of the game has. Null if nothing is left.
    /// </summary>
    public static string? Clean(string typed, int longest = MaxNameLength)
    {
        var allowed = new string([.. typed.Where(IsAllowed)]);
        var name = WithoutPiledAccents(allowed).Trim();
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
    public static string WithoutPiledAccents(string name) => ThirdAccent().Replace(name, "");

    [GeneratedRegex(@"(?<=\p{M}\p{Cf}*\p{M}\p{Cf}*)\p{M}")]
    private static partial Regex ThirdAccent();
}
