using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills the gaps that nothing above can reach: objects slide in diagonally, and the columns that they leave and enter
/// fall again.
/// </summary>
public sealed partial class Gravity
{
    /// <summary>Cells that may have to be filled from the side, in this sweep and in the next one.</summary>
    private List<Cell> sideFillCells = [],
        nextSideFillCells = [];

    /// <summary>
    /// Seconds between the falls of the two columns of a slide: first the one that the object has left, then the one it
    /// is in.
    /// </summary>
    private const float SecondColumnDelay = 0.07f;

    /// <summary>Seconds until the next object slides into the same cell, if that is empty again.</summary>
    private const float NextSlideDelay = 0.05f;

    /// <summary>
    /// Lists a gap, and all cells beside it and above from which something may slide into it, in several steps.
    /// </summary>
    private void AddSideFillCandidates(List<Cell> candidates, Cell gap)
    {
        if (!gap.IsPlayable)
            return;
        candidates.AddOnce(gap);
        for (var row = gap.Row; row >= 0; row--)
        {
            for (var distance = 1; distance <= Grid.ColumnCount / 2; distance++)
            {
                if (Grid.CellAt(row, gap.Column - distance) is { IsPlayable: true } left)
                    candidates.AddOnce(left);
                if (Grid.CellAt(row, gap.Column + distance) is { IsPlayable: true } right)
                    candidates.AddOnce(right);
            }
        }
    }

    /// <summary>Sweeps over all candidates. A slide can open new gaps, which the next sweep fills.</summary>
    internal IEnumerator<Wait> FillFromSides()
    {
        const int furtherSweeps = 5;
        yield return StartRoutine(SweepForSideFill());
        for (var sweep = 0; sweep < furtherSweeps; sweep++)
        {
            (sideFillCells, nextSideFillCells) = (nextSideFillCells, sideFillCells);
            nextSideFillCells.Clear();
            yield return StartRoutine(SweepForSideFill());
        }

        sideFillCells.Clear();
    }

    private IEnumerator<Wait> SweepForSideFill()
    {
        foreach (var cell in sideFillCells.ToList())
        {
            for (var attempt = 0; cell.Piece == null; attempt++)
            {
                // The left side comes first, then the sides take turns.
                var (first, second) = attempt % 2 == 0 ? (cell.UpLeft, cell.UpRight) : (cell.UpRight, cell.UpLeft);
                var source =
                    CanSlide(first, cell) ? first
                    : CanSlide(second, cell) ? second
                    : null;
                if (source is null)
                    break;
                Slide(source, cell);
                StartRoutine(ArrangeColumn(source));
                yield return Wait.Seconds(SecondColumnDelay);
                StartRoutine(ArrangeColumn(cell, maySlideOn: true));
                yield return Wait.Seconds(NextSlideDelay);
            }
        }
    }

    private bool CanSlide(Cell? source, Cell target) =>
        source is { IsPlayable: true }
        && source.Piece != null
        && !Trait.Stays.Has(source.Piece.Kind())
        && !Board.FruitSlicers.IsAboveItsSlicer(source)
        && !IsClosedToSideFill(target)
        && !Board.Sticks.IsSlideBlocked(target, source);

    private bool IsClosedToSideFill(Cell cell) =>
        Board.Birds.KeepSweetsOut(cell) || IsUnder(cell, LargeThings.Rings | LargeThings.BigBomb | LargeThings.Cone);

    private void Slide(Cell source, Cell target)
    {
        SendToCell(source.Piece!, target, cameFromTop: false, passesArrows: false);
        VacateCell(source);
    }
}
