using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Tools.LevelCheck;

/// <summary>Which levels are meant: numbers, ranges or files. What is none ends the tool before it plays.</summary>
public static class LevelList
{
    public static List<string> Read(IEnumerable<string> words) =>
        [.. words.SelectMany(word => File.Exists(word) ? [word] : Numbers(word)).Distinct()];

    public static List<string> All =>
        [
            .. Directory
                .GetFiles(ContentFolder.At("levels"), "Level-*.xml")
                .Select(file => Path.GetFileNameWithoutExtension(file)["Level-".Length..])
                .Where(name => int.TryParse(name, out _))
                .OrderBy(name => int.Parse(name, CultureInfo.InvariantCulture)),
        ];

    private static IEnumerable<string> Numbers(string word)
    {
        if (word.Any(sign => !char.IsAsciiDigit(sign) && sign != '-'))
            throw Arguments.Refuse($"There is no level {word}: a level is a number or a file");
        return Arguments
            .Range(word)
            .Select(number => number.ToString(CultureInfo.InvariantCulture))
            .Select(level =>
                File.Exists(ContentFolder.At($"levels/Level-{level}.xml"))
                    ? level
                    : throw Arguments.Refuse($"There is no level {level}")
            );
    }
}
