namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Chooses the cells on which the things of a board stand, so that players see an order in them: rows, chessboards,
/// bands.
/// </summary>
internal static class Arrangement
{
    // ---- Things on single cells ----

    /// <param name="room">What a wall encloses, from above.</param>
    /// <param name="count">How many there should be. It may become more or fewer.</param>
    /// <returns>None when there is no room.</returns>
    internal static List<Cell> CellsBehindWall(Draft draft, List<Cell> room, int count)
    {
        const int smallRoom = 6;
        var free = room.FindAll(draft.IsFree);
        // A small room is filled; in others things stand in the lowest row.
        if (free.Count <= smallRoom || draft.Place.Kind == PlaceKind.Shelves)
            return free;
        var rows = RowsFromBelow(free);
        var chosen = Spread(rows[0], count);
        // A second row stands above the gaps of the first one, where nothing below it is empty yet: it would fall
        // before the first move.
        var hasSweetsBelow = rows[0].TrueForAll(cell => draft.Place.MarkOf(cell) == Place.Core);
        var areFarTooFew = chosen.Count < count * 2 / 3;
        if (rows.Count > 2 && hasSweetsBelow && areFarTooFew)
            chosen.AddRange(Spread(rows[2], count - chosen.Count));
        return chosen;
    }

    /// <inheritdoc cref="CellsBehindWall"/>
    internal static List<Cell> CellsInField(Draft draft, List<Cell> field, int count)
    {
        var rows = RowsFromBelow(field.FindAll(draft.IsFree));
        if (rows.Count == 0)
            return [];
        // One of the long rows, but neither the first nor the last.
        var longest = rows.Max(cells => cells.Count);
        var inner = rows.Count > 2 ? rows[1..^1] : rows;
        var good = inner.FindAll(cells => cells.Count >= longest - 1);
        var row = good.Count > 0 ? good[draft.Number % good.Count] : rows[0];
        return Spread(row, count);
    }

    /// <summary>
    /// Many buds stand like on a chessboard, so that three of them soon meet. Only whole rows: a stray one looks
    /// forgotten.
    /// </summary>
    internal static List<Cell> CellsForBuds(Draft draft, List<Cell> field, int count)
    {
        const int least = 12;
        List<Cell> chosen = [];
        foreach (var row in RowsFromBelow(field.FindAll(draft.IsFree)))
            if (row[0].Row > 0 && chosen.Count < Math.Max(count, least))
                chosen.AddRange(row.Where(cell => draft.Outline.ChessColour(cell, colours: 2) == 0));
        return chosen;
    }

    private static List<List<Cell>> RowsFromBelow(List<Cell> cells) =>
        [.. cells.GroupBy(cell => cell.Row).OrderByDescending(row => row.Key).Select(row => row.ToList())];

    /// <summary>Chooses every second, third or fourth cell of a row, the same from both ends.</summary>
    /// <param name="count">The choice comes as near to this as possible.</param>
    internal static List<Cell> Spread(List<Cell> row, int count)
    {
        List<Cell> best = [];
        for (var step = 2; step <= 4; step++)
            for (var first = 0; first < step; first++)
            {
                var found = row.Where((_, i) => FromNearerEnd(i) % step == first).ToList();
                // Two in the middle of an even row would touch.
                var doTwoTouch = found.Zip(found.Skip(1)).Any(pair => pair.Second.Column - pair.First.Column == 1);
                var isBetter = best.Count == 0 || Math.Abs(found.Count - count) < Math.Abs(best.Count - count);
                if (found.Count > 0 && !doTwoTouch && isBetter)
                    best = found;
            }

        return best.Count > 0 ? best : row[..Math.Min(1, row.Count)];

        int FromNearerEnd(int i) => Math.Min(i, row.Count - 1 - i);
    }

    // ---- Layers ----

    /// <summary>The lowest rows of a room with so many cells; all of it if it is not much larger.</summary>
    internal static List<Cell> FootOf(List<Cell> room, int count)
    {
        if (room.Count <= count * 3 / 2)
            return room;
        var firstRow = room[^count].Row;
        return room[^room.Count(cell => cell.Row >= firstRow)..];
    }

    /// <summary>A block, band or wedge of the field that can be told from the rest at a glance.</summary>
    internal static List<Cell> PartOf(List<Cell> field, int count, Random random)
    {
        if (field.Count == 0)
            return [];
        var (top, bottom) = (field[0].Row, field[^1].Row);
        var (left, right) = (field.Min(cell => cell.Column), field.Max(cell => cell.Column));
        // The part begins with the cells for which this is least, and grows in steps.
        Func<Cell, double>[] orders =
        [
            // Upright bands: one in the middle, or one at each side.
            Aside,
            cell => -Aside(cell),
            // A band at the top, or at the foot.
            cell => cell.Row,
            cell => -cell.Row,
            // A wedge that hangs from the top, or stands on the foot.
            cell => Aside(cell) + cell.Row,
            cell => Aside(cell) - cell.Row + bottom,
            // A block in the middle.
            cell => Math.Max(Aside(cell), Math.Abs(cell.Row - (top + bottom) / 2.0)),
        ];
        var order = orders[random.Next(orders.Length)];
        List<Cell> part = [];
        foreach (var step in field.GroupBy(order).OrderBy(step => step.Key))
        {
            // Whole steps only: half a band looks like a mistake.
            var isRoomForHalf = part.Count + step.Count() / 2 <= count;
            if (part.Count == 0 || isRoomForHalf)
                part.AddRange(step);
        }

        return part;

        double Aside(Cell cell) => Math.Abs(cell.Column - (left + right) / 2.0);
    }
}
