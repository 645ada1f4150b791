namespace Pelloria.Game;

/// <summary>
/// The cells that things of several cells cover, seen from their upper left cell. Cells beyond the last row or
/// column are left out.
/// </summary>
public static class CellShapes
{
    internal static readonly (int Row, int Column)[] TwoByTwo = Block(2, 2), ThreeByThree = Block(3, 3);

    /// <summary>Bears and worms by shape, from 1.</summary>
    private static readonly (int Row, int Column)[][] Strips = [Block(3, 1), Block(2, 1), Block(1, 3), Block(1, 2)];

    public static void checkAndAdd(int row, int col, int i, List<List<int>> blockRowList, List<List<int>> blockColList)
    {
        if (row >= GamePlay.instance!.Grid.RowCount || col >= GamePlay.instance!.Grid.ColumnCount) return;
        blockRowList[i].Add(row);
        blockColList[i].Add(col);
    }

    public static (int Row, int Column)[] ConeShape(int shape) => shape is >= 1 and <= 4 ? TwoByTwo : ThreeByThree;

    /// <summary>Rings and big bombs: shape 1 is two cells wide, shape 2 three.</summary>
    public static (int Row, int Column)[] Square(int shape) => shape switch
    {
        1 => TwoByTwo,
        2 => ThreeByThree,
        _ => [],
    };

    public static void Cover((int Row, int Column)[] cells, int row, int column, int i, List<List<int>> rows, List<List<int>> cols)
    {
        foreach (var cell in cells) checkAndAdd(row + cell.Row, column + cell.Column, i, rows, cols);
    }

    /// <summary>A rectangle, row by row.</summary>
    public static (int Row, int Column)[] Block(int rows, int columns) =>
        [.. Enumerable.Range(0, Math.Max(rows, 0) * Math.Max(columns, 0)).Select(i => (i / columns, i % columns))];

    internal static (int Row, int Column)[] Strip(int shape) => shape is >= 1 and <= 4 ? Strips[shape - 1] : [];

    internal static (int Row, int Column)[] ParseShape(params string[] rows) =>
        [.. rows.SelectMany((row, r) => row.Select((mark, c) => (mark, r, c))).Where(cell => cell.mark == '#').Select(cell => (cell.r, cell.c))];
}
