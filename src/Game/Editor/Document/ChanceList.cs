using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// What something may bring, and how often, such as the specials in a gift box: a list of choices that are on or off, and beside it one of
/// percentages. Each of these pairs stands with its thing in the folder `Things`.
/// </summary>
/// <param name="Element">The element of the document that names the choices.</param>
/// <param name="Shares">The element that has their percentages.</param>
/// <param name="Codes">What the document calls each choice; null where it writes their places in the list.</param>
/// <param name="Used">The switch of the list, if there is one.</param>
/// <param name="MustAddUp">To 100.</param>
internal sealed partial record ChanceList(
    string Element, string Shares, Func<EditorLevel, List<bool>> On, Func<EditorLevel, List<string>> Weights, int[]? Codes = null,
    FlagOf? Used = null, bool MustAddUp = true)
{
    /// <summary>A code of older levels, and what it is called now.</summary>
    internal (int Old, int New)? OldCode { get; init; }

    // Properties, not fields: the static fields of the things may be initialised first.
    private static int[] FiveSpecials => [1, 2, 3, 4, 5];

    private static int[] SurpriseSpecials => [1, 2, 3, 4, 9, 10, 11];

    /// <summary>The place of "extra moves" among the seven specials that surprises have.</summary>
    internal const int ExtraMoves = 6;

    internal static readonly ChanceList PowerBreakers = new("PowerblockPowerList", "PowerblockPowerProb", level => level.PowerBreakerSpecials, level => level.PowerBreakerSpecialChances, SurpriseSpecials);

    internal static ChanceList[] All =>
    [
        BigBombRings, Spiders, BigCounters, GoodBugs, PowerGenerators, GoodMysteries, BadMysteries, FirstBoss, SecondBoss, Counters, CandyBags, PositiveAreas, PowerBreakers, PartyPacks, GiftBoxes,
    ];

    /// <summary>Places of the choices that are on; none if the list is switched off.</summary>
    internal List<int> Chosen(EditorLevel level) => Used is { } used && !used(level) ? [] : TypedText.Chosen(On(level));

    internal string Code(int choice) => (Codes?[choice] ?? choice).ToString(CultureInfo.InvariantCulture);

    /// <summary>The place of the choice that a document calls so; -1 for what is no choice here.</summary>
    internal int Choice(int code, EditorLevel level)
    {
        if (OldCode is var (old, now) && code == old) code = now;
        return Codes is not null ? Array.IndexOf(Codes, code) : code < On(level).Count ? code : -1;
    }
}
