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
    private List<BlockManager> EmptyBlockTopStack = [], EmptyBlockTopStackTemp = [];

    internal IEnumerator<Wait> FillFromSides()
    {
        yield return StartRoutine(SweepForSideFill());
        for (var sweep = 0; sweep < FollowUpSweeps; sweep++)
        {
            (EmptyBlockTopStack, EmptyBlockTopStackTemp) = (EmptyBlockTopStackTemp, EmptyBlockTopStack);
            EmptyBlockTopStackTemp.Clear();
            yield return StartRoutine(SweepForSideFill());
        }

        EmptyBlockTopStack.Clear();
    }

    private IEnumerator<Wait> SweepForSideFill()
    {
        foreach (var cell in EmptyBlockTopStack.ToList())
        {
            for (var attempt = 0; cell._Candy == null; attempt++)
            {
                // The sides take turns.
                var (first, second) = attempt % 2 == 0
                    ? (cell._LeftUpperAdjacentBlock, cell._RightUpperAdjacentBlock)
                    : (cell._RightUpperAdjacentBlock, cell._LeftUpperAdjacentBlock);
                var source = CanSlide(first, cell) ? first : CanSlide(second, cell) ? second : null;
                if (source is null) break;
                Slide(source, cell);
                StartRoutine(ArrangeThisColumn(source));
                yield return Wait.Seconds(0.07f);
                StartRoutine(ArrangeThisColumn(cell, doCheckNextEmpty: true));
                yield return Wait.Seconds(0.05f);
            }
        }
    }

    private bool CanSlide(BlockManager? source, BlockManager target) =>
        source is { IsPlayable: true } && source._Candy != null && !Trait.Stays.Has(source._Candy.Kind()) && !Board.FruitSlicers.IsAboveItsSlicer(source)
        && !IsClosedToSideFill(target) && !Board.Sticks.checkForStickBlock(target, source);

    private bool IsClosedToSideFill(BlockManager cell) =>
        Board.Birds.KeepSweetsOut(cell) || IsUnder(cell, LargeObjects.Rings | LargeObjects.BigBomb | LargeObjects.Cone);

    private void Slide(BlockManager source, BlockManager target)
    {
        AddCandyToPosition(source._Candy!, target._RowID, target._ColumnID, cameFromTop: false, Board.BlockMoveTime, IsInSameColumn: false);
        VacateCell(source);
    }
}
