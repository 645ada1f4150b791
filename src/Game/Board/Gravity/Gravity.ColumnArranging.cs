using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// After a slide: lets the columns that lost or gained an object fall again, fills them, and notes new gaps.
/// </summary>
public sealed partial class Gravity
{
    [PerStep]
    private List<SceneObject> DoneTeleportForThisCol = [];

    /// <summary>Arranges the teleport chain of a cell, if it has one, and then its column.</summary>
    /// <param name="doFillEmptyBlocks">New candies come from the top.</param>
    /// <param name="doCheckNextEmpty">The object on the cell may slide on when it cannot fall.</param>
    private IEnumerator<Wait> ArrangeThisColumn(BlockManager CurrentColumnBlock, bool doFillEmptyBlocks = true, bool doCheckNextEmpty = false)
    {
        var inChain = Board.Teleports.teleportColumns.FindIndex(path => path.Contains(CurrentColumnBlock));
        int[] columns = inChain < 0 ? [-1] : [inChain, -1];
        foreach (var chain in columns)
        {
            var column = chain < 0 ? Grid.Column(CurrentColumnBlock._ColumnID) : Board.Teleports.teleportColumns[chain];
            List<BlockManager> gaps = [], cutOff = [];
            var hasMoved = Arrange(column, chain, gaps, cutOff);
            if (doFillEmptyBlocks) gaps.ForEach(AddNewCandySideFill);
            foreach (var hole in cutOff) AddSideFillCandidates(EmptyBlockTopStackTemp, hole);
            if (!doCheckNextEmpty || hasMoved || NextDown(CurrentColumnBlock) is not { } next) continue;

            Slide(CurrentColumnBlock, next);
            StartRoutine(ArrangeThisColumn(CurrentColumnBlock));
            yield return Wait.Seconds(0.07f);
            StartRoutine(ArrangeThisColumn(next, doCheckNextEmpty: true));
        }
    }

    private bool Arrange(List<BlockManager> column, int chain, List<BlockManager> gaps, List<BlockManager> cutOff)
    {
        var hasMoved = false;
        for (var i = column.Count - 1; i >= 0; i--)
        {
            var cell = column[i];
            var passage = PassageOf(cell, IsUnderAnything(cell), isChain: chain >= 0, gaps.Count > 0, paintersFall: true);
            if (passage == Passage.Falls)
            {
                if (!TryArrangingMove(cell, gaps[0], column, i, chain)) return hasMoved;
                hasMoved = true;
            }

            KeepGaps(passage, cell, gaps, cutOff);
        }

        return hasMoved;
    }

    /// <returns>False for an object that went through teleports in this step already: it could go round in circles.</returns>
    private bool TryArrangingMove(BlockManager cell, BlockManager gap, List<BlockManager> column, int place, int chain)
    {
        var exits = chain < 0 ? [] : Board.Teleports.ExitsBetween(chain, place, column.IndexOf(gap));
        if (exits.Count == 0)
        {
            MoveCandyToPosition(cell, gap, Board.BlockMoveTime, chain >= 0);
            return true;
        }

        if (DoneTeleportForThisCol.Contains(cell._Candy!)) return false;
        DoneTeleportForThisCol.Add(cell._Candy!);
        Board.Teleports.MoveCandyToPositionThroughTeleport(cell, gap, chain, exits, Board.BlockMoveTime);
        return true;
    }

    /// <summary>The cell that the object on this one slides into; to the left when both sides are free.</summary>
    private BlockManager? NextDown(BlockManager cell)
    {
        if (cell._Candy == null || Board.FruitSlicers.IsAboveItsSlicer(cell)) return null;
        var next = IsFree(cell._LeftDownAdjacentBlock) ? cell._LeftDownAdjacentBlock
            : IsFree(cell._RightDownAdjacentBlock) ? cell._RightDownAdjacentBlock
            : null;
        return next is null || Board.Birds.KeepSweetsOut(next) || IsUnder(next, LargeObjects.Rings | LargeObjects.BigBomb | LargeObjects.IceCream)
            ? null
            : next;

        bool IsFree(BlockManager? target) =>
            target is { IsPlayable: true } && target._Candy == null && !Board.Sticks.checkForStickBlock(target, cell);
    }
}
