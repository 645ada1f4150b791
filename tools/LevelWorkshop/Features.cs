using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>What finds its own places on a board: objects of several cells, sticks, teleports, areas.</summary>
internal static class Features
{
    private static readonly (int Row, int Column)[] TwoByTwo = Block(2, 2);

    /// <summary>
    /// Shapes of birds: a square for pairs, the others stand in the middle. Wide boards with a middle column take
    /// these.
    /// </summary>
    private static readonly int[] PairedBirds = [1, 7, 6],
        MiddleBirds = [2, 3, 4, 6, 12];

    /// <summary>As large as a third of a board.</summary>
    private static readonly int[] GiantBirds = [9, 11];

    /// <summary>Cells from a slicer up to its pineapple.</summary>
    private const int Way = 4;

    public static bool Birds(Draft draft, int count, Random random)
    {
        List<(Cell Corner, int Shape)> birds = [];
        while (birds.Count < count)
        {
            var isPair = count - birds.Count >= 2;
            var shape =
                draft.Place.Kind == "giant" ? GiantBirds[random.Next(GiantBirds.Length)]
                : isPair ? PairedBirds[random.Next(PairedBirds.Length)]
                : MiddleBirds[random.Next(MiddleBirds.Length)];
            if (Find(draft, Game.BirdShapes.CellsOf(shape), isPair, random) is not { } corners)
                break;
            birds.AddRange(corners.Select(corner => (corner, shape)));
        }

        if (birds.Count == 0)
            return false;
        draft.Ask(Objective.Birds);
        Say(draft, "PrincessBlockX", birds, bird => bird.Corner.Row);
        Say(draft, "PrincessBlockY", birds, bird => bird.Corner.Column);
        // Shapes are written as "10" and their number.
        draft.AddElement("PrincessSizeRow", string.Join(',', birds.Select(bird => $"10{bird.Shape}")));
        Say(draft, "PrincessSizeCol", birds, _ => 0);
        // Sweets fill the open panes: those in the middle would be out of reach.
        draft.AddElement("FillPrincess", "True");
        draft.AddElement("DoubleLayer", "False");
        return true;
    }

    public static bool BigWorms(Draft draft, int count, Random random)
    {
        if (Squares(draft, count, random) is not { Count: > 0 } worms)
            return false;
        draft.Order(OrderId.BigWorm, () => worms.Count);
        Say(draft, "ringggWormX", worms, worm => worm.Row);
        Say(draft, "ringggWormY", worms, worm => worm.Column);
        Say(draft, "RingBlockHealth", worms, _ => Game.BigWorms.FewHearts);
        return true;
    }

    public static bool JamSlices(Draft draft, int count, Random random)
    {
        const int jams = 3;
        if (Squares(draft, count, random) is not { Count: > 0 } plates)
            return false;
        draft.Order(OrderId.JamSlice, () => plates.Count * jams);
        Say(draft, "JamSliceBlockX", plates, plate => plate.Row);
        Say(draft, "JamSliceBlockY", plates, plate => plate.Column);
        Say(draft, "JamSliceCount", plates, _ => jams);
        draft.AddElement(
            "JamSliceColor",
            string.Join(';', plates.Select(_ => string.Join(',', draft.Palette.Take(jams))))
        );
        return true;
    }

    private static List<Cell> Squares(Draft draft, int count, Random random)
    {
        List<Cell> found = [];
        while (found.Count < count && Find(draft, TwoByTwo, isPair: count - found.Count >= 2, random) is { } corners)
            found.AddRange(corners);
        return found;
    }

    /// <summary>A part of the field where every match makes a special.</summary>
    public static bool PositiveAreas(Draft draft, int count, Random random)
    {
        if (draft.Place.Workshop is not null)
            return true;
        (int Height, int Width)[] sizes =
            draft.Place.Kind == "shelves" ? [(8, 5), (7, 5), (6, 5)] : [(4, 5), (3, 7), (3, 5)];
        foreach (var (height, width) in sizes)
        {
            if (Find(draft, Block(height, width), isPair: false, random, keepsFree: true) is not [var corner])
                continue;
            draft.SayWorkshop(corner, height, width);
            return true;
        }

        return false;
    }

    /// <summary>Pineapples, and below each a slicer at the foot of its column.</summary>
    public static bool Pineapples(Draft draft, int count, Random random)
    {
        var columns = Columns(draft, Math.Max(2, count), random);
        foreach (var cells in columns)
            (draft.Ids[cells[Math.Max(0, cells.Count - Way)]], draft.Ids[cells[^1]]) = (
                LevelId.Pineapple,
                LevelId.FruitSlicer
            );
        // Swapped aside, a pineapple would fall past its slicer, and hardly ever get up again.
        foreach (var column in columns.SelectMany(cells => new[] { cells[0].Column - 1, cells[0].Column + 1 }))
            if (
                draft.Outline.Cells.Where(cell => cell.Column == column).OrderBy(cell => cell.Row).ToList()
                    is [.., var foot]
                && draft.IsFree(foot)
            )
                draft.Ids[foot] = LevelId.FruitSlicer;
        if (columns.Count > 0)
            draft.Order(OrderId.Pineapple, () => draft.CountOf(LevelId.Pineapple, LevelId.Pineapple));
        return columns.Count > 0;
    }

    /// <summary>
    /// Columns in one piece, with their mirrored ones where these are free too, and never two side by side.
    /// </summary>
    /// <param name="isOpenBelow">Only the head of the column has to be free: what is below opens during the
    /// level.</param>
    internal static List<List<Cell>> Columns(Draft draft, int count, Random random, bool isOpenBelow = false)
    {
        var board = draft.Outline;
        var heads = draft
            .Place.Of(draft.Place.Kind == "shafts" ? Place.Room : Place.Field)
            .ConvertAll(cell => cell.Column)
            .ToHashSet();
        var columns = heads
            .Select(column => board.Cells.Where(cell => cell.Column == column).OrderBy(cell => cell.Row).ToList())
            .Where(cells =>
                cells.Count > 3
                && cells[^1].Row - cells[0].Row == cells.Count - 1
                && (isOpenBelow ? cells[..2] : cells).TrueForAll(draft.IsFree)
            )
            .ToDictionary(cells => cells[0].Column);
        List<int> chosen = [];
        foreach (var column in columns.Keys.OrderBy(_ => random.Next()))
            foreach (var side in new[] { column, board.Columns - 1 - column })
                if (
                    chosen.Count < count
                    && columns.ContainsKey(side)
                    && chosen.TrueForAll(other => Math.Abs(other - side) > 1)
                )
                    chosen.Add(side);
        return [.. chosen.Order().Select(column => columns[column])];
    }

    /// <summary>Sweets that fall through these become special.</summary>
    public static bool Arrows(Draft draft)
    {
        // The neck is the lowest row of its field.
        var field = draft.Place.Of(Place.Field);
        var row = draft.Place.Kind == "neck" ? field.Max(cell => cell.Row) : field.Max(cell => cell.Row) / 2 + 1;
        var cells = field.Where(cell => cell.Row == row && draft.IsFree(cell)).ToList();
        if (draft.Place.Kind != "neck")
            cells = Composer.Spread(cells, 3);
        foreach (var cell in cells)
            draft.Ids[cell] = LevelId.PlusArrow;
        return cells.Count > 0;
    }

    /// <summary>Free places for a shape among the <see cref="Draft.Spots"/>; they are taken from then on.</summary>
    /// <param name="isPair">On both sides of the middle, if there is room.</param>
    /// <returns>The upper left corners; null when there is no room.</returns>
    internal static List<Cell>? Find(
        Draft draft,
        (int Row, int Column)[] shape,
        bool isPair,
        Random random,
        bool keepsFree = false
    )
    {
        Func<Cell, bool> isFree = keepsFree ? draft.IsOpen : draft.IsFree;
        var (width, first) = (shape.Max(cell => cell.Column) + 1, shape[0]);
        var corners = draft
            .Spots.Select(cell => new Cell(cell.Row - first.Row, cell.Column - first.Column))
            .Where(corner => CellsAt(corner, shape).All(cell => draft.Spots.Contains(cell) && isFree(cell)))
            .ToHashSet();
        if (corners.Count == 0)
            return null;
        List<Cell> chosen;
        var pairs = corners
            .Where(corner => Mirrored(corner).Column >= corner.Column + width && corners.Contains(Mirrored(corner)))
            .ToList();
        if (isPair && pairs.Count > 0)
        {
            // As low as they go: sweets come from above.
            var lowest = pairs.FindAll(corner => corner.Row == pairs.Max(other => other.Row));
            var one = lowest[random.Next(lowest.Count)];
            chosen = [one, Mirrored(one)];
        }
        else
        {
            var middle = (draft.Spots.Min(cell => cell.Column) + draft.Spots.Max(cell => cell.Column) + 1) / 2.0;
            chosen = [corners.MinBy(corner => (Math.Abs(corner.Column + width / 2.0 - middle), -corner.Row))];
        }

        if (!keepsFree)
            foreach (var cell in chosen.SelectMany(corner => CellsAt(corner, shape)))
                draft.Take(cell);
        return chosen;

        Cell Mirrored(Cell corner) => corner with { Column = draft.Outline.Columns - width - corner.Column };
    }

    private static IEnumerable<Cell> CellsAt(Cell corner, (int Row, int Column)[] shape) =>
        shape.Select(cell => new Cell(corner.Row + cell.Row, corner.Column + cell.Column));

    internal static (int Row, int Column)[] Block(int rows, int columns) => CellShapes.RectangleShape(rows, columns);

    internal static void Say<T, TValue>(Draft draft, string element, List<T> things, Func<T, TValue> value) =>
        draft.AddElement(element, string.Join(',', things.Select(value)));
}
