using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>What finds its own places on a board: objects of several cells, sticks, teleports, areas.</summary>
internal static class Features
{
    private static readonly (int Row, int Column)[] TwoByTwo = Block(2, 2);

    /// <summary>Shapes of birds: a square for pairs, the others stand in the middle. Wide boards with a middle column take these.</summary>
    private static readonly int[] PairedBirds = [1, 7, 6], MiddleBirds = [2, 3, 4, 6, 12];

    private const int LessonBird = 4;

    /// <summary>Cells from a slicer up to its pineapple.</summary>
    private const int Way = 5;

    public static bool Birds(Draft draft, int count, Random random)
    {
        List<(Cell Corner, int Shape)> birds = [];
        while (birds.Count < count)
        {
            var isPair = count - birds.Count >= 2 && draft.LessonPlace is null;
            var shape = draft.LessonPlace is not null ? LessonBird : isPair ? PairedBirds[random.Next(PairedBirds.Length)] : MiddleBirds[random.Next(MiddleBirds.Length)];
            if (Find(draft, GameProcess.BirdShape(shape), isPair, random) is not { } corners) break;
            birds.AddRange(corners.Select(corner => (corner, shape)));
        }

        if (birds.Count == 0) return false;
        draft.Ask(Objective.Princess);
        Say(draft, "PrincessBlockX", birds, bird => bird.Corner.Row);
        Say(draft, "PrincessBlockY", birds, bird => bird.Corner.Column);
        // Shapes are written as "10" and their number.
        draft.Say("PrincessSizeRow", string.Join(',', birds.Select(bird => $"10{bird.Shape}")));
        Say(draft, "PrincessSizeCol", birds, _ => 0);
        draft.Say("FillPrincess", "False");
        draft.Say("DoubleLayer", "False");
        return true;
    }

    public static bool BigWorms(Draft draft, int count, Random random)
    {
        if (Squares(draft, count, random) is not { Count: > 0 } worms) return false;
        draft.Order(OrderId.BigWorm, () => worms.Count);
        Say(draft, "ringggWormX", worms, worm => worm.Row);
        Say(draft, "ringggWormY", worms, worm => worm.Column);
        Say(draft, "RingBlockHealth", worms, _ => GamePlay.FewHearts);
        return true;
    }

    public static bool JamSlices(Draft draft, int count, Random random)
    {
        const int jams = 3;
        if (Squares(draft, count, random) is not { Count: > 0 } plates) return false;
        draft.Order(OrderId.JamSlice, () => plates.Count * jams);
        Say(draft, "JamSliceBlockX", plates, plate => plate.Row);
        Say(draft, "JamSliceBlockY", plates, plate => plate.Column);
        Say(draft, "JamSliceCount", plates, _ => jams);
        draft.Say("JamSliceColor", string.Join(';', plates.Select(_ => string.Join(',', draft.Palette.Take(jams)))));
        return true;
    }

    private static List<Cell> Squares(Draft draft, int count, Random random)
    {
        List<Cell> found = [];
        while (found.Count < count && Find(draft, TwoByTwo, isPair: draft.LessonPlace is null && (count - found.Count >= 2 || draft.Outline.Columns % 2 == 1), random) is { } corners)
            found.AddRange(corners);
        return found;
    }

    public static bool PositiveAreas(Draft draft, int count, Random random)
    {
        // Three wide in the middle of an odd number of columns, four of an even one.
        var (width, height) = (draft.Outline.Columns % 2 == 0 ? 4 : draft.LessonPlace is not null || random.Next(2) == 0 ? 5 : 3, 2 + random.Next(2));
        if (Find(draft, Block(height, width), isPair: false, random, keepsFree: true) is not [var corner]) return false;
        draft.Say("posAreaX", corner.Row);
        draft.Say("posAreaY", corner.Column);
        draft.Say("posAreaWidth", width);
        draft.Say("posAreaHeight", height);
        return true;
    }

    /// <summary>Pineapples, and below each a slicer at the foot of its column.</summary>
    public static bool Pineapples(Draft draft, int count, Random random)
    {
        var board = draft.Outline;
        var first = random.Next(2);
        var columns = Enumerable.Range(0, (board.Columns + 1) / 2).Where(column => column % 2 == first)
            .Select(column => board.Cells.Where(cell => cell.Column == column).OrderBy(cell => cell.Row).ToList())
            .Where(cells => cells.Count > 4 && cells[^1].Row - cells[0].Row == cells.Count - 1 && cells.TrueForAll(draft.IsFree)).ToList();
        var placed = 0;
        foreach (var cells in columns.OrderBy(_ => random.Next()))
        {
            if (placed >= count) break;
            foreach (var side in new[] { cells, cells.ConvertAll(board.Mirrored) }.DistinctBy(side => side[0].Column))
            {
                (draft.Ids[side[Math.Max(1, side.Count - Way)]], draft.Ids[side[^1]]) = (LevelId.Pineapple, LevelId.FruitSlicer);
                placed++;
            }
        }

        if (placed > 0) draft.Order(OrderId.Pineapple, () => draft.CountOf(LevelId.Pineapple, LevelId.Pineapple));
        return placed > 0;
    }

    /// <summary>Sweets that fall through these become special.</summary>
    public static bool Arrows(Draft draft)
    {
        var board = draft.Outline;
        var row = board.Rows / 2;
        var cells = board.Cells.Where(cell => cell.Row == row && Math.Abs(2 * cell.Column - board.Columns + 1) / 2 % 2 == 0 && draft.IsFree(cell)).ToList();
        foreach (var cell in cells) draft.Ids[cell] = LevelId.PlusArrow;
        return cells.Count > 1;
    }

    /// <summary>Walls that no swap crosses, in the middle row or beside the middle columns.</summary>
    public static bool Sticks(Draft draft, int count, Random random)
    {
        var board = draft.Outline;
        var (isLying, row, column) = (random.Next(2) == 0, board.Rows / 2, board.Columns / 2 - 2 + random.Next(2));
        var found = 0;
        foreach (var cell in board.Cells.OrderBy(cell => cell.Row).ThenBy(cell => cell.Column))
        {
            var other = isLying ? cell with { Row = cell.Row + 1 } : cell with { Column = cell.Column + 1 };
            // Nothing falls through a lying stick: every cell below needs a gap above it or beside that.
            var isWall = isLying ? cell.Row == row && ((board.Columns - 1) / 2 - Math.Min(cell.Column, board.Mirrored(cell).Column)) % 3 != 0
                : (cell.Column == column || board.Mirrored(other).Column == column) && cell.Row % 3 != 2;
            if (!isWall || !board.Cells.Contains(other)) continue;
            draft.Say("Stick", $"<Block1Row>{cell.Row}</Block1Row><Block1Col>{cell.Column}</Block1Col><Block2Row>{other.Row}</Block2Row>"
                + $"<Block2Col>{other.Column}</Block2Col><IsBreakable>False</IsBreakable><Count>1</Count>");
            found++;
        }

        return found > 0;
    }

    /// <summary>A gap across the board: what falls into it comes out below.</summary>
    public static bool Teleports(Draft draft)
    {
        var board = draft.Outline;
        var row = board.Rows / 2;
        var columns = Enumerable.Range(0, board.Columns).Where(column => board.Cells.Contains(new Cell(row, column))).ToList();
        if (!columns.TrueForAll(column => draft.IsFree(new Cell(row, column)) && board.Cells.Contains(new Cell(row - 1, column))
            && board.Cells.Contains(new Cell(row + 1, column)))) return false;
        foreach (var column in columns) draft.Codes[new Cell(row, column)] = CellCode.Hole;
        draft.Say("teleportBlocks", string.Concat(columns.Select(column => $"{row - 1}_{column};{row + 1}_{column};")));
        return true;
    }

    /// <summary>Free places for a shape, in the middle or on both sides of it; they are taken from then on.</summary>
    /// <returns>The upper left corners; null when there is no room.</returns>
    internal static List<Cell>? Find(Draft draft, (int Row, int Column)[] shape, bool isPair, Random random, bool keepsFree = false)
    {
        Func<Cell, bool> isFree = keepsFree ? draft.IsOpen : draft.IsFree;
        var board = draft.Outline;
        var width = shape.Max(cell => cell.Column) + 1;
        List<List<Cell>> places = [];
        for (var row = 1; row < board.Rows; row++)
        {
            for (var column = 0; 2 * column + width <= board.Columns; column++)
            {
                var corner = new Cell(row, column);
                var mirrored = new Cell(row, board.Columns - width - column);
                if (isPair ? mirrored.Column < column + width : mirrored != corner) continue;
                List<Cell> corners = isPair ? [corner, mirrored] : [corner];
                if (corners.SelectMany(one => CellsAt(one, shape)).All(isFree)) places.Add(corners);
            }
        }

        if (draft.LessonPlace is { } wanted) places.RemoveAll(corners => corners[0] != wanted);
        draft.LessonPlace = null;
        if (places.Count == 0) return null;
        var chosen = places[random.Next(places.Count)];
        if (!keepsFree)
            foreach (var cell in chosen.SelectMany(corner => CellsAt(corner, shape))) draft.Take(cell);
        return chosen;
    }

    private static IEnumerable<Cell> CellsAt(Cell corner, (int Row, int Column)[] shape) =>
        shape.Select(cell => new Cell(corner.Row + cell.Row, corner.Column + cell.Column));

    internal static (int Row, int Column)[] Block(int rows, int columns) => GameProcess.Block(rows, columns);

    internal static void Say<T, TValue>(Draft draft, string element, List<T> things, Func<T, TValue> value) => draft.Say(element, string.Join(',', things.Select(value)));
}
