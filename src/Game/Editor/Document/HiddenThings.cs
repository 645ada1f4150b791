namespace Pelloria.Game;

/// <summary>
/// Things on cells that have no sweet of which the game could make them. They would be missing on the board, and still
/// be asked for.
/// </summary>
internal sealed class HiddenThings(EditorLevel level, SavedBoard board)
{
    /// <summary>Pictures under the board: all cells above them are plain ones.</summary>
    private static readonly LargeObjectKind[] KindsUnderPlainCells =
    [
        LargeObjectKinds.HiddenObjects,
        LargeObjectKinds.BossRockets,
    ];

    private readonly List<(int Row, int Column)> covered = CoveredCells.Find(level, board),
        plain = CoveredCells.CellsOf(KindsUnderPlainCells, level, board);

    /// <summary>Takes them off the saved board.</summary>
    /// <returns>What was taken off, and why: "Locks, Blue at 0,4 is covered".</returns>
    internal List<string> TakeOut()
    {
        List<string> takenOut = [];
        foreach (var (row, column) in CellShapes.RectangleShape(board.Rows, board.Columns))
        {
            var id = board.ThingAt(row, column);
            var isMadeOfSweet = ThingForm.Of(id)?.Make is not null;
            if (!isMadeOfSweet || FaultOf((row, column)) is not { } fault)
                continue;
            takenOut.Add($"{ThingWords.Of(id)} at {row},{column} {fault}");
            board.TakeOut(row, column);
        }

        return takenOut;
    }

    /// <returns>null for a cell with a sweet.</returns>
    private string? FaultOf((int Row, int Column) cell)
    {
        if (covered.Contains(cell))
            return "is covered";
        var hasSweet = plain.Contains(cell) || CellLook.HasSweet(board.CodeAt(cell.Row, cell.Column));
        return hasSweet ? null : "has no sweet";
    }
}
