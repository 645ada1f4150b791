namespace Pelloria.Game;

/// <summary>
/// The shapes in which birds lie on the board. Levels name them by their numbers, and each has a picture "princess"
/// with this number.
/// </summary>
public static class BirdShapes
{
    /// <summary>The cells of each shape. A text is a row, "#" a cell.</summary>
    private static readonly Dictionary<int, (int Row, int Column)[]> Cells = new()
    {
        [1] = CellShapes.ParseShape("##", "##"),
        [2] = CellShapes.ParseShape(".#.", "###", ".#."),
        [3] = CellShapes.ParseShape("..#..", ".###.", "#####"),
        [4] = CellShapes.ParseShape("###"),
        [5] = CellShapes.ParseShape("#", "#", "#"),
        [6] = CellShapes.ParseShape("###", "###"),
        [7] = CellShapes.ParseShape("##", "##", "##"),
        [8] = CellShapes.ParseShape(".#", "##", "##", ".#"),
        [9] = CellShapes.ParseShape("####.", "#####", "#####", ".###."),
        [10] = CellShapes.ParseShape(".#", "##"),
        [11] = CellShapes.ParseShape("#####", "#####", "#####", ".###."),
        [12] = CellShapes.ParseShape(".#.", ".#.", "###", ".#."),
        [13] = CellShapes.ParseShape(".##.", "####", ".##.", "####", ".##."),
        // The same cells as 10. No level of the game has this shape.
        [16] = [(0, 1), (1, 1), (1, 0)],
        [17] = CellShapes.ParseShape("#.", "##"),
        [18] = CellShapes.ParseShape("#.", "##", "##", "#."),
        [19] = CellShapes.ParseShape("#", "#"),
    };

    public static IReadOnlyCollection<int> Numbers => Cells.Keys;

    /// <summary>None for a number that no shape has.</summary>
    public static (int Row, int Column)[] CellsOf(int shape) => Cells.GetValueOrDefault(shape, []);

    /// <summary>The first shape with exactly these cells, in any order; null if there is none.</summary>
    public static int? NumberOf((int Row, int Column)[] cells)
    {
        foreach (var (shape, all) in Cells)
            if (all.Length == cells.Length && Array.TrueForAll(cells, all.Contains))
                return shape;
        return null;
    }

    /// <summary>The picture of a level's first bird, for its goal.</summary>
    public static string IconFor(LevelDocument document)
    {
        const string anyBird = "bird-1";
        // Levels write the code of a shape, or the rows and columns of a rectangle.
        var codeOrRows = document.GetInts("PrincessSizeRow", []).FirstOrDefault();
        var columns = document.GetInts("PrincessSizeCol", []).FirstOrDefault();
        var shape = ShapeCode.IsShape(codeOrRows)
            ? ShapeCode.ShapeOfSize("PrincessSizeRow", codeOrRows)
            : NumberOf(CellShapes.RectangleShape(codeOrRows, columns));
        return shape is { } number && Cells.ContainsKey(number) ? $"princess{number}" : anyBird;
    }
}
