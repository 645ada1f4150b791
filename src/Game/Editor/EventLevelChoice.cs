namespace Pelloria.Game;

/// <summary>
/// Which of the levels of an event somebody makes: how many levels the event has, and the set, tier and version that
/// the file belongs to.
/// </summary>
/// <param name="Size">"5" or "10".</param>
/// <param name="Version">0 for the usual file, 1 for the upper one, 2 for an alternative.</param>
public sealed record EventLevelChoice(string Size, string Set, string Tier, int Version)
{
    /// <summary>What the names of such files end with, as in "7_10-p2-s5-alt".</summary>
    public string Ending => $"_{Size}-p{Set}-s{Tier}{Version switch { 1 => "-upper", 2 => "-alt", _ => "" }}";

    /// <summary>
    /// Takes such a name apart: "7_10-p2-s5-alt" is level 7 of an event of ten, for set 2 and tier 5.
    /// </summary>
    /// <returns>The number of the level, and the rest; null for the name of another level.</returns>
    internal static (string Number, EventLevelChoice Choice)? Parse(string name)
    {
        if (!name.Contains('-'))
            return null;
        if (name.Split('_', '-') is not [var number, var size, ['p', .. var set], ['s', .. var tier], .. var ending])
            return null;
        var version = ending switch
        {
            [] => 0,
            ["upper", ..] => 1,
            _ => 2,
        };
        return (number, new EventLevelChoice(size, set, tier, version));
    }
}
