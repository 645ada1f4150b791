namespace Pelloria.Game;

/// <summary>A place relative to a cell; row + 1 is one row down.</summary>
public readonly record struct Offset(int Row, int Column);

/// <summary>
/// A way to match by one swap: the cell's object goes to the neighbouring cell <paramref name="Swap"/> and meets like
/// objects on <paramref name="Others"/>.
/// </summary>
public sealed record MovePattern(Offset Swap, Offset[] Others)
{
    /// <summary>
    /// Three in a line. The comments say where the piece is swapped to, and where it meets two like it. The lists below
    /// name these lines by their numbers.
    /// </summary>
    public static readonly MovePattern[] Lines =
    [
        Line((0, -1), (-1, -1), (1, -1)), // 0, to the left: between two
        Line((0, 1), (-1, 1), (1, 1)), // 1, to the right: between two
        Line((-1, 0), (-1, -1), (-1, 1)), // 2, up: between two
        Line((1, 0), (1, -1), (1, 1)), // 3, down: between two
        Line((-1, 0), (-1, -2), (-1, -1)), // 4, up: beside two to the left
        Line((-1, 0), (-1, 1), (-1, 2)), // 5, up: beside two to the right
        Line((1, 0), (1, -2), (1, -1)), // 6, down: beside two to the left
        Line((1, 0), (1, 1), (1, 2)), // 7, down: beside two to the right
        Line((0, -1), (-2, -1), (-1, -1)), // 8, to the left: below two
        Line((0, 1), (-2, 1), (-1, 1)), // 9, to the right: below two
        Line((0, -1), (1, -1), (2, -1)), // 10, to the left: above two
        Line((0, 1), (1, 1), (2, 1)), // 11, to the right: above two
        Line((0, -1), (0, -3), (0, -2)), // 12, to the left: two more
        Line((0, 1), (0, 2), (0, 3)), // 13, to the right: two more
        Line((-1, 0), (-3, 0), (-2, 0)), // 14, up: two more
        Line((1, 0), (2, 0), (3, 0)), // 15, down: two more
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

    // A single swap can complete several lines. These groups of them are a larger shape together.

    public static readonly int[][] FiveInLine =
    [
        [0, 8, 10],
        [1, 9, 11],
        [2, 4, 5],
        [3, 6, 7],
    ];

    public static readonly int[][] Corners =
    [
        [0, 12], [8, 12], [10, 12], [1, 13], [9, 13], [11, 13], [2, 14], [4, 14], [5, 14], [3, 15], [6, 15], [7, 15],
    ];

    public static readonly int[][] FourInLine =
    [
        [0, 8],
        [0, 10],
        [1, 9],
        [1, 11],
        [2, 5],
        [2, 4],
        [3, 6],
        [3, 7],
    ];

    /// <summary>Whether all its cells lie on a board of this size, seen from a cell.</summary>
    public bool Fits(int row, int column, int rows, int columns) =>
        Array.TrueForAll([Swap, .. Others], place =>
            row + place.Row >= 0
            && row + place.Row < rows
            && column + place.Column >= 0
            && column + place.Column < columns
        );

    private static MovePattern Line((int, int) swap, params (int Row, int Column)[] others) =>
        new(new Offset(swap.Item1, swap.Item2), Array.ConvertAll(others, place => new Offset(place.Row, place.Column)));
}
