namespace Pelloria.Game;

/// <summary>
/// Reads from the level how many sweets a honey jar takes that good bugs and good mysteries leave as one of the
/// <see cref="SurpriseGifts"/>.
/// </summary>
public sealed class SurpriseHoneyJars : BoardThing
{
    /// <summary>What levels call these counts: that of any colour, then those of the colours 1 to 7.</summary>
    private static readonly string[] Elements =
    [
        "normalHcCount",
        "blueHcCount",
        "orangeHcCount",
        "purpleHcCount",
        "yellowHcCount",
        "greenHcCount",
        "redHcCount",
        "pinkHcCount",
    ];

    /// <summary>In the same order; null where the level says nothing.</summary>
    private int?[] surpriseJarNeeds = new int?[Elements.Length];

    internal void Read(LevelDocument level) =>
        surpriseJarNeeds = Array.ConvertAll(Elements, element => ReadCount(level, element));

    /// <summary>What a level says of a surprise. With -1, or no number, it leaves that open.</summary>
    internal static int? ReadCount(LevelDocument level, string element)
    {
        const int open = -1;
        var count = level.GetText(element, "").ToIntOrDefault(open);
        return count == open ? null : count;
    }

    /// <param name="colour">0 for a jar of any colour.</param>
    internal int? CountFor(int colour) => surpriseJarNeeds[colour];
}
