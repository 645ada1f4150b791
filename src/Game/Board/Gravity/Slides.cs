using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets a piece slide into a free cell to its lower left or right, and on from there like a ball on stairs, until it
/// falls or lies firm. <see cref="SideFill"/> decides which gaps are filled in this way.
/// </summary>
/// <remarks>
/// <code>
///   1 . .      . . .      . . .
///   x . .  ->  x 1 .  ->  x . .
///   x x .      x x .      x x 1
/// </code>
/// With each step, the columns fall that the piece has left and reached (<see cref="FallAfterSlide"/>).
/// </remarks>
public sealed class Slides : BoardPart
{
    private FallAfterSlide FallAfterSlide => field ??= Create<FallAfterSlide>();

    /// <summary>Makes one step. The next one, if there is any, begins with the end of this routine.</summary>
    internal IEnumerator<Wait> Slide(Cell from, Cell to)
    {
        const float stepTime = 0.07f;

        Board.Gravity.MoveToGap(from, to, passesArrows: false);
        Board.Unsettled.AddLanded(to);
        foreach (var path in PathsThrough(from))
            FallAfterSlide.DropAlong(path);
        yield return Wait.Seconds(stepTime);
        StartRoutine(ContinueFrom(to));
    }

    /// <summary>If nothing falls in the column of a cell, the piece there takes the next step.</summary>
    private IEnumerator<Wait> ContinueFrom(Cell cell)
    {
        // On a chain of teleports this is tried twice. The second time, another piece may lie there.
        foreach (var path in PathsThrough(cell))
        {
            var hasFallen = FallAfterSlide.DropAlong(path);
            if (!hasFallen && FindNextCell(cell) is { } next)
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

    // ---- Where to ----

    /// <summary>The cell that the piece on this one slides into next; null when it stays.</summary>
    private Cell? FindNextCell(Cell cell)
    {
        if (cell.Piece == null || Board.Pineapples.IsAboveSlicer(cell))
            return null;
        Cell?[] below = [cell.DownLeft, cell.DownRight];
        var next = Array.Find(below, target => IsFree(cell, target));
        // A large thing on the left, unless it is a cone, keeps the piece where it is, even if the right cell is open.
        return next is null || IsClosed(next) ? null : next;
    }

    private bool IsFree(Cell from, Cell? target) =>
        target is { IsPlayable: true } && target.Piece == null && !Board.Sticks.IsSlideBlocked(target, from);

    private bool IsClosed(Cell cell) =>
        Board.Birds.AreBlocking(cell)
        || Board.LargeThings.AnyOn(cell, LargeKinds.BoxLike | LargeKinds.BigBomb | LargeKinds.Popsicle);
}
