namespace Pelloria.Tools.LevelWorkshop;

/// <summary>Finds whole columns of a board for things that come down through them.</summary>
internal sealed class ColumnFinder(Draft draft, Random random)
{
    private const int LeastCells = 4;

    /// <summary>
    /// Chooses columns by chance, and with each the one that mirrors it, if that is free. No two lie side by side.
    /// </summary>
    /// <param name="onlyHeadFree">
    /// The two uppermost cells have to be free: what is below opens during the level. Otherwise all cells have to be.
    /// </param>
    /// <returns>The columns from the left, each with its cells from above; fewer if too few are free.</returns>
    internal List<List<Cell>> Find(int count, bool onlyHeadFree = false)
    {
        var free = FreeColumns(onlyHeadFree);
        var candidates = free.Keys.OrderBy(_ => random.Next()).SelectMany(WithMirrored).Distinct();
        List<int> chosen = [];
        foreach (var column in candidates.Where(free.ContainsKey))
        {
            if (chosen.Count == count)
                break;
            var hasNeighbour = chosen.Exists(other => Math.Abs(other - column) == 1);
            if (!hasNeighbour)
                chosen.Add(column);
        }

        return [.. chosen.Order().Select(column => free[column])];
    }

    private int[] WithMirrored(int column) => [column, draft.Outline.Columns - 1 - column];

    /// <returns>Columns without a gap, with their cells from above.</returns>
    private Dictionary<int, List<Cell>> FreeColumns(bool onlyHeadFree)
    {
        var mark = draft.Place.Kind == PlaceKind.Shafts ? Place.Room : Place.Field;
        return draft
            .Place.CellsOf(mark)
            .Select(cell => cell.Column)
            .Distinct()
            .Select(CellsOf)
            .Where(cells => cells.Count >= LeastCells && HasNoGap(cells))
            .Where(cells => (onlyHeadFree ? cells[..2] : cells).TrueForAll(draft.IsFree))
            .ToDictionary(cells => cells[0].Column);

        static bool HasNoGap(List<Cell> cells) => cells[^1].Row - cells[0].Row == cells.Count - 1;
    }

    /// <returns>From above.</returns>
    internal List<Cell> CellsOf(int column) =>
        [.. draft.Outline.Cells.Where(cell => cell.Column == column).OrderBy(cell => cell.Row)];
}
