namespace Pelloria.Game;

/// <summary>
/// The shapes of things that cover several cells: lists of places, counted from the upper left cell of the thing.
/// Levels give them by numbers, which mean something else for each kind of thing.
/// </summary>
public static class CellShapes
{
    internal static readonly (int Row, int Column)[] TwoByTwo = RectangleShape(rows: 2, columns: 2),
        ThreeByThree = RectangleShape(rows: 3, columns: 3);

    /// <summary>Cake boxes and bombs: shape 1 is two cells wide, shape 2 three.</summary>
    public static (int Row, int Column)[] Square(int shape) =>
        shape switch
        {
            1 => TwoByTwo,
            2 => ThreeByThree,
            _ => [],
        };

    public static (int Row, int Column)[] ConeShape(int shape) =>
        shape is >= 1 and <= ConeLook.Shapes ? TwoByTwo : ThreeByThree;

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

    /// <summary>The cells of a shape that lies on the board, as far as the board reaches.</summary>
    /// <param name="row">Of its upper left cell, as <paramref name="column"/>.</param>
    internal static List<(int Row, int Column)> OnBoard((int Row, int Column)[] shape, int row, int column)
    {
        var grid = Board.Instance!.Grid;
        var cells = shape.Select(cell => (Row: row + cell.Row, Column: column + cell.Column));
        return [.. cells.Where(cell => cell.Row < grid.RowCount && cell.Column < grid.ColumnCount)];
    }
}
