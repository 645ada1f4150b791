using System.Globalization;

namespace Pelloria.Game;

/// <summary>A row in a list of what something may bring, such as "Red Bomb" for a mystery.</summary>
/// <param name="Id">Its number in documents, and its place in the lists of the level.</param>
/// <param name="Text">Only shown to designers, never stored.</param>
/// <param name="Picture">Empty for none. A second one, behind "+", lies on it.</param>
/// <param name="Count">The element that says how many of them come, or how many hits they take; empty if nothing
/// does.</param>
internal sealed record SurpriseRow(int Id, string Text, string Picture = "", string Count = "");

/// <summary>What mysteries, good bugs, counters and the first boss may bring.</summary>
internal static class SurpriseRows
{
    // ---- Good ones ----

    /// <summary>
    /// Eight surprises of a kind: in any colour, then in each. In the picture "{c}" stands for the number of the
    /// colour.
    /// </summary>
    private sealed record Family(int First, string Word, string Picture, string Count = "");

    private static readonly string[] ColourWords =
    [
        "Normal",
        "Blue",
        "Orange",
        "Purple",
        "Yellow",
        "Green",
        "Red",
        "Pink",
    ];

    private static readonly Family[] Common =
    [
        new(0, "Balloon", "Candy_{c}"),
        new(9, "StripeR", "Candy_{c}_Stripe_Side+Candy_{c}_Stripe_Up"),
        new(17, "Bomb", "Candy_{c}_Wrapper"),
        new(33, "HonCom", "Candy_{c}_Blast", "HcCount"),
        new(74, "StripeH", "Candy_{c}_Stripe_Side"),
        new(82, "StripeV", "Candy_{c}_Stripe_Up"),
    ];

    private static readonly SurpriseRow RainbowBalloon = new(8, "Rainbow Balloon", "butterflyMain");

    internal static readonly SurpriseRow[] OfMysteries = InOrder(
        [.. Common, new(66, "plus", "Candy_{c}_SqM")],
        RainbowBalloon,
        new(41, "Party Pack", "party-pack", "partypackCount")
    );

    internal static readonly SurpriseRow[] OfGoodBugs = InOrder(
        [
            .. Common,
            new(41, "Gift", "giftPacking{c}", "GiftCount"),
            new(49, "Key", "Candy_{c}_key"),
            new(57, "RocketBox", "Candy_{c}_SqM"),
        ],
        RainbowBalloon
    );

    private static SurpriseRow[] InOrder(Family[] families, params SurpriseRow[] others) =>
        [.. families.SelectMany(RowsOf).Concat(others).OrderBy(row => row.Id)];

    private static IEnumerable<SurpriseRow> RowsOf(Family family)
    {
        for (var colour = 0; colour < ColourWords.Length; colour++)
        {
            var picture =
                colour == 0 ? "" : family.Picture.Replace("{c}", colour.ToString(CultureInfo.InvariantCulture));
            var count = family.Count.Length == 0 ? "" : LevelReader.Colours[colour] + family.Count;
            yield return new SurpriseRow(
                family.First + colour,
                TextOf(ColourWords[colour], family.Word),
                picture,
                count
            );
        }
    }

    /// <summary>Two misspelt words are kept, for designers know them so.</summary>
    private static string TextOf(string colour, string word) =>
        $"{colour} {word}" switch
        {
            "Purple plus" => "Purpe plus",
            "Normal Key" => "Norma Key",
            _ => word == "RocketBox" ? word : $"{colour} {word}",
        };

    // ---- Obstacles ----

    /// <summary>
    /// Stones of 3 to 1 hits (s) over 2 to 0 layers of jelly (j), with a sweet (c) or empty (e), and many more.
    /// </summary>
    internal static readonly SurpriseRow[] OfCounters =
    [
        new(0, "Space"),
        .. Run(1, "Health_2", "2s-2j-c", "2s-1j-c", "2s-0j-c"),
        .. Run(4, "Health_4", "1s-2j-c", "1s-1j-c", "1s-0j-c"),
        .. Run(7, "Health_2", "2s-2j-e", "2s-1j-e", "2s-0j-e"),
        .. Run(10, "Health_4", "1s-2j-e", "1s-1j-e", "1s-0j-e"),
        .. Run(13, "WiredBlock", "W-2j", "W-1j", "W-0j"),
        new(16, "2j-c", "StrongJelly"),
        new(17, "1j-c", "Jelly"),
        new(18, "2j-e", "StrongJelly"),
        new(19, "1j-e", "Jelly"),
        new(Licorice, "Tin", "Licorice"),
        new(21, "6th Layer", "sixLayer"),
        new(22, "5th Layer", "fiveLayer"),
        new(23, "4th Layer", "fourLayer"),
        new(24, "3rd Layer", "threeLayer"),
        new(25, "2nd Layer", "twoLayer"),
        new(26, "1st Layer", "oneLayer"),
        new(27, "Flower", "tray"),
        new(DoubleLicorice, "2 Layer Tin", "Licorice2"),
        .. Run(29, "TripleStoneBlock_T", "3s-2j-c", "3s-1j-c", "3s-0j-c", "3s-2j-e", "3s-1j-e", "3s-0j-e"),
        new(35, "Shell R", "ColorShell-6"),
        .. OfEachColour(36, "Shell", "ColorShell-{c}"),
        new(43, "WobbleToy R", "Candy_6_ObjB"),
        .. OfEachColour(44, "WobbleToy", "Candy_{c}_ObjB"),
    ];

    private const int Licorice = 20,
        DoubleLicorice = 28;

    /// <summary>The first boss and mysteries know only the first of them.</summary>
    internal static readonly SurpriseRow[] OfFirstBoss = OfCounters[..(DoubleLicorice + 1)];

    /// <summary>The bad ones. Here licorice has another name.</summary>
    internal static readonly SurpriseRow[] OfBadMysteries =
    [
        .. OfFirstBoss.Select(row =>
            row.Id switch
            {
                Licorice => row with { Text = "Shell" },
                DoubleLicorice => row with { Text = "2LayerShell" },
                _ => row,
            }
        ),
    ];

    private static IEnumerable<SurpriseRow> Run(int first, string picture, params string[] texts) =>
        texts.Select((text, i) => new SurpriseRow(first + i, text, picture));

    private static IEnumerable<SurpriseRow> OfEachColour(int first, string text, string picture) =>
        Enumerable
            .Range(0, EditorLevel.Colours)
            .Select(i => new SurpriseRow(
                first + i,
                text,
                picture.Replace("{c}", (i + 1).ToString(CultureInfo.InvariantCulture))
            ));
}
