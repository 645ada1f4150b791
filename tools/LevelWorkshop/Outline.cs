namespace Pelloria.Tools.LevelWorkshop;

/// <summary>The shape of a board: its cells.</summary>
public sealed class Outline(int rows, int columns, IEnumerable<Cell> cells)
{
    public int Rows => rows;

    public int Columns => columns;

    public HashSet<Cell> Cells { get; } = [.. cells];

    /// <summary>
    /// How many columns a cell lies from the middle. Where there is no middle column, it is 0 for the two beside the
    /// middle.
    /// </summary>
    public int DistanceFromMiddle(Cell cell) => Math.Abs(2 * cell.Column - Columns + 1) / 2;

    /// <summary>
    /// Colours the cells like a chessboard, which may have more than two colours. It is the same on both sides of the
    /// middle.
    /// </summary>
    /// <returns>From 0 on.</returns>
    public int ChessColour(Cell cell, int colours) => (cell.Row + DistanceFromMiddle(cell)) % colours;

    /// <summary>Whether three in a row can lie over a cell.</summary>
    public bool CanMatchOn(Cell cell)
    {
        const int others = 2;
        return CellsFrom(0, 1) + CellsFrom(0, -1) >= others || CellsFrom(1, 0) + CellsFrom(-1, 0) >= others;

        // How many follow in a direction. Two at most: further ones are in no row of three with this cell.
        int CellsFrom(int down, int right)
        {
            if (!Cells.Contains(new Cell(cell.Row + down, cell.Column + right)))
                return 0;
            return Cells.Contains(new Cell(cell.Row + 2 * down, cell.Column + 2 * right)) ? 2 : 1;
        }
    }

    public static IEnumerable<Cell> Neighbours(Cell cell) =>
        [
            new(cell.Row - 1, cell.Column),
            new(cell.Row + 1, cell.Column),
            new(cell.Row, cell.Column - 1),
            new(cell.Row, cell.Column + 1),
        ];

    /// <summary>How many of some cells hang together in the largest piece.</summary>
    public static int SizeOfLargestPiece(HashSet<Cell> cells)
    {
        var rest = cells.ToHashSet();
        var largest = 0;
        while (rest.Count > 0)
            largest = Math.Max(largest, TakePieceWith(rest.First(), rest));
        return largest;
    }

    /// <returns>The size of the piece that was taken out of the rest.</returns>
    private static int TakePieceWith(Cell first, HashSet<Cell> rest)
    {
        Queue<Cell> open = new([first]);
        rest.Remove(first);
        var size = 0;
        while (open.TryDequeue(out var cell))
        {
            size++;
            foreach (var next in Neighbours(cell))
                if (rest.Remove(next))
                    open.Enqueue(next);
        }

        return size;
    }
}
