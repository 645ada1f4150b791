namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Places with belts and lifts.</summary>
/// <example>
/// <code>
/// ferry       lifts       carousel    clockwork
/// ....#####   #   #   #   ========     .......
/// ....#####   =   =   =   =......=    =========
/// =========   =   =   =   =.1111.=     .......
/// .... 1111   =...=...=   =.1cc1.=     .......
/// .... cccc   =ccc=ccc=   =.1cc1.=    =========
/// .... cccc   =ccc=ccc=   =.1111.=     ccccccc
/// .... cccc   =ccc=ccc=   =......=     ccccccc
///  ... ccc    =ccc=ccc=   ========    =========
///                                      ccccccc
///
/// mill        fair        sorting     factory
///   ..=..      .......    #########   .....1111
/// ....=....   =========    =======    .....1111
/// ....=....   .........    ccccccc    =========
/// ....=....   .........    ccccccc    .....1111
/// =========   =========   #########   .....1111
/// 1111=cccc   .ccccccc.   =========   .....
/// 1111=cccc   .........   ccccccccc
/// 1111=cccc   =========   ccccccccc
///   cc=cc      .......
///
/// .  where the player begins
/// 1  a wall
/// c  what the level is about, full of sweets
/// =  sweets come in here without falling
/// #  closed: nothing falls through
/// </code>
/// </example>
public static partial class Places
{
    private static void AddBelt(Sketch sketch, int row, bool isForward, int interval)
    {
        sketch.FillRows(row, 1, Place.Supply);
        sketch.Lanes.Add(new Lane(IsLift: false, row, isForward, interval));
    }

    private static void AddLift(Sketch sketch, int column, bool isForward, int interval)
    {
        sketch.FillColumn(column, 0, sketch.Rows - 1, Place.Supply);
        sketch.Lanes.Add(new Lane(IsLift: true, column, isForward, interval));
    }

    private static Sketch Ferry(Random random)
    {
        var rows = random.Next(6, 9);
        var shore = random.Next(3, 5);
        var belt = random.Next(1, 3);
        var farShore = shore + 1;
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "The far shore has a roof: all that it gets comes over on the ferry.",
            Colours = 4,
            BeginsFull = true,
        };
        sketch.Fill(0, 0, rows, shore, Place.Field);
        sketch.Fill(0, shore, belt, Widest - shore, Place.Closed);
        sketch.Fill(belt + 1, farShore, rows - belt - 1, Widest - farShore, Place.Core);
        AddBelt(sketch, belt, isForward: true, interval: 1);
        if (random.Next(2) == 0)
            sketch.Fill(belt + random.Next(1, 3), farShore, 1, Widest - farShore, Place.FirstWall);
        if (OnceIn(3, random))
            CutLowerCorners(sketch);
        return sketch;
    }

    /// <summary>The columns in which lifts run. Each place has one of these rows.</summary>
    private static readonly int[][] LiftColumns =
    [
        [1, 4, 7],
        [0, 4, 8],
        [2, 4, 6],
        [1, 7],
        [2, 6],
        [3, 5],
        [0, 8],
        [1, 3, 5, 7],
    ];

    private static Sketch Lifts(Random random)
    {
        var rows = random.Next(8, 10);
        var core = random.Next(2, 5);
        var shaftsAbove = random.Next(1, 3);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Lifts bring new sweets from below, one cell up with every move; between them they fall as ever.",
            BeginsFull = true,
        };
        sketch.FillRows(shaftsAbove + 1, rows - shaftsAbove - 1, Place.Field);
        sketch.FillRows(rows - core, core, Place.Core);
        var lifts = Pick(random, LiftColumns);
        foreach (var column in lifts)
        {
            AddLift(sketch, column, isForward: false, interval: 1);
            // Its shaft stands out above the field, and has a lid.
            sketch[0, column] = Place.Closed;
        }

        if (random.Next(2) == 0 && lifts[0] > 0)
            CutLowerCorners(sketch);
        return sketch;
    }

    private static Sketch Carousel(Random random)
    {
        const int firstOfCore = 3;
        // The middle of an even board is for things of two by two cells.
        var size = random.Next(Widest - 1, Widest + 1);
        var first = random.Next(0, 3);
        var last = size - 1 - first;
        var core = size == Widest ? 3 : 2;
        var sketch = new Sketch(size, size)
        {
            Idea = "Belts and lifts turn round the middle like a carousel, one cell with every second move.",
            BeginsFull = true,
        };
        sketch.FillRows(0, size, Place.Field);
        var hasRoomForWall = first < firstOfCore - 1;
        if (hasRoomForWall && random.Next(2) == 0)
            sketch.Fill(firstOfCore - 1, firstOfCore - 1, core + 2, core + 2, Place.FirstWall);
        sketch.Fill(firstOfCore, firstOfCore, core, core, Place.Core);

        AddLanesAround(sketch, first, last);
        if (first > 0)
        {
            sketch.SetBothSides(0, 0, Place.Gap);
            CutLowerCorners(sketch);
        }

        return sketch;
    }

    /// <summary>Adds a belt to the right above, a lift down on the right, and so on round the middle.</summary>
    /// <param name="first">The row of the upper belt, and the column of the left lift.</param>
    /// <param name="last">The same of the other two.</param>
    private static void AddLanesAround(Sketch sketch, int first, int last)
    {
        const int interval = 2;
        AddBelt(sketch, first, isForward: true, interval);
        AddBelt(sketch, last, isForward: false, interval);
        AddLift(sketch, first, isForward: false, interval);
        AddLift(sketch, last, isForward: true, interval);
    }

    private static Sketch Clockwork(Random random)
    {
        var rows = random.Next(7, 10);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Three belts, three speeds: one runs with every move, one with every second, one with every third.",
            BeginsFull = true,
        };
        int[] belts = [1, random.Next(3, rows - 3), rows - 2],
            intervals = [1, 2, 3];
        random.Shuffle(intervals);
        sketch.FillRows(0, rows, Place.Field);
        sketch.FillRows(belts[1] + 1, rows - belts[1] - 1, Place.Core);
        // The belts stand out like the teeth of wheels.
        var (cutOutside, cutBetween) = Pick(random, (1, 1), (1, 0), (0, 1), (2, 1), (1, 2), (2, 0));
        for (var row = 0; row < rows; row++)
            CutSides(sketch, row, row < belts[0] || row > belts[2] ? cutOutside : cutBetween);
        foreach (var (i, belt) in belts.Index())
            AddBelt(sketch, belt, isForward: i % 2 == 0, intervals[i]);
        return sketch;
    }

    private static Sketch Mill(Random random)
    {
        const int hub = Middle;
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "A belt and a lift cross like the sails of a mill, and each quarter has something else.",
            BeginsFull = true,
        };
        sketch.FillRows(0, hub, Place.Field);
        sketch.FillRows(hub + 1, hub, Place.Core);
        // Two quarters face each other across the hub.
        var hasWall = !OnceIn(3, random);
        if (hasWall)
            sketch.Fill(hub + 1, 0, hub - random.Next(0, 2), hub, Place.FirstWall);
        if (hasWall && random.Next(2) == 0)
            sketch.Fill(1, hub + 1, hub - 1, hub, Place.SecondWall);
        AddBelt(sketch, hub, isForward: random.Next(2) == 0, interval: random.Next(1, 3));
        AddLift(sketch, hub, isForward: random.Next(2) == 0, interval: random.Next(1, 3));
        // The ends of the sails stand out.
        CutFirstAndLastRow(sketch, cells: random.Next(0, 3));
        return sketch;
    }

    private static void CutFirstAndLastRow(Sketch sketch, int cells)
    {
        CutSides(sketch, 0, cells);
        CutSides(sketch, sketch.Rows - 1, cells);
    }

    private static Sketch Fair(Random random)
    {
        const int seconds = 5;
        var rows = random.Next(7, 10);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "The clock runs, and so do the belts: every few seconds the tables move on.",
            BeginsFull = true,
        };
        sketch.FillRows(0, rows, Place.Field);
        sketch.Fill(rows / 2, 1, rows / 2 - 2, Widest - 2, Place.Core);
        int[] belts = rows == Widest ? [1, 4, 7] : [1, rows - 2];
        foreach (var (i, belt) in belts.Index())
            AddBelt(sketch, belt, isForward: i % 2 == 0, interval: seconds);
        CutFirstAndLastRow(sketch, cells: random.Next(0, 3));
        return sketch;
    }

    private static Sketch Sorting(Random random)
    {
        // A belt fills no more than two rows below it: higher floors would stand half empty.
        const int height = 2,
            rowsOfFloor = height + 2;
        var sketch = new Sketch(2 * rowsOfFloor, Widest)
        {
            Idea = "Floors under roofs of their own: the belts are all they get, and they run against each other.",
            Colours = 4,
            BeginsFull = true,
        };
        // Cells that each floor is shorter on the left and on the right.
        (int Left, int Right)[] floors = Pick<(int, int)[]>(
            random,
            [(0, 0), (0, 0)],
            [(0, 2), (2, 0)],
            [(0, 1), (1, 0)],
            [(1, 1), (0, 0)],
            [(0, 0), (1, 1)]
        );
        foreach (var (i, (left, right)) in floors.Index())
        {
            var roof = i * rowsOfFloor;
            sketch.FillRows(roof, 1, Place.Closed);
            sketch.Fill(roof + 1, left, 1, Widest - left - right, Place.Supply);
            sketch.Fill(roof + 2, left, height, Widest - left - right, Place.Core);
            sketch.Lanes.Add(new Lane(IsLift: false, roof + 1, IsForward: i == 0, Interval: 1));
        }

        return sketch;
    }

    private static Sketch Factory(Random random)
    {
        var rows = random.Next(6, 9);
        var field = random.Next(5, 7);
        var belt = random.Next(2, rows - 2);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Every match in the workshop makes a special, and the belt takes them over to the {0}.",
            Colours = 4,
            SpecialArea = new SpecialArea(new Cell(0, 0), rows, field),
        };
        sketch.Fill(0, 0, rows, field, Place.Field);
        sketch.Fill(0, field, rows - random.Next(0, 2), Widest - field, Place.FirstWall);
        AddBelt(sketch, belt, isForward: true, interval: 2);
        return sketch;
    }
}
