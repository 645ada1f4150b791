using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Conveyors move rows and columns, by moves or by seconds.</summary>
public sealed class Conveyors : ThingOnBoard
{
    private const int BySeconds = 1;
    private const int LampsOfLane = 4;

    /// <summary>1: conveyors run by seconds, 0: by moves, -1: not set.</summary>
    private int MovingMode = -1;

    /// <summary>Of each row and column that moves: its place, the end to which it goes, and how often.</summary>
    private List<int> swipeRowId = [], swipeRowDirection = [], swipeRowInterval = [],
        swipeColId = [], swipeColDirection = [], swipeColInterval = [];

    /// <summary>Seconds so far.</summary>
    private int moveTimeCounter;

    /// <summary>It blows over the lanes that run in the next move.</summary>
    private readonly List<Routine> airOverRows = [], airOverColumns = [];

    internal void Read(LevelDocument level)
    {
        if (level.PartOrNone("SwipeRow") is { } rows) (swipeRowId, swipeRowDirection, swipeRowInterval) = ReadLines(rows, "RowId", TotalRowCount);
        if (level.PartOrNone("SwipeCol") is { } columns) (swipeColId, swipeColDirection, swipeColInterval) = ReadLines(columns, "ColId", TotalColumnCount);
        MovingMode = level.Int("SwipeMode", MovingMode);
    }

    private static (List<int> Ids, List<int> Directions, List<int> Intervals) ReadLines(LevelDocument lines, string idName, int count)
    {
        var (ids, directions, intervals) = (lines.Ints(idName), lines.Ints("Direction"), lines.Ints("Interval"));
        if (ids.Exists(id => id < 0 || id >= count)) throw new LevelFault(idName, "names a line outside the board");
        if (directions.Count < ids.Count || intervals.Count < ids.Count) throw new LevelFault(idName, "needs a direction and an interval for each line");
        return (ids, directions, intervals);
    }

    public List<(int Lane, int Direction)> Rows => Lanes(swipeRowId, swipeRowDirection);

    internal List<(int Lane, int Direction)> Columns => Lanes(swipeColId, swipeColDirection);

    private static List<(int Lane, int Direction)> Lanes(List<int> ids, List<int> directions) => [.. ids.Select(id => (id, directions[ids.IndexOf(id)]))];

    internal bool HasBelts => swipeRowId.Count + swipeColId.Count > 0;

    internal bool RunBySeconds => MovingMode == BySeconds;

    /// <summary>All of them by one step, whenever they would be due.</summary>
    internal IEnumerator<Wait> RunBelts()
    {
        if (swipeRowId.Count > 0) yield return StartRoutine(SwipeRows(swipeRowId, swipeRowDirection));
        if (swipeColId.Count > 0) yield return StartRoutine(SwipeColomns(swipeColId, swipeColDirection));
    }

    // ---- By moves ----

    /// <summary>Rows first; the board settles completely before the columns move.</summary>
    internal IEnumerator<Wait> Move()
    {
        if (MovingMode != 0) yield break;
        yield return StartRoutine(MoveLanes(swipeRowId, swipeRowDirection, swipeRowInterval, isRow: true));
        yield return StartRoutine(MoveLanes(swipeColId, swipeColDirection, swipeColInterval, isRow: false));
    }

    /// <summary>Four lamps count down to the move in which a lane runs; in the last one they blink, and air blows.</summary>
    private IEnumerator<Wait> MoveLanes(List<int> ids, List<int> directions, List<int> intervals, bool isRow)
    {
        List<int> moving = [], ways = [], next = [];
        var air = isRow ? airOverRows : airOverColumns;
        for (var i = 0; i < ids.Count; i++)
        {
            if (intervals[i] == 0) continue;
            var lamps = LampsOf(ids[i], isRow);
            var interval = Math.Abs(intervals[i]);
            var left = MovesMade % interval == 0 ? 0 : interval - MovesMade % interval;
            switch (left)
            {
                case 0:
                    foreach (var blowing in air) blowing.Stop();
                    air.Clear();
                    for (var lamp = 1; lamp <= LampsOfLane; lamp++) lamps.RemovePart("lightingAnim" + Digits(lamp));
                    moving.Add(ids[i]);
                    ways.Add(directions[i]);
                    LightLamps(lamps, LampsOfLane);
                    break;
                case 1:
                    LightLamps(lamps, 0);
                    if (lamps != null) StartRoutine(lightBlinkAnim(lamps));
                    next.Add(ids[i]);
                    break;
                case 2 or 3:
                    LightLamps(lamps, LampsOfLane - left);
                    break;
            }
        }

        // A lane that moves stops all air, so that of the next ones begins after it.
        foreach (var id in next) air.Add(StartRoutine(isRow ? airBlowRow(id) : airBlowCol(id)));
        if (moving.Count == 0) yield break;
        yield return StartRoutine(isRow ? SwipeRows(moving, ways) : SwipeColomns(moving, ways));
        foreach (var id in moving) LightLamps(LampsOf(id, isRow), 0);
    }

    // ---- By seconds ----

    internal void CountSecond() => moveTimeCounter++;

    internal IEnumerator<Wait> MoveByTime()
    {
        var (rows, rowDirections) = Due(swipeRowId, swipeRowDirection, swipeRowInterval);
        if (rows.Count > 0) yield return StartRoutine(SwipeRows(rows, rowDirections));
        var (columns, columnDirections) = Due(swipeColId, swipeColDirection, swipeColInterval);
        if (columns.Count > 0) yield return StartRoutine(SwipeColomns(columns, columnDirections));
        if (Board.isEndOfMoveRunning || !IsUndecided) yield break;
        InputController.instance.EnableInput();
        // Also finds out whether there is still a move.
        if (rows.Count + columns.Count > 0 && MatchIndicator.instance != null) MatchIndicator.instance.StartHint();
    }

    private (List<int> Lines, List<int> Directions) Due(List<int> ids, List<int> directions, List<int> intervals)
    {
        List<int> due = [.. Enumerable.Range(0, ids.Count).Where(i => IsDue(intervals[i], moveTimeCounter))];
        return ([.. due.Select(i => ids[i])], [.. due.Select(i => directions[i])]);
    }

    // ---- Lamps ----

    private static SceneObject? LampsOf(int lane, bool isRow) =>
        GameProcess.instance!.gameBoard!.Find((isRow ? "lightingRow" : "lightingCol") + Digits(lane));

    /// <summary>Of the lanes in which these cells lie.</summary>
    internal List<SceneObject?> LampsBeside(List<BlockManager> cells) =>
    [
        .. swipeRowId.Where(row => cells.Exists(cell => cell._RowID == row)).Select(row => LampsOf(row, isRow: true)),
        .. swipeColId.Where(column => cells.Exists(cell => cell._ColumnID == column)).Select(column => LampsOf(column, isRow: false)),
    ];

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

    private IEnumerator<Wait> airBlowRow(int rowId) => BlowOver(_BlockList[rowId], 1);

    private IEnumerator<Wait> airBlowCol(int colId) => BlowOver([.. _BlockList.Select(row => row[colId])], 0);

    private IEnumerator<Wait> BlowOver(List<BlockManager> lane, int rowOrCol)
    {
        var cells = lane.FindAll(cell => cell._BlockType > CellCode.HoleWithoutFrame);
        while (cells.Count > 0)
        {
            machineParticle(Chance.Pick(cells), rowOrCol);
            yield return Wait.Seconds(1);
        }
    }

    // ---- The move of a lane ----

    private IEnumerator<Wait> SwipeRows(List<int> IndexList, List<int> Direction) => ShiftLanes(IndexList, Direction, isRow: true);

    private IEnumerator<Wait> SwipeColomns(List<int> IndexList, List<int> Direction) => ShiftLanes(IndexList, Direction, isRow: false);

    /// <summary>The first sweet at the far end leaves, the others close up, new ones come in behind them.</summary>
    private IEnumerator<Wait> ShiftLanes(List<int> lanes, List<int> directions, bool isRow)
    {
        if (MatchIndicator.instance != null) MatchIndicator.instance.StopHint();
        InputController.instance.DisableInput();
        yield return Wait.Seconds(0.1f);
        for (var i = 0; i < lanes.Count; i++)
        {
            var cells = FromTheEnd(i);
            foreach (var cell in cells)
            {
                affectedBlockTemp.AddOnce(cell);
                if (cell.IsPlayable) machineParticle(cell, isRow ? 1 : 0);
            }

            if (cells.Find(cell => cell.IsPlayable && HoldsKind(cell, ObjectKind.Candy)) is not { } leaving) continue;
            var candy = leaving._Candy;
            leaving._Candy = null;
            leaving._BlockType = CellCode.Emptied(leaving._BlockType);
            StartRoutine(RecycleThisCandy(candy));
        }

        yield return Wait.Seconds(0.3f);
        List<List<int>> free = [];
        for (var i = 0; i < lanes.Count; i++)
        {
            List<int> gaps = [];
            foreach (var cell in FromTheEnd(i)) Board.findEmptyBlocks(lanes, cell, gaps, i, isRow ? cell._ColumnID : cell._RowID, isRow ? 0 : 1);
            free.Add(gaps);
        }

        yield return Wait.Seconds(0.3f);
        for (var i = 0; i < lanes.Count; i++) Board.NewCandy(lanes, free, i, isRow ? 0 : 1);
        yield return StartRoutine(Settle());

        List<BlockManager> FromTheEnd(int i)
        {
            var cells = isRow ? [.. _BlockList[lanes[i]]] : _BlockList.Select(row => row[lanes[i]]).ToList();
            if (directions[i] != 0) cells.Reverse();
            return cells;
        }
    }
}
