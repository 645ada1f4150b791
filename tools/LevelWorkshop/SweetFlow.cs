namespace Pelloria.Tools.LevelWorkshop;

/// <summary>
/// Finds where sweets arrive on a <see cref="Place"/> once all its walls are down. They enter at the top of every
/// column, fall through gaps and teleports, and slide to the side where a closed gap is above.
/// </summary>
internal sealed class SweetFlow(Place place)
{
    private readonly HashSet<Cell> reached = [];

    /// <summary>For the exit of each teleport its entry.</summary>
    private readonly Dictionary<Cell, Cell> entries = place.Teleports.ToDictionary(pair => pair.Out, pair => pair.In);

    internal HashSet<Cell> FindReachedCells()
    {
        var topDown = place.Outline.Cells.OrderBy(cell => cell.Row).ToList();
        int before;
        do
        {
            before = reached.Count;
            foreach (var cell in topDown)
                if (IsReached(cell))
                    reached.Add(cell);
        }
        // A teleport may lead up: then its exit is known only in the next round.
        while (reached.Count > before);

        return reached;
    }

    private bool IsReached(Cell cell)
    {
        if (place.MarkOf(cell) == Place.Supply)
            return true;
        if (entries.TryGetValue(cell, out var entry) && reached.Contains(entry))
            return true;

        var above = cell with { Row = cell.Row - 1 };
        while (above.Row >= 0 && place.MarkOf(above) == Place.Gap)
            above = above with { Row = above.Row - 1 };
        if (above.Row < 0 || reached.Contains(above))
            return true;
        var mayComeFromSide = place.MarkOf(above) == Place.Closed;
        return mayComeFromSide && (IsReachedAbove(cell.Column - 1) || IsReachedAbove(cell.Column + 1));

        bool IsReachedAbove(int column) => reached.Contains(new Cell(cell.Row - 1, column));
    }
}
