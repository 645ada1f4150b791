using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Conveyors are rows and columns that move by one cell, again and again: after every so many moves, or every so many
/// seconds. A sweet leaves at one end, and a new one comes in at the other. Lamps beside them count down to their next
/// run.
/// </summary>
public sealed partial class Conveyors : ThingOnBoard
{
    /// <summary>What lets the lanes of a level run, as levels write it.</summary>
    internal const int ByMoves = 0,
        BySeconds = 1;

    private const int LampsOfLane = 4;

    /// <summary>A row or a column that moves.</summary>
    /// <param name="Id">The number of the row or column on the board.</param>
    /// <param name="Direction">0 takes its pieces up or to the left, anything else down or to the right.</param>
    /// <param name="Interval">Moves or seconds from one run to the next; 0 if it is never due.</param>
    public sealed record Lane(bool IsRow, int Id, int Direction, int Interval)
    {
        internal bool Holds(Cell cell) => (IsRow ? cell.Row : cell.Column) == Id;
    }

    /// <summary><see cref="ByMoves"/> or <see cref="BySeconds"/>; -1 in a level without conveyors.</summary>
    private int movingMode = -1;

    /// <summary>
    /// What makes <see cref="Rows"/> and <see cref="Columns"/>, as levels and written boards give it.
    /// </summary>
    private List<int> movingRows = [],
        movingRowDirections = [],
        movingRowIntervals = [],
        movingColumns = [],
        movingColumnDirections = [],
        movingColumnIntervals = [];

    /// <summary>Seconds that the level has run. Only lanes that run by seconds need it.</summary>
    private int conveyorSeconds;

    /// <summary>
    /// Puffs of air over the lanes that run in the next move. The player sees by them what will move.
    /// </summary>
    private readonly List<Routine> airOverRows = [],
        airOverColumns = [];

    internal void Read(LevelDocument level)
    {
        if (level.ElementOrNull("SwipeRow") is { } rows)
            (movingRows, movingRowDirections, movingRowIntervals) = ReadLines(rows, "RowId", Grid.RowCount);
        if (level.ElementOrNull("SwipeCol") is { } columns)
            (movingColumns, movingColumnDirections, movingColumnIntervals) = ReadLines(
                columns,
                "ColId",
                Grid.ColumnCount
            );
        movingMode = level.Int("SwipeMode", movingMode);
    }

    private static (List<int> Ids, List<int> Directions, List<int> Intervals) ReadLines(
        LevelDocument lines,
        string idName,
        int count
    )
    {
        var (ids, directions, intervals) = (lines.Ints(idName), lines.Ints("Direction"), lines.Ints("Interval"));
        if (ids.Exists(id => id < 0 || id >= count))
            throw new LevelException(idName, "names a line outside the board");
        if (directions.Count < ids.Count || intervals.Count < ids.Count)
            throw new LevelException(idName, "needs a direction and an interval for each line");
        return (ids, directions, intervals);
    }

    public List<Lane> Rows => Lanes(isRow: true, movingRows, movingRowDirections, movingRowIntervals);

    internal List<Lane> Columns => Lanes(isRow: false, movingColumns, movingColumnDirections, movingColumnIntervals);

    private static List<Lane> Lanes(bool isRow, List<int> ids, List<int> directions, List<int> intervals) =>
        [.. ids.Select((id, i) => new Lane(isRow, id, directions[i], intervals[i]))];

    internal bool HasBelts => movingRows.Count + movingColumns.Count > 0;

    internal bool RunBySeconds => movingMode == BySeconds;

    /// <summary>
    /// All lanes move by one cell, whether they are due or not. The shuffle does so if no move is left.
    /// </summary>
    internal IEnumerator<Wait> RunBelts()
    {
        if (movingRows.Count > 0)
            yield return StartRoutine(Run(Rows));
        if (movingColumns.Count > 0)
            yield return StartRoutine(Run(Columns));
    }

    // ---- By moves ----

    /// <summary>Rows first; the board settles completely before the columns move.</summary>
    internal IEnumerator<Wait> Move()
    {
        if (movingMode != ByMoves)
            yield break;
        yield return StartRoutine(MoveLanes(Rows, airOverRows));
        yield return StartRoutine(MoveLanes(Columns, airOverColumns));
    }

    /// <summary>Lamps count down to the move in which a lane runs. In the last one before, air blows over it.</summary>
    private IEnumerator<Wait> MoveLanes(List<Lane> lanes, List<Routine> air)
    {
        List<Lane> moving = lanes.FindAll(lane => MovesUntilRun(lane) == 0),
            next = lanes.FindAll(lane => MovesUntilRun(lane) == 1);
        foreach (var lane in lanes)
            CountDown(LampsOf(lane), MovesUntilRun(lane));
        // When a lane moves, all air stops. So this comes before the air over the next lanes begins.
        if (moving.Count > 0)
            StopAir(air);
        foreach (var lane in next)
            air.Add(StartRoutine(BlowOver(lane)));
        if (moving.Count == 0)
            yield break;
        yield return StartRoutine(Run(moving));
        Rest(moving);
    }

    /// <summary>0 in the move in which a lane runs; null if it never does.</summary>
    private int? MovesUntilRun(Lane lane)
    {
        if (lane.Interval == 0)
            return null;
        var interval = Math.Abs(lane.Interval);
        var since = MovesMade % interval;
        return since == 0 ? 0 : interval - since;
    }

    // ---- By seconds ----

    internal void CountSecond() => conveyorSeconds++;

    internal IEnumerator<Wait> MoveByTime()
    {
        var rows = Rows.FindAll(IsDueNow);
        if (rows.Count > 0)
            yield return StartRoutine(Run(rows));
        var columns = Columns.FindAll(IsDueNow);
        if (columns.Count > 0)
            yield return StartRoutine(Run(columns));
        if (Board.IsEndOfMoveRunning || !IsUndecided)
            yield break;
        InputController.Instance.EnableInput();
        // Also finds out whether there is still a move.
        if (rows.Count + columns.Count > 0)
            HintFinder.ResumeHints();
    }

    private bool IsDueNow(Lane lane) => IsDue(lane.Interval, conveyorSeconds);

    // ---- Lamps ----

    private static SceneObject? LampsOf(Lane lane) =>
        LevelController.Instance!.BoardRoot!.Find((lane.IsRow ? "lightingRow" : "lightingCol") + Digits(lane.Id));

    /// <summary>Of the lanes in which these cells lie.</summary>
    internal List<SceneObject?> LampsBeside(List<Cell> cells) =>
        [.. Rows.Concat(Columns).Where(lane => cells.Exists(lane.Holds)).Select(LampsOf)];

    /// <summary>
    /// One is lit three moves before a lane runs, two are two moves before; in the last one they blink.
    /// </summary>
    private void CountDown(SceneObject? lamps, int? movesLeft)
    {
        switch (movesLeft)
        {
            case 0:
                for (var lamp = 1; lamp <= LampsOfLane; lamp++)
                    lamps.RemovePart("lightingAnim" + Digits(lamp));
                LightLamps(lamps, LampsOfLane);
                break;
            case 1:
                LightLamps(lamps, 0);
                Blink(lamps);
                break;
            case 2 or 3:
                LightLamps(lamps, LampsOfLane - movesLeft.Value);
                break;
        }
    }

    /// <summary>
    /// Before their first run and after each one. Those that run with every move have no count-down, so they blink at
    /// once.
    /// </summary>
    internal void Rest(List<Lane> lanes)
    {
        foreach (var lane in lanes)
        {
            var lamps = LampsOf(lane);
            LightLamps(lamps, 0);
            if (movingMode == ByMoves && Math.Abs(lane.Interval) == 1)
                Blink(lamps);
        }
    }

    private void Blink(SceneObject? lamps)
    {
        if (lamps != null)
            StartRoutine(BlinkLamps(lamps));
    }

    private static void LightLamps(SceneObject? lamps, int count)
    {
        if (lamps == null)
            return;
        for (var lamp = 1; lamp <= LampsOfLane; lamp++)
            SetPicture(lamps.Find("light" + Digits(lamp)), lamp <= count ? "light-enable" : "light-disable");
    }

    private IEnumerator<Wait> BlinkLamps(SceneObject lighting)
    {
        for (var i = 1; i <= LampsOfLane; i++)
        {
            yield return Wait.Seconds(0.1f);
            if (lighting == null)
                yield break;
            if (lighting.Find("light" + Digits(i)) is not { } lamp)
                continue;
            var blink = AddPart(
                lighting,
                "Prefabs/GamePlay/lightBlinkAnim",
                "lightingAnim" + Digits(i),
                lamp.LocalPosition - new Vector3(0, 0, 0.001f)
            );
            if (blink != null)
                blink.LocalAngle = lamp.LocalAngle;
        }
    }

    // ---- The air over a lane ----

    private IEnumerator<Wait> BlowOver(Lane lane)
    {
        var cells = CellsOf(lane).FindAll(cell => cell.Code > CellCode.HoleWithoutFrame);
        while (cells.Count > 0)
        {
            ShowAir(Chance.Pick(cells), lane.IsRow);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>A puff at one side of a cell, left or right of a row that moves and above or below a column.</summary>
    private static void ShowAir(Cell cell, bool isRow)
    {
        var side = Chance.Range(0, 2) == 0 ? 1 : -1;
        var (away, angle) = isRow
            ? (new Vector3(0, 0.38f * side, -1.001f), side > 0 ? 0 : 180)
            : (new Vector3(0.38f * side, 0, -1.001f), -90 * side);
        ParticleSpawner.ParticlePool.Spawn("machine air", position: cell.Tile.Position + away, angle: angle);
    }

    private static void StopAir(List<Routine> air)
    {
        foreach (var blowing in air)
            blowing.Stop();
        air.Clear();
    }

    // ---- The move of a lane ----

    /// <summary>
    /// In each lane the first sweet at the end leaves, the others close up, and new ones come in behind them.
    /// </summary>
    /// <param name="lanes">All rows or all columns that are due. They move together.</param>
    private IEnumerator<Wait> Run(List<Lane> lanes)
    {
        HintFinder.PauseHints();
        InputController.Instance.DisableInput();
        yield return Wait.Seconds(0.1f);
        var isRow = lanes[0].IsRow;
        var cells = lanes.ConvertAll(FromTheEnd);
        foreach (var cell in cells.SelectMany(cell => cell))
        {
            NoteToMatch(cell);
            if (cell.IsPlayable)
                ShowAir(cell, isRow);
        }

        yield return Wait.Seconds(0.3f);
        foreach (var lane in cells)
        {
            LetOneOut(lane);
            var free = Board.Gravity.CloseUp(lane, isRow);
            Board.Gravity.FillInPlace(free);
        }

        yield return Wait.Seconds(0.3f);
        yield return StartRoutine(Settle());
    }

    private List<Cell> CellsOf(Lane lane) => lane.IsRow ? Grid.Rows[lane.Id] : Grid.Column(lane.Id);

    /// <summary>The cells of a lane, beginning with the one at which pieces leave.</summary>
    private List<Cell> FromTheEnd(Lane lane) =>
        lane.Direction == 0 ? CellsOf(lane) : [.. Enumerable.Reverse(CellsOf(lane))];

    private void LetOneOut(List<Cell> cells)
    {
        if (cells.Find(cell => cell.IsPlayable && HoldsKind(cell, PieceKind.Sweet)) is not { } leaving)
            return;
        var piece = leaving.Piece;
        Gravity.VacateCell(leaving);
        StartRoutine(Board.SpareSweets.RecyclePiece(piece, isAnimated: true));
    }
}
