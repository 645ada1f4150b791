using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Tools.LevelCheck;

/// <summary>Which levels are to be played: those of the road by their numbers, any others by their files.</summary>
public static class LevelList
{
    /// <summary>All levels of the road, without their easier forms.</summary>
    public static List<string> All =>
        [
            .. Directory
                .GetFiles(ContentFolder.At("levels"), "Level-*.xml")
                .Select(file => Path.GetFileNameWithoutExtension(file)["Level-".Length..])
                .Where(name => int.TryParse(name, out _))
                .OrderBy(name => int.Parse(name, CultureInfo.InvariantCulture)),
        ];

    /// <summary>Ends the tool if a word names no level, before it plays the first one.</summary>
    /// <param name="words">Numbers, ranges such as 7-9, and files.</param>
    public static List<string> Read(IEnumerable<string> words) =>
        [.. words.SelectMany(word => File.Exists(word) ? [word] : ReadNumbers(word)).Distinct()];

    private static IEnumerable<string> ReadNumbers(string word)
    {
        if (word.Any(sign => !char.IsAsciiDigit(sign) && sign != '-'))
            throw Arguments.Refuse($"There is no level {word}: a level is a number or a file");
        return Arguments.Range(word).Select(RequireLevel);
    }

    private static string RequireLevel(int number)
    {
        var level = number.ToString(CultureInfo.InvariantCulture);
        return File.Exists(ContentFolder.At($"levels/Level-{level}.xml"))
            ? level
            : throw Arguments.Refuse($"There is no level {level}");
    }
}
