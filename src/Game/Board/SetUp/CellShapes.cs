namespace Pelloria.Game;

/// <summary>
/// The shapes of things that cover several cells: lists of places, counted from the upper left cell of the thing.
/// </summary>
public static class CellShapes
{
    internal static readonly (int Row, int Column)[] TwoByTwo = RectangleShape(2, 2),
        ThreeByThree = RectangleShape(3, 3);

    private static readonly (int Row, int Column)[][] Strips =
    [
        RectangleShape(3, 1),
        RectangleShape(2, 1),
        RectangleShape(1, 3),
        RectangleShape(1, 2),
    ];

    /// <summary>Notes one cell of a thing, if the board reaches so far.</summary>
    /// <param name="i">The number of the thing, and its place in both lists.</param>
    public static void AddIfOnBoard(int row, int column, int i, List<List<int>> rows, List<List<int>> columns)
    {
        if (row >= Board.Instance!.Grid.RowCount || column >= Board.Instance!.Grid.ColumnCount)
            return;
        rows[i].Add(row);
        columns[i].Add(column);
    }

    public static (int Row, int Column)[] ConeShape(int shape) => shape is >= 1 and <= 4 ? TwoByTwo : ThreeByThree;

    /// <summary>Rings and big bombs: shape 1 is two cells wide, shape 2 three.</summary>
    public static (int Row, int Column)[] Square(int shape) =>
        shape switch
        {
            1 => TwoByTwo,
            2 => ThreeByThree,
            _ => [],
        };

    /// <summary>Notes all cells of a thing whose upper left cell is at this row and column.</summary>
    public static void Cover(
        (int Row, int Column)[] cells,
        int row,
        int column,
        int i,
        List<List<int>> rows,
        List<List<int>> columns
    )
    {
        foreach (var cell in cells)
            AddIfOnBoard(row + cell.Row, column + cell.Column, i, rows, columns);
    }

    /// <summary>A rectangle, row by row.</summary>
    public static (int Row, int Column)[] RectangleShape(int rows, int columns) =>
        [.. Enumerable.Range(0, Math.Max(rows, 0) * Math.Max(columns, 0)).Select(i => (i / columns, i % columns))];

    /// <summary>Bears and worms: shapes 1 and 2 stand, 3 and 4 lie.</summary>
    internal static (int Row, int Column)[] Strip(int shape) => shape is >= 1 and <= 4 ? Strips[shape - 1] : [];

    /// <param name="rows">Drawn with a # for each cell.</param>
    internal static (int Row, int Column)[] ParseShape(params string[] rows) =>
        [
            .. rows.SelectMany((row, r) => row.Select((mark, c) => (mark, r, c)))
                .Where(cell => cell.mark == '#')
                .Select(cell => (cell.r, cell.c)),
        ];
}
