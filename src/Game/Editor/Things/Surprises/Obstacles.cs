namespace Pelloria.Game;

/// <summary>
/// The rows for the obstacles that counters, bad mysteries and the first boss may bring. The number of an obstacle in
/// documents is its place here: a new one belongs at the very end, behind those that only counters bring.
/// </summary>
internal static class Obstacles
{
    private const string Licorice = "Tin",
        DoubleLicorice = "2 Layer Tin";

    /// <summary>
    /// Obstacles that all three may bring. "2s-1j-c" is a stone of two hits (s) over one layer of jelly (j), with a
    /// sweet (c) or empty (e). "W" is a wire. The picture of a stone of two hits is "Health_2", and of one "Health_4".
    /// </summary>
    private static readonly (string Text, string Picture)[] Common =
    [
        ("Space", ""),
        ("2s-2j-c", "Health_2"),
        ("2s-1j-c", "Health_2"),
        ("2s-0j-c", "Health_2"),
        ("1s-2j-c", "Health_4"),
        ("1s-1j-c", "Health_4"),
        ("1s-0j-c", "Health_4"),
        ("2s-2j-e", "Health_2"),
        ("2s-1j-e", "Health_2"),
        ("2s-0j-e", "Health_2"),
        ("1s-2j-e", "Health_4"),
        ("1s-1j-e", "Health_4"),
        ("1s-0j-e", "Health_4"),
        ("W-2j", "WiredBlock"),
        ("W-1j", "WiredBlock"),
        ("W-0j", "WiredBlock"),
        ("2j-c", "StrongJelly"),
        ("1j-c", "Jelly"),
        ("2j-e", "StrongJelly"),
        ("1j-e", "Jelly"),
        (Licorice, "Licorice"),
        ("6th Layer", "sixLayer"),
        ("5th Layer", "fiveLayer"),
        ("4th Layer", "fourLayer"),
        ("3rd Layer", "threeLayer"),
        ("2nd Layer", "twoLayer"),
        ("1st Layer", "oneLayer"),
        // The old name of trays.
        ("Flower", "tray"),
        (DoubleLicorice, "Licorice2"),
    ];

    /// <summary>"R" leaves the colour open; the picture is only an example then.</summary>
    private static readonly (string Text, string Picture)[] OnlyOfCounters =
    [
        ("3s-2j-c", "TripleStoneBlock_T"),
        ("3s-1j-c", "TripleStoneBlock_T"),
        ("3s-0j-c", "TripleStoneBlock_T"),
        ("3s-2j-e", "TripleStoneBlock_T"),
        ("3s-1j-e", "TripleStoneBlock_T"),
        ("3s-0j-e", "TripleStoneBlock_T"),
        ("Shell R", "ColorShell-6"),
        .. OfEachColour("Shell", "ColorShell-{c}"),
        ("WobbleToy R", "Candy_6_ObjB"),
        .. OfEachColour("WobbleToy", "Candy_{c}_ObjB"),
    ];

    /// <summary>What counters leave behind.</summary>
    internal static readonly SurpriseRow[] OfCounters = Numbered([.. Common, .. OnlyOfCounters]);

    /// <summary>What the first boss throws.</summary>
    internal static readonly SurpriseRow[] OfFirstBoss = Numbered(Common);

    /// <summary>What bad mysteries become.</summary>
    internal static readonly SurpriseRow[] OfBadMysteries = Array.ConvertAll(OfFirstBoss, WithMysteryNames);

    /// <summary>In the window for mysteries, designers know licorice by other names.</summary>
    private static SurpriseRow WithMysteryNames(SurpriseRow row) =>
        row.Text switch
        {
            Licorice => row with { Text = "Shell" },
            DoubleLicorice => row with { Text = "2LayerShell" },
            _ => row,
        };

    /// <param name="picture">"{c}" stands for the number of the colour.</param>
    private static IEnumerable<(string, string)> OfEachColour(string text, string picture) =>
        Enumerable
            .Range(1, EditorLevel.MaxColours)
            .Select(colour => (text, picture.Replace("{c}", TypedText.Text(colour))));

    private static SurpriseRow[] Numbered((string Text, string Picture)[] obstacles) =>
        [.. obstacles.Select((obstacle, number) => new SurpriseRow(number, obstacle.Text, obstacle.Picture))];
}
