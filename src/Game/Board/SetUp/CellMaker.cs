using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Makes the cells of a level, row by row, and what lies on them.</summary>
public sealed partial class CellMaker : PartOfBoard
{
    /// <summary>Where the next cell and its candy go, on the board.</summary>
    private float ObjectMovePosition_X, ObjectMovePosition_Y;

    /// <summary>Puts the top left cell so that the grid is centred on the board.</summary>
    public void CalculatedFirstPoint(int _TotalColumnCount, int _TotalRowCount)
    {
        var size = Board.ObjectBaseScale;
        ObjectMovePosition_X = -size * (_TotalColumnCount - 1) / 2;
        ObjectMovePosition_Y = size * (_TotalRowCount - 1) / 2;
        var mask = Object.Find("MaskObject");
        if (mask != null) mask.LocalPosition = mask.LocalPosition with { Y = ObjectMovePosition_Y - 0.86f };
    }

    /// <summary>Makes the cell at the build place and goes on to the next; its candy stands there already.</summary>
    /// <param name="isCovered">An object of several cells hides the cell, which then shows nothing itself.</param>
    public BlockManager PlaceCell(int row, int column, int code, SceneObject? candy, bool isCovered = false)
    {
        var block = Templates.Load("Prefabs/GamePlay/Block")!.Spawn(GameProcess.instance!._BlockRoot);
        block.Name = string.Create(CultureInfo.InvariantCulture, $"{row}_{column}");
        block.Tag = (row * Grid.ColumnCount + column).ToString(CultureInfo.InvariantCulture);
        block.LocalPosition = new Vector3(ObjectMovePosition_X, ObjectMovePosition_Y, 0);
        ObjectMovePosition_X += Board.ObjectBaseScale;
        var inner = block.Require("root/Jelly_Inner").Require<sp2dSprite>();
        var outer = block.Require("root/Jelly_Outer").Require<sp2dSprite>();
        // On the board, frozen fruit is a stone of one layer.
        var type = code == CellCode.FrozenFruit ? CellCode.LastStone : code;
        var cell = new BlockManager(block, candy, row, column, inner, outer, type);
        LoadCellSounds(code);
        if (isCovered) return cell;

        var look = Dress(cell, code);
        Board.Jelly.Lay(look.JellyCount);
        Board.Stones.Lay(look.Hits);
        if (look.Jelly is not null) Board.Jelly.SetJellyHighlightAnimation(inner.Object);
        return cell;
    }

    public void StartNextRow()
    {
        ObjectMovePosition_X -= Board.ObjectBaseScale * Grid.ColumnCount;
        ObjectMovePosition_Y -= Board.ObjectBaseScale;
    }

    /// <summary>Lays something over a cell in the middle of the level. Jelly that is not part of it stays.</summary>
    public CellLook CoverCell(BlockManager cell, int code)
    {
        cell._BlockType = code;
        LoadCellSounds(code);
        return Dress(cell, code);
    }

    private CellLook Dress(BlockManager cell, int code)
    {
        var look = CellLook.Of(code);
        Show(cell._BlockInnerSprite!, look.Jelly);
        Show(cell._BlockOuterSprite!, look.Cover);
        AddToCell(cell, code);
        return look;
    }

    private static void Show(sp2dSprite layer, string? picture)
    {
        if (picture is null) return;
        layer.SetSprite(picture);
        layer.Object.SetActive(true);
    }

    /// <summary>Links every cell to its neighbours, holes included.</summary>
    public void GetAdjacentJellys()
    {
        foreach (var row in Grid.Rows)
        {
            foreach (var cell in row)
            {
                BlockManager? At(int down, int right) => Grid.CellAt(cell._RowID + down, cell._ColumnID + right);
                cell._LeftDownAdjacentBlock = At(1, -1);
                cell._RightDownAdjacentBlock = At(1, 1);
                cell._LeftUpperAdjacentBlock = At(-1, -1);
                cell._RightUpperAdjacentBlock = At(-1, 1);
                if (At(0, -1) is { } left) cell.initLeftAdjacentBlock(left);
                if (At(0, 1) is { } right) cell.initRightAdjacentBlock(right);
                if (At(1, 0) is { } below) cell.initDownAdjacentBlock(below);
                if (At(-1, 0) is { } above) cell.initUpAdjacentBlock(above);
            }
        }
    }

    /// <summary>Lays a tile behind every cell, light and dark in turn, and one over it that lessons darken it with.</summary>
    public void AddBackground()
    {
        var tile = Templates.Load("Prefabs/GamePlay/BgBox");
        var shade = Templates.Load("Prefabs/GamePlay/BlackBgBlock");
        foreach (var cell in Grid)
        {
            if (cell._BlockType < CellCode.FirstCell) continue;
            var box = AddTile(tile, cell, 0, isShown: true);
            if (box != null) box.Require<sp2dSprite>().SetSprite((cell._RowID + cell._ColumnID) % 2 == 1 ? "bgBox2" : "bgBox1");
            AddTile(shade, cell, -2.5f, isShown: false);
        }
    }

    /// <summary>A little larger than the cell, so that no gap shows between two.</summary>
    private static SceneObject? AddTile(Template? tile, BlockManager cell, float depth, bool isShown)
    {
        var box = tile?.Spawn(cell._Block, active: isShown);
        if (box == null) return null;
        box.LocalPosition = new Vector3(0, 0, depth);
        box.LocalScale = new Vector3(1.045f, 1.045f, 1);
        return box;
    }
}
