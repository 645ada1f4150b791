using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets columns fall again after an object has slid from one into the next: it has left a gap in the first, and may
/// fall on in the second. <see cref="SideFill"/> decides what slides.
/// </summary>
public sealed class ColumnsAfterSlide : PartOfBoard
{
    /// <summary>Objects that went through teleports in this step.</summary>
    [PerStep]
    private List<SceneObject> teleportedPieces = [];

    /// <summary>
    /// Lets everything fall and fills the gaps, first in the teleport chain of a cell, if it has one, then in its
    /// column.
    /// </summary>
    /// <param name="maySlideOn">Something has just slid into the cell. If nothing falls here, it may slide on.</param>
    internal IEnumerator<Wait> LetFallAt(Cell cell, bool maySlideOn = false)
    {
        var column = FallPath.Of(Grid.Column(cell.Column));
        var ownChain = Board.Teleports.Chains.Find(chain => chain.Path.Contains(cell));
        FallPath[] paths = ownChain is null ? [column] : [FallPath.Of(ownChain), column];
        foreach (var path in paths)
        {
            var hasMoved = FallAndFill(path);
            var next = maySlideOn && !hasMoved ? SlideTarget(cell) : null;
            if (next is null)
                continue;
            Board.SideFill.Slide(cell, next);
            StartRoutine(LetFallAt(cell));
            yield return Wait.Seconds(SideFill.SecondColumnDelay);
            StartRoutine(LetFallAt(next, maySlideOn: true));
        }
    }

    /// <returns>Whether anything has fallen.</returns>
    private bool FallAndFill(FallPath path)
    {
        var gaps = new ColumnGaps();
        var hasMoved = LetFall(path, gaps);
        gaps.Reachable.ForEach(Board.Refill.FillAfterSlide);
        gaps.CutOff.ForEach(Board.SideFill.AddNextCandidates);
        return hasMoved;
    }

    /// <summary>Lets objects fall into the gaps below them, from the lowest cell up.</summary>
    /// <param name="gaps">Gets the gaps that are left.</param>
    /// <returns>Whether anything has moved.</returns>
    private bool LetFall(FallPath path, ColumnGaps gaps)
    {
        var hasMoved = false;
        foreach (var cell in path.FromBelow)
        {
            var passage = Board.Passages.Of(cell, gaps.AreReachable, path.IsChain, paintersFall: true);
            if (passage == Passage.Falls)
            {
                var usesTeleport = path.HasTeleportBetween(cell, gaps.Lowest);
                // Teleports can lead back up. An object that comes by for the second time would go round for ever, so
                // this fall ends here.
                if (usesTeleport && !teleportedPieces.AddOnce(cell.Piece!))
                    return hasMoved;
                Board.Gravity.FallInto(gaps.Lowest, cell, path, passesArrows: path.IsChain);
                hasMoved = true;
            }

            gaps.Pass(cell, passage);
        }

        return hasMoved;
    }

    /// <summary>
    /// The cell below, to the left or right, that the object on this one slides into; null when it stays. The right
    /// one is looked at only if the left one is filled. Where a large thing keeps the left one shut, the object stays.
    /// </summary>
    private Cell? SlideTarget(Cell cell)
    {
        if (cell.Piece == null || Board.Pineapples.IsAboveSlicer(cell))
            return null;
        var next =
            IsFree(cell.DownLeft) ? cell.DownLeft
            : IsFree(cell.DownRight) ? cell.DownRight
            : null;
        if (next is null || Board.Birds.KeepFreedCellEmpty(next))
            return null;
        const LargeKinds closing = LargeKinds.Rings | LargeKinds.BigBomb | LargeKinds.Popsicle;
        return Board.LargeThings.AreOn(next, closing) ? null : next;

        bool IsFree(Cell? target) =>
            target is { IsPlayable: true } && target.Piece == null && !Board.Sticks.IsSlideBlocked(target, cell);
    }
}
