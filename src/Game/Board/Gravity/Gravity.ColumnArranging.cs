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
            var hasMoved = ArrangeAndFill(chain?.Path ?? Grid.Column(cell.Column), chain);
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
        List<Cell> gaps = [],
            cutOff = [];
        var hasMoved = Arrange(column, chain, gaps, cutOff);
        gaps.ForEach(FillAfterSlide);
        foreach (var gap in cutOff)
            AddSideFillCandidates(nextSideFillCells, gap);
        return hasMoved;
    }

    /// <summary>Lets objects fall into the gaps below them, from the lowest cell up.</summary>
    /// <param name="chain">Null for a plain column.</param>
    /// <param name="gaps">Gets the gaps that are left at the top.</param>
    /// <param name="cutOff">Gets the gaps that nothing above can reach.</param>
    /// <returns>Whether anything has moved.</returns>
    private bool Arrange(List<Cell> column, TeleportChain? chain, List<Cell> gaps, List<Cell> cutOff)
    {
        var hasMoved = false;
        for (var i = column.Count - 1; i >= 0; i--)
        {
            var cell = column[i];
            var passage = PassageOf(
                cell,
                IsUnderAnything(cell),
                isChain: chain is not null,
                gaps.Count > 0,
                paintersFall: true
            );
            if (passage == Passage.Falls)
            {
                var passesTeleports = chain is not null && chain.HasExitBetween(cell, gaps[0]);
                // What went through teleports in this step stays where it is: it could go round in circles.
                if (passesTeleports && !teleportedPieces.AddOnce(cell.Piece!))
                    return hasMoved;
                if (passesTeleports)
                    Board.Teleports.FallThrough(cell, gaps[0], chain!);
                else
                    MoveToGap(cell, gaps[0], passesArrows: chain is not null);
                hasMoved = true;
            }

            KeepGaps(passage, cell, gaps, cutOff);
        }

        return hasMoved;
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
        return
            next is null
            || Board.Birds.KeepSweetsOut(next)
            || IsUnder(next, LargeThings.Rings | LargeThings.BigBomb | LargeThings.Popsicle)
            ? null
            : next;

        bool IsFree(Cell? target) =>
            target is { IsPlayable: true } && target.Piece == null && !Board.Sticks.IsSlideBlocked(target, cell);
    }
}
