namespace Pelloria.Game;

/// <summary>
/// The shapes of things that cover several cells: lists of places, counted from the upper left cell of the thing.
/// Levels give them by numbers, which mean something else for each kind of thing.
/// </summary>
public static class CellShapes
{
    internal static readonly (int Row, int Column)[] TwoByTwo = RectangleShape(rows: 2, columns: 2),
        ThreeByThree = RectangleShape(rows: 3, columns: 3);

    /// <summary>Rings and big bombs: shape 1 is two cells wide, shape 2 three.</summary>
    public static (int Row, int Column)[] Square(int shape) =>
        shape switch
        {
            1 => TwoByTwo,
            2 => ThreeByThree,
            _ => [],
        };

    public static (int Row, int Column)[] ConeShape(int shape) => shape is >= 1 and <= 4 ? TwoByTwo : ThreeByThree;

    /// <summary>Bears and worms: shapes 1 and 2 stand, 3 and 4 lie.</summary>
    internal static (int Row, int Column)[] Strip(int shape) =>
        shape switch
        {
            1 => RectangleShape(rows: 3, columns: 1),
            2 => RectangleShape(rows: 2, columns: 1),
            3 => RectangleShape(rows: 1, columns: 3),
            4 => RectangleShape(rows: 1, columns: 2),
            _ => [],
        };

    /// <summary>Row by row.</summary>
    public static (int Row, int Column)[] RectangleShape(int rows, int columns)
    {
        List<(int, int)> cells = [];
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
                cells.Add((row, column));
        return [.. cells];
    }

    /// <summary>Reads a drawing with a # for each cell, such as ".#.", "###".</summary>
    internal static (int Row, int Column)[] ParseShape(params string[] drawing)
    {
        List<(int, int)> cells = [];
        for (var row = 0; row < drawing.Length; row++)
            for (var column = 0; column < drawing[row].Length; column++)
                if (drawing[row][column] == '#')
                    cells.Add((row, column));
        return [.. cells];
    }

    /// <summary>Adds the cells of a thing to the lists of its rows and columns, as far as the board reaches.</summary>
    /// <param name="row">Of its upper left cell, as <paramref name="column"/>.</param>
    /// <param name="thing">The place of the thing in both lists.</param>
    public static void Cover(
        (int Row, int Column)[] shape,
        int row,
        int column,
        int thing,
        List<List<int>> rows,
        List<List<int>> columns
    )
    {
        foreach (var cell in shape)
            AddIfOnBoard(row + cell.Row, column + cell.Column, thing, rows, columns);
    }

    /// <summary>Adds one cell of a thing, if the board reaches so far.</summary>
    public static void AddIfOnBoard(int row, int column, int thing, List<List<int>> rows, List<List<int>> columns)
    {
        var grid = Board.Instance!.Grid;
        if (row >= grid.RowCount || column >= grid.ColumnCount)
            return;
        rows[thing].Add(row);
        columns[thing].Add(column);
    }
}
