using System.Numerics;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>
/// Sticks stand between two cells. Nothing is swapped, falls or slides across them, and they hold blasts up.
/// </summary>
public sealed class Sticks : ThingOnBoard
{
    internal bool isStickUsed = true;
    private List<StickManager> groupOfStick = [];

    public IReadOnlyList<StickManager> All => groupOfStick;

    [PerStep]
    private List<StickManager> downgradedSticks = [];

    internal void Add(StickManager stick) => groupOfStick.Add(stick);

    /// <summary>The level has ended.</summary>
    internal void Clear()
    {
        foreach (var stick in groupOfStick)
            if (stick._Stick != null) Destroy(stick._Stick);
        groupOfStick.Clear();
    }

    internal bool CanBreakAt(BlockManager cell) => groupOfStick.Exists(stick => stick._Breakable && (stick._FirstBlock == cell || stick._SecondBlock == cell));

    /// <summary>The stick that keeps these two apart; none if nothing does.</summary>
    internal StickManager? FindStick(BlockManager one, BlockManager other)
    {
        if (!isStickUsed) return null;
        foreach (var stick in groupOfStick)
            if (stick.Joins(one, other)) return stick;
        return null;
    }

    /// <summary>The cell has a stick for a floor.</summary>
    internal bool StandsOnStick(BlockManager cell)
    {
        if (!isStickUsed) return false;
        foreach (var stick in groupOfStick)
        {
            if (stick._Direction != StickManager.Lying) continue;
            var upper = stick._FirstBlock._RowID < stick._SecondBlock._RowID ? stick._FirstBlock : stick._SecondBlock;
            if (upper == cell) return true;
        }

        return false;
    }

    /// <summary>Whether sticks keep an object from sliding down into a cell beside it.</summary>
    internal bool checkForStickBlock(BlockManager? emptyBlock, BlockManager? fillingBlock)
    {
        if (!isStickUsed || emptyBlock is null || fillingBlock is null) return false;
        var above = emptyBlock._UpAdjacentBlock;
        var beside = fillingBlock == emptyBlock._RightUpperAdjacentBlock
            ? emptyBlock._RightAdjacentBlock
            : emptyBlock._LeftAdjacentBlock;
        var overUp = CountSticks(above, fillingBlock);
        var underUp = CountSticks(above, emptyBlock);
        var around = overUp + underUp + CountSticks(fillingBlock, beside) + CountSticks(beside, emptyBlock);
        // Two that only wall off the cell above leave the way round it open.
        return around > 2 || (around == 2 && (overUp == 0 || underUp == 0));
    }

    private int CountSticks(BlockManager? one, BlockManager? other)
    {
        if (one is null || other is null) return 0;
        var count = 0;
        foreach (var stick in groupOfStick)
            if (stick.Joins(one, other)) count++;
        return count;
    }

    internal void HitSticksOf(BlockManager cell)
    {
        if (!isStickUsed || groupOfStick.Count == 0) return;
        List<StickManager> broken = [];
        foreach (var stick in groupOfStick)
            if (IsStickHit(stick, cell)) downgradStick(stick, broken);
        groupOfStick.RemoveAll(broken.Contains);
    }

    /// <summary>A stick holds a blast up, unless a blast has been on its other side already.</summary>
    internal bool HitStickAhead(BlockManager cell, bool alongRow, bool towardsHigher)
    {
        var stick = groupOfStick.Find(stick =>
            (stick._FirstBlock == cell || stick._SecondBlock == cell)
            && alongRow == (stick._FirstBlock._RowID == stick._SecondBlock._RowID)
            && !Board.Blasts.GetEntireLineBlockList.Contains(FarSide(stick, alongRow, towardsHigher)));
        if (stick is null) return false;
        List<StickManager> broken = [];
        downgradStick(stick, broken);
        groupOfStick.RemoveAll(broken.Contains);
        return true;
    }

    /// <summary>A blast hits the sticks that it went over, and those beside it at the cell itself; not the ones at its rim.</summary>
    private bool IsStickHit(StickManager stick, BlockManager cell)
    {
        var isAtCell = stick._FirstBlock == cell || stick._SecondBlock == cell;
        if (Board.Blasts.GetEntireLineBlockList.Count == 0) return isAtCell;
        var first = Board.Blasts.GetEntireLineBlockList.Contains(stick._FirstBlock);
        var second = Board.Blasts.GetEntireLineBlockList.Contains(stick._SecondBlock);
        return (first && second) || (!first && !second && isAtCell);
    }

    private static BlockManager FarSide(StickManager stick, bool alongRow, bool towardsHigher)
    {
        var (first, second) = (stick._FirstBlock, stick._SecondBlock);
        var isSecondHigher = alongRow ? second._ColumnID > first._ColumnID : second._RowID > first._RowID;
        return isSecondHigher == towardsHigher ? second : first;
    }

    /// <summary>Takes one hit off a stick, once in a cascade step, and puts it on the list when it breaks.</summary>
    private void downgradStick(StickManager stick, List<StickManager> tempList)
    {
        if (!isStickUsed || !stick._Breakable || !downgradedSticks.AddOnce(stick)) return;
        stick._BreakCount--;
        if (stick._BreakCount > 1 || stick._Stick == null) return;

        var place = stick._Stick.Position;
        place.Z -= 0.001f;
        var isBroken = stick._BreakCount <= 0;
        ParticleSpawner.ParticlePool.Spawn(isBroken ? "breakable stick_wood" : "breakable stick", position: place);
        if (isBroken)
        {
            Destroy(stick._Stick);
            tempList.Add(stick);
            StartClip(GamePlaySounds.instance.TwoLayerStickBreakingSound);
            return;
        }

        SetPicture(stick._Stick, "stickBreakable1");
        StartClip(GamePlaySounds.instance.OneLayerStickBreakingSound);
    }

    /// <summary>Puts a stick on the edge between its cells.</summary>
    public void GenerateStick(StickManager sm)
    {
        if (sm._Stick == null) return;
        var first = sm._FirstBlock._Block.Position;
        var second = sm._SecondBlock._Block.Position;
        var across = MathF.Abs(first.X - second.X);
        var down = MathF.Abs(first.Y - second.Y);
        var upright = across > down;
        sm.setDirection(upright ? StickManager.Upright : StickManager.Lying);
        sm._Stick.Position = upright
            ? new Vector3(MathF.Min(first.X, second.X) + across / 2, first.Y, 0)
            : new Vector3(first.X, MathF.Min(first.Y, second.Y) + down / 2, 0);
        if (!upright) sm._Stick.LocalAngle = 90;
        sm._Stick.LocalPosition = sm._Stick.LocalPosition with { Z = -6 };
        sm._Stick.LocalScale = Vector3.One;
    }
}
