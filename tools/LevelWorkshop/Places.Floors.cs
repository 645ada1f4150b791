namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Places with walls from side to side, and rooms below them.</summary>
/// <example>
/// <code>
/// floor       slope       hourglass   well        storeys
/// .........   .........   .... ....   .. ... ..   .... ....
/// .........   .........   .........   .........   .........
/// .........   .......11   .........   .........   .........
/// .........   .....111o   111111111   111111111   111111111
/// 111111111   ...111ooo   ###ooo###    ooooooo    ooooooooo
/// ooooooooo   .111ooooo     ooooo      2222222     2222222
/// ooooooooo   11ooooooo    ooooooo      ooooo      ooooooo
/// ooooooooo   ooooooooo   ooooooooo     33333
///  ooooooo    ooooooooo   ooooooooo     ooooo
///
/// .      where the player begins
/// 1 2 3  walls
/// o      a room that is empty at first
/// #      closed: nothing falls through
/// </code>
/// </example>
public static partial class Places
{
    /// <summary>
    /// How a floor runs from left to right: how many rows lower it lies in a column than at its highest, on a board
    /// with so many columns. A shape that is listed twice comes more often.
    /// </summary>
    private static readonly Func<int, int, int>[] FloorShapes =
    [
        (_, _) => 0,
        (_, _) => 0,
        (column, columns) => column * 2 / columns,
        (column, columns) => column * 3 / columns,
        (column, columns) => FromSide(column, columns) >= columns / 3 ? 1 : 0,
        (column, columns) => FromSide(column, columns) >= columns / 3 ? 0 : 1,
        (column, columns) => Math.Min(FromSide(column, columns) / 2, 2),
    ];

    private static Sketch Floor(Random random)
    {
        var columns = Pick(random, 9, 9, 9, 8, 7);
        var shape = Pick(random, FloorShapes);
        var cutAtFoot = Pick(random, Feet);
        var field = columns < 8 ? 4 : random.Next(3, 5);
        var thickness = OnceIn(5, random) ? 2 : 1;
        var room = random.Next(2, 5);
        var sketch = new Sketch(Math.Min(Widest, field + thickness + room + 1), columns)
        {
            Idea = "A floor of {0} lies over an empty room: break it anywhere, and sweets pour in.",
        };
        for (var column = 0; column < columns; column++)
        {
            var top = field + shape(column, columns);
            sketch.FillColumn(column, 0, top - 1, Place.Field);
            sketch.FillColumn(column, top, top + thickness - 1, Place.FirstWall);
            sketch.FillColumn(column, top + thickness, sketch.Rows - 1 - cutAtFoot(column, columns), Place.Room);
        }

        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Slope(Random random)
    {
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "A steep stair of {0}: above it sweets, below it nothing yet.",
        };
        var top = random.Next(2, 4);
        var columnsOfStep = random.Next(2) == 0 ? 2 : 1.5;
        for (var column = 0; column < Widest; column++)
        {
            var row = Math.Min(top + (int)(column / columnsOfStep), Widest - 2);
            sketch.FillColumn(column, 0, row - 1, Place.Field);
            sketch[row, column] = Place.FirstWall;
            sketch.FillColumn(column, row + 1, Widest - 1, Place.Room);
        }

        return sketch;
    }

    private static Sketch Hourglass(Random random)
    {
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "A floor of {0}, then a narrow waist, then a room that widens again.",
        };
        var field = random.Next(3, 5);
        var widthOfWaist = Pick(random, 3, 5);
        var hasShoulder = random.Next(2) == 1;
        sketch.FillRows(0, field, Place.Field);
        sketch.FillRows(field, 1, Place.FirstWall);
        if (hasShoulder)
            sketch.Fill(field + 1, 1, 1, Widest - 2, Place.Room);
        var waist = hasShoulder ? field + 2 : field + 1;
        sketch.FillRows(waist, 1, Place.Closed);
        FillWidening(sketch, waist, widthOfWaist / 2, mostAside: Middle, Place.Room);
        CutHead(sketch, random);
        return sketch;
    }

    /// <summary>
    /// Draws from a row down to the foot of the board, in the middle. Each row is one cell wider on both sides, up to a
    /// limit.
    /// </summary>
    /// <param name="aside">How many columns the first row has on each side of the middle one.</param>
    private static void FillWidening(Sketch sketch, int firstRow, int aside, int mostAside, char mark)
    {
        for (var row = firstRow; row < sketch.Rows; row++)
            FillAroundMiddle(sketch, row, Math.Min(aside + row - firstRow, mostAside), mark);
    }

    /// <param name="aside">How many columns on each side of the middle one.</param>
    private static void FillAroundMiddle(Sketch sketch, int row, int aside, char mark) =>
        sketch.Fill(row, Middle - aside, 1, 2 * aside + 1, mark);

    private static Sketch Well(Random random)
    {
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "Three floors, one below the other, the first of {0}. How deep do you get?",
        };
        const int field = 3;
        var (row, left) = (field, 0);
        sketch.FillRows(0, field, Place.Field);
        for (var wall = Place.FirstWall; wall <= Place.LastWall; wall++)
        {
            sketch.Fill(row, left, 1, Widest - 2 * left, wall);
            var isNarrower = !OnceIn(3, random) && left < 2;
            if (isNarrower)
                left++;
            sketch.Fill(row + 1, left, 1, Widest - 2 * left, Place.Room);
            row += 2;
        }

        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Storeys(Random random)
    {
        const int field = 3;
        var upper = random.Next(1, 3);
        var lower = random.Next(1, 3);
        var sketch = new Sketch(field + 1 + upper + 1 + lower, Widest)
        {
            Idea = "Below the floor of {0} is a room, and below that another one.",
        };
        var left = random.Next(0, 4);
        var secondFloor = field + 1 + upper;
        sketch.FillRows(0, field, Place.Field);
        sketch.FillRows(field, 1, Place.FirstWall);
        sketch.FillRows(field + 1, upper, Place.Room);
        sketch.Fill(secondFloor, left, 1, Widest - 2 * left, Place.SecondWall);
        sketch.Fill(secondFloor + 1, left, lower, Widest - 2 * left, Place.Room);
        CutHead(sketch, random);
        return sketch;
    }
}
