using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills from the sides what nothing above can reach: objects slide in diagonally, and their columns fall again. The
/// last step of every settling pass, so it also does what waits for a still board.
/// </summary>
public partial class GamePlay
{
    private const int FollowUpSweeps = 5;

    /// <summary>Candidates for a fill from the side.</summary>
    public List<BlockManager> EmptyBlockTopStack = [], EmptyBlockTopStackTemp = [];

    /// <summary>Gravity's first look at all columns is still to come.</summary>
    public bool checkColumns = true;
    public IEnumerator<Wait> checkForSideFill(bool finishMove)
    {
        yield return StartRoutine(SweepForSideFill());
        for (var sweep = 0; sweep < FollowUpSweeps; sweep++)
        {
            (EmptyBlockTopStack, EmptyBlockTopStackTemp) = (EmptyBlockTopStackTemp, EmptyBlockTopStack);
            EmptyBlockTopStackTemp.Clear();
            yield return StartRoutine(SweepForSideFill());
        }

        EmptyBlockTopStack.Clear();
        if (checkColumns)
        {
            checkColumns = false;
            affectedColumns.AddRange(Enumerable.Range(0, Grid.TotalColumnCount));
        }

        Painters.Paint();
        if (KeysAndLocks.AreReady) yield return StartRoutine(KeysAndLocks.OpenLocks());
        yield return StartRoutine(CheckMatchingAutoUpdatedBlocks(finishMove));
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
        source is { IsPlayable: true } && source._Candy != null && !Trait.Stays.Has(source._Candy.Kind()) && !FruitSlicers.IsAboveItsSlicer(source)
        && !IsClosedToSideFill(target) && !(Sticks.isStickUsed && Sticks.checkForStickBlock(target, source));

    private bool IsClosedToSideFill(BlockManager cell) =>
        Birds.KeepSweetsOut(cell) || IsUnder(cell, LargeObjects.Rings | LargeObjects.BigBomb | LargeObjects.Cone);

    private void Slide(BlockManager source, BlockManager target)
    {
        AddCandyToPosition(source._Candy!, target._RowID, target._ColumnID, cameFromTop: false, BlockMoveTime, IsInSameColumn: false);
        VacateCell(source);
    }
}
