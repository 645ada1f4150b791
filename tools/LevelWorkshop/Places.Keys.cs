/*
 * Paints random boards as grids of place marks, where a later fill replaces an earlier one, so
 * broad areas come first and details last. Each board method settles its sizes with the given
 * Random, makes a Sketch to fit, paints it and returns it. Fences and the special area are kept
 * beside the grid, so they must use the same coordinates as the marks they belong to. Adding or
 * moving a draw from the Random changes the boards that a given seed yields.
 */
namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Places with rooms that only one tool opens, such as keys in a colour, and with a lid that holds monsters down.
/// </summary>
/// <example>
/// <code>
/// vaults      paddock     organ       balloons
/// .........   .........       1       .........
/// .........   .........      111      .........
/// .........   .........     11111     .........
/// 1111 2222   ccc...ccc   .........   .1111111.
/// oooo oooo   ccc...ccc   .........   .........
/// oooo oooo   ccc...ccc   .........   ccocccocc
///  ooo ooo    .........   ccccccccc   ccccccccc
///             .........   ccccccccc
///
/// .    where the player begins
/// 1 2  walls
/// c    what the level is about, full of sweets
/// o    a room that is empty at first; in balloons, a monster
/// </code>
/// </example>
public static partial class Places
{
    private static Sketch Vaults(Random random)
    {
        var field = random.Next(3, 5);
        var gap = Pick(random, 1, 1, 3);
        var thickness = OnceIn(4, random) ? 2 : 1;
        var room = random.Next(2, 5);
        // Both gaps are odd, as the board's width is, so the two vaults and the gap fill it
        // exactly: a gap of 1 leaves 4 columns for each, a gap of 3 leaves 3.
        var width = (Widest - gap) / 2;
        // The limit can cost the rooms a row: 4 + 2 + 4 would be 10 rows, but the board stops at
        // 9.
        var sketch = new Sketch(Math.Min(Widest, field + thickness + room), Widest)
        {
            Idea = "Two vaults, two colours of keys. Open the left one first, or the right one?",
        };
        sketch.FillRows(0, field, Place.Field);
        DrawVault(left: 0, Place.FirstWall);
        DrawVault(left: Widest - width, Place.SecondWall);
        if (random.Next(2) == 0)
            CutLowerCorners(sketch);
        return sketch;

        // The room takes whatever rows remain under the wall, so it follows the board's limited
        // height and not the number drawn for it.
        void DrawVault(int left, char wall)
        {
            sketch.Fill(field, left, thickness, width, wall);
            sketch.Fill(field + thickness, left, sketch.Rows - field - thickness, width, Place.Room);
        }
    }

    private static Sketch Paddock(Random random)
    {
        // Two yards, or one in the middle: if that one has an even width, the board needs one, too.
        var isPair = random.Next(2) == 0;
        var rows = random.Next(8, 10);
        var top = random.Next(2, 5);
        var height = random.Next(2, 4);
        var width = random.Next(2, 5);
        if (isPair)
            width = Math.Min(width, 3);
        // A single yard of 4 gets 8 columns and begins at column 2, with 2 free columns on either
        // side.
        var columns = isPair || width % 2 != 0 ? Widest : Widest - 1;
        var sketch = new Sketch(rows, columns)
        {
            Idea = "Sugar bars stand all round: match along them, and they break one by one.",
            FenceHits = 1,
            BeginsFull = true,
        };
        sketch.FillRows(0, rows, Place.Field);
        // At most this far in, the left yard ends before the middle column and its mirror image
        // begins after it, so a pair never touches: with a width of 3, yards begin at 1 and 5 at
        // the furthest.
        var fromSide = random.Next(0, Widest / 2 - width + 1);
        int[] yards = isPair ? [fromSide, columns - width - fromSide] : [(columns - width) / 2];
        foreach (var left in yards)
        {
            sketch.Fill(top, left, height, width, Place.Core);
            AddFencesAround(sketch, top, left, height, width);
        }

        CutHead(sketch, random);
        return sketch;
    }

    /// <summary>
    /// Stores each fence as two neighbouring cells, the left or upper one first. A yard of 3
    /// columns from column 3 gets its side fences between columns 2 and 3 and between 5 and 6.
    /// </summary>
    private static void AddFencesAround(Sketch sketch, int top, int left, int height, int width)
    {
        for (var row = top; row < top + height; row++)
            foreach (var column in (int[])[left, left + width])
                sketch.Fences.Add((new Cell(row, column - 1), new Cell(row, column)));
        for (var column = left; column < left + width; column++)
            foreach (var row in (int[])[top, top + height])
                sketch.Fences.Add((new Cell(row - 1, column), new Cell(row, column)));
    }

    /// <summary>How high the pipe is in each column. Each organ has one of these rows.</summary>
    private static readonly int[][] PipesOfOrgans =
    [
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
        [2, 0, 1, 0, 2, 0, 1, 0, 2],
    ];

    private static Sketch Organ(Random random)
    {
        const int core = 2;
        var keys = random.Next(4, 6);
        var pipes = Pick(random, PipesOfOrgans);
        var highest = pipes.Max();
        // The tallest pipe sets how many rows lie above the keys, so it reaches the top row.
        var sketch = new Sketch(highest + keys, Widest)
        {
            Idea = "Every match at the keys makes an upright stripe, and only these blow the pipes of {0} clear.",
            BeginsFull = true,
            SpecialArea = new SpecialArea(new Cell(highest, 0), keys, Widest, OnlyUpright: true),
        };
        sketch.FillRows(highest, keys, Place.Field);
        sketch.FillRows(sketch.Rows - core, core, Place.Core);
        // Pipes stand on the keys and grow upwards. With a highest of 3, a height of 1 marks row 2
        // only, and a height of 0 gives a range that ends before it begins.
        foreach (var (column, height) in pipes.Index())
            sketch.FillColumn(column, highest - height, highest - 1, Place.FirstWall);
        return sketch;
    }

    private static Sketch Balloons(Random random)
    {
        var lid = random.Next(3, 5);
        var below = random.Next(3, 5);
        var sketch = new Sketch(lid + 1 + below, Widest)
        {
            Idea =
                "These monsters hang on balloons and rise to their saucers: a lid of {0} holds them down for a while.",
            BeginsFull = true,
        };
        sketch.FillRows(0, lid, Place.Field);
        sketch.FillRows(lid, 1, Place.FirstWall);
        // In each pair no monster shares a column with a hole, so the lid has a wall straight
        // above every monster; a new pair should keep to that.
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
        sketch.FillRows(lid + 1, below, Place.Field);
        sketch.FillRows(sketch.Rows - 2, 2, Place.Core);
        // Monsters replace cells in the upper of the two core rows, so this has to come after the
        // core is filled.
        foreach (var column in monsters)
            sketch[sketch.Rows - 2, column] = Place.Room;
        if (random.Next(2) == 0)
            CutLowerCorners(sketch);
        return sketch;
    }
}
