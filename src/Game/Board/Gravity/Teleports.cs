using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// Falls through teleports. The cells change at once; the picture slides into each entry, comes out of its exit and
/// slides on, all within one fall's time.
/// </summary>
public sealed partial class Teleports : PartOfBoard
{
    private const string TeleportMouth = "teleport/mask";

    /// <summary>Depth on the way: what goes into an entry passes behind the sweet below it.</summary>
    private const float BehindSweets = 0.05f;

    /// <summary>Seconds by which a fall through teleports is shorter.</summary>
    private const float TeleportHaste = 0.1f;

    /// <summary>One list for each teleport chain, from its top cell to its bottom cell, each exit right after its entry.</summary>
    internal List<List<BlockManager>> teleportColumns = [];

    /// <summary>The teleports of the chain at the same index: entry, exit, entry, exit.</summary>
    internal List<List<BlockManager>> teleportObjectsList = [];

    internal void MoveCandyToPositionThroughTeleport(BlockManager StartBlock, BlockManager EndBlock, int teleportListIndex,
        List<BlockManager> entryTeleportBlocksBetween, float time)
    {
        var falling = StartBlock._Candy!;
        var start = teleportColumns[teleportListIndex].IndexOf(StartBlock);
        SendThroughTeleports(falling, start, EndBlock, teleportListIndex, entryTeleportBlocksBetween, time);
        EndBlock._Candy = falling;
        Gravity.VacateCell(StartBlock);
    }

    internal void AddCandyToPositionThroughTeleport(SceneObject StartCandy, BlockManager EndBlock, int teleportListIndex,
        List<BlockManager> entryTeleportBlocksBetween, float time)
    {
        SendThroughTeleports(StartCandy, 0, EndBlock, teleportListIndex, entryTeleportBlocksBetween, time);
        EndBlock._Candy = StartCandy;
    }

    /// <summary>Shows the journey; started when the cells have changed already.</summary>
    /// <param name="moveToPosition">The first entry, in the world.</param>
    /// <param name="timeForEachSet">One time for each stretch between teleports.</param>
    /// <param name="entryTeleportBlocksBetween">The exits that are passed.</param>
    private IEnumerator<Wait> TeleportCandyAnim(SceneObject _Candy, Vector3 moveToPosition, List<float> timeForEachSet,
        int teleportListIndex, List<BlockManager> entryTeleportBlocksBetween, BlockManager EndBlock)
    {
        ShowCount(_Candy, false);
        _Candy.LocalPosition = _Candy.LocalPosition with { Z = BehindSweets };
        var edge = _Candy.GetOrAdd<TopEdge>();
        edge.PassRings(above: null, below: InParent(_Candy, moveToPosition).Y);
        Tween.MoveTo(_Candy, new TweenArgs { X = moveToPosition.X, Y = moveToPosition.Y, Time = timeForEachSet[0] }).OnStep(edge.Clip);
        var path = teleportColumns[teleportListIndex];
        var exits = entryTeleportBlocksBetween;
        for (var i = 0; i < exits.Count; i++)
        {
            yield return Wait.Seconds(timeForEachSet[i]);
            if (_Candy == null) yield break;
            // Something else has moved it on meanwhile, and shows that.
            if (EndBlock._Candy != _Candy) break;
            _Candy.Position = MouthOf(exits[i]) with { Z = _Candy.Position.Z };
            var isLast = i + 1 == exits.Count;
            var next = isLast
                ? EndBlock._Block.LocalPosition with { Z = 0 }
                : InParent(_Candy, MouthOf(path[path.IndexOf(exits[i + 1]) - 1])) with { Z = BehindSweets };
            edge.PassRings(_Candy.LocalPosition.Y, isLast ? null : next.Y);
            Tween.MoveTo(_Candy, new TweenArgs { Position = next, Time = timeForEachSet[i + 1], IsLocal = true }).OnStep(edge.Clip).OnComplete(() =>
            {
                if (isLast && EndBlock._Candy == _Candy) edge.LeaveRings();
            });
        }

        ShowCount(_Candy, true);
    }

    // ---- Things that walk ----

    /// <summary>The other end of a teleport that leads on in this direction.</summary>
    internal BlockManager? TeleportFrom(BlockManager cell, bool goesDown)
    {
        BlockManager? found = null;
        foreach (var chain in teleportObjectsList)
        {
            var place = chain.IndexOf(cell);
            if (place < 0 || place % 2 == (goesDown ? 1 : 0)) continue;
            found = chain.ElementAtOrDefault(goesDown ? place + 1 : place - 1) ?? found;
        }

        return found;
    }

    /// <summary>Two objects dive into the two ends of a teleport and come out of the other.</summary>
    internal IEnumerator<Wait> ChangeThroughTeleport(BlockManager entry, BlockManager exit)
    {
        var (first, second) = (entry._Candy!, exit._Candy!);
        var (firstEdge, secondEdge) = (first.GetOrAdd<TopEdge>(), second.GetOrAdd<TopEdge>());
        var (lower, upper) = (InParent(first, MouthOf(entry)).Y, InParent(second, MouthOf(exit)).Y);
        firstEdge.PassRings(above: null, lower);
        secondEdge.PassRings(upper, below: null);
        first.DoMoveY(MouthOf(entry).Y, 0.5f).OnStep(firstEdge.Clip);
        second.DoMoveY(MouthOf(exit).Y, 0.5f).OnStep(secondEdge.Clip);
        yield return Wait.Seconds(0.5f);
        if (first == null || second == null) yield break;
        (first.Position, second.Position) = (second.Position with { Z = first.Position.Z }, first.Position with { Z = second.Position.Z });
        firstEdge.PassRings(upper, below: null);
        secondEdge.PassRings(above: null, lower);
        first.DoMove((Vector2)new(exit._Block.Position.X, exit._Block.Position.Y), 0.5f).OnStep(firstEdge.Clip).OnComplete(firstEdge.LeaveRings);
        second.DoMove((Vector2)new(entry._Block.Position.X, entry._Block.Position.Y), 0.5f).OnStep(secondEdge.Clip).OnComplete(secondEdge.LeaveRings);
        (entry._Candy, exit._Candy) = (second, first);
        exit._BlockType = CellCode.Filled(exit._BlockType);
        affectedBlockTemp.AddOnce(entry);
        affectedBlockTemp.AddOnce(exit);
        yield return Wait.Seconds(0.5f);
    }

    // ---- The journey ----

    private void SendThroughTeleports(SceneObject candy, int start, BlockManager end, int chain, List<BlockManager> exits,
        float time)
    {
        var path = teleportColumns[chain];
        var last = path.IndexOf(end);
        var firstEntry = path[path.IndexOf(exits[0]) - 1];
        var times = StretchTimes(path, start, last, exits, time);
        candy.LocalPosition = candy.LocalPosition with { Z = 0 };
        StartRoutine(TeleportCandyAnim(candy, MouthOf(firstEntry), times, chain, exits, end));
        end._BlockType = CellCode.Filled(end._BlockType);
        StartRoutine(Board.PlusCells.makingPlus(candy, end));
    }

    /// <summary>Every stretch takes as long as it has cells; an exit belongs to the stretch that it begins.</summary>
    private static List<float> StretchTimes(List<BlockManager> path, int start, int last, List<BlockManager> exits, float time)
    {
        List<int> lengths = [0];
        for (var i = start; i <= last; i++)
        {
            if (exits.Contains(path[i])) lengths.Add(0);
            lengths[^1]++;
        }

        return lengths.ConvertAll(length => (time - TeleportHaste) * length / (last - start));
    }

    /// <summary>Where things vanish and come out.</summary>
    internal static Vector3 MouthOf(BlockManager teleport)
    {
        var mouth = teleport._Block.Find(TeleportMouth);
        return mouth == null ? teleport._Block.Position : mouth.Position;
    }

    private static Vector3 InParent(SceneObject candy, Vector3 world) =>
        candy.Parent == null ? world : candy.Parent!.ToLocal(world);

    private static void ShowCount(SceneObject candy, bool on)
    {
        var count = candy.Find(CountBadge);
        if (count == null) return;
        var text = count.Get<TextView>();
        if (text != null) text.Enabled = on;
    }

    /// <summary>What enters the cell leaves its column through a teleport.</summary>
    internal bool IsTeleportEntry(BlockManager cell)
    {
        foreach (var chain in teleportObjectsList)
            for (var i = 0; i < chain.Count; i += 2)
                if (chain[i] == cell) return true;
        return false;
    }

    /// <summary>The exits of a chain that something passes on its way from one place of the chain to another.</summary>
    internal List<BlockManager> ExitsBetween(int chain, int from, int to)
    {
        List<BlockManager> passed = [];
        var path = teleportColumns[chain];
        var teleports = teleportObjectsList[chain];
        for (var i = from + 1; i <= to; i++)
            if (teleports.IndexOf(path[i]) % 2 == 1) passed.Add(path[i]);
        return passed;
    }
}
