using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Conveyors are rows and columns that move by one cell after every so many moves. A sweet leaves at one end, and a new
/// one comes in at the other. Each such row or column is a <see cref="Lane"/>, and moving it by one cell is a run.
/// <see cref="ConveyorLamps"/> show the player when that will be. Some levels have <see cref="TimedConveyors"/>
/// instead.
/// </summary>
public sealed class Conveyors : BoardThing
{
    private ConveyorAir ConveyorAir => field ??= Create<ConveyorAir>();

    /// <summary>What lets the lanes of a level run, as levels write it.</summary>
    internal const int ByMoves = 0,
        BySeconds = 1;

    private const int WithoutConveyors = -1;

    private int movingMode = WithoutConveyors;

    /// <summary>Rows first, then columns, each in the order of the level.</summary>
    private List<Lane> lanes = [];

    /// <summary>Levels write "Swipe" for rows and columns that move by themselves.</summary>
    internal void Read(LevelDocument level)
    {
        if (level.FindElement("SwipeRow") is { } rows)
            lanes.AddRange(ReadLanes(rows, isRow: true, "RowId", Grid.RowCount));
        if (level.FindElement("SwipeCol") is { } columns)
            lanes.AddRange(ReadLanes(columns, isRow: false, "ColId", Grid.ColumnCount));
        movingMode = level.GetInt("SwipeMode", movingMode);
    }

    /// <param name="count">How many rows or columns the board has.</param>
    private static IEnumerable<Lane> ReadLanes(LevelDocument element, bool isRow, string idName, int count)
    {
        var (ids, directions, intervals) = (
            element.GetInts(idName),
            element.GetInts("Direction"),
            element.GetInts("Interval")
        );
        if (ids.Exists(id => id < 0 || id >= count))
            throw new LevelException(idName, "names a line outside the board");
        if (directions.Count < ids.Count || intervals.Count < ids.Count)
            throw new LevelException(idName, "needs a direction and an interval for each line");
        // Levels may write an interval of -1 instead of 1.
        return ids.Select((id, i) => new Lane(isRow, id, RunsForward: directions[i] != 0, Math.Abs(intervals[i])));
    }

    public List<Lane> Rows => lanes.FindAll(lane => lane.IsRow);

    internal List<Lane> Columns => lanes.FindAll(lane => !lane.IsRow);

    internal bool IsInLevel => lanes.Count > 0;

    internal bool RunByMoves => movingMode == ByMoves;

    internal bool RunBySeconds => movingMode == BySeconds;

    internal List<Cell> CellsOf(Lane lane) => lane.IsRow ? Grid.Rows[lane.Id] : Grid.Column(lane.Id);

    // ---- When they run ----

    /// <summary>
    /// All lanes move by one cell, whether they are due or not. The shuffle does so if no order of the sweets would
    /// give the player a move.
    /// </summary>
    internal IEnumerator<Wait> RunAll()
    {
        if (Rows.Count > 0)
            yield return StartRoutine(MoveByOneCell(Rows));
        if (Columns.Count > 0)
            yield return StartRoutine(MoveByOneCell(Columns));
    }

    /// <summary>
    /// After a move of the player, the lanes that are due move. Rows come first, and the board settles completely
    /// before the columns move.
    /// </summary>
    internal IEnumerator<Wait> RunAfterMove()
    {
        if (!RunByMoves)
            yield break;
        yield return StartRoutine(RunScheduledLanes(Rows));
        yield return StartRoutine(RunScheduledLanes(Columns));
    }

    private IEnumerator<Wait> RunScheduledLanes(List<Lane> rowsOrColumns)
    {
        var due = rowsOrColumns.FindAll(lane => MovesUntilRun(lane) == 0);
        var dueNextTime = rowsOrColumns.FindAll(lane => MovesUntilRun(lane) == 1);
        foreach (var lane in rowsOrColumns)
            Board.ConveyorLamps.CountDown(lane, MovesUntilRun(lane));

        // This stops the air over all rows or all columns. So it comes before the air over the next lanes begins.
        if (due.Count > 0)
            ConveyorAir.Stop(overRows: due[0].IsRow);
        dueNextTime.ForEach(ConveyorAir.Start);

        if (due.Count == 0)
            yield break;
        yield return StartRoutine(MoveByOneCell(due));
        Board.ConveyorLamps.Reset(due);
    }

    /// <summary>0 if the lane runs after this move, 1 if it runs after the next one; null if it never does.</summary>
    private int? MovesUntilRun(Lane lane)
    {
        if (lane.Interval == 0)
            return null;
        var movesSinceRun = MovesMade % lane.Interval;
        return movesSinceRun == 0 ? 0 : lane.Interval - movesSinceRun;
    }

    // ---- One run ----

    /// <summary>
    /// In each lane the plain sweet nearest to its end leaves, the others close up, and new ones come in behind them.
    /// </summary>
    /// <param name="rowsOrColumns">Only rows, or only columns. They all move at once.</param>
    internal IEnumerator<Wait> MoveByOneCell(List<Lane> rowsOrColumns)
    {
        const float untilPuffs = 0.1f,
            untilMove = 0.3f,
            timeToMove = Board.MoveTime + 0.1f;
        HintFinder.PauseHints();
        // Whoever has started the run gives the player the input back.
        InputController.Instance.DisableInput();
        yield return Wait.Seconds(untilPuffs);

        var isRow = rowsOrColumns[0].IsRow;
        var cellsOfLanes = rowsOrColumns.ConvertAll(CellsFromEnd);
        foreach (var cell in cellsOfLanes.SelectMany(cells => cells))
        {
            QueueMatchCheck(cell);
            if (cell.IsPlayable)
                ConveyorAir.ShowPuff(cell, isRow);
        }

        yield return Wait.Seconds(untilMove);
        foreach (var cells in cellsOfLanes)
        {
            RemoveOneSweet(cells);
            var free = Board.ConveyorRefill.CloseUp(cells, isRow);
            Board.ConveyorRefill.FillInPlace(free);
        }

        yield return Wait.Seconds(timeToMove);
        yield return StartRoutine(Settle());
    }

    /// <summary>The cells of a lane, beginning with the one at which pieces leave.</summary>
    private List<Cell> CellsFromEnd(Lane lane) =>
        lane.RunsForward ? [.. Enumerable.Reverse(CellsOf(lane))] : CellsOf(lane);

    private void RemoveOneSweet(List<Cell> cells)
    {
        if (cells.Find(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet)) is not { } leaving)
            return;
        var piece = leaving.Piece;
        Gravity.VacateCell(leaving);
        StartRoutine(Board.SweetRecycler.Recycle(piece, isAnimated: true));
    }
}
