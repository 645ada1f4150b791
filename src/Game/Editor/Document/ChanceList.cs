using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// What something may bring, and how often, such as the specials in a gift box: where a level has these chances, and
/// how documents write them. Each list stands with its thing in the folder `Things`.
/// </summary>
/// <param name="Element">The element of the document that names what may come.</param>
/// <param name="Percentages">The element that has the percentages.</param>
/// <param name="ChancesOf">Gives the chances that a level has.</param>
/// <param name="Codes">What the document calls each of them; null where it writes their places in the list.</param>
/// <param name="Switch">The switch of the list, if there is one.</param>
/// <param name="MustAddUp">To 100.</param>
internal sealed partial record ChanceList(
    string Element,
    string Percentages,
    Func<EditorLevel, List<ChanceSettings>> ChancesOf,
    int[]? Codes = null,
    FlagOf? Switch = null,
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
        SevenSpecialCodes
    );

    internal static ChanceList[] All =>
        [
            BigBombRings,
            Spiders,
            BigCounters,
            GoodBugs,
            PowerGenerators,
            GoodMysteries,
            BadMysteries,
            FirstBoss,
            SecondBoss,
            Counters,
            CandyBags,
            PositiveAreas,
            PowerBreakers,
            PartyPacks,
            GiftBoxes,
        ];

    /// <summary>Places of the chances that are on; none if the list is switched off.</summary>
    internal List<int> Chosen(EditorLevel level) =>
        Switch is null || Switch(level) ? TypedText.Chosen(ChancesOf(level)) : [];

    /// <summary>What documents call the chance at a place.</summary>
    internal string CodeOf(int place) => (Codes?[place] ?? place).ToString(CultureInfo.InvariantCulture);

    /// <summary>The chance that a document calls so; null for what can't come here.</summary>
    internal ChanceSettings? Find(int code, EditorLevel level)
    {
        if (OldCode is var (old, now) && code == old)
            code = now;
        var place = Codes is null ? code : Array.IndexOf(Codes, code);
        return ChancesOf(level).ElementAtOrDefault(place);
    }
}
