using System.Numerics;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Sticks stand between two cells. Nothing is swapped, falls or slides across them, and they hold blasts up.
/// </summary>
public sealed class Sticks : ThingOnBoard
{
    internal bool AreSticksInUse = true;
    private List<Stick> allSticks = [];

    public IReadOnlyList<Stick> All => allSticks;

    [PerStep]
    private List<Stick> hitSticks = [];

    internal void Add(Stick stick) => allSticks.Add(stick);

    /// <summary>The level has ended.</summary>
    internal void Clear()
    {
        foreach (var stick in allSticks)
            if (stick.Object != null) Destroy(stick.Object);
        allSticks.Clear();
    }

    internal bool CanBreakAt(Cell cell) => allSticks.Exists(stick => stick.IsBreakable && (stick.First == cell || stick.Second == cell));

    /// <summary>The stick that keeps these two apart; none if nothing does.</summary>
    internal Stick? FindStick(Cell one, Cell other)
    {
        if (!AreSticksInUse) return null;
        foreach (var stick in allSticks)
            if (stick.Joins(one, other)) return stick;
        return null;
    }

    /// <summary>The cell has a stick for a floor.</summary>
    internal bool StandsOnStick(Cell cell)
    {
        if (!AreSticksInUse) return false;
        foreach (var stick in allSticks)
        {
            if (stick.Direction != Stick.Lying) continue;
            var upper = stick.First.Row < stick.Second.Row ? stick.First : stick.Second;
            if (upper == cell) return true;
        }

        return false;
    }

    /// <summary>Whether sticks keep an object from sliding down into a cell beside it.</summary>
    internal bool IsSlideBlocked(Cell? target, Cell? source)
    {
        if (!AreSticksInUse || target is null || source is null) return false;
        var above = target.Up;
        var beside = source == target.UpRight
            ? target.Right
            : target.Left;
        var overUp = CountSticks(above, source);
        var underUp = CountSticks(above, target);
        var around = overUp + underUp + CountSticks(source, beside) + CountSticks(beside, target);
        // Two that only wall off the cell above leave the way round it open.
        return around > 2 || (around == 2 && (overUp == 0 || underUp == 0));
    }

    private int CountSticks(Cell? one, Cell? other)
    {
        if (one is null || other is null) return 0;
        var count = 0;
        foreach (var stick in allSticks)
            if (stick.Joins(one, other)) count++;
        return count;
    }

    internal void HitSticksOf(Cell cell)
    {
        if (!AreSticksInUse || allSticks.Count == 0) return;
        List<Stick> broken = [];
        foreach (var stick in allSticks)
            if (IsStickHit(stick, cell)) HitStick(stick, broken);
        allSticks.RemoveAll(broken.Contains);
    }

    /// <summary>A stick holds a blast up, unless a blast has been on its other side already.</summary>
    internal bool HitStickAhead(Cell cell, bool alongRow, bool towardsHigher)
    {
        var stick = allSticks.Find(stick =>
            (stick.First == cell || stick.Second == cell)
            && alongRow == (stick.First.Row == stick.Second.Row)
            && !Board.Blasts.BlastedCells.Contains(FarSide(stick, alongRow, towardsHigher)));
        if (stick is null) return false;
        List<Stick> broken = [];
        HitStick(stick, broken);
        allSticks.RemoveAll(broken.Contains);
        return true;
    }

    /// <summary>A blast hits the sticks that it went over, and those beside it at the cell itself; not the ones at its rim.</summary>
    private bool IsStickHit(Stick stick, Cell cell)
    {
        var isAtCell = stick.First == cell || stick.Second == cell;
        if (Board.Blasts.BlastedCells.Count == 0) return isAtCell;
        var first = Board.Blasts.BlastedCells.Contains(stick.First);
        var second = Board.Blasts.BlastedCells.Contains(stick.Second);
        return (first && second) || (!first && !second && isAtCell);
    }

    private static Cell FarSide(Stick stick, bool alongRow, bool towardsHigher)
    {
        var (first, second) = (stick.First, stick.Second);
        var isSecondHigher = alongRow ? second.Column > first.Column : second.Row > first.Row;
        return isSecondHigher == towardsHigher ? second : first;
    }

    /// <summary>Takes one hit off a stick, once in a cascade step, and puts it on the list when it breaks.</summary>
    private void HitStick(Stick stick, List<Stick> broken)
    {
        if (!AreSticksInUse || !stick.IsBreakable || !hitSticks.AddOnce(stick)) return;
        stick.HitsLeft--;
        if (stick.HitsLeft > 1 || stick.Object == null) return;

        var place = stick.Object.Position;
        place.Z -= 0.001f;
        var isBroken = stick.HitsLeft <= 0;
        ParticleSpawner.ParticlePool.Spawn(isBroken ? "breakable stick_wood" : "breakable stick", position: place);
        if (isBroken)
        {
            Destroy(stick.Object);
            broken.Add(stick);
            StartClip(BoardClips.Instance.TwoLayerStickBreak);
            return;
        }

        SetPicture(stick.Object, "stickBreakable1");
        StartClip(BoardClips.Instance.OneLayerStickBreak);
    }

    /// <summary>Puts a stick on the edge between its cells.</summary>
    public void PlaceStick(Stick stick)
    {
        if (stick.Object == null) return;
        var first = stick.First.Tile.Position;
        var second = stick.Second.Tile.Position;
        var across = MathF.Abs(first.X - second.X);
        var down = MathF.Abs(first.Y - second.Y);
        var upright = across > down;
        stick.SetDirection(upright ? Stick.Upright : Stick.Lying);
        stick.Object.Position = upright
            ? new Vector3(MathF.Min(first.X, second.X) + across / 2, first.Y, 0)
            : new Vector3(first.X, MathF.Min(first.Y, second.Y) + down / 2, 0);
        if (!upright) stick.Object.LocalAngle = 90;
        stick.Object.LocalPosition = stick.Object.LocalPosition with { Z = -6 };
        stick.Object.LocalScale = Vector3.One;
    }
}
