using System.Globalization;

namespace Pelloria.Game;

/// <summary>
/// The cells of <see cref="Honeycombs"/> by their shapes. Levels write "10" and the number of the shape: 103 is shape
/// 3, 1016 is shape 16.
/// </summary>
public static class HoneycombShapes
{
    /// <summary>The first cell of each shape carries the picture of the whole comb.</summary>
    internal static readonly Dictionary<int, (int Row, int Column)[]> Cells = new()
    {
        [101] = [(1, 0), (0, 0), (2, 0), (2, 1)],
        [102] = [(1, 0), (0, 0), (2, 0), (2, -1)],
        [103] = [(1, 0), (0, 0), (0, 1), (2, 0)],
        [104] = [(1, 1), (0, 0), (0, 1), (2, 1)],
        [105] = [(0, 1), (0, 0), (0, 2)],
        [106] = [(1, 0), (0, 0), (2, 0)],
        [107] = [(1, 0), (0, 0), (2, 0), (3, 0), (3, 1)],
        [108] = [(1, 0), (0, 0), (2, 0), (3, 0), (3, -1)],
        [109] = [(2, 0), (0, 0), (1, 0), (3, 0), (0, 1)],
        [1010] = [(2, 0), (0, 0), (1, 0), (3, 0), (0, -1)],
        [1011] = [(0, 0), (1, 0), (1, 1)],
        [1012] = [(0, 0), (1, 0), (1, -1)],
        [1013] = [(0, 1), (0, 0), (1, 0)],
        [1014] = [(0, 0), (0, 1), (1, 1)],
        [1015] = [(0, 1), (0, 0), (0, 2), (0, 3)],
        [1016] = [(1, 0), (0, 0), (2, 0), (3, 0)],
    };

    /// <summary>The number of a shape, which the pictures have, too: 16 for 1016.</summary>
    internal static int NumberOf(int shape) => ShapeCode.ShapeOfSize("ShapedHCSizeRow", shape);

    /// <summary>The cells of a comb on the board.</summary>
    /// <param name="row">Where (0, 0) of the shape lies on the board, with <paramref name="column"/>.</param>
    internal static List<Cell> CellsOnBoard(int shape, int row, int column)
    {
        if (!Cells.TryGetValue(shape, out var cells))
            throw new LevelException(
                "ShapedHCSizeRow",
                string.Create(CultureInfo.InvariantCulture, $"no honeycomb has the shape {shape}")
            );
        return [.. cells.Select(cell => LevelChecks.CellAt("ShapedHCBlockX", row + cell.Row, column + cell.Column))];
    }
}
