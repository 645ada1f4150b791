using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// An object that slides to the side leaves a gap in one column and may fall on in the next. Here both columns fall
/// again and are filled.
/// </summary>
public sealed partial class Gravity
{
    /// <summary>Objects that went through teleports in this step.</summary>
    [PerStep]
    private List<SceneObject> teleportedPieces = [];

    /// <summary>Arranges the teleport chain of a cell, if it has one, and then its column.</summary>
    /// <param name="maySlideOn">The object on the cell may slide on when it cannot fall.</param>
    private IEnumerator<Wait> ArrangeColumn(Cell cell, bool maySlideOn = false)
    {
        var ownChain = Board.Teleports.Chains.Find(chain => chain.Path.Contains(cell));
        TeleportChain?[] columns = ownChain is null ? [null] : [ownChain, null];
        foreach (var chain in columns)
        {
            var column = chain?.Path ?? Grid.Column(cell.Column);
            var hasMoved = ArrangeAndFill(column, chain);
            if (!maySlideOn || hasMoved || NextDown(cell) is not { } next)
                continue;
            Slide(cell, next);
            StartRoutine(ArrangeColumn(cell));
            yield return Wait.Seconds(SecondColumnDelay);
            StartRoutine(ArrangeColumn(next, maySlideOn: true));
        }
    }

    /// <returns>Whether anything has fallen.</returns>
    private bool ArrangeAndFill(List<Cell> column, TeleportChain? chain)
    {
        var gaps = new ColumnGaps();
        var hasMoved = Arrange(column, chain, gaps);
        gaps.Reachable.ForEach(FillAfterSlide);
        foreach (var gap in gaps.CutOff)
            AddSideFillCandidates(nextSideFillCells, gap);
        return hasMoved;
    }

    /// <summary>Lets objects fall into the gaps below them, from the lowest cell up.</summary>
    /// <param name="chain">Null for a plain column.</param>
    /// <param name="gaps">Gets the gaps that are left.</param>
    /// <returns>Whether anything has moved.</returns>
    private bool Arrange(List<Cell> column, TeleportChain? chain, ColumnGaps gaps)
    {
        var hasMoved = false;
        for (var i = column.Count - 1; i >= 0; i--)
        {
            var cell = column[i];
            var passage = PassageOf(cell, isChain: chain is not null, gaps.AreReachable, paintersFall: true);
            if (passage == Passage.Falls)
            {
                if (!TryFallingInto(gaps.Lowest, cell, chain))
                    return hasMoved;
                hasMoved = true;
            }

            gaps.Pass(cell, passage);
        }

        return hasMoved;
    }

    /// <returns>False for an object that went through teleports in this step already: it could go round in
    /// circles.</returns>
    private bool TryFallingInto(Cell gap, Cell cell, TeleportChain? chain)
    {
        if (chain is null || !chain.HasExitBetween(cell, gap))
            MoveToGap(cell, gap, passesArrows: chain is not null);
        else if (teleportedPieces.AddOnce(cell.Piece!))
            Board.Teleports.FallThrough(cell, gap, chain);
        else
            return false;
        Board.Unsettled.AddLanded(gap);
        return true;
    }

    /// <summary>The cell that the object on this one slides into; to the left when both sides are free.</summary>
    private Cell? NextDown(Cell cell)
    {
        if (cell.Piece == null || Board.FruitSlicers.IsAboveItsSlicer(cell))
            return null;
        var next =
            IsFree(cell.DownLeft) ? cell.DownLeft
            : IsFree(cell.DownRight) ? cell.DownRight
            : null;
        if (next is null || Board.Birds.KeepSweetsOut(next))
            return null;
        return IsUnder(next, LargeThings.Rings | LargeThings.BigBomb | LargeThings.Popsicle) ? null : next;

        bool IsFree(Cell? target) =>
            target is { IsPlayable: true } && target.Piece == null && !Board.Sticks.IsSlideBlocked(target, cell);
    }
}
