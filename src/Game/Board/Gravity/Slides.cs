using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets pieces slide diagonally into free cells, and the columns on both sides fall again. <see cref="SideFill"/>
/// decides which gaps are filled in this way. One slide can lead to the next, until the piece falls or lies firm.
/// </summary>
public sealed class Slides : PartOfBoard
{
    /// <summary>Pieces that went through teleports in this step.</summary>
    [PerStep]
    private List<SceneObject> teleportedPieces = [];

    /// <summary>
    /// Slides a piece into a free cell. First the column that it has left falls, and a moment later the one it is in.
    /// </summary>
    internal IEnumerator<Wait> Slide(Cell from, Cell to)
    {
        const float secondColumnDelay = 0.07f;

        Board.Gravity.MoveToGap(from, to, passesArrows: false);
        Board.Unsettled.AddLanded(to);
        foreach (var path in PathsThrough(from))
            FallAndFill(path);
        yield return Wait.Seconds(secondColumnDelay);
        StartRoutine(FallOrSlideOn(to));
    }

    /// <summary>
    /// A piece has just slid into the cell. If nothing falls there, it may slide on. On a chain of teleports it gets
    /// both chances twice: for the chain, and for the plain column.
    /// </summary>
    private IEnumerator<Wait> FallOrSlideOn(Cell cell)
    {
        foreach (var path in PathsThrough(cell))
        {
            var hasMoved = FallAndFill(path);
            if (!hasMoved && NextSlideFrom(cell) is { } next)
                yield return StartRoutine(Slide(cell, next));
        }
    }

    /// <summary>The teleport chain of a cell, if it has one, and then its column.</summary>
    private IEnumerable<FallPath> PathsThrough(Cell cell)
    {
        if (Board.Teleports.Chains.Find(chain => chain.Path.Contains(cell)) is { } chain)
            yield return FallPath.Of(chain);
        yield return FallPath.Of(Grid.Column(cell.Column));
    }

    // ---- Falling ----

    /// <returns>Whether anything has fallen.</returns>
    private bool FallAndFill(FallPath path)
    {
        var gaps = new ColumnGaps();
        var hasMoved = LetFall(path, gaps);
        gaps.Reachable.ForEach(Board.Refill.FillAfterSlide);
        gaps.CutOff.ForEach(Board.SideFill.NoteGapOfSlide);
        return hasMoved;
    }

    /// <summary>Lets pieces fall into the gaps below them, from the lowest cell up.</summary>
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
                // Teleports can lead back up. A piece that comes by for the second time would go round for ever, so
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

    // ---- Sliding on ----

    /// <summary>
    /// The cell below, to the left or right, that the piece on this one slides into; null when it stays. The right one
    /// is looked at only if the left one is filled. Where a large thing keeps the left one shut, the piece stays.
    /// </summary>
    private Cell? NextSlideFrom(Cell cell)
    {
        if (cell.Piece == null || Board.Pineapples.IsAboveSlicer(cell))
            return null;
        var next =
            IsFree(cell.DownLeft) ? cell.DownLeft
            : IsFree(cell.DownRight) ? cell.DownRight
            : null;
        if (next is null || Board.Birds.KeepClosed(next))
            return null;
        const LargeKinds closing = LargeKinds.Rings | LargeKinds.BigBomb | LargeKinds.Popsicle;
        return Board.LargeThings.AreOn(next, closing) ? null : next;

        bool IsFree(Cell? target) =>
            target is { IsPlayable: true } && target.Piece == null && !Board.Sticks.IsSlideBlocked(target, cell);
    }
}
