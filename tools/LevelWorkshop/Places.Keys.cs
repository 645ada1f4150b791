namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Places with rooms that want a tool of their own, and lids that hold something down.</summary>
public static partial class Places
{
    private static Sketch Vaults(Random random)
    {
        var (field, gap, thick, room) = (
            random.Next(3, 5),
            Pick(random, 1, 1, 3),
            random.Next(4) == 0 ? 2 : 1,
            random.Next(2, 5)
        );
        var side = (Widest - gap) / 2;
        var sketch = new Sketch(Math.Min(Widest, field + thick + room), Widest)
        {
            Idea = "Two vaults, two colours of keys. Open the left one first, or the right one?",
        };
        sketch.Fill(0, 0, field, Widest, Place.Field);
        foreach (var (i, left) in new[] { 0, Widest - side }.Index())
        {
            sketch.Fill(field, left, thick, side, (char)(Place.FirstWall + i));
            sketch.Fill(field + thick, left, sketch.Rows - field - thick, side, Place.Room);
        }

        if (random.Next(2) == 0)
            sketch[sketch.Rows - 1, 0] = sketch[sketch.Rows - 1, Widest - 1] = Place.Gap;
        return sketch;
    }

    private static Sketch Paddock(Random random)
    {
        // Two yards, or one in the middle: for that a narrow one needs an even board.
        var (isPair, rows, row, height, width) = (
            random.Next(2) == 0,
            random.Next(8, 10),
            random.Next(2, 5),
            random.Next(2, 4),
            random.Next(2, 5)
        );
        if (isPair)
            width = Math.Min(width, 3);
        var columns = isPair || width % 2 != 0 ? Widest : Widest - 1;
        var sketch = new Sketch(rows, columns)
        {
            Idea = "Sugar bars stand all round: match along them, and they break one by one.",
            FenceHits = 1,
            BeginsFull = true,
        };
        sketch.Fill(0, 0, rows, columns, Place.Field);
        var aside = random.Next(0, Widest / 2 - width + 1);
        foreach (var left in isPair ? [aside, columns - width - aside] : new[] { (columns - width) / 2 })
        {
            sketch.Fill(row, left, height, width, Place.Core);
            for (var i = 0; i < height; i++)
                sketch.Fences.AddRange([
                    (new Cell(row + i, left - 1), new Cell(row + i, left)),
                    (new Cell(row + i, left + width - 1), new Cell(row + i, left + width)),
                ]);
            for (var i = 0; i < width; i++)
                sketch.Fences.AddRange([
                    (new Cell(row - 1, left + i), new Cell(row, left + i)),
                    (new Cell(row + height - 1, left + i), new Cell(row + height, left + i)),
                ]);
        }

        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Organ(Random random)
    {
        var keys = random.Next(4, 6);
        var pipes = Pick<int[]>(
            random,
            [1, 0, 2, 0, 3, 0, 2, 0, 1],
            [3, 0, 2, 0, 1, 0, 2, 0, 3],
            [2, 0, 2, 0, 2, 0, 2, 0, 2],
            [0, 3, 0, 2, 0, 2, 0, 3, 0],
            [1, 2, 3, 0, 0, 0, 3, 2, 1],
            [0, 0, 1, 2, 3, 2, 1, 0, 0],
            [4, 0, 3, 0, 2, 0, 1, 0, 0],
            [0, 1, 0, 3, 0, 3, 0, 1, 0],
            [4, 0, 1, 0, 1, 0, 1, 0, 4],
            [2, 2, 0, 0, 3, 0, 0, 2, 2],
            [1, 0, 2, 0, 2, 0, 2, 0, 1],
            [0, 2, 0, 1, 0, 1, 0, 2, 0],
            [2, 0, 1, 0, 2, 0, 1, 0, 2]
        );
        var highest = pipes.Max();
        var sketch = new Sketch(highest + keys, Widest)
        {
            Idea = "Every match at the keys makes an upright stripe, and only these blow the pipes of {0} clear.",
            BeginsFull = true,
        };
        sketch.Fill(highest, 0, keys, Widest, Place.Field);
        sketch.Fill(highest + keys - 2, 0, 2, Widest, Place.Core);
        foreach (var (column, height) in pipes.Index())
            sketch.Column(column, highest - height, highest - 1, Place.FirstWall);
        sketch.Workshop = new Workshop(new Cell(highest, 0), keys, Widest, OnlyUpright: true);
        return sketch;
    }

    private static Sketch Balloons(Random random)
    {
        var (lid, below) = (random.Next(3, 5), random.Next(3, 5));
        var sketch = new Sketch(lid + 1 + below, Widest)
        {
            Idea =
                "These monsters hang on balloons and rise to their saucers: a lid of {0} holds them down for a while.",
            BeginsFull = true,
        };
        sketch.Fill(0, 0, lid, Widest, Place.Field);
        sketch.Fill(lid, 0, 1, Widest, Place.FirstWall);
        var (holes, monsters) = Pick<(int[], int[])>(
            random,
            ([4], [2, 6]),
            ([4], [1, 7]),
            ([0, 8], [2, 6]),
            ([0, 8], [3, 5]),
            ([3, 5], [1, 7]),
            ([0, 4, 8], [2, 6])
        );
        foreach (var column in holes)
            sketch[lid, column] = Place.Field;
        sketch.Fill(lid + 1, 0, below, Widest, Place.Field);
        sketch.Fill(sketch.Rows - 2, 0, 2, Widest, Place.Core);
        foreach (var column in monsters)
            sketch[sketch.Rows - 2, column] = Place.Room;
        if (random.Next(2) == 0)
            sketch[sketch.Rows - 1, 0] = sketch[sketch.Rows - 1, Widest - 1] = Place.Gap;
        return sketch;
    }
}
