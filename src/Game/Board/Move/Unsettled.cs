namespace Pelloria.Game;

/// <summary>
/// Lists what the board has to do before it rests: cells to clear, columns to fall, cells around which to look for
/// matches. Whoever changes the board adds to these lists, and then lets the board settle with
/// <see cref="Board.LetPiecesFall"/>.
/// </summary>
public sealed class Unsettled : BoardPart
{
    private readonly List<Cell> cellsToClear = [],
        landedCells = [],
        cellsToMatch = [];

    private readonly List<int> fallingColumns = [];

    /// <summary>All columns fall once more before the board rests (<see cref="RequestFullFall"/>).</summary>
    private bool isFullFallRequested = true;

    // ---- Clear ----

    /// <summary>Cells that the next <see cref="Clearing.Run"/> clears, in this order.</summary>
    public IReadOnlyList<Cell> CellsToClear => cellsToClear;

    /// <returns>False if the cell waits already.</returns>
    internal bool AddToClear(Cell cell) => cellsToClear.AddOnce(cell);

    /// <summary>The cell is not cleared after all.</summary>
    internal void CancelClearing(Cell cell) => cellsToClear.Remove(cell);

    /// <summary>Called by <see cref="Clearing.Run"/> at its end.</summary>
    internal void ResetCellsToClear() => cellsToClear.Clear();

    // ---- Fall ----

    /// <summary>Columns whose cells were cleared, and those that gravity is filling.</summary>
    public IReadOnlyList<int> FallingColumns => fallingColumns;

    internal void AddToFall(int column) => fallingColumns.AddOnce(column);

    internal void AddAllToFall()
    {
        for (var column = 0; column < Grid.ColumnCount; column++)
            AddToFall(column);
    }

    /// <summary>Called once gravity has let all columns fall.</summary>
    internal void ResetFallingColumns() => fallingColumns.Clear();

    /// <summary>
    /// Gaps may lie where nobody has noted them: on a new board, and after creatures have moved. All columns fall once
    /// more.
    /// </summary>
    internal void RequestFullFall() => isFullFallRequested = true;

    /// <summary>A written board stays as it is.</summary>
    internal void CancelFullFall() => isFullFallRequested = false;

    /// <summary>Called when the board would rest.</summary>
    internal void AddRequestedFullFall()
    {
        if (isFullFallRequested)
            AddAllToFall();
        isFullFallRequested = false;
    }

    // ---- Match ----

    /// <summary>
    /// Cells on which something has landed since <see cref="ResetLandedCells"/>, in the order of landing. As long as
    /// there are any, the board still settles.
    /// </summary>
    public IReadOnlyList<Cell> LandedCells => landedCells;

    /// <summary>Cells on which something else has changed.</summary>
    public IReadOnlyList<Cell> CellsToMatch => cellsToMatch;

    internal void AddLanded(Cell cell) => landedCells.AddOnce(cell);

    internal void AddToMatch(Cell cell) => cellsToMatch.AddOnce(cell);

    /// <summary>
    /// The cells around which matches are looked for now. What has changed comes after what has landed, and counts as
    /// landed from now on.
    /// </summary>
    internal List<Cell> CollectCellsToMatch()
    {
        foreach (var cell in cellsToMatch)
            AddLanded(cell);
        cellsToMatch.Clear();
        return [.. landedCells];
    }

    /// <summary>Called when a step of the cascade has let nothing fall any more.</summary>
    internal void ResetLandedCells() => landedCells.Clear();
}
