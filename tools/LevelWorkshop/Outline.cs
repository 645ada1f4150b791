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

    /// <summary>
    /// How many ways there are to lay three in a row over a cell: with a single one, a player waits long for the right
    /// sweets.
    /// </summary>
    public int CountRowsOfThree(Cell cell)
    {
        // Of a line with this cell and two more there is one way, and each further cell adds one.
        var across = CellsFrom(0, 1) + CellsFrom(0, -1) - 1;
        var down = CellsFrom(1, 0) + CellsFrom(-1, 0) - 1;
        return Math.Max(across, 0) + Math.Max(down, 0);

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
