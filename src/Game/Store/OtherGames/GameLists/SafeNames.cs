using System.Buffers;

namespace Pelloria.Game;

/// <summary>
/// Checks names that come from downloaded lists of other games, before they become parts of paths and addresses.
/// </summary>
internal static class SafeNames
{
    private const int MaxLength = 100;

    private static readonly SearchValues<char> InFileNames = SearchValues.Create(
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_. ()+"
    );

    private static readonly SearchValues<char> InPackages = SearchValues.Create(
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_."
    );

    /// <summary>Whether a name can only be that of a file in one folder, and does not lead out of it.</summary>
    internal static bool IsFileName(string name)
    {
        if (name.Length > MaxLength || name.AsSpan().ContainsAnyExcept(InFileNames))
            return false;
        var hasLetters = name.Trim('.', ' ').Length > 0;
        var isHidden = name.StartsWith('.');
        return hasLetters && !isHidden;
    }

    /// <summary>
    /// Whether a name can be the id of a game in the store. It is only a part of addresses, never of a path.
    /// </summary>
    internal static bool IsPackage(string name) =>
        name.Length is > 0 and <= MaxLength && !name.AsSpan().ContainsAnyExcept(InPackages);
}
