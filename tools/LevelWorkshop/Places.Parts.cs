/*
 * Draws boards that fall into several rooms and joins these by teleports, a neck, fences or a
 * narrow spout. Draw finds a method here through the table All, hands it a Random, may add a
 * cellar to the sketch, mirrors it half of the time and passes it to Place.TryMake. A method takes
 * its sizes from the Random, fills a new Sketch with marks and returns it. Later marks replace
 * earlier ones, so the order of the fills matters. The order of the draws matters as well: one
 * more or one less changes what a given seed yields.
 */
namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Places in several parts, between which sweets or matches hardly pass.</summary>
/// <example>
/// <code>
/// crossing    stairs      neck        fence       folds
///  .......    .....       .... ....   11.....11   .........
/// .........   .....       .........   1c.....c1   .........
/// .........   .....####   .........   11.....11   .........
/// #########   .....cccc   ###...###     .....     cc.....cc
/// ccccccccc   .....cccc     ccccc     11.....11   cc.....cc
/// ccccccccc        cccc    ccccccc    1c.....c1   cc.....cc
/// 111ccc111        cccc    ccccccc    11.....11   cc.....cc
///                  cccc    ccccccc
///                  cccc    1111111
///
/// bakery      shafts      press       shelves     spout
/// ##=###=##   o ..... o   ....occcc   c ..... c      ...
/// =========   o ..... o   ....occcc   c ..... c     .....
/// .........   o ..... o   ....occcc   c ..... c    .......
/// .........   o ..... o   ....occcc   c ..... c   .........
/// 111111111     .....     ....occcc   c ..... c   .........
/// ccccccccc     .....     ....occcc   c ..... c   .........
///               .....     ....occcc               ccccccccc
///                                                 ccccccccc
///
/// .  where the player begins
/// 1  a wall
/// c  what the level is about, full of sweets
/// o  a room that is empty at first; in a press, the pens
/// =  sweets come in here
/// #  closed: nothing falls through
/// </code>
/// </example>
public static partial class Places
{
    private static Sketch Crossing(Random random)
    {
        // Three or four rows for each field make a board of 7 to 9 rows with the closed row
        // between them, which never exceeds Widest.
        var upper = random.Next(3, 5);
        var lower = random.Next(3, 5);
        var isCrossed = random.Next(2) == 0;
        var shift = isCrossed ? 0 : random.Next(0, 4);
        var sketch = new Sketch(upper + 1 + lower, Widest)
        {
            Idea = isCrossed
                ? "What falls in on the left comes out on the right."
                : "Two fields, and teleports from the upper to the lower one.",
            Colours = 4,
        };
        sketch.FillRows(0, upper, Place.Field);
        sketch.FillRows(upper, 1, Place.Closed);
        sketch.FillRows(upper + 1, lower, Place.Core);
        if (!OnceIn(3, random))
        {
            // Something to break at the foot, or in its corners.
            var openInMiddle = Pick(random, 0, 0, 3, 5);
            sketch.FillRows(sketch.Rows - 1, 1, Place.FirstWall);
            // Puts core back into the middle of the wall row. An opening of 3 starts at column (9
            // - 3) / 2 = 3, so columns 3 to 5 are open and three wall cells stay on each side. The
            // 0 is listed twice, so half of these walls have no opening.
            sketch.Fill(sketch.Rows - 1, (Widest - openInMiddle) / 2, 1, openInMiddle, Place.Core);
        }

        for (var column = 0; column < Widest; column++)
        {
            // Both forms give nine columns nine different exits, so each column of the lower field
            // is fed exactly once. Crossed, column 0 leads to 8; with a shift of 2, column 7 leads
            // to 0 and column 8 to 1.
            var exit = isCrossed ? Widest - 1 - column : (column + shift) % Widest;
            sketch.Teleports.Add((new Cell(upper - 1, column), new Cell(upper + 1, exit)));
        }

        // A head cuts at most two cells from a column, in rows 0 and 1. As the upper field has at
        // least three rows, the row with the teleports' entrances stays whole.
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Stairs(Random random)
    {
        // At least 4, so that each of the lower room's four columns has an entrance above the foot
        // of this room, and at most 5, so that it ends before column 5, where the lower room
        // begins.
        var upperWidth = random.Next(4, 6);
        var upperHeight = random.Next(5, 7);
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "The lower room gets all it has from the upper one.",
            Colours = 4,
        };
        const int lowerWidth = 4,
            left = Widest - lowerWidth;
        var top = random.Next(3, 5);
        sketch.Fill(0, 0, upperHeight, upperWidth, Place.Field);
        // Closes the row right above the lower room, so that its sweets come by teleport and not
        // from above.
        sketch.Fill(top - 1, left, 1, lowerWidth, Place.Closed);
        sketch.Fill(top, left, Widest - top, lowerWidth, Place.Core);
        for (var column = 0; column < lowerWidth; column++)
            sketch.Teleports.Add((new Cell(upperHeight - 1, column), new Cell(top, left + column)));
        return sketch;
    }

    private static Sketch Neck(Random random)
    {
        const int mostAside = 3;
        var field = random.Next(3, 5);
        var neck = Pick(random, 3, 3, 5);
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "All that the lower room gets comes through one neck.",
            Colours = 4,
        };
        sketch.FillRows(0, field, Place.Field);
        sketch.FillRows(field, 1, Place.Closed);
        // Must follow the closed row, in which it opens the neck: columns 3 to 5 for a neck of 3,
        // columns 2 to 6 for one of 5.
        sketch.Fill(field, (Widest - neck) / 2, 1, neck, Place.Field);
        // The room starts one cell wider on each side than the neck. The wall below covers columns
        // 1 to 7, which is the width that mostAside = 3 allows, so change the two together.
        FillWidening(sketch, field + 1, neck / 2 + 1, mostAside, Place.Core);
        if (random.Next(2) == 0)
            sketch.Fill(Widest - 1, 1, 1, Widest - 2, Place.FirstWall);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Fence(Random random)
    {
        // A honey jar that bursts reaches the cells round it and no others.
        const int width = 2,
            height = 3,
            right = Widest - width;
        var rows = random.Next(7, 9);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Nobody swaps over the sugar fence: what stands behind it, between {0}, is reached from afar.",
        };
        sketch.Fill(0, width, rows, Widest - 2 * width, Place.Field);
        // With 7 or 8 rows the lower rooms begin in row 4 or 5. Upper rooms take rows 0 to 2, so
        // at least one row lies between them.
        var bottom = rows - height;
        int[] tops = OnceIn(3, random) ? [bottom] : [0, bottom];
        foreach (var top in tops)
        {
            sketch.Fill(top, 0, height, width, Place.FirstWall);
            sketch.Fill(top, right, height, width, Place.FirstWall);
            // Replaces one wall cell in the middle row of each room, next to the fence, so this
            // has to come after the walls.
            sketch.SetBothSides(top + 1, width - 1, Place.Core);
            AddFences(sketch, column: width, top, height);
            AddFences(sketch, column: right, top, height);
        }

        // Without rooms at the top, the field is one column wider there on each side.
        if (tops.Length == 1)
        {
            sketch.Fill(0, width - 1, height, 1, Place.Field);
            sketch.Fill(0, right, height, 1, Place.Field);
        }

        return sketch;
    }

    /// <summary>Adds fences on the left of a column.</summary>
    private static void AddFences(Sketch sketch, int column, int top, int height)
    {
        // A fence is a pair of neighbouring cells, the left one first, so column must be at least
        // 1. Column 2, top 4 and height 3 part columns 1 and 2 in rows 4 to 6.
        for (var row = top; row < top + height; row++)
            sketch.Fences.Add((new Cell(row, column - 1), new Cell(row, column)));
    }

    private static Sketch Folds(Random random)
    {
        const int side = 2,
            right = Widest - side;
        var rows = random.Next(7, 9);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Sugar fences part the board in three, and nobody swaps over them.",
            Colours = 4,
        };
        sketch.FillRows(0, rows, Place.Field);
        // Rounding down gives four core rows either way: 7 - 3 with seven rows, 8 - 4 with eight.
        foreach (var left in (int[])[0, right])
            sketch.Fill(rows / 2, left, rows - rows / 2, side, Place.Core);
        for (var row = 0; row < rows; row++)
        {
            AddFences(sketch, column: side, row, height: 1);
            AddFences(sketch, column: right, row, height: 1);
        }

        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Bakery(Random random)
    {
        var rows = random.Next(6, 9);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "A roof keeps new sweets out: they come by the belt, or down a chimney.",
            BeginsFull = true,
        };
        const int belt = 1;
        sketch.FillRows(0, 1, Place.Closed);
        // Pick needs its type named here, since collection expressions have none from which it
        // could be inferred.
        foreach (var chimney in Pick<int[]>(random, [4], [0, 8], [1, 7], [2, 6], [3, 5]))
            sketch[0, chimney] = Place.Supply;
        sketch.FillRows(belt, 1, Place.Supply);
        sketch.Lanes.Add(new Lane(IsLift: false, belt, IsForward: true, Interval: 1));
        sketch.FillRows(belt + 1, rows - belt - 1, Place.Field);
        // The upper bound is exclusive, so core is at most rows - 4. With the roof and the belt
        // taken off, at least two rows of field remain: six rows always give a core of 2.
        var core = random.Next(2, rows - 3);
        sketch.FillRows(rows - core, core, Place.Core);
        // The wall takes the uppermost core row; as core is at least 2, one or more core rows
        // remain under it.
        if (OnceIn(3, random))
            sketch.FillRows(rows - core, 1, Place.FirstWall);
        if (random.Next(2) == 0)
            CutLowerCorners(sketch);
        return sketch;
    }

    private static Sketch Shafts(Random random)
    {
        var rows = random.Next(7, 9);
        var depth = random.Next(4, 6);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Left and right are shafts where nothing matches: they are fed from the middle.",
        };
        sketch.Fill(0, 2, rows, 5, Place.Field);
        // The last argument is a row and not a count, so a depth of 4 fills rows 0 to 3. Columns 1
        // and 7 get no mark, which keeps the shafts apart from the field.
        sketch.FillColumn(0, 0, depth - 1, Place.Room);
        sketch.FillColumn(Widest - 1, 0, depth - 1, Place.Room);
        return sketch;
    }

    private static Sketch Press(Random random)
    {
        const int pens = 4;
        var rows = random.Next(7, 9);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Match on one side, and the pens print rows of one colour on the other.",
        };
        sketch.Fill(0, 0, rows, pens, Place.Field);
        sketch.FillColumn(pens, 0, rows - 1, Place.Room);
        // Four columns remain to the right of the pens, 9 - 4 - 1, as many as the field has on the
        // left.
        sketch.Fill(0, pens + 1, rows, Widest - pens - 1, Place.Core);
        return sketch;
    }

    private static Sketch Shelves(Random random)
    {
        var rows = random.Next(6, 8);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Every match in the workshop makes a special, and only blasts reach the shelves.",
            Colours = 4,
        };
        sketch.Fill(0, 2, rows, 5, Place.Field);
        sketch.FillColumn(0, 0, rows - 1, Place.Core);
        sketch.FillColumn(Widest - 1, 0, rows - 1, Place.Core);
        return sketch;
    }

    private static Sketch Spout(Random random)
    {
        var sketch = new Sketch(random.Next(6, 9), Widest)
        {
            Idea = "Drops fall only from the spout in the middle and must meet there, three at a time.",
            Colours = 4,
        };
        // Columns on each side of the middle one, and rows until it widens.
        var mouth = random.Next(1, 3);
        var neck = random.Next(0, 2);
        for (var row = 0; row < sketch.Rows; row++)
        {
            var isFoot = row >= sketch.Rows - 2;
            // Widens by one cell on each side with every row after the neck, up to the full board.
            // In the slowest case, mouth 1 and neck 1, the widths are 3, 3, 5, 7 and 9. Full width
            // is thus reached by row 4, and the foot starts no higher than that, even with six
            // rows.
            var aside = Math.Min(mouth + Math.Max(0, row - neck), Middle);
            FillAroundMiddle(sketch, row, aside, isFoot ? Place.Core : Place.Field);
        }

        return sketch;
    }
}
