using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Conveyors move rows and columns, by moves or by seconds.</summary>
public sealed partial class Conveyors : ThingOnBoard
{
    internal const int ByMoves = 0;
    private const int BySeconds = 1;
    private const int LampsOfLane = 4;

    /// <summary>A row or a column that moves.</summary>
    /// <param name="Id">Its place on the board.</param>
    /// <param name="Direction">0 takes it to its first cell, anything else to its last.</param>
    /// <param name="Interval">Moves or seconds from one run to the next; 0 if it is never due.</param>
    public sealed record Lane(bool IsRow, int Id, int Direction, int Interval)
    {
        internal bool Holds(BlockManager cell) => (IsRow ? cell._RowID : cell._ColumnID) == Id;
    }

    /// <summary>-1: not set, and nothing moves.</summary>
    private int MovingMode = -1;

    /// <summary>What makes the lanes, as levels and written boards give it.</summary>
    private List<int> swipeRowId = [], swipeRowDirection = [], swipeRowInterval = [],
        swipeColId = [], swipeColDirection = [], swipeColInterval = [];

    /// <summary>Seconds so far.</summary>
    private int moveTimeCounter;

    /// <summary>It blows over the lanes that run in the next move.</summary>
    private readonly List<Routine> airOverRows = [], airOverColumns = [];

    internal void Read(LevelDocument level)
    {
        if (level.ElementOrNull("SwipeRow") is { } rows) (swipeRowId, swipeRowDirection, swipeRowInterval) = ReadLines(rows, "RowId", Grid.RowCount);
        if (level.ElementOrNull("SwipeCol") is { } columns) (swipeColId, swipeColDirection, swipeColInterval) = ReadLines(columns, "ColId", Grid.ColumnCount);
        MovingMode = level.Int("SwipeMode", MovingMode);
    }

    private static (List<int> Ids, List<int> Directions, List<int> Intervals) ReadLines(LevelDocument lines, string idName, int count)
    {
        var (ids, directions, intervals) = (lines.Ints(idName), lines.Ints("Direction"), lines.Ints("Interval"));
        if (ids.Exists(id => id < 0 || id >= count)) throw new LevelException(idName, "names a line outside the board");
        if (directions.Count < ids.Count || intervals.Count < ids.Count) throw new LevelException(idName, "needs a direction and an interval for each line");
        return (ids, directions, intervals);
    }

    public List<Lane> Rows => Lanes(isRow: true, swipeRowId, swipeRowDirection, swipeRowInterval);

    internal List<Lane> Columns => Lanes(isRow: false, swipeColId, swipeColDirection, swipeColInterval);

    private static List<Lane> Lanes(bool isRow, List<int> ids, List<int> directions, List<int> intervals) =>
        [.. ids.Select((id, i) => new Lane(isRow, id, directions[i], intervals[i]))];

    internal bool HasBelts => swipeRowId.Count + swipeColId.Count > 0;

    internal bool RunBySeconds => MovingMode == BySeconds;

    /// <summary>All of them move by one step, whether they are due or not.</summary>
    internal IEnumerator<Wait> RunBelts()
    {
        if (swipeRowId.Count > 0) yield return StartRoutine(Run(Rows));
        if (swipeColId.Count > 0) yield return StartRoutine(Run(Columns));
    }

    // ---- By moves ----

    /// <summary>Rows first; the board settles completely before the columns move.</summary>
    internal IEnumerator<Wait> Move()
    {
        if (MovingMode != ByMoves) yield break;
        yield return StartRoutine(MoveLanes(Rows, airOverRows));
        yield return StartRoutine(MoveLanes(Columns, airOverColumns));
    }

    /// <summary>Lamps count down to the move in which a lane runs. In the last one before, air blows over it.</summary>
    private IEnumerator<Wait> MoveLanes(List<Lane> lanes, List<Routine> air)
    {
        List<Lane> moving = lanes.FindAll(lane => MovesUntilRun(lane) == 0), next = lanes.FindAll(lane => MovesUntilRun(lane) == 1);
        foreach (var lane in lanes) CountDown(LampsOf(lane), MovesUntilRun(lane));
        // When a lane moves, all air stops. So this comes before the air over the next lanes begins.
        if (moving.Count > 0) StopAir(air);
        foreach (var lane in next) air.Add(StartRoutine(lane.IsRow ? airBlowRow(lane.Id) : airBlowCol(lane.Id)));
        if (moving.Count == 0) yield break;
        yield return StartRoutine(Run(moving));
        Rest(moving);
    }

    /// <summary>0 in the move in which a lane runs; none when it never does.</summary>
    private int? MovesUntilRun(Lane lane)
    {
        if (lane.Interval == 0) return null;
        var interval = Math.Abs(lane.Interval);
        var since = MovesMade % interval;
        return since == 0 ? 0 : interval - since;
    }

    // ---- By seconds ----

    internal void CountSecond() => moveTimeCounter++;

    internal IEnumerator<Wait> MoveByTime()
    {
        var rows = Rows.FindAll(IsDueNow);
        if (rows.Count > 0) yield return StartRoutine(Run(rows));
        var columns = Columns.FindAll(IsDueNow);
        if (columns.Count > 0) yield return StartRoutine(Run(columns));
        if (Board.isEndOfMoveRunning || !IsUndecided) yield break;
        InputController.instance.EnableInput();
        // Also finds out whether there is still a move.
        if (rows.Count + columns.Count > 0) MatchIndicator.ResumeHints();
    }

    private bool IsDueNow(Lane lane) => IsDue(lane.Interval, moveTimeCounter);

    // ---- Lamps ----

    private static SceneObject? LampsOf(Lane lane) =>
        GameProcess.instance!.gameBoard!.Find((lane.IsRow ? "lightingRow" : "lightingCol") + Digits(lane.Id));

    /// <summary>Of the lanes in which these cells lie.</summary>
    internal List<SceneObject?> LampsBeside(List<BlockManager> cells) =>
        [.. Rows.Concat(Columns).Where(lane => cells.Exists(lane.Holds)).Select(LampsOf)];

    /// <summary>One is lit three moves before a lane runs, two are two moves before; in the last one they blink.</summary>
    private void CountDown(SceneObject? lamps, int? movesLeft)
    {
        switch (movesLeft)
        {
            case 0:
                for (var lamp = 1; lamp <= LampsOfLane; lamp++) lamps.RemovePart("lightingAnim" + Digits(lamp));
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

    /// <summary>Before their first run and after each one. Those that run with every move have no count-down, so they blink at once.</summary>
    internal void Rest(List<Lane> lanes)
    {
        foreach (var lane in lanes)
        {
            var lamps = LampsOf(lane);
            LightLamps(lamps, 0);
            if (MovingMode == ByMoves && Math.Abs(lane.Interval) == 1) Blink(lamps);
        }
    }

    private void Blink(SceneObject? lamps)
    {
        if (lamps != null) StartRoutine(lightBlinkAnim(lamps));
    }

    private static void LightLamps(SceneObject? lamps, int count)
    {
        if (lamps == null) return;
        for (var lamp = 1; lamp <= LampsOfLane; lamp++)
            SetPicture(lamps.Find("light" + Digits(lamp)), lamp <= count ? "light-enable" : "light-disable");
    }

    private IEnumerator<Wait> lightBlinkAnim(SceneObject lighting)
    {
        for (var i = 1; i <= LampsOfLane; i++)
        {
            yield return Wait.Seconds(0.1f);
            if (lighting == null) yield break;
            if (lighting.Find("light" + Digits(i)) is not { } lamp) continue;
            var blink = AddPart(lighting, "Prefabs/GamePlay/lightBlinkAnim", "lightingAnim" + Digits(i), lamp.LocalPosition - new Vector3(0, 0, 0.001f));
            if (blink != null) blink.LocalAngle = lamp.LocalAngle;
        }
    }

    // ---- The air over a lane ----

    private void machineParticle(BlockManager b, int rowOrCol)
    {
        var side = Chance.Range(0, 2) == 0 ? 1 : -1;
        var away = rowOrCol != 0 ? new Vector3(0, 0.38f * side, -1.001f) : new Vector3(0.38f * side, 0, -1.001f);
        ParticleSpawner.ParticlePool.Spawn("machine air", position: b._Block.Position + away,
            angle: rowOrCol != 0 ? (side > 0 ? 0 : 180) : -90 * side);
    }

    private IEnumerator<Wait> airBlowRow(int rowId) => BlowOver(CellsOf(rowId, isRow: true), 1);

    private IEnumerator<Wait> airBlowCol(int colId) => BlowOver(CellsOf(colId, isRow: false), 0);

    private IEnumerator<Wait> BlowOver(List<BlockManager> lane, int rowOrCol)
    {
        var cells = lane.FindAll(cell => cell._BlockType > CellCode.HoleWithoutFrame);
        while (cells.Count > 0)
        {
            machineParticle(Chance.Pick(cells), rowOrCol);
            yield return Wait.Seconds(1);
        }
    }

    private static void StopAir(List<Routine> air)
    {
        foreach (var blowing in air) blowing.Stop();
        air.Clear();
    }

    // ---- The move of a lane ----

    /// <summary>Those that are due together, all rows or all columns, move together.</summary>
    private IEnumerator<Wait> Run(List<Lane> lanes)
    {
        List<int> ids = lanes.ConvertAll(lane => lane.Id), directions = lanes.ConvertAll(lane => lane.Direction);
        return lanes[0].IsRow ? SwipeRows(ids, directions) : SwipeColomns(ids, directions);
    }

    private IEnumerator<Wait> SwipeRows(List<int> IndexList, List<int> Direction) => ShiftLanes(IndexList, Direction, isRow: true);

    private IEnumerator<Wait> SwipeColomns(List<int> IndexList, List<int> Direction) => ShiftLanes(IndexList, Direction, isRow: false);

    /// <summary>The first sweet at the far end leaves, the others close up, new ones come in behind them.</summary>
    private IEnumerator<Wait> ShiftLanes(List<int> ids, List<int> directions, bool isRow)
    {
        MatchIndicator.PauseHints();
        InputController.instance.DisableInput();
        yield return Wait.Seconds(0.1f);
        List<List<BlockManager>> lanes = [.. ids.Zip(directions, (id, direction) => FromTheEnd(CellsOf(id, isRow), direction))];
        foreach (var cell in lanes.SelectMany(cells => cells))
        {
            affectedBlockTemp.AddOnce(cell);
            if (cell.IsPlayable) machineParticle(cell, isRow ? 1 : 0);
        }

        yield return Wait.Seconds(0.3f);
        var gaps = ids.ConvertAll(_ => new List<int>());
        for (var i = 0; i < ids.Count; i++)
        {
            LetOneOut(lanes[i]);
            foreach (var cell in lanes[i]) Board.Gravity.findEmptyBlocks(ids, cell, gaps[i], i, isRow ? cell._ColumnID : cell._RowID, isRow ? 0 : 1);
            Board.Gravity.NewCandy(ids, gaps, i, isRow ? 0 : 1);
        }

        yield return Wait.Seconds(0.3f);
        yield return StartRoutine(Settle());
    }

    private List<BlockManager> CellsOf(int id, bool isRow) => isRow ? Grid.Rows[id] : Grid.Column(id);

    private static List<BlockManager> FromTheEnd(List<BlockManager> cells, int direction) => direction == 0 ? cells : [.. Enumerable.Reverse(cells)];

    private void LetOneOut(List<BlockManager> cells)
    {
        if (cells.Find(cell => cell.IsPlayable && HoldsKind(cell, ObjectKind.Candy)) is not { } leaving) return;
        var candy = leaving._Candy;
        Gravity.VacateCell(leaving);
        StartRoutine(Board.SpareSweets.RecycleThisCandy(candy, doAnim: true));
    }
}
