using System.Globalization;

namespace Pelloria.Tools.LevelWorkshop;

public enum Difficulty
{
    Ordinary,
    Easy,
    Hard,
}

/// <summary>One line of plan.txt: what a level is about.</summary>
/// <param name="Things">Names of <see cref="Thing"/>, each with its motif if the plan gives one.</param>
/// <param name="Shape">The outline drawn by hand, by its name in shapes.txt; null is one that the workshop draws.</param>
/// <param name="Variant">Another number gives another level with the same content.</param>
public sealed record PlannedLevel(int Number, List<(string Name, string? Motif)> Things, Difficulty Difficulty, string? Shape, int Colours, int Variant,
    bool HasLesson, bool IsTimed)
{
    private const int UsualColours = 5;

    public static List<PlannedLevel> ReadAll(string file) => [.. File.ReadLines(file)
        .Where(line => line.Length > 0 && line[0] != '#').Select(line => Parse(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)))];

    /// <summary>The same chances for every try at a level, whatever is made beside it.</summary>
    public Random RandomOf(int seed, int attempt) => new(((seed * 100 + Variant) * 3000 + Number) * 100 + attempt);

    private static PlannedLevel Parse(string[] words)
    {
        var level = new PlannedLevel(ToNumber(words[0]), [], Difficulty.Ordinary, null, UsualColours, 0, false, false);
        foreach (var word in words.Skip(1))
        {
            level = word.Split('=', ':') switch
            {
                ["hard"] => level with { Difficulty = Difficulty.Hard },
                ["easy"] => level with { Difficulty = Difficulty.Easy },
                ["lesson"] => level with { HasLesson = true, Difficulty = Difficulty.Easy },
                ["time"] => level with { IsTimed = true },
                ["shape", var shape] => level with { Shape = shape },
                ["colours", var colours] => level with { Colours = ToNumber(colours) },
                ["variant", var variant] => level with { Variant = ToNumber(variant) },
                [var name] when Thing.All.ContainsKey(name) => level with { Things = [.. level.Things, (name, null)] },
                [var name, var motif] when Thing.All.ContainsKey(name) && Motif.Names.Contains(motif) => level with { Things = [.. level.Things, (name, motif)] },
                _ => throw new FormatException($"Level {words[0]}: the plan has no word \"{word}\""),
            };
        }

        return level;
    }

    private static int ToNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
