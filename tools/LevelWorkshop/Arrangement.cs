namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Chooses the cells on which the things of a board stand, so that players see an order in them: rows, chessboards,
/// bands.
/// </summary>
internal static class Arrangement
{
    // ---- Things on single cells ----

    /// <param name="room">The cells that a wall encloses.</param>
    /// <param name="count">How many cells to choose. It may become more or fewer.</param>
    /// <returns>No cells when there is no room.</returns>
    internal static List<Cell> CellsBehindWall(Draft draft, List<Cell> room, int count)
    {
        const int smallRoom = 6;
        var free = room.FindAll(draft.IsFree);
        // A small room is filled; in others things stand in the lowest row, and in a core some may stand two rows
        // higher.
        if (free.Count <= smallRoom || draft.Place.Kind == PlaceKind.Shelves)
            return free;
        var rows = RowsFromBelow(free);
        var chosen = Spread(rows[0], count);
        var areFarTooFew = chosen.Count < count * 2 / 3;
        if (areFarTooFew && rows.Count > 2 && HasSweetsFromStart(draft.Place, rows[0]))
            chosen.AddRange(Spread(rows[2], count - chosen.Count));
        return chosen;
    }

    /// <summary>
    /// A core is full of sweets from the start. Other rooms are empty: things higher up would fall before the first
    /// move.
    /// </summary>
    private static bool HasSweetsFromStart(Place place, List<Cell> row) =>
        row.TrueForAll(cell => place.MarkOf(cell) == Place.Core);

    /// <inheritdoc cref="CellsBehindWall"/>
    /// <param name="field">The cells among which the player begins.</param>
    internal static List<Cell> CellsInField(Draft draft, List<Cell> field, int count)
    {
        var rows = RowsFromBelow(field.FindAll(draft.IsFree));
        if (rows.Count == 0)
            return [];
        var longest = rows.Max(row => row.Count);
        var rowsBetweenOthers = rows.Count > 2 ? rows[1..^1] : rows;
        var longRows = rowsBetweenOthers.FindAll(row => row.Count >= longest - 1);
        var chosen = longRows.Count > 0 ? longRows[draft.Number % longRows.Count] : rows[0];
        return Spread(chosen, count);
    }

    /// <summary>
    /// Chooses the black cells of a chessboard for buds, so that three of them soon meet. Rows are filled to their end:
    /// a stray bud would look forgotten.
    /// </summary>
    internal static List<Cell> CellsForBuds(Draft draft, List<Cell> field, int count)
    {
        const int least = 12;
        List<Cell> chosen = [];
        foreach (var row in RowsFromBelow(field.FindAll(draft.IsFree)))
        {
            var isTopOfBoard = row[0].Row == 0;
            if (isTopOfBoard || chosen.Count >= Math.Max(count, least))
                break;
            chosen.AddRange(row.Where(cell => draft.Outline.ChessColour(cell, colours: 2) == 0));
        }

        return chosen;
    }

    private static List<List<Cell>> RowsFromBelow(List<Cell> cells) =>
        [.. cells.GroupBy(cell => cell.Row).OrderByDescending(row => row.Key).Select(row => row.ToList())];

    /// <summary>Chooses every second, third or fourth cell of a row, so that its left half mirrors the right.</summary>
    /// <param name="count">How many cells to choose. It comes as near to this as it can.</param>
    internal static List<Cell> Spread(List<Cell> row, int count)
    {
        List<Cell> best = [];
        for (var step = 2; step <= 4; step++)
            for (var first = 0; first < step; first++)
            {
                var found = row.Where((_, i) => FromNearerEnd(i) % step == first).ToList();
                // In the middle of an even row, a cell may be chosen together with its mirror image beside it.
                var doTwoTouch = found.Zip(found.Skip(1)).Any(pair => pair.Second.Column - pair.First.Column == 1);
                var isNearer = best.Count == 0 || Math.Abs(found.Count - count) < Math.Abs(best.Count - count);
                if (found.Count > 0 && !doTwoTouch && isNearer)
                    best = found;
            }

        return best.Count > 0 ? best : row[..Math.Min(1, row.Count)];

        int FromNearerEnd(int i) => Math.Min(i, row.Count - 1 - i);
    }

    // ---- Layers ----

    /// <summary>
    /// Chooses the lowest rows of a room, until they have enough cells. A room that is not much larger is chosen whole.
    /// </summary>
    /// <param name="room">In the order of <see cref="Place.CellsOf"/>.</param>
    internal static List<Cell> FootOf(List<Cell> room, int count)
    {
        if (room.Count <= count * 3 / 2)
            return room;
        var firstRow = room[^count].Row;
        return room[^room.Count(cell => cell.Row >= firstRow)..];
    }

    /// <summary>Chooses a block, band or wedge of the field, which can be told from the rest at a glance.</summary>
    internal static List<Cell> PartOf(List<Cell> field, int count, Random random)
    {
        if (field.Count == 0)
            return [];
        var (top, bottom) = (field[0].Row, field[^1].Row);
        var (left, right) = (field.Min(cell => cell.Column), field.Max(cell => cell.Column));
        // Each shape is a distance from where the part begins. Cells with the same distance are a step, and the part
        // takes the nearest steps first.
        Func<Cell, double>[] shapes =
        [
            // Upright bands: one in the middle, or one at each side.
            ColumnsFromMiddle,
            cell => -ColumnsFromMiddle(cell),
            // A band at the top, or at the foot.
            cell => cell.Row,
            cell => -cell.Row,
            // A wedge that hangs from the top, or stands on the foot.
            cell => ColumnsFromMiddle(cell) + cell.Row,
            cell => ColumnsFromMiddle(cell) - cell.Row + bottom,
            // A block in the middle.
            cell => Math.Max(ColumnsFromMiddle(cell), Math.Abs(cell.Row - (top + bottom) / 2.0)),
        ];
        var distance = shapes[random.Next(shapes.Length)];
        List<Cell> part = [];
        foreach (var step in field.GroupBy(distance).OrderBy(step => step.Key))
        {
            // It is taken whole or not at all: half a band would look like a mistake.
            var isRoomForHalf = part.Count + step.Count() / 2 <= count;
            if (part.Count > 0 && !isRoomForHalf)
                break;
            part.AddRange(step);
        }

        return part;

        double ColumnsFromMiddle(Cell cell) => Math.Abs(cell.Column - (left + right) / 2.0);
    }
}
