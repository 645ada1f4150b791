using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives every cell the colour of its first sweet, so that the board begins without a match and with a possible move.
/// </summary>
public partial class LevelReader
{
    /// <summary>
    /// Every line of three and every square that a cell can be part of, by the steps from this cell to the others. If
    /// all of them had its colour, the board would begin with a match.
    /// </summary>
    private static readonly (int Row, int Column)[][] Matches =
    [
        [(0, -1), (0, -2)], [(-1, 0), (-2, 0)], [(0, 1), (0, 2)], [(1, 0), (2, 0)], [(0, -1), (0, 1)], [(-1, 0), (1, 0)],
        [(-1, -1), (-1, 0), (0, -1)], [(-1, 1), (-1, 0), (0, 1)], [(1, 1), (1, 0), (0, 1)], [(1, -1), (1, 0), (0, -1)],
    ];

    /// <summary>The first colour of each cell, row by row; 0 until it is chosen.</summary>
    internal int[] FirstColours { get; private set; } = [];

    /// <summary>The place, in the pool, of the spare sweet whose colour was taken last.</summary>
    private int spareIndex = -1;

    public void PickFirstColours()
    {
        var colours = Board.ColourBag.Colours;
        FirstColours = new int[Board.Grid.ColumnCount * Board.Grid.RowCount];
        foreach (var (i, cells) in cellsOfColours.Index())
            SetColour(cells, i + 1);
        foreach (var (cell, colour) in laterColours)
            SetColour([cell], colour);

        List<int> rest = [.. colours];
        foreach (var group in cellsOfOneColour)
            SetColour(group, rest.Count > 0 ? rest.GetRandom(true) : colours[0]);

        for (var cell = 0; cell < FirstColours.Length; cell++)
            if (FirstColours[cell] == 0)
                PickColour(cell);
    }

    /// <summary>
    /// Chooses the colours anew until there is a move, if the finished board has none. The player hasn't seen it yet.
    /// Colours that the level fixes stay.
    /// </summary>
    public void EnsureMove()
    {
        const int mostTries = 50;
        var search = HintFinder.Instance;
        if (search == null)
            return;
        search.NoteFittingPatterns();
        search.FindMoves();
        if (search.HasMove)
            return;

        NotePresentColours();
        var free = FindFreeSweets();
        for (var tried = 0; tried < mostTries && !search.HasMove; tried++)
        {
            foreach (var (place, _) in free)
                FirstColours[place] = 0;
            foreach (var (place, piece) in free)
            {
                PickColour(place);
                Board.ExchangeColour(piece, FirstColours[place], false);
            }

            search.FindMoves();
        }
    }

    /// <summary>Some things have brought a colour of their own since the first colours were chosen.</summary>
    private void NotePresentColours()
    {
        foreach (var cell in Board.Grid)
            if (cell.Piece != null)
                FirstColours[PlaceOf(cell)] = cell.Piece.Colour();
    }

    /// <summary>Plain sweets whose colour the level doesn't fix.</summary>
    private List<(int Place, SceneObject Piece)> FindFreeSweets()
    {
        HashSet<int> fixedPlaces =
        [
            .. cellsOfColours.SelectMany(cells => cells),
            .. cellsOfOneColour.SelectMany(cells => cells),
            .. laterColours.Select(later => later.Cell),
        ];
        List<(int Place, SceneObject Piece)> free = [];
        foreach (var cell in Board.Grid)
        {
            if (cell.Piece != null && cell.Piece.IsKind(PieceKind.Sweet) && !fixedPlaces.Contains(PlaceOf(cell)))
                free.Add((PlaceOf(cell), cell.Piece));
        }

        return free;
    }

    private static int PlaceOf(Cell cell) => cell.Row * Board.Grid.ColumnCount + cell.Column;

    /// <summary>
    /// Takes the colour of the next spare sweet that makes no match. Cells are compared in one long row: the last cell
    /// of a row and the first of the next count as neighbours.
    /// </summary>
    public void PickColour(int cell)
    {
        var pool = Board.SpareSweets.All;
        bool mayTryAgain;
        do
        {
            // At the end of the pool it begins anew, and the colour found there is taken as it is.
            mayTryAgain = spareIndex < pool.Count - 2;
            spareIndex = mayTryAgain ? spareIndex + 1 : 0;
            FirstColours[cell] = pool[spareIndex].Colour();
        } while (
            mayTryAgain && (MakesMatch(cell) || !HasSpare(FirstColours[cell].ToString(CultureInfo.InvariantCulture)))
        );

        if (mayTryAgain || !MakesMatch(cell))
            return;
        // So it may make a match. Then any colour of the level will do that makes none.
        var other = Board.ColourBag.Colours.Find(colour => !MakesMatch(cell, colour));
        if (other > 0)
            FirstColours[cell] = other;
    }

    /// <summary>Whether a spare sweet of this colour hangs in the pool.</summary>
    public bool HasSpare(string colour)
    {
        if (Level.SpareRoot == null)
            return false;
        foreach (var piece in Level.SpareRoot.Children)
            if (
                piece.Name.AsSpan().StartsWith(PieceNames.NamePrefix)
                && piece.Name.AsSpan(PieceNames.NamePrefix.Length).StartsWith(colour)
            )
                return true;
        return false;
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
