namespace Pelloria.Game;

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
        Pattern((0, -1), (-1, -1), (1, -1)), // 0, to the left: between two
        Pattern((0, 1), (-1, 1), (1, 1)), // 1, to the right: between two
        Pattern((-1, 0), (-1, -1), (-1, 1)), // 2, up: between two
        Pattern((1, 0), (1, -1), (1, 1)), // 3, down: between two
        Pattern((-1, 0), (-1, -2), (-1, -1)), // 4, up: beside two to the left
        Pattern((-1, 0), (-1, 1), (-1, 2)), // 5, up: beside two to the right
        Pattern((1, 0), (1, -2), (1, -1)), // 6, down: beside two to the left
        Pattern((1, 0), (1, 1), (1, 2)), // 7, down: beside two to the right
        Pattern((0, -1), (-2, -1), (-1, -1)), // 8, to the left: below two
        Pattern((0, 1), (-2, 1), (-1, 1)), // 9, to the right: below two
        Pattern((0, -1), (1, -1), (2, -1)), // 10, to the left: above two
        Pattern((0, 1), (1, 1), (2, 1)), // 11, to the right: above two
        Pattern((0, -1), (0, -3), (0, -2)), // 12, to the left: two more
        Pattern((0, 1), (0, 2), (0, 3)), // 13, to the right: two more
        Pattern((-1, 0), (-3, 0), (-2, 0)), // 14, up: two more
        Pattern((1, 0), (2, 0), (3, 0)), // 15, down: two more
    ];

    /// <summary>
    /// Four in a square: first where the piece is swapped to, then the three like it, one beside that cell and two
    /// behind it.
    /// </summary>
    public static readonly MovePattern[] Squares =
    [
        Pattern((1, 0), (1, 1), (2, 1), (2, 0)),
        Pattern((1, 0), (1, -1), (2, -1), (2, 0)),
        Pattern((0, 1), (1, 1), (1, 2), (0, 2)),
        Pattern((0, 1), (-1, 1), (-1, 2), (0, 2)),
        Pattern((0, -1), (1, -1), (1, -2), (0, -2)),
        Pattern((0, -1), (-1, -1), (-1, -2), (0, -2)),
        Pattern((-1, 0), (-1, 1), (-2, 1), (-2, 0)),
        Pattern((-1, 0), (-1, -1), (-2, -1), (-2, 0)),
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

    /// <summary>Whether all its cells lie on a board of this size, seen from the cell at this row and column.</summary>
    public bool Fits(int row, int column, int rowCount, int columnCount)
    {
        foreach (var place in (Offset[])[Swap, .. Others])
            if (!IsWithin(row + place.Row, rowCount) || !IsWithin(column + place.Column, columnCount))
                return false;
        return true;
    }

    private static bool IsWithin(int index, int count) => index >= 0 && index < count;

    private static MovePattern Pattern((int Row, int Column) swap, params (int Row, int Column)[] others) =>
        new(OffsetOf(swap), Array.ConvertAll(others, OffsetOf));

    private static Offset OffsetOf((int Row, int Column) place) => new(place.Row, place.Column);
}
