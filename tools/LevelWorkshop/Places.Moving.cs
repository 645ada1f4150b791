namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Places with belts and lifts.</summary>
public static partial class Places
{
    private static Sketch Ferry(Random random)
    {
        var (rows, shore, belt) = (random.Next(6, 9), random.Next(3, 5), random.Next(1, 3));
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "The far shore has a roof: all that it gets comes over on the ferry.",
            Colours = 4,
            BeginsFull = true,
        };
        sketch.Fill(0, 0, rows, shore, Place.Field);
        sketch.Fill(0, shore + 1, belt, Widest - shore - 1, Place.Closed);
        sketch.Fill(0, shore, belt, 1, Place.Closed);
        sketch.Fill(belt, 0, 1, Widest, Place.Supply);
        sketch.Fill(belt + 1, shore + 1, rows - belt - 1, Widest - shore - 1, Place.Core);
        if (random.Next(2) == 0)
            sketch.Fill(belt + random.Next(1, 3), shore + 1, 1, Widest - shore - 1, Place.FirstWall);
        sketch.Lanes.Add(new Lane(IsLift: false, belt, IsForward: true, 1));
        if (random.Next(3) == 0)
            sketch[rows - 1, 0] = sketch[rows - 1, Widest - 1] = Place.Gap;
        return sketch;
    }

    private static Sketch Lifts(Random random)
    {
        var (rows, core, head) = (random.Next(8, 10), random.Next(2, 5), random.Next(1, 3));
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Lifts bring new sweets from below, one cell up with every move; between them they fall as ever.",
            BeginsFull = true,
        };
        sketch.Fill(head + 1, 0, rows - head - 1, Widest, Place.Field);
        sketch.Fill(rows - core, 0, core, Widest, Place.Core);
        foreach (
            var column in Pick<int[]>(
                random,
                [1, 4, 7],
                [0, 4, 8],
                [2, 4, 6],
                [1, 7],
                [2, 6],
                [3, 5],
                [0, 8],
                [1, 3, 5, 7]
            )
        )
        {
            // Its shaft stands out above the field, and has a lid.
            sketch[0, column] = Place.Closed;
            sketch.Column(column, 1, rows - 1, Place.Supply);
            sketch.Lanes.Add(new Lane(IsLift: true, column, IsForward: false, 1));
        }

        if (random.Next(2) == 0 && sketch.Lanes[0].Index > 0)
            sketch[rows - 1, 0] = sketch[rows - 1, Widest - 1] = Place.Gap;
        return sketch;
    }

    private static Sketch Carousel(Random random)
    {
        // Small things have the middle of an even board.
        var size = random.Next(Widest - 1, Widest + 1);
        var (inset, core) = (random.Next(0, 3), size == Widest ? 3 : 2);
        const int inner = 3;
        var last = size - 1 - inset;
        var sketch = new Sketch(size, size)
        {
            Idea = "Belts and lifts turn round the middle like a carousel, one cell with every second move.",
            BeginsFull = true,
        };
        sketch.Fill(0, 0, size, size, Place.Field);
        if (inset < 2 && random.Next(2) == 0)
            sketch.Fill(inner - 1, inner - 1, core + 2, core + 2, Place.FirstWall);
        sketch.Fill(inner, inner, core, core, Place.Core);
        foreach (var lane in new[] { inset, last })
        {
            sketch.Fill(lane, 0, 1, size, Place.Supply);
            sketch.Column(lane, 0, size - 1, Place.Supply);
            sketch.Lanes.Add(new Lane(IsLift: false, lane, IsForward: lane == inset, 2));
        }

        foreach (var lane in new[] { inset, last })
            sketch.Lanes.Add(new Lane(IsLift: true, lane, IsForward: lane == last, 2));
        if (inset > 0)
            foreach (var row in new[] { 0, size - 1 })
                sketch[row, 0] = sketch[row, size - 1] = Place.Gap;
        return sketch;
    }

    private static Sketch Clockwork(Random random)
    {
        var rows = random.Next(7, 10);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Three belts, three speeds: one runs with every move, one with every second, one with every third.",
            BeginsFull = true,
        };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        int[] belts = [1, random.Next(3, rows - 3), rows - 2],
            speeds = [1, 2, 3];
        random.Shuffle(speeds);
        sketch.Fill(belts[1] + 1, 0, rows - belts[1] - 1, Widest, Place.Core);
        // The belts stand out like the teeth of wheels.
        var (outer, middle) = Pick(random, (1, 1), (1, 0), (0, 1), (2, 1), (1, 2), (2, 0));
        for (var row = 0; row < rows; row++)
            CutSides(sketch, row, row < belts[0] || row > belts[2] ? outer : middle);

        foreach (var (i, belt) in belts.Index())
        {
            sketch.Fill(belt, 0, 1, Widest, Place.Supply);
            sketch.Lanes.Add(new Lane(IsLift: false, belt, IsForward: i % 2 == 0, speeds[i]));
        }

        return sketch;
    }

    private static Sketch Mill(Random random)
    {
        const int hub = Widest / 2;
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "A belt and a lift cross like the sails of a mill, and each quarter has something else.",
            BeginsFull = true,
        };
        sketch.Fill(0, 0, hub, Widest, Place.Field);
        sketch.Fill(hub + 1, 0, hub, Widest, Place.Core);
        // Two quarters face each other across the hub.
        var isWalled = random.Next(3) > 0;
        if (isWalled)
            sketch.Fill(hub + 1, 0, hub - random.Next(0, 2), hub, Place.FirstWall);
        if (isWalled && random.Next(2) == 0)
            sketch.Fill(1, hub + 1, hub - 1, hub, (char)(Place.FirstWall + 1));
        foreach (var isLift in new[] { false, true })
            sketch.Lanes.Add(new Lane(isLift, hub, IsForward: random.Next(2) == 0, random.Next(1, 3)));
        sketch.Fill(hub, 0, 1, Widest, Place.Supply);
        sketch.Column(hub, 0, Widest - 1, Place.Supply);
        // The ends of the sails stand out.
        var cut = random.Next(0, 3);
        foreach (var row in new[] { 0, Widest - 1 })
            CutSides(sketch, row, cut);
        return sketch;
    }

    private static Sketch Fair(Random random)
    {
        // Seconds.
        const int pause = 5;
        var rows = random.Next(7, 10);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "The clock runs, and so do the belts: every few seconds the tables move on.",
            BeginsFull = true,
        };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        sketch.Fill(rows / 2, 1, rows / 2 - 2, Widest - 2, Place.Core);
        int[] belts = rows == Widest ? [1, 4, 7] : [1, rows - 2];
        foreach (var (i, belt) in belts.Index())
        {
            sketch.Fill(belt, 0, 1, Widest, Place.Supply);
            sketch.Lanes.Add(new Lane(IsLift: false, belt, IsForward: i % 2 == 0, pause));
        }

        var cut = random.Next(0, 3);
        foreach (var row in new[] { 0, rows - 1 })
            CutSides(sketch, row, cut);
        return sketch;
    }

    private static Sketch Sorting(Random random)
    {
        // A belt fills no more than this: higher floors would stand half empty.
        const int height = 2;
        var sketch = new Sketch(2 * (height + 2), Widest)
        {
            Idea = "Floors under roofs of their own: the belts are all they get, and they run against each other.",
            Colours = 4,
            BeginsFull = true,
        };
        (int Left, int Right)[] floors = Pick<(int, int)[]>(
            random,
            [(0, 0), (0, 0)],
            [(0, 2), (2, 0)],
            [(0, 1), (1, 0)],
            [(1, 1), (0, 0)],
            [(0, 0), (1, 1)]
        );
        var top = 0;
        foreach (var (i, (left, right)) in floors.Index())
        {
            sketch.Fill(top, 0, 1, Widest, Place.Closed);
            sketch.Fill(top + 1, left, 1, Widest - left - right, Place.Supply);
            sketch.Fill(top + 2, left, height, Widest - left - right, Place.Core);
            sketch.Lanes.Add(new Lane(IsLift: false, top + 1, IsForward: i == 0, 1));
            top += height + 2;
        }

        return sketch;
    }

    private static Sketch Factory(Random random)
    {
        var (rows, field) = (random.Next(6, 9), random.Next(5, 7));
        var belt = random.Next(2, rows - 2);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Every match in the workshop makes a special, and the belt takes them over to the {0}.",
            Colours = 4,
        };
        sketch.Fill(0, 0, rows, field, Place.Field);
        sketch.Fill(0, field, rows - random.Next(0, 2), Widest - field, Place.FirstWall);
        sketch.Fill(belt, 0, 1, Widest, Place.Supply);
        sketch.Lanes.Add(new Lane(IsLift: false, belt, IsForward: true, 2));
        sketch.Workshop = new Workshop(new Cell(0, 0), rows, field, OnlyUpright: false);
        return sketch;
    }
}
