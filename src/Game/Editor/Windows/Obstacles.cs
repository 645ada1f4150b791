namespace Pelloria.Game;

/// <summary>The rows for the obstacles that counters, bad mysteries and the first boss may bring.</summary>
internal static class Obstacles
{
    /// <summary>
    /// What counters leave behind: stones of 3 to 1 hits (s) over 2 to 0 layers of jelly (j), with a sweet (c) or empty
    /// (e), and many more.
    /// </summary>
    internal static readonly SurpriseRow[] OfCounters =
    [
        new(0, "Space"),
        .. InOrder(1, "Health_2", "2s-2j-c", "2s-1j-c", "2s-0j-c"),
        .. InOrder(4, "Health_4", "1s-2j-c", "1s-1j-c", "1s-0j-c"),
        .. InOrder(7, "Health_2", "2s-2j-e", "2s-1j-e", "2s-0j-e"),
        .. InOrder(10, "Health_4", "1s-2j-e", "1s-1j-e", "1s-0j-e"),
        .. InOrder(13, "WiredBlock", "W-2j", "W-1j", "W-0j"),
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
        .. InOrder(29, "TripleStoneBlock_T", "3s-2j-c", "3s-1j-c", "3s-0j-c", "3s-2j-e", "3s-1j-e", "3s-0j-e"),
        new(35, "Shell R", "ColorShell-6"),
        .. OfEachColour(36, "Shell", "ColorShell-{c}"),
        new(43, "WobbleToy R", "Candy_6_ObjB"),
        .. OfEachColour(44, "WobbleToy", "Candy_{c}_ObjB"),
    ];

    private const int Licorice = 20,
        DoubleLicorice = 28;

    /// <summary>What the first boss throws. He and mysteries know only the first of them.</summary>
    internal static readonly SurpriseRow[] OfFirstBoss = OfCounters[..(DoubleLicorice + 1)];

    /// <summary>What bad mysteries become. Here licorice has another name.</summary>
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

    /// <summary>Rows with the same picture, whose numbers follow each other.</summary>
    private static IEnumerable<SurpriseRow> InOrder(int first, string picture, params string[] texts) =>
        texts.Select((text, i) => new SurpriseRow(first + i, text, picture));

    private static IEnumerable<SurpriseRow> OfEachColour(int first, string text, string picture) =>
        Enumerable
            .Range(0, EditorLevel.Colours)
            .Select(i => new SurpriseRow(first + i, text, picture.Replace("{c}", TypedText.Text(i + 1))));
}
