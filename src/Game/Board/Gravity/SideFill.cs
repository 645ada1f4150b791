using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills the gaps that nothing above can reach: objects slide in diagonally, and the columns that they leave and enter
/// fall again.
/// </summary>
public sealed class SideFill : PartOfBoard
{
    /// <summary>
    /// Seconds between the falls of the two columns of a slide: first the one that the object has left, then the one it
    /// is in.
    /// </summary>
    internal const float SecondColumnDelay = 0.07f;

    /// <summary>Seconds until the next object slides into the same cell, if that is empty again.</summary>
    private const float NextSlideDelay = 0.05f;

    /// <summary>Cells that may have to be filled from the side, in this sweep and in the next one.</summary>
    private List<Cell> candidates = [],
        nextCandidates = [];

    private ColumnsAfterSlide Columns => field ??= Create<ColumnsAfterSlide>();

    /// <summary>A fall has left a gap: it and all cells from which something may slide into it are looked at.</summary>
    internal void AddCandidates(Cell gap) => AddAround(gap, candidates);

    /// <summary>A slide has opened a gap, which the next sweep looks at.</summary>
    internal void AddNextCandidates(Cell gap) => AddAround(gap, nextCandidates);

    /// <summary>
    /// Adds the gap, and the cells beside it and above to both sides: an object may come from there in several steps.
    /// </summary>
    private void AddAround(Cell gap, List<Cell> list)
    {
        if (!gap.IsPlayable)
            return;
        list.AddOnce(gap);
        for (var row = gap.Row; row >= 0; row--)
        {
            for (var distance = 1; distance <= Grid.ColumnCount / 2; distance++)
            {
                if (Grid.CellAt(row, gap.Column - distance) is { IsPlayable: true } left)
                    list.AddOnce(left);
                if (Grid.CellAt(row, gap.Column + distance) is { IsPlayable: true } right)
                    list.AddOnce(right);
            }
        }
    }

    /// <summary>Sweeps over all candidates. A slide can open new gaps, which the next sweep fills.</summary>
    internal IEnumerator<Wait> FillFromSides()
    {
        const int furtherSweeps = 5;
        yield return StartRoutine(Sweep());
        for (var sweep = 0; sweep < furtherSweeps; sweep++)
        {
            (candidates, nextCandidates) = (nextCandidates, candidates);
            nextCandidates.Clear();
            yield return StartRoutine(Sweep());
        }

        candidates.Clear();
    }

    private IEnumerator<Wait> Sweep()
    {
        foreach (var cell in candidates.ToList())
        {
            // What slides in may fall on. Then the next object comes from the other side.
            for (var isLeftFirst = true; SourceFor(cell, isLeftFirst) is { } source; isLeftFirst = !isLeftFirst)
            {
                Slide(source, cell);
                StartRoutine(Columns.LetFallAt(source));
                yield return Wait.Seconds(SecondColumnDelay);
                StartRoutine(Columns.LetFallAt(cell, maySlideOn: true));
                yield return Wait.Seconds(NextSlideDelay);
            }
        }
    }

    /// <summary>The cell from which something can slide into this one; null if it is filled, or nothing can.</summary>
    private Cell? SourceFor(Cell cell, bool isLeftFirst)
    {
        if (cell.Piece != null)
            return null;
        var (first, second) = isLeftFirst ? (cell.UpLeft, cell.UpRight) : (cell.UpRight, cell.UpLeft);
        if (CanSlide(first, cell))
            return first;
        return CanSlide(second, cell) ? second : null;
    }

    private bool CanSlide(Cell? source, Cell target) =>
        source is { IsPlayable: true }
        && source.Piece != null
        && !Trait.Stays.Has(source.Piece.Kind())
        && !Board.Pineapples.IsAboveSlicer(source)
        && !IsClosed(target)
        && !Board.Sticks.IsSlideBlocked(target, source);

    /// <summary>Whether something lies on the cell that keeps it from being filled from the side.</summary>
    internal bool IsClosed(Cell cell) =>
        Board.Birds.KeepFreedCellEmpty(cell)
        || Board.LargeThings.AreOn(cell, LargeKinds.Rings | LargeKinds.BigBomb | LargeKinds.Cone);

    internal void Slide(Cell source, Cell target)
    {
        Board.Gravity.MoveToGap(source, target, passesArrows: false);
        Board.Unsettled.AddLanded(target);
    }
}
