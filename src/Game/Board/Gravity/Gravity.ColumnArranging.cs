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

    /// <summary>Lets the teleport chain of a cell fall, if it has one, and then its column.</summary>
    /// <param name="maySlideOn">Something has just slid into the cell. If nothing falls here, it may slide on.</param>
    private IEnumerator<Wait> ArrangeColumn(Cell cell, bool maySlideOn = false)
    {
        var column = ColumnOf(cell.Column);
        var ownChain = Board.Teleports.Chains.Find(chain => chain.Path.Contains(cell));
        FallPath[] paths = ownChain is null ? [column] : [PathOf(ownChain), column];
        foreach (var path in paths)
        {
            var hasMoved = ArrangeAndFill(path);
            var next = maySlideOn && !hasMoved ? NextDown(cell) : null;
            if (next is null)
                continue;
            Slide(cell, next);
            StartRoutine(ArrangeColumn(cell));
            yield return Wait.Seconds(SecondColumnDelay);
            StartRoutine(ArrangeColumn(next, maySlideOn: true));
        }
    }

    /// <returns>Whether anything has fallen.</returns>
    private bool ArrangeAndFill(FallPath path)
    {
        var gaps = new ColumnGaps();
        var hasMoved = Arrange(path, gaps);
        gaps.Reachable.ForEach(FillAfterSlide);
        foreach (var gap in gaps.CutOff)
            AddSideFillCandidates(nextSideFillCells, gap);
        return hasMoved;
    }

    /// <summary>Lets objects fall into the gaps below them, from the lowest cell up.</summary>
    /// <param name="gaps">Gets the gaps that are left.</param>
    /// <returns>Whether anything has moved.</returns>
    private bool Arrange(FallPath path, ColumnGaps gaps)
    {
        var hasMoved = false;
        foreach (var cell in path.FromBelow)
        {
            var passage = PassageOf(cell, path.IsChain, gaps.AreReachable, paintersFall: true);
            if (passage == Passage.Falls)
            {
                if (!TryFallingInto(gaps.Lowest, cell, path))
                    return hasMoved;
                hasMoved = true;
            }

            gaps.Pass(cell, passage);
        }

        return hasMoved;
    }

    /// <returns>False for an object that went through teleports in this step already: it could go round in
    /// circles.</returns>
    private bool TryFallingInto(Cell gap, Cell cell, FallPath path)
    {
        if (path.HasTeleportBetween(cell, gap))
        {
            var isFirstTime = teleportedPieces.AddOnce(cell.Piece!);
            if (!isFirstTime)
                return false;
            Board.Teleports.FallThrough(cell, gap, path.Chain!);
        }
        else
            MoveToGap(cell, gap, passesArrows: path.IsChain);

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
