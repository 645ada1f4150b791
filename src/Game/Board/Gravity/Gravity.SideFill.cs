using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills from the sides what nothing above can reach: objects slide in diagonally, and their columns fall again.
/// The last step of every settling pass, so it also does what waits for a still board.
/// </summary>
public sealed partial class Gravity
{
    internal const int FollowUpSweeps = 5;

    /// <summary>Candidates for a fill from the side.</summary>
    private List<Cell> sideFillCells = [], nextSideFillCells = [];

    internal IEnumerator<Wait> FillFromSides()
    {
        yield return StartRoutine(SweepForSideFill());
        for (var sweep = 0; sweep < FollowUpSweeps; sweep++)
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
                // The sides take turns.
                var (first, second) = attempt % 2 == 0
                    ? (cell.UpLeft, cell.UpRight)
                    : (cell.UpRight, cell.UpLeft);
                var source = CanSlide(first, cell) ? first : CanSlide(second, cell) ? second : null;
                if (source is null) break;
                Slide(source, cell);
                StartRoutine(ArrangeColumn(source));
                yield return Wait.Seconds(0.07f);
                StartRoutine(ArrangeColumn(cell, maySlideOn: true));
                yield return Wait.Seconds(0.05f);
            }
        }
    }

    private bool CanSlide(Cell? source, Cell target) =>
        source is { IsPlayable: true } && source.Piece != null && !Trait.Stays.Has(source.Piece.Kind()) && !Board.FruitSlicers.IsAboveItsSlicer(source)
        && !IsClosedToSideFill(target) && !Board.Sticks.IsSlideBlocked(target, source);

    private bool IsClosedToSideFill(Cell cell) =>
        Board.Birds.KeepSweetsOut(cell) || IsUnder(cell, LargeThings.Rings | LargeThings.BigBomb | LargeThings.Cone);

    private void Slide(Cell source, Cell target)
    {
        SendToCell(source.Piece!, target.Row, target.Column, cameFromTop: false, Board.MoveTime, isInSameColumn: false);
        VacateCell(source);
    }
}
