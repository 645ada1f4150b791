namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Draws the places on which levels are made: each kind has a method here that draws it a little differently every
/// time. Pictures of them stand at the head of the other files of this class. Their marks are those of
/// <see cref="Place"/>.
/// </summary>
public static partial class Places
{
    /// <summary>Most rows and columns that the screen has room for.</summary>
    private const int Widest = 9;

    private const int Middle = Widest / 2;

    private static readonly Dictionary<string, Func<Random, Sketch>> All = new()
    {
        [PlaceKind.Floor] = Floor,
        [PlaceKind.Slope] = Slope,
        [PlaceKind.Cave] = Cave,
        [PlaceKind.Caves] = Caves,
        [PlaceKind.Hourglass] = Hourglass,
        [PlaceKind.Comb] = Comb,
        [PlaceKind.Hedge] = Hedge,
        [PlaceKind.Onion] = Onion,
        [PlaceKind.Cell] = Cell,
        [PlaceKind.Cells] = Cells,
        [PlaceKind.Nook] = Nook,
        [PlaceKind.Well] = Well,
        [PlaceKind.Storeys] = Storeys,
        [PlaceKind.Crossing] = Crossing,
        [PlaceKind.Stairs] = Stairs,
        [PlaceKind.Islands] = Islands,
        [PlaceKind.Neck] = Neck,
        [PlaceKind.Fence] = Fence,
        [PlaceKind.Folds] = Folds,
        [PlaceKind.Bakery] = Bakery,
        [PlaceKind.Shafts] = Shafts,
        [PlaceKind.Giant] = Giant,
        [PlaceKind.Press] = Press,
        [PlaceKind.Shelves] = Shelves,
        [PlaceKind.Spout] = Spout,
        [PlaceKind.Slide] = Slide,
        [PlaceKind.Gate] = Gate,
        [PlaceKind.Tubes] = Tubes,
        [PlaceKind.Chimneys] = Chimneys,
        [PlaceKind.Fountain] = Fountain,
        [PlaceKind.Ferry] = Ferry,
        [PlaceKind.Lifts] = Lifts,
        [PlaceKind.Carousel] = Carousel,
        [PlaceKind.Clockwork] = Clockwork,
        [PlaceKind.Fair] = Fair,
        [PlaceKind.Sorting] = Sorting,
        [PlaceKind.Factory] = Factory,
        [PlaceKind.Mill] = Mill,
        [PlaceKind.Canal] = Canal,
        [PlaceKind.Vaults] = Vaults,
        [PlaceKind.Paddock] = Paddock,
        [PlaceKind.Organ] = Organ,
        [PlaceKind.Balloons] = Balloons,
    };

    public static IReadOnlyCollection<string> Kinds => All.Keys;

    /// <summary>A place of a kind; null when the drawing came out useless.</summary>
    /// <param name="hasCellar">With a floor below it, and an empty room under that.</param>
    public static Place? Draw(string kind, Random random, bool hasCellar = false)
    {
        var sketch = All[kind](random);
        if (hasCellar)
        {
            if (sketch.WithCellar(mostRows: Widest) is not { } deeper)
                return null;
            sketch = deeper;
        }

        var isMirrored = random.Next(2) == 0;
        return Place.TryMake(kind, isMirrored ? sketch.Mirrored() : sketch);
    }

    // ---- Chances ----

    private static T Pick<T>(Random random, params T[] all) => all[random.Next(all.Length)];

    /// <summary>True once in so many times.</summary>
    private static bool OnceIn(int times, Random random) => random.Next(times) == 0;

    // ---- Edges: not all boards should be the same square ----

    /// <summary>
    /// How many cells are cut off at the top of a column, of a board with so many columns. A shape that is listed
    /// several times comes more often.
    /// </summary>
    private static readonly Func<int, int, int>[] Heads =
    [
        (_, _) => 0,
        (_, _) => 0,
        (_, _) => 0,
        (column, columns) => FromSide(column, columns) == 0 ? 1 : 0,
        (column, columns) => FromSide(column, columns) is 0 or 1 ? 1 : 0,
        (column, columns) => Math.Max(0, 2 - FromSide(column, columns)),
        (column, columns) => FromSide(column, columns) == columns / 2 ? 1 : 0,
        (column, columns) => FromSide(column, columns) == 2 ? 1 : 0,
    ];

    /// <summary>The same at the foot.</summary>
    private static readonly Func<int, int, int>[] Feet =
    [
        (_, _) => 0,
        (_, _) => 0,
        (column, columns) => FromSide(column, columns) == 0 ? 1 : 0,
        (column, columns) => Math.Max(0, 2 - FromSide(column, columns)),
        (column, columns) => FromSide(column, columns) is 0 or 1 ? 1 : 0,
        (column, columns) => FromSide(column, columns) == columns / 2 ? 1 : 0,
    ];

    /// <summary>How many columns lie between a column and the nearer side of the board.</summary>
    private static int FromSide(int column, int columns) => Math.Min(column, columns - 1 - column);

    private static void CutHead(Sketch sketch, Random random)
    {
        var cellsToCut = Pick(random, Heads);
        for (var column = 0; column < sketch.Columns; column++)
            for (var row = 0; row < cellsToCut(column, sketch.Columns); row++)
                if (sketch[row, column] == Place.Field && sketch[row + 1, column] is Place.Field or Place.Supply)
                    sketch[row, column] = Place.Gap;
    }

    private static void CutFoot(Sketch sketch, Random random)
    {
        var cellsToCut = Pick(random, Feet);
        for (var column = 0; column < sketch.Columns; column++)
            for (var i = 0; i < cellsToCut(column, sketch.Columns); i++)
            {
                var row = sketch.Rows - 1 - i;
                // Both corners or neither.
                var isOtherSideFree = sketch[row, sketch.Columns - 1 - column] is Place.Field or Place.Gap;
                if (sketch[row, column] == Place.Field && isOtherSideFree)
                    sketch[row, column] = Place.Gap;
            }
    }

    private static void CutLowerCorners(Sketch sketch) => sketch.SetBothSides(sketch.Rows - 1, 0, Place.Gap);

    /// <summary>Leaves out some cells at both ends of a row.</summary>
    private static void CutSides(Sketch sketch, int row, int cells)
    {
        for (var column = 0; column < cells; column++)
            sketch.SetBothSides(row, column, Place.Gap);
    }
}
