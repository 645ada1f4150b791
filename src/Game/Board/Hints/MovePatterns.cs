namespace Pelloria.Game;

/// <summary>
/// A way to match by one swap: the cell's object goes to the neighbouring cell <paramref name="Swap"/> and meets like
/// objects on <paramref name="Others"/>.
/// </summary>
public sealed record MovePattern(Offset Swap, Offset[] Others)
{
    // The lines of three, by their places in the list below. Each name says where the piece is swapped to, and then
    // where the two like it are, seen from there: on both sides, in a pair at one side, or straight ahead.

    private const int LeftBetween = 0,
        RightBetween = 1,
        UpBetween = 2,
        DownBetween = 3,
        UpPairLeft = 4,
        UpPairRight = 5,
        DownPairLeft = 6,
        DownPairRight = 7,
        LeftPairAbove = 8,
        RightPairAbove = 9,
        LeftPairBelow = 10,
        RightPairBelow = 11,
        LeftAhead = 12,
        RightAhead = 13,
        UpAhead = 14,
        DownAhead = 15;

    /// <summary>Three in a line, in the order of the names above.</summary>
    public static readonly MovePattern[] Lines =
    [
        Pattern((0, -1), (-1, -1), (1, -1)),
        Pattern((0, 1), (-1, 1), (1, 1)),
        Pattern((-1, 0), (-1, -1), (-1, 1)),
        Pattern((1, 0), (1, -1), (1, 1)),
        Pattern((-1, 0), (-1, -2), (-1, -1)),
        Pattern((-1, 0), (-1, 1), (-1, 2)),
        Pattern((1, 0), (1, -2), (1, -1)),
        Pattern((1, 0), (1, 1), (1, 2)),
        Pattern((0, -1), (-2, -1), (-1, -1)),
        Pattern((0, 1), (-2, 1), (-1, 1)),
        Pattern((0, -1), (1, -1), (2, -1)),
        Pattern((0, 1), (1, 1), (2, 1)),
        Pattern((0, -1), (0, -3), (0, -2)),
        Pattern((0, 1), (0, 2), (0, 3)),
        Pattern((-1, 0), (-3, 0), (-2, 0)),
        Pattern((1, 0), (2, 0), (3, 0)),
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

    // One swap can complete several lines. These groups of lines are a larger shape together.

    public static readonly int[][] FiveInLine =
    [
        [LeftBetween, LeftPairAbove, LeftPairBelow],
        [RightBetween, RightPairAbove, RightPairBelow],
        [UpBetween, UpPairLeft, UpPairRight],
        [DownBetween, DownPairLeft, DownPairRight],
    ];

    public static readonly int[][] Corners =
    [
        [LeftBetween, LeftAhead],
        [LeftPairAbove, LeftAhead],
        [LeftPairBelow, LeftAhead],
        [RightBetween, RightAhead],
        [RightPairAbove, RightAhead],
        [RightPairBelow, RightAhead],
        [UpBetween, UpAhead],
        [UpPairLeft, UpAhead],
        [UpPairRight, UpAhead],
        [DownBetween, DownAhead],
        [DownPairLeft, DownAhead],
        [DownPairRight, DownAhead],
    ];

    public static readonly int[][] FourInLine =
    [
        [LeftBetween, LeftPairAbove],
        [LeftBetween, LeftPairBelow],
        [RightBetween, RightPairAbove],
        [RightBetween, RightPairBelow],
        [UpBetween, UpPairRight],
        [UpBetween, UpPairLeft],
        [DownBetween, DownPairLeft],
        [DownBetween, DownPairRight],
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
