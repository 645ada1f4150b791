using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// Gives every cell the colour of its first sweet, so that the board begins without a match.
/// </summary>
public partial class LevelReader
{
    /// <summary>
    /// Every line of three and every square that a cell can be part of, by the steps from this cell to the others. It
    /// is a match if all of them have the cell's colour.
    /// </summary>
    private static readonly (int Row, int Column)[][] Matches =
    [
        [(0, -1), (0, -2)], [(-1, 0), (-2, 0)], [(0, 1), (0, 2)], [(1, 0), (2, 0)], [(0, -1), (0, 1)], [(-1, 0), (1, 0)],
        [(-1, -1), (-1, 0), (0, -1)], [(-1, 1), (-1, 0), (0, 1)], [(1, 1), (1, 0), (0, 1)], [(1, -1), (1, 0), (0, -1)],
    ];

    /// <summary>The first colour of each cell, row by row; 0 until it is chosen.</summary>
    internal int[] FirstColours { get; private set; } = [];

    /// <summary>
    /// The place, among the spare sweets, of the one whose colour was tried last. -1 before the first one.
    /// </summary>
    private int spareIndex = -1;

    public void PickFirstColours()
    {
        var colours = Board.ColourBag.Colours;
        FirstColours = new int[Board.Grid.ColumnCount * Board.Grid.RowCount];

        // Colours that the level fixes.
        foreach (var (i, cells) in cellsByColour.Index())
            SetColour(cells, colour: i + 1);
        foreach (var (cell, colour) in coloursOfLaterThings)
            SetColour([cell], colour);

        // Each group gets a colour that no other group has, as long as there are any.
        List<int> unused = [.. colours];
        foreach (var group in sameColourGroups)
            SetColour(group, unused.Count > 0 ? unused.GetRandom(removes: true) : colours[0]);

        for (var cell = 0; cell < FirstColours.Length; cell++)
            if (FirstColours[cell] == 0)
                PickColour(cell);
    }

    /// <summary>
    /// Gives a cell the colour of the next spare sweet that makes no match. Cells are compared in one long row: the
    /// last cell of a row and the first of the next count as neighbours.
    /// </summary>
    public void PickColour(int cell)
    {
        var spares = Board.SpareSweets.All;
        // The last one is never tried. If it were, recorded games would begin with other colours.
        var lastTried = spares.Count - 2;
        while (spareIndex < lastTried)
        {
            spareIndex++;
            FirstColours[cell] = spares[spareIndex].Colour();
            if (!MakesMatch(cell) && HasSpare(FirstColours[cell]))
                return;
        }

        // All have been tried: this cell takes the colour of the first, and the next cell goes on from there.
        spareIndex = 0;
        FirstColours[cell] = spares[0].Colour();
        if (MakesMatch(cell))
            AvoidMatch(cell);
    }

    /// <summary>Gives the cell any colour of the level that makes no match. If all do, it keeps its own.</summary>
    private void AvoidMatch(int cell)
    {
        var other = Board.ColourBag.Colours.Find(colour => !MakesMatch(cell, colour));
        if (other > 0)
            FirstColours[cell] = other;
    }

    /// <summary>Whether a spare sweet of this colour still waits to fall onto the board.</summary>
    private static bool HasSpare(int colour)
    {
        if (Level.SpareRoot == null)
            return false;
        var name = PieceNames.NamePrefix + colour.ToString(CultureInfo.InvariantCulture);
        return Level.SpareRoot.Children.Any(piece => piece.Name.StartsWith(name, StringComparison.Ordinal));
    }

    private bool MakesMatch(int cell) => MakesMatch(cell, FirstColours[cell]);

    private bool MakesMatch(int cell, int colour) =>
        Array.Exists(Matches, match =>
            Array.TrueForAll(match, other => IsColour(cell + other.Row * Board.Grid.ColumnCount + other.Column, colour))
        );

    private bool IsColour(int cell, int colour) =>
        cell >= 0 && cell < FirstColours.Length && FirstColours[cell] == colour;

    private void SetColour(List<int> cells, int colour)
    {
        foreach (var cell in cells)
            if (cell < FirstColours.Length)
                FirstColours[cell] = colour;
    }
}
