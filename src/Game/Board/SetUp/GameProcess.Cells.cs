using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes the cells of the grid, row by row; <see cref="CalculatedFirstPoint"/> comes first.</summary>
public partial class GameProcess
{
    /// <summary>Makes the cell at the build place and goes on to the next; its candy stands there already.</summary>
    /// <param name="isCovered">An object of several cells hides the cell, which then shows nothing itself.</param>
    public BlockManager PlaceCell(int row, int column, int code, SceneObject? candy, bool isCovered = false)
    {
        var board = GamePlay.instance!;
        var block = Templates.Load("Prefabs/GamePlay/Block")!.Spawn(_BlockRoot);
        block.Name = string.Create(CultureInfo.InvariantCulture, $"{row}_{column}");
        block.Tag = (row * board.Grid.ColumnCount + column).ToString(CultureInfo.InvariantCulture);
        block.LocalPosition = new Vector3(ObjectMovePosition_X, ObjectMovePosition_Y, 0);
        ObjectMovePosition_X += board.ObjectBaseScale;
        var inner = block.Require("root/Jelly_Inner").Require<sp2dSprite>();
        var outer = block.Require("root/Jelly_Outer").Require<sp2dSprite>();
        // On the board, frozen fruit is a stone of one layer.
        var type = code == CellCode.FrozenFruit ? CellCode.LastStone : code;
        var cell = new BlockManager(block, candy, row, column, inner, outer, type);
        LoadCellSounds(code);
        if (isCovered) return cell;

        var look = Dress(cell, code);
        board.Jelly.Lay(look.JellyCount);
        board.Stones.Lay(look.Hits);
        if (look.Jelly is not null) LevelReader.instance!.SetJellyHighlightAnimation(inner.Object);
        return cell;
    }

    /// <summary>Lays something over a cell in the middle of the level. Jelly that is not part of it stays.</summary>
    public static CellLook CoverCell(BlockManager cell, int code)
    {
        cell._BlockType = code;
        LoadCellSounds(code);
        return Dress(cell, code);
    }

    private static CellLook Dress(BlockManager cell, int code)
    {
        var look = CellLook.Of(code);
        Show(cell._BlockInnerSprite!, look.Jelly);
        Show(cell._BlockOuterSprite!, look.Cover);
        AddToCell(cell, code);
        return look;
    }

    public void StartNextRow()
    {
        var board = GamePlay.instance!;
        ObjectMovePosition_X -= board.ObjectBaseScale * board.Grid.ColumnCount;
        ObjectMovePosition_Y -= board.ObjectBaseScale;
    }

    /// <summary>Lays a tile behind every cell, light and dark in turn, and one over it that lessons darken it with.</summary>
    public void AddBackground()
    {
        var tile = Templates.Load("Prefabs/GamePlay/BgBox");
        var shade = Templates.Load("Prefabs/GamePlay/BlackBgBlock");
        foreach (var cell in GamePlay.instance!.Grid)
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

    private static void Show(sp2dSprite layer, string? picture)
    {
        if (picture is null) return;
        layer.SetSprite(picture);
        layer.Object.SetActive(true);
    }
}
