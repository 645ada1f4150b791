using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Closes up the rows and columns that a conveyor has moved, and fills what stays empty in place.</summary>
public sealed partial class Gravity
{
    /// <summary>Kinds after this one keep their place on a conveyor.</summary>
    private const int LastKindToClose = ObjectKind.Special;

    /// <summary>Visits one cell of a moving line: its object goes to the first free place, or it is free itself.</summary>
    /// <param name="IndexList">The moving rows or columns.</param>
    /// <param name="EmptyBlocks">The free places of this line so far.</param>
    /// <param name="i">Which line of the list.</param>
    /// <param name="i1">The place in the line.</param>
    /// <param name="rowOrCol">0 for a row.</param>
    internal void findEmptyBlocks(List<int> IndexList, BlockManager? CurrentBlock, List<int> EmptyBlocks, int i, int i1, int rowOrCol)
    {
        var isRow = rowOrCol == 0;
        var line = IndexList[i];
        var cell = isRow ? Grid[line, i1] : Grid[i1, line];
        if (isRow) affectedColumns.Add(i1);
        if (!cell.IsPlayable) return;

        var isHeld = Board.Birds.isPrincessBlock(cell, true) || IsUnder(cell, LargeObjects.Rings | LargeObjects.Cone);
        var isUnderBomb = IsUnder(cell, LargeObjects.BigBomb);
        if (cell._Candy == null)
        {
            if (!isHeld && !isUnderBomb) EmptyBlocks.Add(i1);
            return;
        }

        // A big bomb holds only what moves up or down.
        if (EmptyBlocks.Count == 0 || isHeld || (isUnderBomb && !isRow) || cell._Candy.Kind() > LastKindToClose) return;
        if (isRow) MoveCandyHorizontalToPosition(line, i1, EmptyBlocks[0], Board.BlockMoveTime);
        else MoveCandyToPosition(cell, Grid[EmptyBlocks[0], line], Board.BlockMoveTime, true);
        EmptyBlocks.RemoveAt(0);
        EmptyBlocks.Add(i1);
    }

    /// <param name="EmptyBlockList">The free places of every moving line.</param>
    /// <param name="To">0 for rows.</param>
    internal void NewCandy(List<int> IndexList, List<List<int>> EmptyBlockList, int i, int To)
    {
        var line = IndexList[i];
        foreach (var place in EmptyBlockList[i])
        {
            var cell = To == 0 ? Grid[line, place] : Grid[place, line];
            Board.affectedBlock.AddOnce(cell);
            if (cell._Candy != null || IsClosedToSideFill(cell)) continue;
            var candy = NewCandyAt(cell._Block.LocalPosition with { Z = 0 });
            AddCandyToPosition(candy, cell._RowID, cell._ColumnID, cameFromTop: false, Board.BlockMoveTime);
            // It swells once the sweet before it has made room.
            var half = Board.BlockMoveTime / 2;
            candy.LocalScale = new Vector3(0, 0, 1);
            candy.DoScale(1, half).SetDelay(half).SetEase(Ease.Linear);
        }
    }

    private void MoveCandyHorizontalToPosition(int RowID, int CurrentIndex, int EmptyIndex, float time)
    {
        var (from, to) = (Grid[RowID, CurrentIndex], Grid[RowID, EmptyIndex]);
        Board.MoveObjectToPosition(from._Candy, to, time, keepZzero: true);
        to._Candy = from._Candy;
        VacateCell(from);
    }
}
