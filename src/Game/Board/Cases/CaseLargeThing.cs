using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// A line of a written board for an object of several cells, such as "large popsicle 1,2 shape=6 health=3": its kind,
/// its upper left cell, and any number of values with names.
/// </summary>
internal sealed class CaseLargeThing
{
    private readonly Dictionary<string, string> values;

    public CaseLargeThing(CaseLine line)
    {
        Kind = line.Arguments[0];
        var corner = Array.ConvertAll(line.Arguments[1].Split(','), ParseNumber);
        Corner = (corner[0], corner[1]);
        values = line.Arguments[2..]
            .Select(entry => entry.Split('='))
            .ToDictionary(pair => pair[0], pair => pair.ElementAtOrDefault(1) ?? "");
    }

    public string Kind { get; }

    /// <summary>The upper left cell.</summary>
    public (int Row, int Column) Corner { get; }

    /// <summary>What the number means depends on the kind.</summary>
    public int Shape => GetNumber("shape", defaultValue: 1);

    /// <summary>Empty when the line does not say it.</summary>
    public string Text(string name) => values.GetValueOrDefault(name, "");

    public int GetNumber(string name, int defaultValue) => values.TryGetValue(name, out var value) ? ParseNumber(value) : defaultValue;

    public List<int> GetNumbers(string name) => [.. Text(name).Split(',').Select(ParseNumber)];

    private static int ParseNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
