using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Fills from the sides what nothing above can reach: objects slide in diagonally, and their columns fall again. The
/// last step of every settling pass, so it also does what waits for a still board.
/// </summary>
public partial class GamePlay
{
    private const int FollowUpSweeps = 5;
    private const int LockScore = 2000;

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
            affectedColumns.AddRange(Enumerable.Range(0, TotalColumnCount));
        }

        foreach (var cell in objectDList) PaintLine(cell);
        objectDList.Clear();
        if (locksReadyToBlast.Count > 0) yield return StartRoutine(OpenReadyLocks());
        yield return StartRoutine(CheckMatchingAutoUpdatedBlocks(finishMove));
    }

    /// <summary>Whether sticks keep an object from sliding down into a cell beside it.</summary>
    public bool checkForStickBlock(BlockManager? emptyBlock, BlockManager? fillingBlock)
    {
        if (emptyBlock is null || fillingBlock is null) return false;
        var above = emptyBlock._UpAdjacentBlock;
        var beside = fillingBlock == emptyBlock._RightUpperAdjacentBlock
            ? emptyBlock._RightAdjacentBlock
            : emptyBlock._LeftAdjacentBlock;
        var overUp = CountSticks(above, fillingBlock);
        var underUp = CountSticks(above, emptyBlock);
        var around = overUp + underUp + CountSticks(fillingBlock, beside) + CountSticks(beside, emptyBlock);
        // Two that only wall off the cell above leave the way round it open.
        return around > 2 || (around == 2 && (overUp == 0 || underUp == 0));
    }

    private int CountSticks(BlockManager? one, BlockManager? other)
    {
        if (one is null || other is null) return 0;
        var count = 0;
        foreach (var stick in groupOfStick)
            if (stick.Joins(one, other)) count++;
        return count;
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
                StartRoutine(ArrangeThisColumn(source, true, false));
                yield return Wait.Seconds(0.07f);
                StartRoutine(ArrangeThisColumn(cell, true, true));
                yield return Wait.Seconds(0.05f);
            }
        }
    }

    private bool CanSlide(BlockManager? source, BlockManager target) =>
        source is { IsPlayable: true } && source._Candy != null && !Trait.Stays.Has(source._Candy.Kind())
        && !IsClosedToSideFill(target) && !(isStickUsed && checkForStickBlock(target, source));

    private bool IsClosedToSideFill(BlockManager cell) =>
        IsUnderClosedBird(cell) || IsUnder(cell, Covers.Rings | Covers.BigBomb | Covers.Cone);

    private void Slide(BlockManager source, BlockManager target)
    {
        AddCandyToPosition(source._Candy!, target._RowID, target._ColumnID, false, BlockMoveTime, -1, null, false);
        Leave(source);
    }

    /// <summary>A painter that was hit gives the candies in its direction one colour, and turns.</summary>
    private void PaintLine(BlockManager painter)
    {
        var arrow = painter._Candy == null ? null : painter._Candy.Find("direction");
        if (arrow == null) return;
        var direction = arrow.Require<TextView>();
        var (down, right) = direction.Text switch
        {
            "1" => (-1, 0),
            "2" => (0, 1),
            "3" => (1, 0),
            "4" => (0, -1),
            _ => (0, 0),
        };
        var colour = Chance.Pick(GameProcess.instance!.ColorComb);
        if ((down, right) != (0, 0))
        {
            for (var cell = CellAt(painter._RowID + down, painter._ColumnID + right); cell is not null;
                 cell = CellAt(cell._RowID + down, cell._ColumnID + right))
            {
                if (cell._Candy == null || !cell._Candy.IsKind(ObjectKind.Candy)) continue;
                changeCandyColor(cell._Candy, colour, false);
                affectedBlockTemp.AddOnce(cell);
            }
        }

        direction.Text = Chance.Range(1, 5).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Locks whose count has run out become candies and are cleared.</summary>
    private IEnumerator<Wait> OpenReadyLocks()
    {
        foreach (var opened in locksReadyToBlast.ToList())
        {
            lockCounter++;
            LockContainer.Remove(opened);
            // One that was cleared by another way has no cell any more.
            if (opened == null || returnBlockForCandy(opened) is not { } cell) continue;
            var colour = opened.Colour().ToString(CultureInfo.InvariantCulture);
            AddScore(LockScore, cell._Block.Position, colour, 1);
            var picture = opened.Get<sp2dSprite>();
            if (picture != null) picture.SetSprite(opened.PlainName());
            opened.SetKind(ObjectKind.Candy);
            ParticleSpawner.ParticlePool.Spawn("lock" + colour, Object, opened.Position with { Z = opened.Position.Z - 1 });
            StartClip(getSound("Lock-KeySounds", "bag_break"));
            yield return StartRoutine(DestroyThisCandy(cell, 0, false, false));
            if (!cell.IsPlayable) continue;
            affectedBlockTemp.AddOnce(cell);
            affectedColumns.AddOnce(cell._ColumnID);
        }

        locksReadyToBlast.Clear();
    }
}
