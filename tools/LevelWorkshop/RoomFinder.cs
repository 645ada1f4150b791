using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Finds room on a board for things that take more than a cell: in one part of it, such as the field, or in whole
/// columns.
/// </summary>
/// <param name="part">The cells of that part.</param>
internal sealed class RoomFinder(Draft draft, List<Cell> part, Random random)
{
    internal static readonly (int Row, int Column)[] ThreeAcross = CellShapes.RectangleShape(rows: 1, columns: 3),
        ThreeDown = CellShapes.RectangleShape(rows: 3, columns: 1);

    private readonly HashSet<Cell> spots = [.. part];

    /// <summary>For things that leave more to chance than their cells.</summary>
    internal Random Random => random;

    // ---- In the part ----

    /// <summary>Takes room for as many things of a shape as there should be; fewer if there is not enough.</summary>
    /// <param name="shape">The cells of one, from its upper left corner.</param>
    /// <returns>Their corners.</returns>
    internal List<Cell> TakeFor(int count, (int Row, int Column)[] shape)
    {
        List<Cell> corners = [];
        while (corners.Count < count)
        {
            var isPair = count - corners.Count >= 2;
            if (TakeNext(shape, isPair) is not { } next)
                break;
            corners.AddRange(next);
        }

        return corners;
    }

    /// <summary>
    /// The same for things of three cells in a line, which stand if there is a pair of them, and lie if there is one.
    /// </summary>
    internal List<(Cell Corner, bool IsStanding)> TakeForLines(int count)
    {
        List<(Cell, bool)> lines = [];
        while (lines.Count < count)
        {
            var isPair = count - lines.Count >= 2;
            var shape = isPair ? ThreeDown : ThreeAcross;
            if (TakeNext(shape, isPair) is not { } corners)
                break;
            lines.AddRange(corners.Select(corner => (corner, isPair)));
        }

        return lines;
    }

    /// <summary>Takes room for one thing, or for two on both sides of the middle.</summary>
    /// <param name="isPair">Two are wanted. Without room for both it is one.</param>
    /// <returns>Their corners; null when there is no room.</returns>
    internal List<Cell>? TakeNext((int Row, int Column)[] shape, bool isPair)
    {
        var corners = FindCorners(shape, draft.IsFree);
        if (corners.Count == 0)
            return null;
        var width = WidthOf(shape);
        var pair = isPair ? ChoosePair(corners, width) : null;
        var chosen = pair ?? [MostCentral(corners, width)];
        foreach (var cell in chosen.SelectMany(corner => CellsAt(corner, shape)))
            draft.Take(cell);
        return chosen;
    }

    /// <summary>Finds cells that nothing covers. They are not taken: sweets and things may stand there.</summary>
    /// <returns>Their corner; null when there is no room.</returns>
    internal Cell? FindOpenArea((int Row, int Column)[] shape)
    {
        var corners = FindCorners(shape, draft.IsOpen);
        return corners.Count == 0 ? null : MostCentral(corners, WidthOf(shape));
    }

    private HashSet<Cell> FindCorners((int Row, int Column)[] shape, Func<Cell, bool> isFree)
    {
        // A shape need not have a cell in its corner. So its first cell is laid on each spot.
        var (firstRow, firstColumn) = shape[0];
        return spots
            .Select(spot => new Cell(spot.Row - firstRow, spot.Column - firstColumn))
            .Where(corner => CellsAt(corner, shape).All(cell => spots.Contains(cell) && isFree(cell)))
            .ToHashSet();
    }

    /// <summary>Two corners that mirror each other, as low as possible: sweets come from above.</summary>
    private List<Cell>? ChoosePair(HashSet<Cell> corners, int width)
    {
        // Those on the left whose partner on the right doesn't overlap with them.
        var lefts = corners
            .Where(corner => Mirrored(corner).Column >= corner.Column + width && corners.Contains(Mirrored(corner)))
            .ToList();
        if (lefts.Count == 0)
            return null;
        var lowestRow = lefts.Max(corner => corner.Row);
        var lowest = lefts.FindAll(corner => corner.Row == lowestRow);
        var left = lowest[random.Next(lowest.Count)];
        return [left, Mirrored(left)];

        Cell Mirrored(Cell corner) => corner with { Column = draft.Outline.Columns - width - corner.Column };
    }

    private Cell MostCentral(HashSet<Cell> corners, int width)
    {
        var middle = (spots.Min(cell => cell.Column) + spots.Max(cell => cell.Column) + 1) / 2.0;
        return corners.MinBy(corner => (Math.Abs(corner.Column + width / 2.0 - middle), -corner.Row));
    }

    private static int WidthOf((int Row, int Column)[] shape) => shape.Max(cell => cell.Column) + 1;

    private static IEnumerable<Cell> CellsAt(Cell corner, (int Row, int Column)[] shape) =>
        shape.Select(cell => new Cell(corner.Row + cell.Row, corner.Column + cell.Column));

    // ---- Whole columns ----

    /// <summary>
    /// Finds columns without gaps for things that come down, mirrored ones together where both are free, and never two
    /// side by side.
    /// </summary>
    /// <param name="onlyHeadFree">
    /// The two uppermost cells have to be free: what is below opens during the level. Otherwise all cells have to be.
    /// </param>
    /// <returns>The cells of each column, from above, and the columns from the left.</returns>
    internal List<List<Cell>> FindColumns(int count, bool onlyHeadFree = false)
    {
        const int leastCells = 4;
        var mark = draft.Place.Kind == PlaceKind.Shafts ? Place.Room : Place.Field;
        var free = draft
            .Place.CellsOf(mark)
            .Select(cell => cell.Column)
            .ToHashSet()
            .Select(CellsOfColumn)
            .Where(cells => cells.Count >= leastCells && HasNoGap(cells))
            .Where(cells => (onlyHeadFree ? cells[..2] : cells).TrueForAll(draft.IsFree))
            .ToDictionary(cells => cells[0].Column);

        List<int> chosen = [];
        foreach (var column in free.Keys.OrderBy(_ => random.Next()))
            foreach (var side in new[] { column, draft.Outline.Columns - 1 - column })
            {
                var touchesOther = chosen.Exists(other => Math.Abs(other - side) <= 1);
                if (chosen.Count < count && free.ContainsKey(side) && !touchesOther)
                    chosen.Add(side);
            }

        return [.. chosen.Order().Select(column => free[column])];

        static bool HasNoGap(List<Cell> cells) => cells[^1].Row - cells[0].Row == cells.Count - 1;
    }

    internal List<Cell> CellsOfColumn(int column) =>
        [.. draft.Outline.Cells.Where(cell => cell.Column == column).OrderBy(cell => cell.Row)];
}
