namespace Pelloria.Game;

/// <summary>
/// A way to match by one swap: the cell's object goes to the neighbouring cell <paramref name="Swap"/> and meets like
/// objects on <paramref name="Others"/>.
/// </summary>
public sealed record MovePattern(Offset Swap, Offset[] Others)
{
    // The lines of three. Each name says where the piece X is swapped to, and then where the two like it are, seen from
    // there: on both sides, in a pair at one side, or straight ahead. For swaps to the left:
    //
    //     LeftBetween    LeftPairAbove    LeftPairBelow    LeftAhead
    //        O .             O .              . X          O O . X
    //        . X             O .              O .
    //        O .             . X              O .

    private static readonly MovePattern LeftBetween = Pattern((0, -1), (-1, -1), (1, -1)),
        RightBetween = Pattern((0, 1), (-1, 1), (1, 1)),
        UpBetween = Pattern((-1, 0), (-1, -1), (-1, 1)),
        DownBetween = Pattern((1, 0), (1, -1), (1, 1)),
        UpPairLeft = Pattern((-1, 0), (-1, -2), (-1, -1)),
        UpPairRight = Pattern((-1, 0), (-1, 1), (-1, 2)),
        DownPairLeft = Pattern((1, 0), (1, -2), (1, -1)),
        DownPairRight = Pattern((1, 0), (1, 1), (1, 2)),
        LeftPairAbove = Pattern((0, -1), (-2, -1), (-1, -1)),
        RightPairAbove = Pattern((0, 1), (-2, 1), (-1, 1)),
        LeftPairBelow = Pattern((0, -1), (1, -1), (2, -1)),
        RightPairBelow = Pattern((0, 1), (1, 1), (2, 1)),
        LeftAhead = Pattern((0, -1), (0, -3), (0, -2)),
        RightAhead = Pattern((0, 1), (0, 2), (0, 3)),
        UpAhead = Pattern((-1, 0), (-3, 0), (-2, 0)),
        DownAhead = Pattern((1, 0), (2, 0), (3, 0));

    // The squares. A name says where the piece X is swapped to, and to which side of its way the square lies. For swaps
    // downwards:
    //
    //     SquareDownLeft    SquareDownRight
    //        . X               X .
    //        O .               . O
    //        O O               O O

    private static readonly MovePattern SquareDownRight = Pattern((1, 0), (1, 1), (2, 1), (2, 0)),
        SquareDownLeft = Pattern((1, 0), (1, -1), (2, -1), (2, 0)),
        SquareRightDown = Pattern((0, 1), (1, 1), (1, 2), (0, 2)),
        SquareRightUp = Pattern((0, 1), (-1, 1), (-1, 2), (0, 2)),
        SquareLeftDown = Pattern((0, -1), (1, -1), (1, -2), (0, -2)),
        SquareLeftUp = Pattern((0, -1), (-1, -1), (-1, -2), (0, -2)),
        SquareUpRight = Pattern((-1, 0), (-1, 1), (-2, 1), (-2, 0)),
        SquareUpLeft = Pattern((-1, 0), (-1, -1), (-2, -1), (-2, 0));

    /// <summary>Three in a line.</summary>
    public static readonly MovePattern[] Lines =
    [
        LeftBetween,
        RightBetween,
        UpBetween,
        DownBetween,
        UpPairLeft,
        UpPairRight,
        DownPairLeft,
        DownPairRight,
        LeftPairAbove,
        RightPairAbove,
        LeftPairBelow,
        RightPairBelow,
        LeftAhead,
        RightAhead,
        UpAhead,
        DownAhead,
    ];

    /// <summary>Four in a square.</summary>
    public static readonly MovePattern[] Squares =
    [
        SquareDownRight,
        SquareDownLeft,
        SquareRightDown,
        SquareRightUp,
        SquareLeftDown,
        SquareLeftUp,
        SquareUpRight,
        SquareUpLeft,
    ];

    // One swap can complete several lines. These groups of lines are a larger shape together.

    public static readonly MovePattern[][] FiveInLine =
    [
        [LeftBetween, LeftPairAbove, LeftPairBelow],
        [RightBetween, RightPairAbove, RightPairBelow],
        [UpBetween, UpPairLeft, UpPairRight],
        [DownBetween, DownPairLeft, DownPairRight],
    ];

    public static readonly MovePattern[][] Crossings =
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

    public static readonly MovePattern[][] FourInLine =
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

    private static MovePattern Pattern((int Row, int Column) swap, params (int Row, int Column)[] others) =>
        new(OffsetOf(swap), Array.ConvertAll(others, OffsetOf));

    private static Offset OffsetOf((int Row, int Column) place) => new(place.Row, place.Column);
}
