using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Makes the cells of a level, row by row, and what lies on them.</summary>
public sealed partial class CellMaker : PartOfBoard
{
    /// <summary>Where the next cell and its sweet go, on the board.</summary>
    private float nextCellX, nextCellY;

    /// <summary>Puts the top left cell so that the grid is centred on the board.</summary>
    public void StartFirstRow(int columns, int rows)
    {
        var size = Board.CellSize;
        nextCellX = -size * (columns - 1) / 2;
        nextCellY = size * (rows - 1) / 2;
        var mask = Object.Find("MaskObject");
        if (mask != null) mask.LocalPosition = mask.LocalPosition with { Y = nextCellY - 0.86f };
    }

    /// <summary>Makes the cell at the build place and goes on to the next; its sweet stands there already.</summary>
    /// <param name="isCovered">An object of several cells hides the cell, which then shows nothing itself.</param>
    public Cell PlaceCell(int row, int column, int code, SceneObject? piece, bool isCovered = false)
    {
        var tile = Templates.Load("Prefabs/GamePlay/Block")!.Spawn(LevelController.Instance!.CellRoot);
        tile.Name = string.Create(CultureInfo.InvariantCulture, $"{row}_{column}");
        tile.Tag = (row * Grid.ColumnCount + column).ToString(CultureInfo.InvariantCulture);
        tile.LocalPosition = new Vector3(nextCellX, nextCellY, 0);
        nextCellX += Board.CellSize;
        var inner = tile.Require("root/Jelly_Inner").Require<BoardSprite>();
        var outer = tile.Require("root/Jelly_Outer").Require<BoardSprite>();
        // On the board, frozen fruit is a stone of one layer.
        var type = code == CellCode.FrozenFruit ? CellCode.LastStone : code;
        var cell = new Cell(tile, piece, row, column, inner, outer, type);
        LoadCellSounds(code);
        if (isCovered) return cell;

        var look = Dress(cell, code);
        Board.Jelly.Lay(look.JellyCount);
        Board.Stones.Lay(look.Hits);
        if (look.Jelly is not null) Board.Jelly.AddJellyFlash(inner.Object);
        return cell;
    }

    public void StartNextRow()
    {
        nextCellX -= Board.CellSize * Grid.ColumnCount;
        nextCellY -= Board.CellSize;
    }

    /// <summary>Lays something over a cell in the middle of the level. Jelly that is not part of it stays.</summary>
    public CellLook CoverCell(Cell cell, int code)
    {
        cell.Code = code;
        LoadCellSounds(code);
        return Dress(cell, code);
    }

    private CellLook Dress(Cell cell, int code)
    {
        var look = CellLook.Of(code);
        Show(cell.Jelly!, look.Jelly);
        Show(cell.Cover!, look.Cover);
        AddToCell(cell, code);
        return look;
    }

    private static void Show(BoardSprite layer, string? picture)
    {
        if (picture is null) return;
        layer.SetSprite(picture);
        layer.Object.SetActive(true);
    }

    /// <summary>Links every cell to its neighbours, holes included.</summary>
    public void LinkCells()
    {
        foreach (var row in Grid.Rows)
        {
            foreach (var cell in row)
            {
                Cell? At(int down, int right) => Grid.CellAt(cell.Row + down, cell.Column + right);
                cell.DownLeft = At(1, -1);
                cell.DownRight = At(1, 1);
                cell.UpLeft = At(-1, -1);
                cell.UpRight = At(-1, 1);
                if (At(0, -1) is { } left) cell.LinkLeft(left);
                if (At(0, 1) is { } right) cell.LinkRight(right);
                if (At(1, 0) is { } below) cell.LinkDown(below);
                if (At(-1, 0) is { } above) cell.LinkUp(above);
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
            if (cell.Code < CellCode.FirstCell) continue;
            var box = AddTile(tile, cell, 0, isShown: true);
            if (box != null) box.Require<BoardSprite>().SetSprite((cell.Row + cell.Column) % 2 == 1 ? "bgBox2" : "bgBox1");
            AddTile(shade, cell, -2.5f, isShown: false);
        }
    }

    /// <summary>A little larger than the cell, so that no gap shows between two.</summary>
    private static SceneObject? AddTile(Template? tile, Cell cell, float depth, bool isShown)
    {
        var box = tile?.Spawn(cell.Tile, active: isShown);
        if (box == null) return null;
        box.LocalPosition = new Vector3(0, 0, depth);
        box.LocalScale = new Vector3(1.045f, 1.045f, 1);
        return box;
    }
}
