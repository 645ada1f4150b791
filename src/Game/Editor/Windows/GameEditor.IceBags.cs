namespace Pelloria.Game;

/// <summary>
/// The window for ice bags. It has a row for the bags of each colour that enter from the top, and one for those on the
/// board.
/// </summary>
public sealed partial class GameEditor
{
    /// <param name="FromTop">By colour, from the first one on.</param>
    private sealed record IceBagRows(IceBagRow[] FromTop, IceBagRow OnBoard);

    /// <summary>null while the window is closed.</summary>
    private IceBagRows? openIceBags;

    private void IceBagWindow()
    {
        openIceBags ??= new IceBagRows([.. Enumerable.Range(1, Colours).Select(RowFromTop)], RowOnBoard());
        if (Toggle(0, 5, "OnTopIcebag (ie. 2-5-7)", ref HasThingsFromTop, width: 170))
        {
            for (var colour = 1; colour <= Colours; colour++)
            {
                Picture(0, colour * RowHeight, $"Candy_{colour}_Diamond");
                IceBagFields(colour * RowHeight, openIceBags.FromTop[colour - 1]);
            }

            Label(20, 198, "Interval - EntryColumn (ie. 2,5,7)", width: 240);
            for (var colour = 1; colour <= Colours; colour++)
                IceBagEntry(colour);
        }

        Label(0, 254, "OnBoardIcebag (ie. 2,5,7)", width: 200);
        IceBagFields(272, openIceBags.OnBoard);
        LabelledField(10, 295, "ExitColumn (ie. 2,5,7)", labelWidth: 130, ref IceBagExitColumns, width: 60, most: 50);
        if (!Button(390, 295, "Menu"))
            return;
        StoreIceBags();
        openIceBags = null;
        Open(EditorScreen.Panel);
    }

    private static void IceBagFields(float y, IceBagRow row)
    {
        const float firstBag = 50,
            step = 47;
        Field(20, y, ref row.Count, width: 25, most: 1);
        // What is no number changes nothing.
        if (!int.TryParse(row.Count, out var bags))
            return;
        while (row.Values.Count < bags)
            row.Values.Add("");
        for (var i = 0; i < bags; i++)
            Field(firstBag + step * i, y, row.Values, i, width: step - 3, most: 50);
    }

    /// <summary>How often bags of a colour enter, and in which columns. Four colours stand beside each other.</summary>
    private void IceBagEntry(int colour)
    {
        const int inLine = 4;
        var (line, place) = Math.DivRem(colour - 1, inLine);
        var (x, y) = (place * 120, 215 + line * 20);
        Picture(x, y, $"Candy_{colour}_Diamond");
        Field(x + 20, y, ref IceBagsFromTop(colour).Interval, width: 25, most: 2);
        Field(x + 48, y, IceBagEntryColumns, colour - 1, width: 65, most: 50);
    }

    // ---- From the level into the window, and back ----

    private IceBagRow RowOnBoard()
    {
        // The level doesn't say how many there are, only what each of them collects.
        var bags = IceBagCounts.Length == 0 ? 0 : IceBagCounts.Split(IceBagRow.Between).Length;
        return new IceBagRow(Text(bags), IceBagCounts, (_, values) => IceBagCounts = values);
    }

    private IceBagRow RowFromTop(int colour)
    {
        var bags = IceBagsFromTop(colour);
        return new IceBagRow(bags.Count, bags.Counter, (count, values) =>
        {
            bags.Count = count;
            // Without a value, bags from the top get the count that later ones always have; an empty value would ask
            // for more.
            bags.Counter = values.TrimEnd(IceBagRow.Between);
            if (count.Length > 0)
                bags.IsOn = count != "0";
        });
    }

    /// <summary>
    /// Brings what was typed into the level: when the window closes, and before the level is saved or would be lost.
    /// </summary>
    private void StoreIceBags()
    {
        if (openIceBags is null)
            return;
        foreach (var row in openIceBags.FromTop)
            row.StoreChanges();
        openIceBags.OnBoard.StoreChanges();
    }
}
