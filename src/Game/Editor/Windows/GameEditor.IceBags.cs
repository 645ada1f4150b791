namespace Pelloria.Game;

/// <summary>
/// The window for ice bags. It has a row for the bags of each colour that enter from the top, and one for those on the
/// board: a field says how many there are, and each bag has a field for what it collects.
/// </summary>
public sealed partial class GameEditor
{
    /// <summary>The row of the bags on the board. Those of the bags from the top follow, by colour.</summary>
    private const int OnBoard = 0;

    /// <summary>null while the window is closed.</summary>
    private IceBagRow[]? iceBagRows;

    private void IceBagWindow()
    {
        iceBagRows ??= MakeIceBagRows();
        if (Toggle(0, 5, "OnTopIcebag (ie. 2-5-7)", ref HasThingsFromTop, width: 170))
        {
            for (var colour = 1; colour <= Colours; colour++)
            {
                Picture(0, colour * RowHeight, $"Candy_{colour}_Diamond");
                IceBagFields(colour * RowHeight, iceBagRows[colour]);
            }

            Label(20, 198, "Interval - EntryColumn (ie. 2,5,7)", width: 240);
            for (var colour = 1; colour <= Colours; colour++)
                IceBagEntry(colour);
        }

        Label(0, 254, "OnBoardIcebag (ie. 2,5,7)", width: 200);
        IceBagFields(272, iceBagRows[OnBoard]);
        Label(10, 295, "ExitColumn (ie. 2,5,7)", width: 130);
        Field(140, 295, ref IceBagExitColumns, width: 60, most: 50);
        if (!Press(390, 295, "Menu"))
            return;
        TakeIceBags();
        iceBagRows = null;
        OpenPanel();
    }

    private static void IceBagFields(float y, IceBagRow row)
    {
        Field(20, y, ref row.Count, width: 25, most: 1);
        // What is no number changes nothing.
        if (!int.TryParse(row.Count, out var bags))
            return;
        while (row.Values.Count < bags)
            row.Values.Add("");
        for (var i = 0; i < bags; i++)
            Field(50 + 47 * i, y, row.Values, i, width: 44, most: 50);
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

    private IceBagRow[] MakeIceBagRows() =>
        [
            new IceBagsOnBoard(this),
            .. Enumerable.Range(1, Colours).Select(colour => new IceBagsOfColour(IceBagsFromTop(colour))),
        ];

    /// <summary>
    /// Brings what was typed into the level: when the window closes, and before the level is saved or would be lost.
    /// </summary>
    private void TakeIceBags()
    {
        foreach (var row in iceBagRows ?? [])
            row.TakeChanges();
    }

    /// <summary>A row, as long as the window is open.</summary>
    private abstract class IceBagRow
    {
        /// <summary>
        /// What the row said when the window opened, or when it was last brought into the level: whoever only looks at
        /// it leaves the level as it is.
        /// </summary>
        private (string Count, string Values) taken;

        /// <param name="text">As the level has it: "5@8". A new level has "0".</param>
        protected IceBagRow(string text) => Values = text == "0" ? [""] : [.. text.Split('@')];

        /// <summary>How many bags there are, as typed.</summary>
        internal abstract ref string Count { get; }

        /// <summary>What each bag collects. Fields that are out of sight keep their texts.</summary>
        internal List<string> Values { get; }

        /// <summary>A bag without a value is empty: "5@".</summary>
        private string ValuesInSight =>
            string.Join('@', Enumerable.Range(0, Bags).Select(bag => Values.ElementAtOrDefault(bag)));

        private int Bags => Math.Max(Count.ToIntOrDefault(0), 0);

        protected void NoteUnchanged() => taken = (Count, ValuesInSight);

        internal void TakeChanges()
        {
            if (taken == (Count, ValuesInSight))
                return;
            NoteUnchanged();
            Store(ValuesInSight);
        }

        protected abstract void Store(string values);
    }

    private sealed class IceBagsOnBoard : IceBagRow
    {
        private readonly GameEditor level;

        /// <summary>The level only has what each bag collects.</summary>
        private string count;

        internal IceBagsOnBoard(GameEditor level)
            : base(level.IceBagCounts)
        {
            this.level = level;
            count = level.IceBagCounts.Length == 0 ? "0" : Text(Values.Count);
            NoteUnchanged();
        }

        internal override ref string Count => ref count;

        protected override void Store(string values) => level.IceBagCounts = values;
    }

    private sealed class IceBagsOfColour : IceBagRow
    {
        private readonly FromTopSettings bags;

        internal IceBagsOfColour(FromTopSettings bags)
            : base(bags.Counter)
        {
            this.bags = bags;
            NoteUnchanged();
        }

        internal override ref string Count => ref bags.Count;

        protected override void Store(string values)
        {
            // Without a value, bags from the top get the count that later ones always have; an empty value would ask
            // for more.
            bags.Counter = values.TrimEnd('@');
            if (bags.Count.Length > 0)
                bags.IsOn = bags.Count != "0";
        }
    }
}
