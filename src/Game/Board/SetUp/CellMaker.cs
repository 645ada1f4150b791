using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Makes the cells of a level, and what lies on them. Whoever lays out a board calls <see cref="StartFirstRow"/>, then
/// for each cell <see cref="MakeSweetForCell"/> and <see cref="PlaceCell"/>, after each row <see cref="StartNextRow"/>,
/// and in the end <see cref="LinkCells"/>.
/// </summary>
public sealed class CellMaker : PartOfBoard
{
    /// <summary>Where the next cell and its sweet go, measured from the middle of the board.</summary>
    private float nextCellX,
        nextCellY;

    /// <summary>The first cell goes so far up and left that the grid has its middle on the board's.</summary>
    public void StartFirstRow(int columns, int rows)
    {
        nextCellX = -CellSize * (columns - 1) / 2;
        nextCellY = CellSize * (rows - 1) / 2;
        var mask = Object.Find("MaskObject");
        if (mask != null)
            mask.LocalPosition = mask.LocalPosition with { Y = nextCellY - 0.86f };
    }

    /// <summary>Makes the sweet for the next cell, before that cell itself.</summary>
    public SceneObject MakeSweetForCell(int colour, bool isWired) =>
        Board.SweetMaker.MakeOnBoard(colour, new Vector3(nextCellX, nextCellY, 0), isWired);

    /// <summary>Makes the next cell of the row.</summary>
    /// <param name="code">As levels write it: see <see cref="CellCode"/>.</param>
    /// <param name="piece">Its sweet, which stands there already.</param>
    /// <param name="isCovered">A thing of several cells hides the cell, which then shows nothing itself.</param>
    public Cell PlaceCell(int row, int column, int code, SceneObject? piece, bool isCovered = false)
    {
        var tile = Templates.Load("Prefabs/GamePlay/Block")!.Spawn(LevelController.Instance!.CellRoot);
        tile.Name = string.Create(CultureInfo.InvariantCulture, $"{row}_{column}");
        tile.LocalPosition = new Vector3(nextCellX, nextCellY, 0);
        nextCellX += CellSize;

        var jelly = tile.Require("root/Jelly_Inner").Require<BoardSprite>();
        var cover = tile.Require("root/Jelly_Outer").Require<BoardSprite>();
        // On the board, frozen fruit is a stone of one layer.
        var codeOnBoard = code == CellCode.FrozenFruit ? CellCode.LastStone : code;
        var cell = new Cell(tile, piece, row, column, cover, jelly, codeOnBoard);
        Board.CellThings.LoadSounds(code);
        // The thing of several cells looks after its cells itself.
        if (isCovered)
            return cell;

        var look = ShowLook(cell, code);
        Board.Jelly.CountAtStart(look.JellyCount);
        Board.Stones.CountAtStart(look.Hits);
        if (look.Jelly is not null)
            Board.Jelly.AddJellyFlash(jelly.Object);
        return cell;
    }

    public void StartNextRow()
    {
        nextCellX -= CellSize * Grid.ColumnCount;
        nextCellY -= CellSize;
    }

    /// <summary>Lays something over a cell in the middle of the level. Jelly that is not part of it stays.</summary>
    public CellLook CoverCell(Cell cell, int code)
    {
        cell.Code = code;
        Board.CellThings.LoadSounds(code);
        return ShowLook(cell, code);
    }

    private CellLook ShowLook(Cell cell, int code)
    {
        var look = CellLook.Of(code);
        Show(cell.Jelly!, look.Jelly);
        Show(cell.Cover!, look.Cover);
        Board.CellThings.Add(code, cell);
        return look;
    }

    private static void Show(BoardSprite layer, string? picture)
    {
        if (picture is null)
            return;
        layer.SetSprite(picture);
        layer.Object.SetActive(true);
    }

    /// <summary>All cells are there: each gets to know its neighbours.</summary>
    public void LinkCells()
    {
        foreach (var cell in Grid)
            cell.Link(Grid);
    }

    /// <summary>
    /// Lays a tile behind every cell, light and dark in turn, and a hidden one before it, with which lessons darken the
    /// cell.
    /// </summary>
    public void AddBackground()
    {
        var tile = Templates.Load("Prefabs/GamePlay/BgBox");
        var shade = Templates.Load("Prefabs/GamePlay/BlackBgBlock");
        foreach (var cell in Grid)
        {
            if (cell.IsHole)
                continue;
            var isDark = (cell.Row + cell.Column) % 2 == 1;
            var box = AddTile(tile, cell, depth: 0, isShown: true);
            if (box != null)
                box.Require<BoardSprite>().SetSprite(isDark ? "bgBox2" : "bgBox1");
            AddTile(shade, cell, depth: -2.5f, isShown: false);
        }
    }

    private static SceneObject? AddTile(Template? tile, Cell cell, float depth, bool isShown)
    {
        var box = tile?.Spawn(cell.Tile, active: isShown);
        if (box == null)
            return null;
        box.LocalPosition = new Vector3(0, 0, depth);
        // A little larger than the cell, so that no gap shows between two.
        const float scale = 1.045f;
        box.LocalScale = new Vector3(scale, scale, 1);
        return box;
    }
}
