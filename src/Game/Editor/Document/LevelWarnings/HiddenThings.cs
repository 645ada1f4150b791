namespace Pelloria.Game;

/// <summary>
/// Finds things that the game could not show, such as a lock that a designer has painted under a cone. The game makes
/// most things out of the sweet of their cell, and there is none. The lock would be missing, but an order for all locks
/// would still count it.
/// </summary>
internal sealed class HiddenThings(EditorLevel level, SavedBoard board)
{
    /// <summary>Objects under the board. Each cell above them begins with a sweet, whatever was painted there.</summary>
    private static readonly LargeObjectKind[] KindsUnderSweets =
    [
        LargeObjectKinds.HiddenObjects,
        LargeObjectKinds.BossRockets,
        LargeObjectKinds.Worms,
    ];

    private readonly List<(int Row, int Column)> coveredCells = CoveredCells.Find(level, board),
        cellsWithSweets = CoveredCells.CellsOf(KindsUnderSweets, level, board);

    /// <summary>Takes these things off the saved board.</summary>
    /// <returns>What was taken off, and why: "Locks, Blue at 0,4 is covered".</returns>
    internal List<string> RemoveAll()
    {
        List<string> removed = [];
        foreach (var (row, column) in CellShapes.RectangleShape(board.Rows, board.Columns))
        {
            var id = board.ThingAt(row, column);
            // A thing with a function Make is made out of the cell's sweet.
            var isMadeOfSweet = ThingForm.FindById(id)?.Make is not null;
            if (!isMadeOfSweet || FaultOf((row, column)) is not { } fault)
                continue;
            removed.Add($"{ThingNames.Of(id)} at {row},{column} {fault}");
            board.RemoveThing(row, column);
        }

        return removed;
    }

    /// <returns>Why nothing can be made on the cell; null for a cell with a sweet.</returns>
    private string? FaultOf((int Row, int Column) cell)
    {
        if (coveredCells.Contains(cell))
            return "is covered";
        var hasSweet = cellsWithSweets.Contains(cell) || StartSweets.StartsWithSweet(board.CodeAt(cell.Row, cell.Column));
        return hasSweet ? null : "has no sweet";
    }
}
