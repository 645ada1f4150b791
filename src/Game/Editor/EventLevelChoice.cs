namespace Pelloria.Game;

/// <summary>
/// Which of the levels of an event somebody makes: how many levels the event has, and the set, tier and version that
/// the file belongs to.
/// </summary>
/// <param name="Size">"5" or "10".</param>
/// <param name="Version">0 for the usual file, 1 for the upper one, 2 for an alternative.</param>
public sealed record EventLevelChoice(string Size, string Set, string Tier, int Version)
{
    /// <summary>What the names of each version end with.</summary>
    private static readonly string[] VersionEndings = ["", "-upper", "-alt"];

    /// <summary>What the names of such files end with, as in "7_10-p2-s5-alt".</summary>
    public string Ending => $"_{Size}-p{Set}-s{Tier}{VersionEndings.ElementAtOrDefault(Version)}";

    /// <summary>
    /// Takes such a name apart: "7_10-p2-s5-alt" is level 7 of an event of ten, for set 2 and tier 5.
    /// </summary>
    /// <returns>The number of the level, and the rest; null for the name of another level.</returns>
    internal static (string Number, EventLevelChoice Choice)? Parse(string name)
    {
        // From the last one on: the first ending, "", fits every name.
        var version = Array.FindLastIndex(VersionEndings, ending => name.EndsWith(ending, StringComparison.Ordinal));
        var plainName = name[..^VersionEndings[version].Length];
        if (plainName.Split('-') is not [var level, ['p', .. var set], ['s', .. var tier]])
            return null;
        if (level.Split('_') is not [var number, var size])
            return null;
        return (number, new EventLevelChoice(size, set, tier, version));
    }
}
