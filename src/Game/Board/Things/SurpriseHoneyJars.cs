using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// How many sweets those <see cref="HoneyJars"/> take that <see cref="Surprises"/> leave on the board.
/// </summary>
public sealed class SurpriseHoneyJars : ThingOnBoard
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

    /// <summary>In the same order.</summary>
    private readonly string[] surpriseJarNeeds = [.. Elements.Select(_ => CountFromLevel)];

    internal void Read(LevelDocument level)
    {
        for (var i = 0; i < Elements.Length; i++)
            surpriseJarNeeds[i] = level.Text(Elements[i], surpriseJarNeeds[i]);
    }

    /// <param name="colour">0 for a jar of any colour.</param>
    internal string CountFor(int colour) => surpriseJarNeeds[colour is >= 1 and <= 7 ? colour : 0];
}
