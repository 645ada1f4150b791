using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// What something may bring, and how often, such as the specials in a gift box: a list of choices that are on or off,
/// and beside it one of percentages. Each of these pairs stands with its thing in the folder `Things`.
/// </summary>
/// <param name="Element">The element of the document that names the choices.</param>
/// <param name="Shares">The element that has their percentages.</param>
/// <param name="On">Which of the choices are on.</param>
/// <param name="Weights">Their percentages, with an entry for each choice, also for those that are off.</param>
/// <param name="Codes">What the document calls each choice; null where it writes their places in the list.</param>
/// <param name="Used">The switch of the list, if there is one.</param>
/// <param name="MustAddUp">To 100.</param>
internal sealed partial record ChanceList(
    string Element,
    string Shares,
    Func<EditorLevel, List<bool>> On,
    Func<EditorLevel, List<string>> Weights,
    int[]? Codes = null,
    FlagOf? Used = null,
    bool MustAddUp = true
)
{
    /// <summary>A code of older levels, and what it is called now.</summary>
    internal (int Old, int New)? OldCode { get; init; }

    // Properties, not fields: the static fields of the things may be initialised first.
    /// <summary>
    /// What documents call the specials of most things. Lists of specials have an entry for each code, in this order.
    /// </summary>
    internal static int[] FiveSpecialCodes => [1, 2, 3, 4, 5];

    /// <summary>Those of party packs and power breakers.</summary>
    internal static int[] SevenSpecialCodes => [1, 2, 3, 4, 9, 10, 11];

    internal static int[] GiftBoxCodes => [1, 2, 3, 4, 12, 10];

    /// <summary>The place of "extra moves" among <see cref="SevenSpecialCodes"/>.</summary>
    internal const int ExtraMoves = 6;

    internal static readonly ChanceList PowerBreakers = new(
        "PowerblockPowerList",
        "PowerblockPowerProb",
        level => level.PowerBreakerSpecials,
        level => level.PowerBreakerSpecialChances,
        SevenSpecialCodes
    );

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
        if (OldCode is var (old, now) && code == old)
            code = now;
        return Codes is not null ? Array.IndexOf(Codes, code)
            : code < On(level).Count ? code
            : -1;
    }
}
