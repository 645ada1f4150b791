using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes the cells of the grid, row by row; <see cref="CalculatedFirstPoint"/> comes first.</summary>
public partial class GameProcess
{
    /// <summary>Makes the cell at the build place and goes on to the next; its candy stands there already.</summary>
    public BlockManager PlaceCell(int row, int column, int code, SceneObject? candy)
    {
        var board = GamePlay.instance!;
        var block = Templates.Load("Prefabs/GamePlay/Block")!.Spawn(_BlockRoot);
        block.Name = string.Create(CultureInfo.InvariantCulture, $"{row}_{column}");
        block.Tag = (row * board.TotalColumnCount + column).ToString(CultureInfo.InvariantCulture);
        block.LocalPosition = new Vector3(ObjectMovePosition_X, ObjectMovePosition_Y, 0);
        var inner = block.Require("root/Jelly_Inner").Require<sp2dSprite>();
        var outer = block.Require("root/Jelly_Outer").Require<sp2dSprite>();

        var look = CellLook.Of(code);
        Show(inner, look.Jelly);
        Show(outer, look.Cover);
        board.totalJelly += look.JellyCount;
        board.totalStone += look.Hits;
        ObjectMovePosition_X += board.ObjectBaseScale;
        return new BlockManager(block, candy, row, column, inner, outer, code);
    }

    public void StartNextRow()
    {
        var board = GamePlay.instance!;
        ObjectMovePosition_X -= board.ObjectBaseScale * board.TotalColumnCount;
        ObjectMovePosition_Y -= board.ObjectBaseScale;
    }

    /// <summary>Lays a tile behind every cell, light and dark in turn.</summary>
    public void AddBackground()
    {
        var tile = Templates.Load("Prefabs/GamePlay/BgBox");
        if (tile is null) return;
        foreach (var cell in GamePlay.instance!._BlockList.SelectMany(row => row))
        {
            if (cell._BlockType < CellCode.FirstCell) continue;
            var box = tile.Spawn(cell._Block);
            box.LocalPosition = Vector3.Zero;
            box.LocalScale = new Vector3(1.045f, 1.045f, 1);
            box.Require<sp2dSprite>().SetSprite((cell._RowID + cell._ColumnID) % 2 == 1 ? "bgBox2" : "bgBox1");
        }
    }

    private static void Show(sp2dSprite layer, string? picture)
    {
        if (picture is null) return;
        layer.SetSprite(picture);
        layer.Object.SetActive(true);
    }
}
