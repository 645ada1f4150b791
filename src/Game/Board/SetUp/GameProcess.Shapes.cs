/*
 * Turns the shape number of a large object into the cells it covers. The shape methods give
 * offsets from the upper left corner; the Custom methods pick the shape and the start of object i
 * and hand both to Cover, which adds the start to each offset. checkAndAdd then drops what lies
 * beyond the board and writes the rest to rows[i] and cols[i]. Callers must have put a list at
 * index i in both beforehand.
 */
namespace Pelloria.Game;

/// <summary>
/// The cells that objects of several cells cover, seen from their upper left cell. Cells beyond the last row or column are
/// left out.
/// </summary>
public partial class GameProcess
{
    /// <summary>
    /// Must stay above PopsicleRuns: static fields are set in the order they are written, and the
    /// runs would otherwise take null from here.
    /// </summary>
    private static readonly (int Row, int Column)[] TwoByTwo = Block(2, 2), ThreeByThree = Block(3, 3);

    /// <summary>Bears and worms by shape, from 1.</summary>
    private static readonly (int Row, int Column)[][] Strips = [Block(3, 1), Block(2, 1), Block(1, 3), Block(1, 2)];

    /// <summary>Popsicles: shapes come in runs of five that differ in look only.</summary>
    private static readonly (int Row, int Column)[][] PopsicleRuns =
        [TwoByTwo, Block(3, 2), Block(2, 3), Block(4, 2), Block(2, 4), TwoByTwo, TwoByTwo, Block(2, 3), Block(2, 4)];

    /// <summary>Birds by shape, drawn: each text is a row, "#" a cell.</summary>
    private static readonly Dictionary<int, (int Row, int Column)[]> Birds = new()
    {
        [1] = Drawn("##", "##"),
        [2] = Drawn(".#.", "###", ".#."),
        [3] = Drawn("..#..", ".###.", "#####"),
        [4] = Drawn("###"),
        [5] = Drawn("#", "#", "#"),
        [6] = Drawn("###", "###"),
        [7] = Drawn("##", "##", "##"),
        [8] = Drawn(".#", "##", "##", ".#"),
        [9] = Drawn("####.", "#####", "#####", ".###."),
        [10] = Drawn(".#", "##"),
        [11] = Drawn("#####", "#####", "#####", ".###."),
        [12] = Drawn(".#.", ".#.", "###", ".#."),
        [13] = Drawn(".##.", "####", ".##.", "####", ".##."),
        [16] = [(0, 1), (1, 1), (1, 0)],
        [17] = Drawn("#.", "##"),
        [18] = Drawn("#.", "##", "##", "#."),
        [19] = Drawn("#", "#"),
    };

    /// <summary>
    /// The X list holds rows and the Y list columns, here and in the methods below.
    /// </summary>
    public void CustomCone(int shapeId, int variationId, int i, List<List<int>> rows, List<List<int>> cols) =>
        Cover(ConeShape(shapeId), coneX[i], coneY[i], i, rows, cols);

    public void CustomRinggg(int shapeId, int i, List<List<int>> rows, List<List<int>> cols) =>
        Cover(Square(shapeId), ringggX[i], ringggY[i], i, rows, cols);

    public void newCustomRinggg(int shapeId, int i, List<List<int>> rows, List<List<int>> cols) =>
        Cover(Square(shapeId), newringggX[i], newringggY[i], i, rows, cols);

    public void CustomRingggWorm(int i, List<List<int>> rows, List<List<int>> cols) =>
        Cover(TwoByTwo, ringggWormX[i], ringggWormY[i], i, rows, cols);

    /// <summary>
    /// The start is the corner of the drawing, which need not be covered itself: shape 2 begins one
    /// column to the right of it.
    /// </summary>
    public void CustomPrincess(int shapeId, int i, List<List<int>> rows, List<List<int>> cols) =>
        Cover(BirdShape(shapeId), princessX[i], princessY[i], i, rows, cols);

    public void CustomBears(int shapeId, int i, List<List<int>> rows, List<List<int>> cols) =>
        Cover(Strip(shapeId), bearsX[i], bearsY[i], i, rows, cols);

    public void CustomWorms(int shapeId, int i, List<List<int>> rows, List<List<int>> cols) =>
        Cover(Strip(shapeId), wormsX[i], wormsY[i], i, rows, cols);

    /// <summary>
    /// Shape and place come from the LevelReader, not from lists of this class.
    /// </summary>
    public void CustomIceCream(int i, List<List<int>> rows, List<List<int>> cols)
    {
        var reader = LevelReader.instance!;
        Cover(PopsicleShape(reader.iceCreamShape[i]), reader.iceCreamX[i], reader.iceCreamY[i], i, rows, cols);
    }

    public void checkAndAdd(int row, int col, int i, List<List<int>> blockRowList, List<List<int>> blockColList)
    {
        // Rows and columns count from 0, so with nine rows, row 8 is kept and row 9 dropped. Both
        // numbers are added or neither, which keeps equal positions in the two lists the same
        // cell.
        if (row >= GamePlay.instance!.TotalRowCount || col >= GamePlay.instance!.TotalColumnCount) return;
        blockRowList[i].Add(row);
        blockColList[i].Add(col);
    }

    /// <summary>
    /// A number without a drawing, such as 14, covers no cells.
    /// </summary>
    public static (int Row, int Column)[] BirdShape(int shape) => Birds.GetValueOrDefault(shape, []);

    /// <summary>The shape with exactly these cells.</summary>
    public static int? ShapeOfBird((int Row, int Column)[] cells)
    {
        // The order of the cells does not matter, but each must be given once, as only the count
        // and membership are compared. Shapes 10 and 16 cover the same three cells, so the one
        // that comes up first is returned for both.
        foreach (var (shape, all) in Birds)
            if (all.Length == cells.Length && Array.TrueForAll(cells, all.Contains)) return shape;
        return null;
    }

    /// <summary>
    /// Unlike the other shapes, an unknown number is not empty here: all but 1 to 4 give three by
    /// three.
    /// </summary>
    public static (int Row, int Column)[] ConeShape(int shape) => shape is >= 1 and <= 4 ? TwoByTwo : ThreeByThree;

    public static (int Row, int Column)[] PopsicleShape(int shape)
    {
        // Shapes 1 to 5 give run 0, 6 to 10 run 1, and 41 to 45 the last, run 8. Shape 0 gives -1
        // and 46 gives 9, which both cover nothing.
        var run = (shape + 4) / 5 - 1;
        return run >= 0 && run < PopsicleRuns.Length ? PopsicleRuns[run] : [];
    }

    /// <summary>Rings and big bombs: shape 1 is two cells wide, shape 2 three.</summary>
    public static (int Row, int Column)[] Square(int shape) => shape switch
    {
        1 => TwoByTwo,
        2 => ThreeByThree,
        _ => [],
    };

    public void Cover((int Row, int Column)[] cells, int row, int column, int i, List<List<int>> rows, List<List<int>> cols)
    {
        // A two by two block that starts in the last row keeps only its upper two cells.
        foreach (var cell in cells) checkAndAdd(row + cell.Row, column + cell.Column, i, rows, cols);
    }

    /// <summary>A rectangle, row by row.</summary>
    public static (int Row, int Column)[] Block(int rows, int columns) =>
        [.. Enumerable.Range(0, Math.Max(rows, 0) * Math.Max(columns, 0)).Select(i => (i / columns, i % columns))];

    internal static (int Row, int Column)[] Strip(int shape) => shape is >= 1 and <= 4 ? Strips[shape - 1] : [];

    /// <summary>
    /// Marks other than "#" only move the column on: ".#" gives the single cell (0, 1). Cells come
    /// row by row, from left to right.
    /// </summary>
    private static (int Row, int Column)[] Drawn(params string[] rows) =>
        [.. rows.SelectMany((row, r) => row.Select((mark, c) => (mark, r, c))).Where(cell => cell.mark == '#').Select(cell => (cell.r, cell.c))];
}
