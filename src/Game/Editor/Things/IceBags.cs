namespace Pelloria.Game;

/// <summary>Ice bags, which ask for sweets of their colour. Their values are one text in the level, joined by "@".</summary>
public abstract partial class EditorLevel
{
    public string IceBagCounts = "";
    public string IceBagExitColumns = "", BlueIceBagEntryColumns = "", OrangeIceBagEntryColumns = "", PurpleIceBagEntryColumns = "",
        YellowIceBagEntryColumns = "", GreenIceBagEntryColumns = "", RedIceBagEntryColumns = "", PinkIceBagEntryColumns = "";
}

public sealed partial class GameEditor
{
    /// <summary>Values of the ice bags, one text each, while their window is open.</summary>
    private readonly List<string>[] iceBags = [.. Enumerable.Range(0, 8).Select(_ => new List<string>())];

    private void IceBagWindow()
    {
        if (iceBags[0].Count == 0) OpenIceBags();
        if (Toggle(0, 5, 170, ref HasThingsFromTop, "OnTopIcebag (ie. 2-5-7)"))
        {
            for (var colour = 1; colour < 8; colour++) IceBagRow(25 * colour, colour, TopCounts, FromTopId.IceBags + colour - 1);
            Label(20, 198, 240, "Interval - EntryColumn (ie. 2,5,7)");
            foreach (var (i, (_, columns)) in IceBagColumns.All.Index())
            {
                var (x, y) = (i % 4 * 120, 215 + i / 4 * 20);
                Picture(x, y, $"Candy_{i + 1}_Diamond");
                Field(x + 20, y, 25, TopIntervals, FromTopId.IceBags + i, 2);
                Field(x + 48, y, 65, ref columns(this), 50);
            }
        }

        Label(0, 254, 200, "OnBoardIcebag (ie. 2,5,7)");
        IceBagRow(272, 0, boardIceBags, 0);
        Label(10, 295, 130, "ExitColumn (ie. 2,5,7)");
        Field(140, 295, 60, ref IceBagExitColumns, 50);
        if (Press(390, 295, 80, "Menu")) CloseIceBags();
    }

    private readonly List<string> boardIceBags = ["0"];

    /// <summary>The rows as they were when the window opened: whoever only looks at one leaves it as it is.</summary>
    private readonly (string Count, string Values)[] openedIceBags = new (string, string)[8];

    /// <summary>How many there are of a colour, or on the board, and their values. One that is missing is empty.</summary>
    private (string Count, string Values) IceBagsOf(int colour)
    {
        var count = colour == 0 ? boardIceBags[0] : TopCounts[FromTopId.IceBags + colour - 1];
        return (count, string.Join('@', Enumerable.Range(0, Math.Max(count.ToIntOrDefault(0), 0)).Select(bag => iceBags[colour].ElementAtOrDefault(bag))));
    }

    /// <summary>How many there are, and the value of each. What is no number changes nothing.</summary>
    private void IceBagRow(float y, int colour, List<string> counts, int count)
    {
        if (colour > 0) Picture(0, y, $"Candy_{colour}_Diamond");
        Field(20, y, 25, counts, count, 1);
        if (!int.TryParse(counts[count], out var bags)) return;
        var values = iceBags[colour];
        while (values.Count < bags) values.Add("");
        for (var i = 0; i < bags; i++) Field(50 + 47 * i, y, 44, values, i, 50);
    }

    private void OpenIceBags()
    {
        for (var colour = 1; colour < 8; colour++) ReadIceBags(colour, TopCounters[FromTopId.IceBags + colour - 1]);
        ReadIceBags(0, IceBagCounts);
        boardIceBags[0] = IceBagCounts.Length == 0 ? "0" : Text(iceBags[0].Count);
        for (var colour = 0; colour < openedIceBags.Length; colour++) openedIceBags[colour] = IceBagsOf(colour);
    }

    private void ReadIceBags(int colour, string text)
    {
        iceBags[colour].Clear();
        iceBags[colour].AddRange(text == "0" ? [""] : text.Split('@'));
    }

    private void CloseIceBags()
    {
        TakeIceBags();
        iceBags[0].Clear();
        OpenPanel();
    }

    /// <summary>Brings what was typed into the level: at once where it would be saved or lost, else as the window closes.</summary>
    private void TakeIceBags()
    {
        if (iceBags[0].Count == 0) return;
        for (var colour = 0; colour < openedIceBags.Length; colour++)
        {
            var (count, values) = IceBagsOf(colour);
            if (openedIceBags[colour] == (count, values)) continue;
            openedIceBags[colour] = (count, values);
            var slot = FromTopId.IceBags + colour - 1;
            if (colour == 0) IceBagCounts = values;
            // Without a value, bags from the top get the count that later ones always have; an empty value would ask for more.
            else TopCounters[slot] = values.TrimEnd('@');
            if (colour > 0 && count.Length > 0) ComesFromTop[slot] = count != "0";
        }
    }
}

/// <summary>Where the ice bags of each colour enter.</summary>
internal static class IceBagColumns
{
    internal static readonly (string Element, TextOf Columns)[] All =
    [
        ("BlueDiamondEntryCol", (EditorLevel level) => ref level.BlueIceBagEntryColumns), ("OrangeDiamondEntryCol", (EditorLevel level) => ref level.OrangeIceBagEntryColumns),
        ("PurpleDiamondEntryCol", (EditorLevel level) => ref level.PurpleIceBagEntryColumns), ("YellowDiamondEntryCol", (EditorLevel level) => ref level.YellowIceBagEntryColumns),
        ("GreenDiamondEntryCol", (EditorLevel level) => ref level.GreenIceBagEntryColumns), ("RedDiamondEntryCol", (EditorLevel level) => ref level.RedIceBagEntryColumns),
        ("PinkDiamondEntryCol", (EditorLevel level) => ref level.PinkIceBagEntryColumns),
    ];
}
