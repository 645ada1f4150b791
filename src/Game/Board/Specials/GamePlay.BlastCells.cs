namespace Pelloria.Game;

/// <summary>
/// What a blast does to a cell that it reaches: takes its object, or only hits the cell. Each cell is looked at once in
/// a cascade step, however many blasts cross it.
/// </summary>
public partial class GamePlay
{
    [PerStep]
    public List<BlockManager> checkedForAdding = [], chkedForBirdBrk = [];

    /// <param name="isFromBottomPower">The wrapper of the power bar takes candy bags too.</param>
    public void AddToListIfValid(BlockManager block, List<BlockManager> CurrentList, bool isFromPower = false, bool isFromBottomPower = false)
    {
        if (!checkedForAdding.AddOnce(block)) return;
        var kind = block.IsPlayable && block._Candy != null ? block._Candy.Kind() : ObjectKind.None;
        // Water drops are only hit: they leave through their trays.
        if (kind != ObjectKind.WaterDrop)
        {
            var isTaken = Trait.TakenByBlasts.Has(kind) || (isFromBottomPower && kind == ObjectKind.CandyBag);
            var isListed = CurrentList.Contains(block) || matchedBlock.Contains(block);
            if (GetEntireLineBlockList.Count > 0 && !(isTaken && isListed)) GetEntireLineBlockList.AddOnce(block);
            if (isTaken && !isListed) CurrentList.Add(block);
        }

        DowngradeBlockEnergy(block);
    }

    /// <summary>Takes one cell of a line. True when the line ends there: at a stick, a bird or snow.</summary>
    /// <param name="BlockHV">"H" along a row, "V" along a column; diagonals pass sticks.</param>
    /// <param name="GraterThanBlock">1 towards higher rows and columns, 0 towards lower ones.</param>
    public bool checkForPrincess(BlockManager b, List<BlockManager> MatchFoundBlocks, string BlockHV, int GraterThanBlock)
    {
        var isHeld = BlockHV.Length > 0 && HitStickAhead(b, BlockHV == AlongRow, GraterThanBlock == TowardsHigher);
        AddToListIfValid(b, MatchFoundBlocks);
        if (!Birds.isPrincessBlock(b, false) && !chkedForBirdBrk.Contains(b)) return isHeld || b._BlockType == CellCode.Snow;
        chkedForBirdBrk.Add(b);
        return true;
    }

    /// <summary>A stick holds a blast up, unless a blast has been on its other side already.</summary>
    private bool HitStickAhead(BlockManager cell, bool alongRow, bool towardsHigher)
    {
        var stick = groupOfStick.Find(stick =>
            (stick._FirstBlock == cell || stick._SecondBlock == cell)
            && alongRow == (stick._FirstBlock._RowID == stick._SecondBlock._RowID)
            && !GetEntireLineBlockList.Contains(FarSide(stick, alongRow, towardsHigher)));
        if (stick is null) return false;
        List<StickManager> broken = [];
        downgradStick(stick, broken);
        groupOfStick.RemoveAll(broken.Contains);
        return true;
    }

    private static BlockManager FarSide(StickManager stick, bool alongRow, bool towardsHigher)
    {
        var (first, second) = (stick._FirstBlock, stick._SecondBlock);
        var isSecondHigher = alongRow ? second._ColumnID > first._ColumnID : second._RowID > first._RowID;
        return isSecondHigher == towardsHigher ? second : first;
    }
}
