namespace Pelloria.Tools.LevelWorkshop;

/// <summary>A cell by row and column, from 0 at the upper left.</summary>
public readonly record struct Cell(int Row, int Column);

/// <summary>The shape of a board: its cells.</summary>
public sealed class Outline
{
    public Outline(int rows, int columns, IEnumerable<Cell> cells) =>
        (Rows, Columns, Cells) = (rows, columns, [.. cells]);

    public int Rows { get; }

    public int Columns { get; }

    public HashSet<Cell> Cells { get; }

    public Cell Mirrored(Cell cell) => cell with { Column = Columns - 1 - cell.Column };

    /// <summary>Columns from the middle. Where there is no middle column, its two neighbours are the first.</summary>
    public int Aside(Cell cell) => Math.Abs(2 * cell.Column - Columns + 1) / 2;

    public static IEnumerable<Cell> Beside(Cell cell) =>
        [
            new(cell.Row - 1, cell.Column),
            new(cell.Row + 1, cell.Column),
            new(cell.Row, cell.Column - 1),
            new(cell.Row, cell.Column + 1),
        ];

    /// <summary>Rows of three that hold a cell: with a single one, a player waits long for the right sweets.</summary>
    public int RowsOfThree(Cell cell)
    {
        return Math.Max(Run(0, 1) + Run(0, -1) - 1, 0) + Math.Max(Run(1, 0) + Run(-1, 0) - 1, 0);

        int Run(int down, int right)
        {
            var length = 0;
            while (
                length < 2
                && Cells.Contains(new Cell(cell.Row + (length + 1) * down, cell.Column + (length + 1) * right))
            )
                length++;
            return length;
        }
    }
}
