namespace Pelloria.Game;

/// <summary>
/// Gives every cell the colour of its first sweet, so that the board begins without a match. The colours come from the
/// spare sweets, which wait beside the board until they fall onto it. Cells are numbered row by row, from 0.
/// </summary>
internal sealed class FirstColours(Board board, FixedColours fixedColours)
{
    /// <summary>The colour of a cell until it is chosen.</summary>
    internal const int None = 0;

    /// <summary>By the numbers of the cells.</summary>
    private readonly int[] colours = new int[board.Grid.ColumnCount * board.Grid.RowCount];

    /// <summary>
    /// The place, among the spare sweets, of the one whose colour is tried next. After the last one it begins anew.
    /// </summary>
    private int nextSpare;

    /// <summary>The colours that the level itself decides.</summary>
    internal FixedColours Fixed => fixedColours;

    internal int this[int row, int column] => colours[row * board.Grid.ColumnCount + column];

    internal int this[Cell cell]
    {
        get => colours[IndexOf(cell)];
        set => colours[IndexOf(cell)] = value;
    }

    private int IndexOf(Cell cell) => cell.Row * board.Grid.ColumnCount + cell.Column;

    /// <summary>The level decides the colour of this cell.</summary>
    internal bool IsFixed(Cell cell) => fixedColours.Has(IndexOf(cell));

    /// <summary>Chooses the colours of all cells.</summary>
    internal void PickAll()
    {
        foreach (var (number, colour) in fixedColours.ColourByCell)
            SetColour(number, colour);

        // Each group gets a colour that no other group has, as long as there are any.
        var coloursOfLevel = board.ColourBag.Colours;
        List<int> unused = [.. coloursOfLevel];
        foreach (var group in fixedColours.SameColourGroups)
        {
            var colour = unused.Count > 0 ? unused.TakeRandom() : coloursOfLevel[0];
            foreach (var number in group)
                SetColour(number, colour);
        }

        for (var number = 0; number < colours.Length; number++)
            if (colours[number] == None)
                PickFor(number);
    }

    /// <summary>Gives a cell the colour of the next spare sweet that makes no match.</summary>
    internal void Pick(Cell cell) => PickFor(IndexOf(cell));

    private void PickFor(int index)
    {
        var spares = board.SpareSweets.All;
        // The last spare is never tried. If it were, the same seed would bring other colours.
        while (nextSpare < spares.Count - 1)
        {
            var colour = spares[nextSpare].Colour();
            nextSpare++;
            colours[index] = colour;
            if (!MakesMatch(index, colour))
                return;
        }

        // All have been tried: this cell takes the first one again, and the next cell goes on with the second.
        colours[index] = spares[0].Colour();
        nextSpare = 1;
        if (MakesMatch(index, colours[index]))
            AvoidMatch(index);
    }

    /// <summary>Gives the cell any colour of the level that makes no match. If all do, it keeps its own.</summary>
    private void AvoidMatch(int index)
    {
        var other = board.ColourBag.Colours.Find(colour => !MakesMatch(index, colour));
        if (other != None)
            colours[index] = other;
    }

    private bool MakesMatch(int index, int colour) =>
        FirstMatches.Has(colours, board.Grid.ColumnCount, index, colour);

    /// <summary>Levels may name more cells than the board has.</summary>
    private void SetColour(int index, int colour)
    {
        if (index < colours.Length)
            colours[index] = colour;
    }
}
