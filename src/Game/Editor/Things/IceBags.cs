namespace Pelloria.Game;

/// <summary>
/// Ice bags in the level editor. They collect sweets of their colour and leave the board through exits. Some stand on
/// the board, others enter from the top. What each of them collects is one text of the level, with "@" between the
/// bags: "5@8".
/// </summary>
public abstract partial class EditorLevel
{
    /// <summary>
    /// For those on the board. How the others are counted stands in the <see cref="FromTopSettings.Counter"/> of their
    /// colour.
    /// </summary>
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
        ("BlueDiamondEntryCol", level => ref level.BlueIceBagEntryColumns),
        ("OrangeDiamondEntryCol", level => ref level.OrangeIceBagEntryColumns),
        ("PurpleDiamondEntryCol", level => ref level.PurpleIceBagEntryColumns),
        ("YellowDiamondEntryCol", level => ref level.YellowIceBagEntryColumns),
        ("GreenDiamondEntryCol", level => ref level.GreenIceBagEntryColumns),
        ("RedDiamondEntryCol", level => ref level.RedIceBagEntryColumns),
        ("PinkDiamondEntryCol", level => ref level.PinkIceBagEntryColumns),
    ];
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    /// <summary>
    /// Ice bags of one colour that enter from the top, or all bags on the board, while the window shows them: a field
    /// says how many there are, and each bag has a field for what it collects.
    /// </summary>
    private sealed class IceBagRow
    {
        /// <summary>What each bag collects. Fields that are out of sight keep their texts.</summary>
        internal readonly List<string> Values = [];

        /// <summary>
        /// The row as it was when the window opened, or when it was last brought into the level: whoever only looks at
        /// it leaves the level as it is.
        /// </summary>
        internal (string Count, string Values) Taken;

        /// <param name="text">As the level has it: "5@8". A new level has "0".</param>
        internal void Read(string text) => Values.AddRange(text == "0" ? [""] : text.Split('@'));

        /// <param name="bags">How many there are. A missing value is empty.</param>
        internal string Write(int bags) =>
            string.Join('@', Enumerable.Range(0, Math.Max(bags, 0)).Select(bag => Values.ElementAtOrDefault(bag)));
    }

    /// <summary>The row of the bags on the board. Those from the top go by their colour, from 1.</summary>
    private const int OnBoard = 0;

    /// <summary>null while the window is closed.</summary>
    private IceBagRow[]? iceBagRows;

    /// <summary>How many bags are on the board, as typed. Levels only have what each of them collects.</summary>
    private string iceBagsOnBoard = "0";

    // ---- What the window shows ----

    private void IceBagWindow()
    {
        iceBagRows ??= OpenIceBags();
        if (Toggle(0, 5, "OnTopIcebag (ie. 2-5-7)", ref HasThingsFromTop, width: 170))
        {
            for (var colour = 1; colour < AnyAndColours; colour++)
            {
                Picture(0, colour * RowHeight, $"Candy_{colour}_Diamond");
                IceBagFields(colour * RowHeight, ref IceBagsFromTop(colour).Count, iceBagRows[colour].Values);
            }

            Label(20, 198, "Interval - EntryColumn (ie. 2,5,7)", width: 240);
            for (var colour = 1; colour < AnyAndColours; colour++)
                IceBagEntry(colour);
        }

        Label(0, 254, "OnBoardIcebag (ie. 2,5,7)", width: 200);
        IceBagFields(272, ref iceBagsOnBoard, iceBagRows[OnBoard].Values);
        Label(10, 295, "ExitColumn (ie. 2,5,7)", width: 130);
        Field(140, 295, ref IceBagExitColumns, width: 60, most: 50);
        if (!Press(390, 295, "Menu"))
            return;
        TakeIceBags();
        iceBagRows = null;
        OpenPanel();
    }

    private FromTopSettings IceBagsFromTop(int colour) => ThingsFromTop[FromTopId.IceBags + colour - 1];

    /// <summary>Fields for how many bags there are, and for what each of them collects.</summary>
    private static void IceBagFields(float y, ref string count, List<string> values)
    {
        Field(20, y, ref count, width: 25, most: 1);
        // What is no number changes nothing.
        if (!int.TryParse(count, out var bags))
            return;
        while (values.Count < bags)
            values.Add("");
        for (var i = 0; i < bags; i++)
            Field(50 + 47 * i, y, values, i, width: 44, most: 50);
    }

    /// <summary>How often bags of a colour enter, and in which columns. Four colours stand beside each other.</summary>
    private void IceBagEntry(int colour)
    {
        const int inLine = 4;
        var (line, place) = Math.DivRem(colour - 1, inLine);
        var (x, y) = (place * 120, 215 + line * 20);
        Picture(x, y, $"Candy_{colour}_Diamond");
        Field(x + 20, y, ref IceBagsFromTop(colour).Interval, width: 25, most: 2);
        Field(x + 48, y, ref IceBagColumns.All[colour - 1].Columns(this), width: 65, most: 50);
    }

    // ---- From the level into the window, and back ----

    private IceBagRow[] OpenIceBags()
    {
        var rows = new IceBagRow[AnyAndColours];
        for (var row = 0; row < rows.Length; row++)
        {
            rows[row] = new IceBagRow();
            rows[row].Read(row == OnBoard ? IceBagCounts : IceBagsFromTop(row).Counter);
        }

        iceBagsOnBoard = IceBagCounts.Length == 0 ? "0" : Text(rows[OnBoard].Values.Count);
        for (var row = 0; row < rows.Length; row++)
            rows[row].Taken = StateOf(row, rows[row]);
        return rows;
    }

    /// <param name="place"><see cref="OnBoard"/> or a colour.</param>
    private (string Count, string Values) StateOf(int place, IceBagRow row)
    {
        var count = place == OnBoard ? iceBagsOnBoard : IceBagsFromTop(place).Count;
        return (count, row.Write(count.ToIntOrDefault(0)));
    }

    /// <summary>
    /// Brings what was typed into the level: when the window closes, and before the level is saved or would be lost.
    /// </summary>
    private void TakeIceBags()
    {
        foreach (var (place, row) in (iceBagRows ?? []).Index())
        {
            var state = StateOf(place, row);
            if (state == row.Taken)
                continue;
            row.Taken = state;
            if (place == OnBoard)
                IceBagCounts = state.Values;
            else
                TakeIceBagsFromTop(IceBagsFromTop(place), state.Count, state.Values);
        }
    }

    private static void TakeIceBagsFromTop(FromTopSettings bags, string count, string values)
    {
        // Without a value, bags from the top get the count that later ones always have; an empty value would ask for
        // more.
        bags.Counter = values.TrimEnd('@');
        if (count.Length > 0)
            bags.IsOn = count != "0";
    }
}
