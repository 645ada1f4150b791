namespace Pelloria.Game;

/// <summary>Hits on the sticks between cells.</summary>
public partial class GamePlay
{
    public bool isStickUsed = true;
    public List<StickManager> groupOfStick = [];

    [PerStep]
    public List<StickManager> downgradedSticks = [];

    /// <summary>The stick that keeps these two apart; none if nothing does.</summary>
    internal StickManager? FindStick(BlockManager one, BlockManager other)
    {
        foreach (var stick in groupOfStick)
            if (stick.Joins(one, other)) return stick;
        return null;
    }

    /// <summary>Takes one hit off a stick, once in a cascade step, and puts it on the list when it breaks.</summary>
    public void downgradStick(StickManager stick, List<StickManager> tempList)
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

    private void HitSticksOf(BlockManager cell)
    {
        if (groupOfStick.Count == 0) return;
        List<StickManager> broken = [];
        foreach (var stick in groupOfStick)
            if (IsStickHit(stick, cell)) downgradStick(stick, broken);
        groupOfStick.RemoveAll(broken.Contains);
    }

    /// <summary>A blast hits the sticks that it went over, and those beside it at the cell itself; not the ones at its rim.</summary>
    private bool IsStickHit(StickManager stick, BlockManager cell)
    {
        var isAtCell = stick._FirstBlock == cell || stick._SecondBlock == cell;
        if (GetEntireLineBlockList.Count == 0) return isAtCell;
        var first = GetEntireLineBlockList.Contains(stick._FirstBlock);
        var second = GetEntireLineBlockList.Contains(stick._SecondBlock);
        return (first && second) || (!first && !second && isAtCell);
    }
}
