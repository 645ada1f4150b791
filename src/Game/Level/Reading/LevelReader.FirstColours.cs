using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives every cell its first colour, so that the board does not begin with matches.</summary>
public partial class LevelReader
{
    /// <summary>
    /// Cells that must not all have a cell's colour: the offsets (rows, columns) of the lines of three and of the squares
    /// that it belongs to.
    /// </summary>
    private static readonly (int Row, int Column)[][] Matches =
    [
        [(0, -1), (0, -2)], [(-1, 0), (-2, 0)], [(0, 1), (0, 2)], [(1, 0), (2, 0)], [(0, -1), (0, 1)], [(-1, 0), (1, 0)],
        [(-1, -1), (-1, 0), (0, -1)], [(-1, 1), (-1, 0), (0, 1)], [(1, 1), (1, 0), (0, 1)], [(1, -1), (1, 0), (0, -1)],
    ];

    public void PickFirstColours()
    {
        var colours = Board.ColourBag.Colours;
        FirstColours = new int[Board.Grid.ColumnCount * Board.Grid.RowCount];
        foreach (var (i, cells) in CellsOfColours.Index()) Give(cells, i + 1);
        foreach (var (cell, colour) in laterColours) Give([cell], colour);

        List<int> rest = [.. colours];
        foreach (var group in (List<int>[])[sameColour1Cells, sameColour2Cells, sameColour3Cells])
            Give(group, rest.Count > 0 ? rest.GetRandom(true) : colours[0]);

        for (var cell = 0; cell < FirstColours.Length; cell++)
            if (FirstColours[cell] == 0) PickColour(cell);
    }

    /// <summary>Deals the colours again while nothing can be moved: nobody has seen the board yet. Colours from the document stay.</summary>
    public void EnsureMove()
    {
        const int mostDeals = 50;
        var search = HintFinder.Instance;
        if (search == null) return;
        search.NoteFittingPatterns();
        search.FindMoves();
        if (search.HasMove) return;

        HashSet<int> coloured = [.. colour1Cells, .. colour2Cells, .. colour3Cells, .. colour4Cells, .. colour5Cells, .. colour6Cells, .. colour7Cells, .. sameColour1Cells, .. sameColour2Cells, .. sameColour3Cells, .. laterColours.Select(later => later.Cell)];
        List<(int Place, SceneObject Piece)> dealt = [];
        foreach (var cell in Board.Grid)
        {
            var place = cell.Row * Board.Grid.ColumnCount + cell.Column;
            if (cell.Piece == null) continue;
            if (cell.Piece.IsKind(PieceKind.Sweet) && !coloured.Contains(place)) dealt.Add((place, cell.Piece));
            else FirstColours[place] = cell.Piece.Colour();
        }

        for (var deal = 0; deal < mostDeals && !search.HasMove; deal++)
        {
            foreach (var (place, _) in dealt) FirstColours[place] = 0;
            foreach (var (place, piece) in dealt)
            {
                PickColour(place);
                Board.ExchangeColour(piece, FirstColours[place], false);
            }

            search.FindMoves();
        }
    }

    /// <summary>
    /// Takes the colour of the next spare sweet that makes no match. Cells are compared in one long row: the last cell of a
    /// row and the first of the next count as neighbours.
    /// </summary>
    public void PickColour(int cell)
    {
        var pool = Board.SpareSweets.All;
        bool mayTryAgain;
        do
        {
            // After one round through the pool it begins anew.
            mayTryAgain = spareIndex < pool.Count - 2;
            spareIndex = mayTryAgain ? spareIndex + 1 : 0;
            FirstColours[cell] = pool[spareIndex].Colour();
        }
        while (mayTryAgain && (MakesMatch(cell)
            || !HasSpare(FirstColours[cell].ToString(CultureInfo.InvariantCulture))));

        // The first sweet of the new round was taken unchecked, but no board may begin with a match.
        if (!mayTryAgain && MakesMatch(cell) && Board.ColourBag.Colours.Find(colour => !MakesMatch(cell, colour)) is > 0 and var other) FirstColours[cell] = other;
    }

    /// <summary>Whether a spare sweet of this colour hangs in the pool.</summary>
    public bool HasSpare(string colour)
    {
        if (Level.SpareRoot == null) return false;
        foreach (var piece in Level.SpareRoot.Children)
            if (piece.Name.AsSpan().StartsWith(PieceNames.NamePrefix) && piece.Name.AsSpan(PieceNames.NamePrefix.Length).StartsWith(colour))
                return true;
        return false;
    }

    private bool MakesMatch(int cell) => MakesMatch(cell, FirstColours[cell]);

    private bool MakesMatch(int cell, int colour) =>
        Array.Exists(Matches, match => Array.TrueForAll(match, other => IsColour(cell + other.Row * Board.Grid.ColumnCount + other.Column, colour)));

    private bool IsColour(int cell, int colour) => cell >= 0 && cell < FirstColours.Length && FirstColours[cell] == colour;

    private void Give(List<int> cells, int colour)
    {
        foreach (var cell in cells)
            if (cell < FirstColours.Length) FirstColours[cell] = colour;
    }
}
