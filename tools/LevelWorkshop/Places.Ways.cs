namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Places where sweets take another way than straight down.</summary>
public static partial class Places
{
    private static Sketch Slide(Random random)
    {
        var (rows, width, foot) = (random.Next(7, 10), random.Next(5, 7), random.Next(2, 4));
        var (way, first, bends) = (Widest - width, random.Next(2), random.Next(2) == 0);
        if (bends)
            rows = Math.Min(2 * way + 1 + first, Widest);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = bends
                ? "A slide with a bend: sweets roll to one side, and back again."
                : "A long slide: sweets enter at the top and roll down to the far end.",
            BeginsFull = true,
        };
        var hasWall = random.Next(3) > 0;
        if (hasWall)
            sketch.Idea += " {0} at its foot hold them up.";
        for (var row = 0; row < rows; row++)
        {
            var left = bends
                ? Math.Max(0, way - Math.Abs(row - first - way))
                : Math.Min((row + first) * (way + 1) / (rows + first), way);
            var mark =
                row >= rows - foot ? Place.Core
                : hasWall && row == rows - foot - 1 ? Place.FirstWall
                : Place.Field;
            // Beside the slide nothing falls in.
            sketch.Fill(row, 0, 1, Widest, Place.Closed);
            sketch.Fill(row, left, 1, width, mark);
        }

        // Below it nothing has to be kept out.
        for (var column = 0; column < Widest; column++)
            for (var row = rows - 1; sketch[row, column] == Place.Closed; row--)
                sketch[row, column] = Place.Gap;
        return sketch;
    }

    private static Sketch Gate(Random random)
    {
        var (rows, field, slope) = (random.Next(7, 9), random.Next(5, 7), random.Next(1, 3));
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "A dry basin lies behind a sugar gate: break one bar, and the sweets run through the hole.",
            FenceHits = random.Next(1, 3),
        };
        sketch.Fill(0, 0, rows, field, Place.Field);
        for (var column = field; column < Widest; column++)
        {
            var roof = column - field + slope;
            sketch.Column(column, 0, roof - 1, Place.Closed);
            sketch.Column(column, roof, rows - 1, Place.Room);
        }

        // One in each row, the uppermost too: without it sweets slide in by themselves.
        for (var row = 0; row < rows; row++)
            sketch.Fences.Add((new Cell(row, field - 1), new Cell(row, field)));
        for (var (row, cut) = (rows - random.Next(0, 3), 1); row < rows; row++, cut++)
            sketch.Fill(row, 0, 1, cut, Place.Gap);
        return sketch;
    }

    private static Sketch Tubes(Random random)
    {
        const int side = 3;
        var (top, gap) = (random.Next(2, 5), random.Next(2));
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "Nothing falls into the two lower rooms: tubes from the foot of the middle feed them.",
            BeginsFull = true,
        };
        sketch.Fill(0, 0, top, Widest, Place.Field);
        sketch.Fill(top, side, Widest - top, side, Place.Field);
        var mouth = top + gap + 1;
        foreach (var left in new[] { 0, Widest - side })
        {
            sketch.Fill(mouth - 1, left, 2, side, Place.Closed);
            // It widens below its mouth, or its corners would never fill.
            sketch[mouth, left + 1] = Place.Supply;
            sketch.Fill(mouth + 1, left, Widest - mouth - 1, side, Place.Core);
        }

        sketch.Teleports.AddRange([
            (new Cell(Widest - 1, side), new Cell(mouth, 1)),
            (new Cell(Widest - 1, Widest - side - 1), new Cell(mouth, Widest - 2)),
        ]);
        if (random.Next(3) == 0)
            sketch.Fill(top - 1, 0, 1, side, Place.FirstWall);
        if (sketch[top - 1, 0] == Place.FirstWall)
            sketch.Fill(top - 1, Widest - side, 1, side, Place.FirstWall);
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
        var (depth, core) = (random.Next(6, 8), random.Next(1, 3));
        for (var basin = 0; basin < basins; basin++)
        {
            var (left, top) = (basin * width, TopOf(basin));
            sketch.Fill(0, left, top + 1, width, Place.Closed);
            sketch.Fill(top + 1, left, depth - 1, width, Place.Field);
            sketch.Fill(top + depth - core, left, core, width, Place.Core);
            if (basin == 0)
                sketch.Fill(top, left, 1, width, Place.Field);
            else
            {
                // It widens below its mouth, or its corners would never fill.
                sketch[top, left + 1] = Place.Supply;
                sketch.Teleports.Add(
                    (new Cell(TopOf(basin - 1) + depth - 1, left - width + 1), new Cell(top, left + 1))
                );
                for (var row = top; row < top + depth; row++)
                    if (sketch[row, left] != Place.Closed)
                        sketch.Fences.Add((new Cell(row, left - 1), new Cell(row, left)));
            }
        }

        return sketch;

        int TopOf(int basin) => basin * (Widest - depth) / (basins - 1);
    }

    private static Sketch Chimneys(Random random)
    {
        var (rows, core) = (random.Next(6, 9), random.Next(2, 4));
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "New sweets come only down the chimneys, and each one brings something else.",
            BeginsFull = true,
        };
        var holes = Pick<int[]>(
            random,
            [1, 7],
            [2, 6],
            [2, 6],
            [0, 8],
            [3, 5],
            [1, 4, 7],
            [0, 4, 8],
            [0, 3, 8],
            [2, 4, 6]
        );
        sketch.Fill(1, 0, rows - 1, Widest, Place.Field);
        sketch.Fill(rows - core, 0, core, Widest, Place.Core);
        if (random.Next(2) == 0 && rows - core > 4)
            sketch.Fill(rows - core - 1, 0, 1, Widest, Place.FirstWall);
        RoofOver(sketch, holes);
        foreach (var column in holes)
            sketch[0, column] = Place.Supply;
        CutFoot(sketch, random);
        return sketch;
    }

    /// <summary>
    /// Below a hole the board is one cell wider on both sides with each row: further out nothing would ever arrive.
    /// </summary>
    private static void RoofOver(Sketch sketch, int[] holes)
    {
        for (var row = 0; row < sketch.Rows; row++)
            for (var column = 0; column < sketch.Columns; column++)
                if (holes.Min(hole => Math.Abs(hole - column)) > row)
                    sketch[row, column] = Place.Closed;
    }

    private static Sketch Fountain(Random random)
    {
        const int half = Widest / 2;
        var rows = random.Next(7, 9);
        var sketch = new Sketch(rows, Widest)
        {
            Idea =
                "Nothing comes from outside: these sweets are all there are, and what sinks to the foot rises to the top again.",
            Colours = 4,
            BeginsFull = true,
        };
        sketch.Fill(0, 0, 1, Widest, Place.Closed);
        var first = random.Next(0, 3);
        for (var row = 1; row < rows; row++)
        {
            var wide = Math.Min(row - 1 + first, half);
            if (wide < half)
                sketch.Fill(row, 0, 1, Widest, Place.Closed);
            sketch.Fill(row, half - wide, 1, 2 * wide + 1, Place.Core);
            sketch.Fill(row, half - Math.Min(wide, 1), 1, 2 * Math.Min(wide, 1) + 1, Place.Field);
        }

        // The whole first row is there from the start, though only its middle is fed.
        sketch.Fill(1, half - first, 1, 2 * first + 1, Place.Supply);
        sketch.Teleports.Add((new Cell(rows - 1, half), new Cell(1, half)));
        if (random.Next(2) == 0)
            sketch[rows - 1, 0] = sketch[rows - 1, Widest - 1] = Place.Gap;
        return sketch;
    }
}
