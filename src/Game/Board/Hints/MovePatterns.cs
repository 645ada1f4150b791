namespace Pelloria.Game;

/// <summary>A place relative to a cell; row + 1 is one row down.</summary>
public readonly record struct Offset(int Row, int Column);

/// <summary>
/// A way to match by one swap: the cell's object goes to the neighbouring cell <paramref name="Swap"/> and meets like
/// objects on <paramref name="Others"/>.
/// </summary>
public sealed record MovePattern(Offset Swap, Offset[] Others)
{
    /// <summary>Three in a line. Their numbers are used by <see cref="FiveInLine"/> and its like.</summary>
    public static readonly MovePattern[] Lines =
    [
        Line((0, -1), (-1, -1), (1, -1)),
        Line((0, 1), (-1, 1), (1, 1)),
        Line((-1, 0), (-1, -1), (-1, 1)),
        Line((1, 0), (1, -1), (1, 1)),
        Line((-1, 0), (-1, -2), (-1, -1)),
        Line((-1, 0), (-1, 1), (-1, 2)),
        Line((1, 0), (1, -2), (1, -1)),
        Line((1, 0), (1, 1), (1, 2)),
        Line((0, -1), (-2, -1), (-1, -1)),
        Line((0, 1), (-2, 1), (-1, 1)),
        Line((0, -1), (1, -1), (2, -1)),
        Line((0, 1), (1, 1), (2, 1)),
        Line((0, -1), (0, -3), (0, -2)),
        Line((0, 1), (0, 2), (0, 3)),
        Line((-1, 0), (-3, 0), (-2, 0)),
        Line((1, 0), (2, 0), (3, 0)),
    ];

    public static readonly MovePattern[] Squares =
    [
        Line((1, 0), (1, 1), (2, 1), (2, 0)),
        Line((1, 0), (1, -1), (2, -1), (2, 0)),
        Line((0, 1), (1, 1), (1, 2), (0, 2)),
        Line((0, 1), (-1, 1), (-1, 2), (0, 2)),
        Line((0, -1), (1, -1), (1, -2), (0, -2)),
        Line((0, -1), (-1, -1), (-1, -2), (0, -2)),
        Line((-1, 0), (-1, 1), (-2, 1), (-2, 0)),
        Line((-1, 0), (-1, -1), (-2, -1), (-2, 0)),
    ];

    // Groups of lines that share their swap cell and together make a bigger shape.

    public static readonly int[][] FiveInLine = [[0, 8, 10], [1, 9, 11], [2, 4, 5], [3, 6, 7]];

    public static readonly int[][] Corners =
    [
        [0, 12], [8, 12], [10, 12], [1, 13], [9, 13], [11, 13], [2, 14], [4, 14], [5, 14], [3, 15], [6, 15], [7, 15],
    ];

    public static readonly int[][] FourInLine = [[0, 8], [0, 10], [1, 9], [1, 11], [2, 5], [2, 4], [3, 6], [3, 7]];

    /// <summary>Whether all its cells lie on a board of this size, seen from a cell.</summary>
    public bool Fits(int row, int column, int rows, int columns) =>
        Array.TrueForAll([Swap, .. Others], place => row + place.Row >= 0 && row + place.Row < rows
            && column + place.Column >= 0 && column + place.Column < columns);

    private static MovePattern Line((int, int) swap, params (int Row, int Column)[] others) =>
        new(new Offset(swap.Item1, swap.Item2), Array.ConvertAll(others, place => new Offset(place.Row, place.Column)));
}
