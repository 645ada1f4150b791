namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Places where sweets take another way than straight down.</summary>
/// <example>
/// <code>
/// slide       gate        tubes
/// .....####   .....####   .........
/// .....####   .....o###   .........
///  .....###   .....oo##   ###...###
///  #.....##   .....ooo#   #=#...#=#
///  ##.....#   .....oooo   ccc...ccc
///  ###.....   .....oooo   ccc...ccc
///  ##.....     ....oooo   ccc...ccc
///  #ccccc                 ccc...ccc
///  ccccc                  ccc...ccc
///
/// canal       chimneys    fountain
/// ...######   ##=###=##   #########
/// ...#=####   #...#...#   ###===###
/// ......###   .........   ##c...c##
/// ......#=#   .........   #cc...cc#
/// ccc......   .........   ccc...ccc
/// cccccc...   ccccccccc   ccc...ccc
///    ccc...   ccccccccc   ccc...ccc
///       ccc                cc...cc
///       ccc
///
/// .  where the player begins
/// c  what the level is about, full of sweets
/// o  a room that is empty at first
/// =  sweets come in here
/// #  closed: nothing falls through
/// </code>
/// </example>
public static partial class Places
{
    private static Sketch Slide(Random random)
    {
        var rows = random.Next(7, 10);
        var width = random.Next(5, 7);
        var foot = random.Next(2, 4);
        var way = Widest - width;
        var rowsBefore = random.Next(2);
        var hasBend = random.Next(2) == 0;
        if (hasBend)
            rows = Math.Min(2 * way + 1 + rowsBefore, Widest);
        var hasWall = !OnceIn(3, random);
        var idea = hasBend
            ? "A slide with a bend: sweets roll to one side, and back again."
            : "A long slide: sweets enter at the top and roll down to the far end.";
        var sketch = new Sketch(rows, Widest)
        {
            Idea = hasWall ? idea + " {0} at its foot hold them up." : idea,
            BeginsFull = true,
        };
        for (var row = 0; row < rows; row++)
        {
            // Beside the slide nothing falls in.
            sketch.FillRows(row, 1, Place.Closed);
            sketch.Fill(row, LeftEndAt(row), 1, width, MarkAt(row));
        }

        OpenFoot(sketch);
        return sketch;

        int LeftEndAt(int row)
        {
            if (!hasBend)
                return Math.Min((row + rowsBefore) * (way + 1) / (rows + rowsBefore), way);
            var rowsFromBend = Math.Abs(row - rowsBefore - way);
            return Math.Max(0, way - rowsFromBend);
        }

        char MarkAt(int row)
        {
            if (row >= rows - foot)
                return Place.Core;
            return hasWall && row == rows - foot - 1 ? Place.FirstWall : Place.Field;
        }
    }

    /// <summary>Below the last cell of a column nothing has to be kept out.</summary>
    private static void OpenFoot(Sketch sketch)
    {
        for (var column = 0; column < sketch.Columns; column++)
            for (var row = sketch.Rows - 1; sketch[row, column] == Place.Closed; row--)
                sketch[row, column] = Place.Gap;
    }

    private static Sketch Gate(Random random)
    {
        var rows = random.Next(7, 9);
        var field = random.Next(5, 7);
        var roofAtGate = random.Next(1, 3);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "A dry basin lies behind a sugar gate: break one bar, and the sweets run through the hole.",
            FenceHits = random.Next(1, 3),
        };
        sketch.Fill(0, 0, rows, field, Place.Field);
        for (var column = field; column < Widest; column++)
        {
            var roof = column - field + roofAtGate;
            sketch.FillColumn(column, 0, roof - 1, Place.Closed);
            sketch.FillColumn(column, roof, rows - 1, Place.Room);
        }

        // One in each row, the uppermost too: without it sweets slide in by themselves.
        AddFences(sketch, column: field, top: 0, height: rows);
        var cutRows = random.Next(0, 3);
        for (var i = 0; i < cutRows; i++)
            sketch.Fill(rows - cutRows + i, 0, 1, i + 1, Place.Gap);
        return sketch;
    }

    private static Sketch Tubes(Random random)
    {
        const int side = 3,
            right = Widest - side;
        var top = random.Next(2, 5);
        var gap = random.Next(2);
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "Nothing falls into the two lower rooms: tubes from the foot of the middle feed them.",
            BeginsFull = true,
        };
        sketch.FillRows(0, top, Place.Field);
        sketch.Fill(top, side, Widest - top, side, Place.Field);
        var mouth = top + gap + 1;
        foreach (var left in (int[])[0, right])
        {
            sketch.Fill(mouth - 1, left, 2, side, Place.Closed);
            // It widens below its mouth, or its corners would never fill.
            sketch[mouth, left + 1] = Place.Supply;
            sketch.Fill(mouth + 1, left, Widest - mouth - 1, side, Place.Core);
        }

        sketch.Teleports.AddRange([
            (new Cell(Widest - 1, side), new Cell(mouth, 1)),
            (new Cell(Widest - 1, right - 1), new Cell(mouth, right + 1)),
        ]);
        if (OnceIn(3, random))
        {
            sketch.Fill(top - 1, 0, 1, side, Place.FirstWall);
            sketch.Fill(top - 1, right, 1, side, Place.FirstWall);
        }

        return sketch;
    }

    private static Sketch Canal(Random random)
    {
        const int basins = 3,
            width = Widest / basins;
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "Three basins like the locks of a canal: each gets all it has from the foot of the one before.",
            Colours = 4,
            BeginsFull = true,
        };
        var depth = random.Next(6, 8);
        var core = random.Next(1, 3);
        for (var basin = 0; basin < basins; basin++)
        {
            var left = basin * width;
            var top = TopOf(basin);
            sketch.Fill(0, left, top + 1, width, Place.Closed);
            sketch.Fill(top + 1, left, depth - 1, width, Place.Field);
            sketch.Fill(top + depth - core, left, core, width, Place.Core);
            var isFirst = basin == 0;
            if (isFirst)
                sketch.Fill(top, left, 1, width, Place.Field);
            else
                JoinToBasinBefore(basin);
        }

        return sketch;

        int TopOf(int basin) => basin * (Widest - depth) / (basins - 1);

        void JoinToBasinBefore(int basin)
        {
            var (left, top) = (basin * width, TopOf(basin));
            // It widens below its mouth, or its corners would never fill.
            var mouth = new Cell(top, left + 1);
            var footBefore = new Cell(TopOf(basin - 1) + depth - 1, left - width + 1);
            sketch[mouth.Row, mouth.Column] = Place.Supply;
            sketch.Teleports.Add((footBefore, mouth));
            AddFences(sketch, column: left, top + 1, depth - 1);
        }
    }

    /// <summary>
    /// The columns in which chimneys stand. Each place has one of these rows. The one that is listed twice comes more
    /// often.
    /// </summary>
    private static readonly int[][] ChimneyColumns =
    [
        [1, 7],
        [2, 6],
        [2, 6],
        [0, 8],
        [3, 5],
        [1, 4, 7],
        [0, 4, 8],
        [0, 3, 8],
        [2, 4, 6],
    ];

    private static Sketch Chimneys(Random random)
    {
        var rows = random.Next(6, 9);
        var core = random.Next(2, 4);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "New sweets come only down the chimneys, and each one brings something else.",
            BeginsFull = true,
        };
        var chimneys = Pick(random, ChimneyColumns);
        sketch.FillRows(1, rows - 1, Place.Field);
        sketch.FillRows(rows - core, core, Place.Core);
        if (random.Next(2) == 0 && rows - core > 4)
            sketch.FillRows(rows - core - 1, 1, Place.FirstWall);
        LayRoof(sketch, chimneys);
        foreach (var column in chimneys)
            sketch[0, column] = Place.Supply;
        CutFoot(sketch, random);
        return sketch;
    }

    /// <summary>
    /// Closes what no sweet can reach from some holes in the first row: below a hole, sweets get one cell further to
    /// each side with every row.
    /// </summary>
    private static void LayRoof(Sketch sketch, int[] holes)
    {
        for (var row = 0; row < sketch.Rows; row++)
            for (var column = 0; column < sketch.Columns; column++)
                if (holes.Min(hole => Math.Abs(hole - column)) > row)
                    sketch[row, column] = Place.Closed;
    }

    private static Sketch Fountain(Random random)
    {
        var rows = random.Next(7, 9);
        var sketch = new Sketch(rows, Widest)
        {
            Idea =
                "Nothing comes from outside: these sweets are all there are,"
                + " and what sinks to the foot rises to the top again.",
            Colours = 4,
            BeginsFull = true,
        };
        sketch.FillRows(0, 1, Place.Closed);
        var asideAtTop = random.Next(0, 3);
        for (var row = 1; row < rows; row++)
        {
            var aside = Math.Min(row - 1 + asideAtTop, Middle);
            sketch.FillRows(row, 1, Place.Closed);
            FillAroundMiddle(sketch, row, aside, Place.Core);
            FillAroundMiddle(sketch, row, Math.Min(aside, 1), Place.Field);
        }

        // The whole first row is there from the start, though only its middle is fed.
        FillAroundMiddle(sketch, 1, asideAtTop, Place.Supply);
        sketch.Teleports.Add((new Cell(rows - 1, Middle), new Cell(1, Middle)));
        if (random.Next(2) == 0)
            CutLowerCorners(sketch);
        return sketch;
    }
}
