/*
 * Draws sketches in which walls part a core or an empty room from the field. Each sketching method
 * takes its sizes from the given Random, fills in the field, lays walls and what they guard over
 * it, and ends with CutHead, CutFoot or both. A later fill replaces earlier marks, so the order of
 * the fills shapes the board. The order and number of random draws count as well: one more, or one
 * moved, gives other boards for the same seed. Place.TryMake turns a sketch into a place, or
 * refuses it.
 */
namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Places with something beside or in the middle of the field, behind walls.</summary>
/// <example>
/// <code>
/// cave        caves       comb        hedge       onion
/// .. ...       .......    .........   111...111    .......
/// ......       .......    .........   1c1...1c1   .........
/// ......      #1.....2#   .........   111...111   .........
/// .....1#     o1.....2o   .........   .........   .........
/// .....1o#    o1.....2o   .........   111...111   111111111
/// .....1oo#   o1.....2o   .1.....1.   1c1...1c1   122222221
/// .....1ooo   o1.....2o   .1.....1.   111...111   12c2c2c21
/// .....1ooo   o1.....2o   c1ccccc1c               122222221
/// .....1ooo   o1.....2o   c1ccccc1c               111111111
///
/// cell        cells       nook        islands     giant
/// .........    .......    .........     .....      .......
/// .........   .........   .........   .........   .........
/// .........   .........   .........   11.....11   .........
/// ..11111..   1111.1111   .........   11.###.11   ..ccccc..
/// ..1ccc1..   1cc1.1cc1   ....11111   11.c#c.11   ..ccccc..
/// ..11111..   1111.1111   ....1cccc   11.ccc.11   ..ccccc..
/// .........   .........   ....1cccc   11.ccc.11   ..ccccc..
/// .........   .........   ....1cccc   11.ccc.11   .........
/// .........               ....1cccc               .1111111.
///
/// .    where the player begins
/// 1 2  walls
/// c    what the level is about, full of sweets
/// o    a room that is empty at first
/// #    closed: nothing falls through
/// </code>
/// </example>
public static partial class Places
{
    /// <summary>
    /// The cave takes the last two or three columns, the wall the one before them, and the field
    /// all columns to the left. With nine columns and a width of 3, the wall stands in column 5 and
    /// the cave in 6 to 8.
    /// </summary>
    private static Sketch Cave(Random random)
    {
        var rows = random.Next(8, 10);
        var width = random.Next(2, 4);
        var top = random.Next(1, 4);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "An empty cave lies beside the field, behind a wall of {0}. Once it is open, sweets roll in.",
        };
        var wall = Widest - width - 1;
        sketch.Fill(0, 0, rows, wall, Place.Field);
        // An attic needs top to be 3, which leaves it two rows. The coin is tossed only then, so a
        // lower top uses one random draw less.
        DrawCave(sketch, wall, toSide: 1, width, top, Place.FirstWall, hasAttic: top > 2 && random.Next(2) == 0);
        CutHead(sketch, random);
        CutFoot(sketch, random);
        return sketch;
    }

    /// <summary>
    /// Both caves start at the same height, but each has a width of its own. In half of the
    /// sketches the right wall is of the second material; {0} in the idea still names only the
    /// first.
    /// </summary>
    private static Sketch Caves(Random random)
    {
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "Left and right lie caves behind walls of {0}. Which one first?",
        };
        var left = random.Next(1, 3);
        var right = random.Next(1, 3);
        var top = random.Next(2, 4);
        var rightWall = random.Next(2) == 0 ? Place.FirstWall : Place.SecondWall;
        // The 2 stands for the two walls. Nine columns with caves of 1 and 1 leave five for the
        // field, and caves of 2 and 2 leave three.
        sketch.Fill(0, left + 1, Widest, Widest - left - right - 2, Place.Field);
        DrawCave(sketch, left, toSide: -1, left, top, Place.FirstWall, hasAttic: top == 3);
        DrawCave(sketch, Widest - 1 - right, toSide: 1, right, top, rightWall, hasAttic: top == 3);
        CutHead(sketch, random);
        return sketch;
    }

    /// <summary>
    /// Draws a cave and its wall. The roof comes down in steps: sweets slide only one cell aside with each row.
    /// </summary>
    /// <param name="wall">The column of the wall.</param>
    /// <param name="toSide">1 for a cave on the right of the wall, -1 for one on the left.</param>
    /// <param name="top">The row of the wall's upper end.</param>
    /// <param name="hasAttic">The field goes on above the roof.</param>
    private static void DrawCave(
        Sketch sketch,
        int wall,
        int toSide,
        int width,
        int top,
        char material,
        bool hasAttic
    )
    {
        // The callers fill the field only up to the wall's column, so the part above the wall has
        // to be added here.
        sketch.FillColumn(wall, 0, top - 1, Place.Field);
        sketch.FillColumn(wall, top, sketch.Rows - 1, material);
        for (var i = 1; i <= width; i++)
        {
            var column = wall + i * toSide;
            // The attic ends two rows above the wall's upper end, so the row at top - 1 stays
            // unmarked between it and the roof.
            if (hasAttic)
                sketch.FillColumn(column, 0, top - 2, Place.Field);
            // Each column away from the wall has its roof one row lower, and the room begins right
            // below it. With top 2 and width 3, the roof lies in rows 2, 3 and 4, and the room
            // starts in rows 3, 4 and 5.
            sketch[top + i - 1, column] = Place.Closed;
            sketch.FillColumn(column, top + i, sketch.Rows - 1, Place.Room);
        }
    }

    /// <summary>The columns in which pillars stand. Each comb has one of these rows.</summary>
    private static readonly int[][] PillarsOfCombs =
    [
        [2, 6],
        [1, 7],
        [0, 8],
        [0, 1, 7, 8],
        [3, 4, 5],
        [0, 4, 8],
        [2, 3],
        [3, 5],
        [4, 5, 6, 7, 8],
        [1, 4, 7],
    ];

    private static Sketch Comb(Random random)
    {
        var rows = random.Next(8, 10);
        var height = random.Next(3, 6);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Pillars of {0} stand in the field, and what is asked for lies between their feet.",
        };
        sketch.FillRows(0, rows, Place.Field);
        var pillars = Pick(random, PillarsOfCombs);
        // Two pillars would both get 0 missing cells below, so a stair is only drawn for three or
        // more.
        var isStair = pillars.Length > 2 && OnceIn(3, random);
        var core = random.Next(1, 3);
        sketch.FillRows(rows - core, core, Place.Core);
        // Pillars come after the core because they have to cut through it down to the last row.
        foreach (var (i, column) in pillars.Index())
        {
            // This is (i % height) / 2 in whole numbers. With five pillars and a height of 5 they
            // lack 0, 0, 1, 1 and 2 cells at the top; with a height of 3 only the third is
            // shorter, by one. At least two cells of a pillar remain.
            var missingAtTop = isStair ? i % height / 2 : 0;
            sketch.FillColumn(column, rows - height + missingAtTop, rows - 1, Place.FirstWall);
        }

        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Hedge(Random random)
    {
        const int width = 3,
            right = Widest - width;
        var rows = random.Next(7, 10);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Hedges of {0} stand in the corners, and each hides something.",
        };
        sketch.FillRows(0, rows, Place.Field);
        var arrangement = random.Next(5);
        var height = Pick(random, 3, 3, 4);
        var bottom = rows - height;
        // Two hedges above each other need a free row between them. Hedges of 3 fit even in seven
        // rows, those of 4 only in nine; otherwise arrangement 0 falls through to the two lower
        // corners.
        var hasRoomForFour = rows > 2 * height;
        (int Row, int Column)[] corners = arrangement switch
        {
            0 when hasRoomForFour => [(0, 0), (0, right), (bottom, 0), (bottom, right)],
            1 => [(0, 0), (0, right)],
            0 or 2 => [(bottom, 0), (bottom, right)],
            3 => [(0, 0), (bottom, right)],
            _ => [(bottom, 0), (bottom, right), (1, 3)],
        };
        foreach (var (row, column) in corners)
            sketch.Ring(row, column, height, width, Place.FirstWall, Place.Core);
        // No hedge covers this cell: those in the corners leave the three middle columns free, and
        // the one in the middle begins in row 1.
        if (OnceIn(3, random))
            sketch[0, Middle] = Place.Gap;
        CutFoot(sketch, random);
        return sketch;
    }

    private static Sketch Onion(Random random)
    {
        var width = Pick(random, 5, 5, 7, 9);
        var wantedHeight = random.Next(4, 6);
        var above = random.Next(3, 5);
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "Walls in rings, {0} outside: each ring holds the tool for the next.",
        };
        sketch.FillRows(0, Widest, Place.Field);
        var height = Math.Min(wantedHeight, Widest - above);
        var left = (Widest - width) / 2;
        // The ring's inside is filled with the second wall first, and the loop then sets single
        // core cells into it.
        sketch.Ring(above, left, height, width, Place.FirstWall, core: Place.SecondWall);
        // Every other column gets a core cell, so that second wall stays between them and at both
        // ends. Widths of 5, 7 and 9 give one, two and three. A height of 5 puts them in the
        // middle of three inner rows, a height of 4 in the lower of two.
        for (var column = left + 2; column < left + width - 2; column += 2)
            sketch[above + height / 2, column] = Place.Core;
        CutHead(sketch, random);
        CutFoot(sketch, random);
        return sketch;
    }

    private static Sketch Cell(Random random)
    {
        var rows = random.Next(8, 10);
        var width = Pick(random, 5, 5, 7);
        var height = random.Next(3, 6);
        var sketch = new Sketch(rows, Widest) { Idea = "A ring of {0} guards what is asked for." };
        sketch.FillRows(0, rows, Place.Field);
        // The limit keeps the ring's last row on the board. Eight rows and a height of 5 allow row
        // 3 at most, which the draw never exceeds, so widening either range brings the limit into
        // play.
        var row = Math.Min(random.Next(2, 4), rows - height);
        sketch.Ring(row, (Widest - width) / 2, height, width, Place.FirstWall, Place.Core);
        CutHead(sketch, random);
        CutFoot(sketch, random);
        return sketch;
    }

    private static Sketch Cells(Random random)
    {
        const int width = 4;
        var rows = random.Next(8, 10);
        var height = random.Next(3, 5);
        var row = random.Next(3, 5);
        var sketch = new Sketch(rows, Widest) { Idea = "Two cells behind {0} stand side by side. Which one first?" };
        sketch.FillRows(0, rows, Place.Field);
        // The right cell may only sink by a row if one is left below it. Both are four wide, which
        // leaves one open column between them on nine.
        var isRightLower = OnceIn(3, random) && row + height < rows;
        var rightWall = OnceIn(3, random) ? Place.SecondWall : Place.FirstWall;
        sketch.Ring(row, 0, height, width, Place.FirstWall, Place.Core);
        sketch.Ring(isRightLower ? row + 1 : row, Widest - width, height, width, rightWall, Place.Core);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Nook(Random random)
    {
        var rows = random.Next(8, 10);
        var width = random.Next(4, 6);
        var height = random.Next(4, 6);
        var thickness = OnceIn(4, random) ? 2 : 1;
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "A corner is walled off with {0}, and all that matters is in there.",
        };
        var inside = random.Next(2) == 0 ? Place.Core : Place.Room;
        sketch.FillRows(0, rows, Place.Field);
        sketch.Fill(rows - height, Widest - width, height, width, Place.FirstWall);
        // The inside reaches the right and lower edges of the board, so wall remains only above it
        // and on its left. The smallest nook with a double wall keeps two by two cells.
        sketch.Fill(
            rows - height + thickness,
            Widest - width + thickness,
            height - thickness,
            width - thickness,
            inside
        );
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Islands(Random random)
    {
        var rows = random.Next(8, 10);
        var width = Pick(random, 3, 5, 5);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "A pond in the middle: everything has to go round it, past walls of {0}.",
        };
        sketch.FillRows(0, rows, Place.Field);
        var top = random.Next(3, 5);
        var left = (Widest - width) / 2;
        sketch.Fill(top, left, rows - top, width, Place.Core);
        // The pond is narrower in its second row: what comes round it meets below.
        sketch.Fill(top, left, 1, width, Place.Closed);
        // Core cells stay at both ends of this row. A width of 5 closes three cells here, a width
        // of 3 only one.
        sketch.Fill(top + 1, left + 1, 1, width - 2, Place.Closed);

        var thickness = random.Next(1, 3);
        var height = rows - top + 1;
        // The side walls begin one row above the pond and reach the last row. Only what the pond
        // leaves at the sides stays open: with a pond of 3, walls of 2 leave one column, but with
        // a pond of 5 they leave none.
        sketch.Fill(top - 1, 0, height, thickness, Place.FirstWall);
        sketch.Fill(top - 1, Widest - thickness, height, thickness, Place.FirstWall);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Giant(Random random)
    {
        var rows = random.Next(8, 10);
        var sketch = new Sketch(rows, Widest) { Idea = "One bird as large as a quarter of the board." };
        sketch.FillRows(0, rows, Place.Field);
        // Rows 3 to 6 and columns 2 to 6 make 20 cells, about a quarter of 81.
        sketch.Fill(3, 2, 4, 5, Place.Core);
        // Only a board of nine rows has room for this wall and still keeps a row of field between
        // it and the core.
        if (rows == Widest)
            sketch.Fill(rows - 1, 1, 1, Widest - 2, Place.FirstWall);
        CutHead(sketch, random);
        return sketch;
    }
}
