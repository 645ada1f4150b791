using System.Globalization;

namespace Pelloria.Game;

/// <summary>Compares versions part by part: 1.10 is newer than 1.9, and 2 is as new as 2.0.</summary>
public static class GameVersion
{
    /// <summary>False if one of them is no version.</summary>
    public static bool IsOlder(string version, string than)
    {
        if (Read(version) is not { } one || Read(than) is not { } other)
            return false;
        for (var i = 0; i < Math.Max(one.Length, other.Length); i++)
        {
            var (left, right) = (one.ElementAtOrDefault(i), other.ElementAtOrDefault(i));
            if (left != right)
                return left < right;
        }

        return false;
    }

    /// <summary>The numbers between the dots; null if there is anything else.</summary>
    private static int[]? Read(string version)
    {
        var parts = version.Trim().Split('.');
        var numbers = new int[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (!int.TryParse(parts[i], NumberStyles.None, CultureInfo.InvariantCulture, out numbers[i]))
                return null;
        return numbers;
    }
}
