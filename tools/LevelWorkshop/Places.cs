namespace Pelloria.Tools.LevelWorkshop;

/// <summary>All kinds of places, each drawn anew every time.</summary>
public static partial class Places
{
    private const int Widest = 9;

    /// <summary>How a floor runs from left to right: rows that it lies lower than at its highest.</summary>
    private static readonly Func<int, int, int>[] Floors =
    [
        (_, _) => 0, (_, _) => 0,
        (column, columns) => column * 2 / columns,
        (column, columns) => column * 3 / columns,
        (column, columns) => Math.Min(column, columns - 1 - column) >= columns / 3 ? 1 : 0,
        (column, columns) => Math.Min(column, columns - 1 - column) >= columns / 3 ? 0 : 1,
        (column, columns) => Math.Min(Math.Min(column, columns - 1 - column) / 2, 2),
    ];

    /// <summary>Cells that are cut off at the foot of a column.</summary>
    private static readonly Func<int, int, int>[] Feet =
    [
        (_, _) => 0, (_, _) => 0,
        (column, columns) => Math.Min(column, columns - 1 - column) == 0 ? 1 : 0,
        (column, columns) => Math.Max(0, 2 - Math.Min(column, columns - 1 - column)),
        (column, columns) => Math.Min(column, columns - 1 - column) is 0 or 1 ? 1 : 0,
        (column, columns) => Math.Min(column, columns - 1 - column) == columns / 2 ? 1 : 0,
    ];

    /// <summary>The same at the head of the field.</summary>
    private static readonly Func<int, int, int>[] Heads =
    [
        (_, _) => 0, (_, _) => 0, (_, _) => 0,
        (column, columns) => Math.Min(column, columns - 1 - column) == 0 ? 1 : 0,
        (column, columns) => Math.Min(column, columns - 1 - column) is 0 or 1 ? 1 : 0,
        (column, columns) => Math.Max(0, 2 - Math.Min(column, columns - 1 - column)),
        (column, columns) => Math.Min(column, columns - 1 - column) == columns / 2 ? 1 : 0,
        (column, columns) => Math.Min(column, columns - 1 - column) == 2 ? 1 : 0,
    ];

    private static readonly Dictionary<string, Func<Random, Sketch>> All = new()
    {
        ["floor"] = Floor,
        ["slope"] = Slope,
        ["cave"] = Cave,
        ["caves"] = Caves,
        ["hourglass"] = Hourglass,
        ["comb"] = Comb,
        ["hedge"] = Hedge,
        ["onion"] = Onion,
        ["cell"] = Cell,
        ["cells"] = Cells,
        ["nook"] = Nook,
        ["well"] = Well,
        ["storeys"] = Storeys,
        ["crossing"] = Crossing,
        ["stairs"] = Stairs,
        ["islands"] = Islands,
        ["neck"] = Neck,
        ["fence"] = Fence,
        ["folds"] = Folds,
        ["bakery"] = Bakery,
        ["shafts"] = Shafts,
        ["giant"] = Giant,
        ["press"] = Press,
        ["shelves"] = Shelves,
        ["spout"] = Spout,
        ["slide"] = Slide,
        ["gate"] = Gate,
        ["tubes"] = Tubes,
        ["chimneys"] = Chimneys,
        ["fountain"] = Fountain,
        ["ferry"] = Ferry,
        ["lifts"] = Lifts,
        ["carousel"] = Carousel,
        ["clockwork"] = Clockwork,
        ["fair"] = Fair,
        ["sorting"] = Sorting,
        ["factory"] = Factory,
        ["mill"] = Mill,
        ["canal"] = Canal,
        ["vaults"] = Vaults,
        ["paddock"] = Paddock,
        ["organ"] = Organ,
        ["balloons"] = Balloons,
    };

    public static IReadOnlyCollection<string> Kinds => All.Keys;

    /// <summary>A place of a kind; null when the drawing came out useless.</summary>
    /// <param name="hasCellar">With a floor below it, and an empty room under that.</param>
    public static Place? Draw(string kind, Random random, bool hasCellar = false)
    {
        var sketch = All[kind](random);
        if (hasCellar)
        {
            if (sketch.WithCellar(Widest) is not { } deeper)
                return null;
            sketch = deeper;
        }

        if (random.Next(2) == 0)
            sketch = sketch.Mirrored();
        return Place.Of(kind, sketch);
    }

    private static T Pick<T>(Random random, params T[] all) => all[random.Next(all.Length)];

    /// <summary>Cuts the upper edge, so that not all boards are the same square.</summary>
    private static void CutHead(Sketch sketch, Random random)
    {
        var head = Pick(random, Heads);
        for (var column = 0; column < sketch.Columns; column++)
            for (var row = 0; row < head(column, sketch.Columns); row++)
                if (sketch[row, column] == Place.Field && sketch[row + 1, column] is Place.Field or Place.Supply)
                    sketch[row, column] = Place.Gap;
    }

    /// <summary>Leaves out so many cells at both ends of a row.</summary>
    private static void CutSides(Sketch sketch, int row, int cut)
    {
        sketch.Fill(row, 0, 1, cut, Place.Gap);
        sketch.Fill(row, sketch.Columns - cut, 1, cut, Place.Gap);
    }

    /// <summary>Cuts free corners at the foot.</summary>
    private static void CutFoot(Sketch sketch, Random random)
    {
        var foot = Pick(random, Feet);
        for (var column = 0; column < sketch.Columns; column++)
            for (var row = 0; row < foot(column, sketch.Columns); row++)
                // Both corners or neither.
                if (
                    sketch[sketch.Rows - 1 - row, column] == Place.Field
                    && sketch[sketch.Rows - 1 - row, sketch.Columns - 1 - column] is Place.Field or Place.Gap
                )
                    sketch[sketch.Rows - 1 - row, column] = Place.Gap;
    }

    private static Sketch Floor(Random random)
    {
        var (columns, floor, foot) = (Pick(random, 9, 9, 9, 8, 7), Pick(random, Floors), Pick(random, Feet));
        var (field, thick, room) = (
            columns < 8 ? 4 : random.Next(3, 5),
            random.Next(5) == 0 ? 2 : 1,
            random.Next(2, 5)
        );
        var sketch = new Sketch(Math.Min(Widest, field + thick + room + 1), columns)
        {
            Idea = "A floor of {0} lies over an empty room: break it anywhere, and sweets pour in.",
        };
        for (var column = 0; column < columns; column++)
        {
            var depth = field + floor(column, columns);
            sketch.Column(column, 0, depth - 1, Place.Field);
            sketch.Column(column, depth, depth + thick - 1, Place.FirstWall);
            sketch.Column(column, depth + thick, sketch.Rows - 1 - foot(column, columns), Place.Room);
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
        var (top, run) = (random.Next(2, 4), random.Next(2) == 0 ? 2 : 1.5);
        for (var column = 0; column < Widest; column++)
        {
            var depth = Math.Min(top + (int)(column / run), Widest - 2);
            sketch.Column(column, 0, depth - 1, Place.Field);
            sketch[depth, column] = Place.FirstWall;
            sketch.Column(column, depth + 1, Widest - 1, Place.Room);
        }

        return sketch;
    }

    /// <summary>Its roof comes down in steps: sweets slide only one cell aside with each row.</summary>
    private static void DrawCave(Sketch sketch, int wall, int way, int width, int top, char material, bool hasAttic)
    {
        sketch.Column(wall, top, sketch.Rows - 1, material);
        sketch.Column(wall, 0, top - 1, Place.Field);
        for (var i = 1; i <= width; i++)
        {
            var column = wall + i * way;
            if (hasAttic)
                sketch.Column(column, 0, top - 2, Place.Field);
            sketch[top + i - 1, column] = Place.Closed;
            sketch.Column(column, top + i, sketch.Rows - 1, Place.Room);
        }
    }

    private static Sketch Cave(Random random)
    {
        var (rows, width, top) = (random.Next(8, 10), random.Next(2, 4), random.Next(1, 4));
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "An empty cave lies beside the field, behind a wall of {0}. Once it is open, sweets roll in.",
        };
        var wall = Widest - width - 1;
        sketch.Fill(0, 0, rows, wall, Place.Field);
        DrawCave(sketch, wall, 1, width, top, Place.FirstWall, hasAttic: top > 2 && random.Next(2) == 0);
        CutHead(sketch, random);
        CutFoot(sketch, random);
        return sketch;
    }

    private static Sketch Caves(Random random)
    {
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "Left and right lie caves behind walls of {0}. Which one first?",
        };
        var (left, right, top) = (random.Next(1, 3), random.Next(1, 3), random.Next(2, 4));
        var other = (char)(Place.FirstWall + random.Next(2));
        sketch.Fill(0, 0, Widest, Widest, Place.Gap);
        sketch.Fill(0, left + 1, Widest, Widest - left - right - 2, Place.Field);
        DrawCave(sketch, left, -1, left, top, Place.FirstWall, hasAttic: top == 3);
        DrawCave(sketch, Widest - 1 - right, 1, right, top, other, hasAttic: top == 3);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Hourglass(Random random)
    {
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "A floor of {0}, then a narrow waist, then a room that widens again.",
        };
        var (field, waist, shoulder) = (random.Next(3, 5), Pick(random, 3, 5), random.Next(2));
        sketch.Fill(0, 0, field, Widest, Place.Field);
        sketch.Fill(field, 0, 1, Widest, Place.FirstWall);
        var row = field + 1;
        if (shoulder == 1)
            sketch.Fill(row++, 1, 1, 7, Place.Room);
        sketch.Fill(row, 0, 1, Widest, Place.Closed);
        for (var half = waist / 2; row < Widest; row++, half = Math.Min(half + 1, 4))
            sketch.Fill(row, 4 - half, 1, 2 * half + 1, Place.Room);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Comb(Random random)
    {
        var (rows, height) = (random.Next(8, 10), random.Next(3, 6));
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Pillars of {0} stand in the field, and what is asked for lies between their feet.",
        };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        var pillars = Pick<int[]>(
            random,
            [2, 6],
            [1, 7],
            [0, 8],
            [0, 1, 7, 8],
            [3, 4, 5],
            [0, 4, 8],
            [2, 3],
            [3, 5],
            [4, 5, 6, 7, 8],
            [1, 4, 7]
        );
        var isStair = pillars.Length > 2 && random.Next(3) == 0;
        var core = random.Next(1, 3);
        sketch.Fill(rows - core, 0, core, Widest, Place.Core);
        foreach (var (i, column) in pillars.Index())
            sketch.Column(column, rows - height + (isStair ? i % height / 2 : 0), rows - 1, Place.FirstWall);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Hedge(Random random)
    {
        var rows = random.Next(7, 10);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Hedges of {0} stand in the corners, and each hides something.",
        };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        var where = random.Next(5);
        var (height, width) = (Pick(random, 3, 3, 4), 3);
        (int Row, int Column)[] corners = where switch
        {
            0 => [(0, 0), (0, Widest - width), (rows - height, 0), (rows - height, Widest - width)],
            1 => [(0, 0), (0, Widest - width)],
            2 => [(rows - height, 0), (rows - height, Widest - width)],
            3 => [(0, 0), (rows - height, Widest - width)],
            _ => [(rows - height, 0), (rows - height, Widest - width), (1, 3)],
        };
        if (rows < 2 * height + 1 && where == 0)
            corners = corners[2..];
        foreach (var (row, column) in corners)
            sketch.Ring(row, column, height, width, Place.FirstWall, Place.Core);
        if (random.Next(3) == 0)
            sketch[0, 4] = Place.Gap;
        CutFoot(sketch, random);
        return sketch;
    }

    private static Sketch Onion(Random random)
    {
        var (width, height, above) = (Pick(random, 5, 5, 7, 9), random.Next(4, 6), random.Next(3, 5));
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "Walls in rings, {0} outside: each ring holds the tool for the next.",
        };
        sketch.Fill(0, 0, Widest, Widest, Place.Field);
        height = Math.Min(height, Widest - above);
        var left = (Widest - width) / 2;
        sketch.Ring(above, left, height, width, Place.FirstWall, (char)(Place.FirstWall + 1));
        for (var column = left + 2; column < left + width - 2; column += 2)
            sketch[above + height / 2, column] = Place.Core;
        CutHead(sketch, random);
        CutFoot(sketch, random);
        return sketch;
    }

    private static Sketch Cell(Random random)
    {
        var (rows, width, height) = (random.Next(8, 10), Pick(random, 5, 5, 7), random.Next(3, 6));
        var sketch = new Sketch(rows, Widest) { Idea = "A ring of {0} guards what is asked for." };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        var row = Math.Min(random.Next(2, 4), rows - height);
        sketch.Ring(row, (Widest - width) / 2, height, width, Place.FirstWall, Place.Core);
        CutHead(sketch, random);
        CutFoot(sketch, random);
        return sketch;
    }

    private static Sketch Cells(Random random)
    {
        var (rows, height, row) = (random.Next(8, 10), random.Next(3, 5), random.Next(3, 5));
        var sketch = new Sketch(rows, Widest) { Idea = "Two cells behind {0} stand side by side. Which one first?" };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        var drop = random.Next(3) == 0 && row + height < rows ? 1 : 0;
        sketch.Ring(row, 0, height, 4, Place.FirstWall, Place.Core);
        sketch.Ring(row + drop, 5, height, 4, (char)(Place.FirstWall + (random.Next(3) == 0 ? 1 : 0)), Place.Core);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Nook(Random random)
    {
        var (rows, width, height, thick) = (
            random.Next(8, 10),
            random.Next(4, 6),
            random.Next(4, 6),
            random.Next(4) == 0 ? 2 : 1
        );
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "A corner is walled off with {0}, and all that matters is in there.",
        };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        sketch.Fill(rows - height, Widest - width, height, width, Place.FirstWall);
        sketch.Fill(
            rows - height + thick,
            Widest - width + thick,
            height - thick,
            width - thick,
            random.Next(2) == 0 ? Place.Core : Place.Room
        );
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Well(Random random)
    {
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "Three floors, one below the other, the first of {0}. How deep do you get?",
        };
        var (row, left) = (3, 0);
        sketch.Fill(0, 0, row, Widest, Place.Field);
        for (var wall = Place.FirstWall; wall <= Place.LastWall; wall++)
        {
            sketch.Fill(row++, left, 1, Widest - 2 * left, wall);
            if (random.Next(3) > 0 && left < 2)
                left++;
            sketch.Fill(row++, left, 1, Widest - 2 * left, Place.Room);
        }

        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Storeys(Random random)
    {
        var (upper, lower) = (random.Next(1, 3), random.Next(1, 3));
        var sketch = new Sketch(5 + upper + lower, Widest)
        {
            Idea = "Below the floor of {0} is a room, and below that another one.",
        };
        var aside = random.Next(0, 4);
        sketch.Fill(0, 0, 3, Widest, Place.Field);
        sketch.Fill(3, 0, 1, Widest, Place.FirstWall);
        sketch.Fill(4, 0, upper, Widest, Place.Room);
        sketch.Fill(4 + upper, aside, 1, Widest - 2 * aside, (char)(Place.FirstWall + 1));
        sketch.Fill(5 + upper, aside, lower, Widest - 2 * aside, Place.Room);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Crossing(Random random)
    {
        var (upper, lower) = (random.Next(3, 5), random.Next(3, 5));
        var isCrossed = random.Next(2) == 0;
        var shift = isCrossed ? 0 : random.Next(0, 4);
        var sketch = new Sketch(upper + lower + 1, Widest)
        {
            Idea = isCrossed
                ? "What falls in on the left comes out on the right."
                : "Two fields, and teleports from the upper to the lower one.",
            Colours = 4,
        };
        sketch.Fill(0, 0, upper, Widest, Place.Field);
        sketch.Fill(upper, 0, 1, Widest, Place.Closed);
        sketch.Fill(upper + 1, 0, lower, Widest, Place.Core);
        if (random.Next(3) > 0)
        {
            // Something to break at the foot, or in its corners.
            var middle = Pick(random, 0, 0, 3, 5);
            sketch.Fill(upper + lower, 0, 1, Widest, Place.FirstWall);
            sketch.Fill(upper + lower, (Widest - middle) / 2, 1, middle, Place.Core);
        }

        for (var column = 0; column < Widest; column++)
            sketch.Teleports.Add(
                (
                    new Cell(upper - 1, column),
                    new Cell(upper + 1, isCrossed ? Widest - 1 - column : (column + shift) % Widest)
                )
            );
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Stairs(Random random)
    {
        var (width, height) = (random.Next(4, 6), random.Next(5, 7));
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "The lower room gets all it has from the upper one.",
            Colours = 4,
        };
        var lowerTop = random.Next(3, 5);
        sketch.Fill(0, 0, height, width, Place.Field);
        var lowerWidth = Widest - width - (width == 4 ? 1 : 0);
        sketch.Fill(lowerTop, Widest - lowerWidth, Widest - lowerTop, lowerWidth, Place.Core);
        sketch.Fill(lowerTop - 1, Widest - lowerWidth, 1, lowerWidth, Place.Closed);
        for (var column = 0; column < Math.Min(width, lowerWidth); column++)
            sketch.Teleports.Add((new Cell(height - 1, column), new Cell(lowerTop, Widest - lowerWidth + column)));
        return sketch;
    }

    private static Sketch Islands(Random random)
    {
        var (rows, width) = (random.Next(8, 10), Pick(random, 3, 5, 5));
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "A pond in the middle: everything has to go round it, past walls of {0}.",
        };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        var row = random.Next(3, 5);
        sketch.Fill(row, (Widest - width) / 2, rows - row, width, Place.Core);
        // Narrower with each row: what comes round it meets below.
        for (var i = 0; width - 2 * i > 0 && i < 2; i++)
            sketch.Fill(row + i, (Widest - width) / 2 + i, 1, width - 2 * i, Place.Closed);
        var sides = random.Next(1, 3);
        sketch.Fill(row - 1, 0, rows - row + 1, sides, Place.FirstWall);
        sketch.Fill(row - 1, Widest - sides, rows - row + 1, sides, Place.FirstWall);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Neck(Random random)
    {
        var (field, neck) = (random.Next(3, 5), Pick(random, 3, 3, 5));
        var sketch = new Sketch(Widest, Widest)
        {
            Idea = "All that the lower room gets comes through one neck.",
            Colours = 4,
        };
        sketch.Fill(0, 0, field, Widest, Place.Field);
        sketch.Fill(field, 0, 1, Widest, Place.Closed);
        sketch.Fill(field, (Widest - neck) / 2, 1, neck, Place.Field);
        for (var (row, half) = (field + 1, neck / 2 + 1); row < Widest; row++, half = Math.Min(half + 1, 3))
            sketch.Fill(row, 4 - half, 1, 2 * half + 1, Place.Core);
        if (random.Next(2) == 0)
            sketch.Fill(Widest - 1, 1, 1, 7, Place.FirstWall);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Fence(Random random)
    {
        // A jar that bursts reaches the cells round it and no others.
        const int side = 2,
            height = 3;
        var rows = random.Next(7, 9);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Nobody swaps over the sugar fence: what stands behind it, between {0}, is reached from afar.",
        };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        foreach (var top in random.Next(3) == 0 ? [rows - height] : new[] { 0, rows - height })
            foreach (var left in new[] { 0, Widest - side })
            {
                sketch.Fill(top, left, height, side, Place.FirstWall);
                sketch[top + 1, left == 0 ? 1 : Widest - side] = Place.Core;
                for (var row = top; row < top + height; row++)
                    sketch.Fences.Add(
                        left == 0
                            ? (new Cell(row, 1), new Cell(row, 2))
                            : (new Cell(row, Widest - side - 1), new Cell(row, Widest - side))
                    );
            }

        sketch.Fill(height, 0, rows - 2 * height, side, Place.Gap);
        sketch.Fill(height, Widest - side, rows - 2 * height, side, Place.Gap);
        if (sketch[0, 0] == Place.Field)
            sketch.Fill(0, 0, height, 1, Place.Gap);
        if (sketch[0, Widest - 1] == Place.Field)
            sketch.Fill(0, Widest - 1, height, 1, Place.Gap);
        return sketch;
    }

    private static Sketch Folds(Random random)
    {
        const int side = 2;
        var rows = random.Next(7, 9);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Sugar fences part the board in three, and each part is matched by itself.",
            Colours = 4,
        };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        foreach (var left in new[] { 0, Widest - side })
            sketch.Fill(rows / 2, left, rows - rows / 2, side, Place.Core);
        for (var row = 0; row < rows; row++)
            sketch.Fences.AddRange([
                (new Cell(row, 1), new Cell(row, 2)),
                (new Cell(row, Widest - side - 1), new Cell(row, Widest - side)),
            ]);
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
        sketch.Fill(0, 0, 1, Widest, Place.Closed);
        foreach (var column in Pick<int[]>(random, [4], [0, 8], [1, 7], [2, 6], [3, 5]))
            sketch[0, column] = Place.Supply;
        sketch.Fill(1, 0, 1, Widest, Place.Supply);
        sketch.Lanes.Add(new Lane(IsLift: false, 1, IsForward: true, 1));
        sketch.Fill(2, 0, rows - 2, Widest, Place.Field);
        var core = random.Next(2, rows - 3);
        sketch.Fill(rows - core, 0, core, Widest, Place.Core);
        if (random.Next(3) == 0)
            sketch.Fill(rows - core, 0, 1, Widest, Place.FirstWall);
        if (random.Next(2) == 0)
            sketch[rows - 1, 0] = sketch[rows - 1, Widest - 1] = Place.Gap;
        return sketch;
    }

    private static Sketch Shafts(Random random)
    {
        var (rows, depth) = (random.Next(7, 9), random.Next(4, 6));
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Left and right are shafts where nothing matches: they are fed from the middle.",
        };
        sketch.Fill(0, 2, rows, 5, Place.Field);
        sketch.Column(0, 0, depth - 1, Place.Room);
        sketch.Column(8, 0, depth - 1, Place.Room);
        return sketch;
    }

    private static Sketch Giant(Random random)
    {
        var rows = random.Next(8, 10);
        var sketch = new Sketch(rows, Widest) { Idea = "One bird as large as a third of the board." };
        sketch.Fill(0, 0, rows, Widest, Place.Field);
        sketch.Fill(3, 2, 4, 5, Place.Core);
        if (rows == Widest)
            sketch.Fill(rows - 1, 1, 1, 7, Place.FirstWall);
        CutHead(sketch, random);
        return sketch;
    }

    private static Sketch Press(Random random)
    {
        var (rows, field) = (random.Next(7, 9), 4);
        var sketch = new Sketch(rows, Widest)
        {
            Idea = "Match on one side, and the pens print rows of one colour on the other.",
        };
        sketch.Fill(0, 0, rows, field, Place.Field);
        sketch.Column(field, 0, rows - 1, Place.Room);
        sketch.Fill(0, field + 1, rows, Widest - field - 1, Place.Core);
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
        sketch.Column(0, 0, rows - 1, Place.Core);
        sketch.Column(8, 0, rows - 1, Place.Core);
        return sketch;
    }

    private static Sketch Spout(Random random)
    {
        const int half = Widest / 2;
        var sketch = new Sketch(random.Next(6, 9), Widest)
        {
            Idea = "Drops fall only from the spout in the middle and must meet there, three at a time.",
            Colours = 4,
        };
        var (mouth, neck) = (random.Next(1, 3), random.Next(0, 2));
        for (var row = 0; row < sketch.Rows; row++)
        {
            var wide = Math.Min(mouth + Math.Max(0, row - neck), half);
            sketch.Fill(row, half - wide, 1, 2 * wide + 1, row >= sketch.Rows - 2 ? Place.Core : Place.Field);
        }

        return sketch;
    }
}
