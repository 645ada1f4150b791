using Pelloria.Game;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Finds room in one part of a board, such as the field, for things that take more than a cell.</summary>
/// <param name="part">The cells of that part.</param>
internal sealed class RoomFinder(Draft draft, List<Cell> part, Random random)
{
    internal static readonly (int Row, int Column)[] ThreeAcross = CellShapes.RectangleShape(rows: 1, columns: 3),
        ThreeDown = CellShapes.RectangleShape(rows: 3, columns: 1);

    private readonly HashSet<Cell> spots = [.. part];

    /// <summary>For things that leave more to chance than their cells.</summary>
    internal Random Random => random;

    /// <summary>For things that take a whole column.</summary>
    internal ColumnFinder Columns { get; } = new(draft, random);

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
    /// The same for things of three cells in a line, which stand if two are wanted, and lie if only one is.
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
}
