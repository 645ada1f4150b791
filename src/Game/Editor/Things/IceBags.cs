namespace Pelloria.Game;

/// <summary>
/// Ice bags in the level editor. They collect sweets of their colour and leave the board through exits. Some stand on the board, others enter from the top. What
/// each of them collects is one text of the level, with "@" between the bags: "5@8".
/// <para>This file has their settings in a level, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>For those on the board. How the others are counted stands in <see cref="TopCounters"/>.</summary>
    public string IceBagCounts = "";

    public string IceBagExitColumns = "";
    public string BlueIceBagEntryColumns = "";
    public string OrangeIceBagEntryColumns = "";
    public string PurpleIceBagEntryColumns = "";
    public string YellowIceBagEntryColumns = "";
    public string GreenIceBagEntryColumns = "";
    public string RedIceBagEntryColumns = "";
    public string PinkIceBagEntryColumns = "";
}

/// <summary>The columns in which the ice bags of each colour enter, in the order of the colours.</summary>
internal static class IceBagColumns
{
    internal static readonly (string Element, TextOf Columns)[] All =
    [
        ("BlueDiamondEntryCol", (EditorLevel level) => ref level.BlueIceBagEntryColumns),
        ("OrangeDiamondEntryCol", (EditorLevel level) => ref level.OrangeIceBagEntryColumns),
        ("PurpleDiamondEntryCol", (EditorLevel level) => ref level.PurpleIceBagEntryColumns),
        ("YellowDiamondEntryCol", (EditorLevel level) => ref level.YellowIceBagEntryColumns),
        ("GreenDiamondEntryCol", (EditorLevel level) => ref level.GreenIceBagEntryColumns),
        ("RedDiamondEntryCol", (EditorLevel level) => ref level.RedIceBagEntryColumns),
        ("PinkDiamondEntryCol", (EditorLevel level) => ref level.PinkIceBagEntryColumns),
    ];
}

public sealed partial class GameEditor
{
    /// <summary>
    /// Stands in place of a colour for the bags on the board. Bags from the top go by their colour, from 1.
    /// </summary>
    private const int OnBoardBags = 0;

    /// <summary>
    /// While the window is open, what each bag collects, one text each. The list of the bags on the board is empty as
    /// long as the window is closed.
    /// </summary>
    private readonly List<string>[] iceBags = [.. Enumerable.Range(0, AnyAndColours).Select(_ => new List<string>())];

    /// <summary>
    /// How many bags are on the board, as typed. A list, because the fields of the other rows lie in one.
    /// </summary>
    private readonly List<string> boardIceBags = ["0"];

    /// <summary>
    /// The rows as they were when the window opened, or when they were last taken: whoever only looks at one leaves it
    /// as it is.
    /// </summary>
    private readonly (string Count, string Values)[] knownIceBags = new (string, string)[AnyAndColours];

    private bool IsIceBagWindowOpen => iceBags[OnBoardBags].Count > 0;

    private void IceBagWindow()
    {
        if (!IsIceBagWindowOpen)
            OpenIceBags();
        if (Toggle(0, 5, 170, ref HasThingsFromTop, "OnTopIcebag (ie. 2-5-7)"))
        {
            for (var colour = 1; colour < AnyAndColours; colour++)
                IceBagRow(25 * colour, colour, TopCounts, TopIdOf(colour));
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
        IceBagRow(272, OnBoardBags, boardIceBags, place: 0);
        Label(10, 295, 130, "ExitColumn (ie. 2,5,7)");
        Field(140, 295, 60, ref IceBagExitColumns, 50);
        if (Press(390, 295, 80, "Menu"))
            CloseIceBags();
    }

    /// <summary>The place of a colour's bags in the lists of what enters from the top.</summary>
    private static int TopIdOf(int colour) => FromTopId.IceBags + colour - 1;

    /// <summary>Fields for how many bags there are, and for what each of them collects.</summary>
    /// <param name="counts">The list with their number.</param>
    /// <param name="place">Its place there.</param>
    private void IceBagRow(float y, int colour, List<string> counts, int place)
    {
        if (colour != OnBoardBags)
            Picture(0, y, $"Candy_{colour}_Diamond");
        Field(20, y, 25, counts, place, 1);
        // What is no number changes nothing.
        if (!int.TryParse(counts[place], out var bags))
            return;
        var values = iceBags[colour];
        while (values.Count < bags)
            values.Add("");
        for (var i = 0; i < bags; i++)
            Field(50 + 47 * i, y, 44, values, i, 50);
    }

    /// <summary>
    /// A row as it stands in the window: how many bags there are, and what they collect. A missing value is empty.
    /// </summary>
    private (string Count, string Values) IceBagsOf(int colour)
    {
        var count = colour == OnBoardBags ? boardIceBags[0] : TopCounts[TopIdOf(colour)];
        var bags = Math.Max(count.ToIntOrDefault(0), 0);
        return (
            count,
            string.Join('@', Enumerable.Range(0, bags).Select(bag => iceBags[colour].ElementAtOrDefault(bag)))
        );
    }

    private void OpenIceBags()
    {
        for (var colour = 1; colour < AnyAndColours; colour++)
            ReadIceBags(colour, TopCounters[TopIdOf(colour)]);
        ReadIceBags(OnBoardBags, IceBagCounts);
        boardIceBags[0] = IceBagCounts.Length == 0 ? "0" : Text(iceBags[OnBoardBags].Count);
        for (var colour = 0; colour < AnyAndColours; colour++)
            knownIceBags[colour] = IceBagsOf(colour);
    }

    private void ReadIceBags(int colour, string text)
    {
        iceBags[colour].Clear();
        iceBags[colour].AddRange(text == "0" ? [""] : text.Split('@'));
    }

    private void CloseIceBags()
    {
        TakeIceBags();
        iceBags[OnBoardBags].Clear();
        OpenPanel();
    }

    /// <summary>
    /// Brings what was typed into the level: when the window closes, and before the level is saved or would be lost.
    /// </summary>
    private void TakeIceBags()
    {
        if (!IsIceBagWindowOpen)
            return;
        for (var colour = 0; colour < AnyAndColours; colour++)
        {
            var row = IceBagsOf(colour);
            if (knownIceBags[colour] == row)
                continue;
            knownIceBags[colour] = row;
            if (colour == OnBoardBags)
                IceBagCounts = row.Values;
            else
                TakeTopIceBags(TopIdOf(colour), row.Count, row.Values);
        }
    }

    private void TakeTopIceBags(int id, string count, string values)
    {
        // Without a value, bags from the top get the count that later ones always have; an empty value would ask for
        // more.
        TopCounters[id] = values.TrimEnd('@');
        if (count.Length > 0)
            ComesFromTop[id] = count != "0";
    }
}
