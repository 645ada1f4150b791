using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Brings new candies in from above, out of the stock of spares.</summary>
public sealed partial class Gravity
{
    /// <summary>Fills the gaps at the top of a column or of a teleport chain, the lowest first.</summary>
    /// <param name="teleportListIndex">The chain, or -1 for a column of the grid.</param>
    private void AddNewCandy(List<BlockManager> EmptyBlocks, int teleportListIndex)
    {
        var from = StartOfRefill(EmptyBlocks[^1]);
        var place = from._Block.LocalPosition with { Z = 0 };
        foreach (var cell in EmptyBlocks)
        {
            if (cell._Candy != null || Board.Birds.KeepSweetsOut(cell) || IsUnder(cell, LargeObjects.AllButBirds)) continue;
            // They come one above the other, whatever lies between the gaps.
            place.Y += Board.ObjectBaseScale;
            var candy = NewCandyAt(place, from);
            var isBelowStart = teleportListIndex < 0 || cell._ColumnID == Board.Teleports.teleportColumns[teleportListIndex][0]._ColumnID;
            if (isBelowStart) AddCandyToPosition(candy, cell._RowID, cell._ColumnID, cameFromTop: true, Board.BlockMoveTime);
            else AddCandyToPosition(candy, cell._RowID, cell._ColumnID, cameFromTop: true, Board.BlockMoveTime, teleportListIndex, from);
            Board.affectedBlock.AddOnce(cell);
            cell._BlockType = CellCode.Filled(cell._BlockType);
        }
    }

    /// <summary>Takes a spare and makes it a plain candy of the next colour.</summary>
    internal SceneObject GetNewCandy(SceneObject? Candy = null)
    {
        var level = GameProcess.instance!;
        var colour = Board.ColourBag.GetRandomCandyNo();
        var taken = Board.SpareSweets.TakeSpare();
        if (taken == null) taken = Board.CellMaker.MakeSpare(colour, Vector3.One, CellMaker.StockPosition);
        changeCandyColor(taken, colour, true);
        taken.SetParent(level._CandyRoot, false);
        taken.LocalScale = Vector3.One;
        taken.SetActive(true);
        ShowPicture(taken);
        Board.CellMaker.generateBadge(taken);
        return taken;
    }

    /// <summary>Sends an object to a cell that is empty, straight or through the teleports of a chain.</summary>
    private void AddCandyToPosition(SceneObject Candy, int RowId, int ColumnId, bool cameFromTop, float time,
        int teleportListIndex = -1, BlockManager? OriginalTopBlock = null, bool IsInSameColumn = true)
    {
        var end = Grid[RowId, ColumnId];
        var exits = teleportListIndex >= 0 && OriginalTopBlock is not null
            ? Board.Teleports.ExitsBetween(teleportListIndex, 0, Board.Teleports.teleportColumns[teleportListIndex].IndexOf(end))
            : [];
        if (exits.Count > 0)
        {
            Board.Teleports.AddCandyToPositionThroughTeleport(Candy, end, teleportListIndex, exits, time);
            Board.affectedBlock.AddOnce(end);
            if (cameFromTop) ChooseFromTop(Candy, RowId, ColumnId, teleportListIndex);
            return;
        }

        Board.MoveObjectToPosition(Candy, end, time, keepZzero: true, makePower: IsInSameColumn);
        if (end._Candy == null)
        {
            end._Candy = Candy;
            if (Candy.Kind() is ObjectKind.Candy or ObjectKind.WaterDrop) ShowPicture(Candy);
        }

        Board.affectedBlock.AddOnce(end);
        if (cameFromTop) ChooseFromTop(Candy, RowId, ColumnId, -1);
    }

    private void ChooseFromTop(SceneObject candy, int row, int column, int teleportListIndex)
    {
        Board.FromTop.FromTopCandySelection(candy, row, column, teleportListIndex);
        if (candy.IsKind(ObjectKind.Candy) && Board.GhostSweets.TakeNext()) Board.GhostSweets.GenerateGhostCandy(candy);
    }

    /// <summary>Sends a new candy from the top of its column to a cell that a slide has left empty.</summary>
    internal void AddNewCandySideFill(BlockManager EmptyBlock)
    {
        if (IsClosedToSideFill(EmptyBlock)) return;
        var column = Grid.Column(EmptyBlock._ColumnID);
        var top = column[0]._Block.LocalPosition;
        var candy = NewCandyAt(new Vector3(top.X, top.Y + Board.ObjectBaseScale, 0), StartOfRefill(column.Find(cell => cell.IsPlayable) ?? EmptyBlock));
        AddCandyToPosition(candy, EmptyBlock._RowID, EmptyBlock._ColumnID, cameFromTop: true, Board.BlockMoveTime);
    }

    /// <summary>The highest gap, or the highest plus cell above it that no edge of the board keeps away.</summary>
    private BlockManager StartOfRefill(BlockManager highest)
    {
        var from = highest;
        for (var row = highest._RowID - 1; row >= 0; row--)
        {
            var cell = Grid[row, highest._ColumnID];
            if (cell._BlockType == CellCode.HoleWithoutFrame) break;
            if (Board.PlusCells.PlusPowerBlocks.Contains(cell)) from = cell;
        }

        return from;
    }

    /// <param name="place">Where it appears.</param>
    /// <param name="entry">The cell it falls in through: it is seen only as far as it has come below the cell's upper edge.</param>
    private SceneObject NewCandyAt(Vector3 place, BlockManager? entry = null)
    {
        var candy = GetNewCandy();
        candy.LocalPosition = place;
        if (entry is not null) candy.GetOrAdd<TopEdge>().ComeFrom(entry._Block.LocalPosition.Y + Board.ObjectBaseScale / 2);
        return candy;
    }
}
