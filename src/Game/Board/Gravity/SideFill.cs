using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills the gaps that nothing above can reach: pieces slide in diagonally from the columns beside them. Each slide may
/// open another such gap, so the board is swept several times.
/// </summary>
public sealed class SideFill : BoardPart
{
    /// <summary>
    /// Cells that a fall has left to be filled from the side, and later those of the present sweep. If a second fall
    /// ends meanwhile, it fills these, too. What it has added itself may get lost: the next fall finds it again.
    /// </summary>
    private List<Cell> cellsToFill = [];

    /// <summary>The same for the slides of the present sweep. The next sweep fills these.</summary>
    private List<Cell> cellsForNextSweep = [];

    private Slides Slides => field ??= Create<Slides>();

    /// <summary>A fall has left a gap that nothing above can reach.</summary>
    internal void AddGapAfterFall(Cell gap) => AddWithSources(gap, cellsToFill);

    /// <summary>A slide has opened such a gap.</summary>
    internal void AddGapAfterSlide(Cell gap) => AddWithSources(gap, cellsForNextSweep);

    /// <summary>
    /// Adds a gap, and all cells from which a piece may come to it in several slides: those beside it and above, as far
    /// as half the width of the board.
    /// </summary>
    private void AddWithSources(Cell gap, List<Cell> cells)
    {
        if (!gap.IsPlayable)
            return;
        cells.AddOnce(gap);
        for (var row = gap.Row; row >= 0; row--)
        {
            for (var distance = 1; distance <= Grid.ColumnCount / 2; distance++)
            {
                AddPlayable(row, gap.Column - distance);
                AddPlayable(row, gap.Column + distance);
            }
        }

        void AddPlayable(int row, int column)
        {
            if (Grid.CellAt(row, column) is { IsPlayable: true } cell)
                cells.AddOnce(cell);
        }
    }

    internal IEnumerator<Wait> FillFromSides()
    {
        // On a board where pieces could slide round and round, this has to end, too.
        const int mostFurtherSweeps = 5;

        yield return StartRoutine(Fill([.. cellsToFill]));
        for (var sweep = 0; sweep < mostFurtherSweeps && cellsForNextSweep.Count > 0; sweep++)
        {
            (cellsToFill, cellsForNextSweep) = (cellsForNextSweep, cellsToFill);
            cellsForNextSweep.Clear();
            yield return StartRoutine(Fill([.. cellsToFill]));
        }

        cellsToFill.Clear();
    }

    private IEnumerator<Wait> Fill(List<Cell> cells)
    {
        const float pauseBetweenSlides = 0.05f;

        foreach (var cell in cells)
        {
            // What has slid in may fall on, and leave room for the next piece. That one comes from the other side, if
            // it can.
            var isLeftFirst = true;
            while (FindSource(cell, isLeftFirst) is { } source)
            {
                yield return StartRoutine(Slides.Slide(source, cell));
                yield return Wait.Seconds(pauseBetweenSlides);
                isLeftFirst = !isLeftFirst;
            }
        }
    }

    /// <summary>The cell from which a piece can slide into this one; null if it is filled, or none can.</summary>
    private Cell? FindSource(Cell cell, bool isLeftFirst)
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
        && !Trait.NeverFalls.Has(source.Piece.Kind())
        && !Board.Pineapples.IsAboveSlicer(source)
        && !IsClosed(target)
        && !Board.Sticks.IsSlideBlocked(target, source);

    /// <summary>
    /// Whether something lies on the cell that lets in neither pieces from the side nor single new sweets
    /// (<see cref="Refill.FillSingleCell"/>).
    /// </summary>
    internal bool IsClosed(Cell cell) =>
        Board.Birds.AreBlocking(cell)
        || Board.LargeThings.AnyOn(cell, LargeKinds.BoxLike | LargeKinds.BigBomb | LargeKinds.Cone);
}
