using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Makes the cells of a level and the sweets on them. The size of the <see cref="Grid"/> has to be known before, as the
/// middle of the grid is that of the board.
/// </summary>
public sealed class CellMaker : BoardPart
{
    /// <summary>Where the cells lie, by row and column, measured from the middle of the board.</summary>
    private Vector3[,]? places;

    private Vector3 PlaceOf(int row, int column) => (places ??= LayOutPlaces())[row, column];

    /// <summary>Goes from the upper left cell to the right, and then to the beginning of the next row.</summary>
    private Vector3[,] LayOutPlaces()
    {
        var laidOut = new Vector3[Grid.RowCount, Grid.ColumnCount];
        var place = new Vector3(-CellSize * (Grid.ColumnCount - 1) / 2, CellSize * (Grid.RowCount - 1) / 2, 0);
        for (var row = 0; row < Grid.RowCount; row++)
        {
            for (var column = 0; column < Grid.ColumnCount; column++)
            {
                laidOut[row, column] = place;
                place.X += CellSize;
            }

            place.X -= CellSize * Grid.ColumnCount;
            place.Y -= CellSize;
        }

        return laidOut;
    }

    public SceneObject MakeSweet(int row, int column, int colour, bool isWired) =>
        Board.SweetMaker.MakeOnBoard(colour, PlaceOf(row, column), isWired);

    /// <summary>Makes a cell with its jelly, its cover and what else its code stands for.</summary>
    /// <param name="code">As levels write it: see <see cref="CellCode"/>.</param>
    /// <param name="piece">What lies on the cell, mostly made with <see cref="MakeSweet"/>.</param>
    public Cell MakeCell(int row, int column, int code, SceneObject? piece)
    {
        var cell = MakeBareCell(row, column, code, piece);
        var look = ShowLook(cell, code);
        Board.Jelly.CountAtStart(look.JellyCount);
        Board.Stones.CountAtStart(look.Hits);
        if (look.Jelly is not null)
            JellyFlash.AddTo(cell.Jelly!.Object);
        return cell;
    }

    /// <summary>
    /// Makes a cell that shows nothing itself. A thing that lies on several cells hides it, and looks after it.
    /// </summary>
    /// <param name="code">As levels write it: see <see cref="CellCode"/>.</param>
    /// <param name="piece">What lies on the cell. Only <see cref="MakeCell"/> gives one.</param>
    public Cell MakeBareCell(int row, int column, int code, SceneObject? piece = null)
    {
        var tile = Templates.Load("Prefabs/GamePlay/Block")!.Spawn(LevelController.Instance!.CellRoot);
        tile.Name = string.Create(CultureInfo.InvariantCulture, $"{row}_{column}");
        tile.LocalPosition = PlaceOf(row, column);
        var jelly = tile.Require("root/Jelly_Inner").Require<BoardSprite>();
        var cover = tile.Require("root/Jelly_Outer").Require<BoardSprite>();
        // On the board, frozen fruit is a stone of one layer.
        var codeOnBoard = code == CellCode.FrozenFruit ? CellCode.LastStone : code;
        CellSounds.LoadFor(code, Board.ThingSounds);
        return new Cell(tile, piece, row, column, cover, jelly, codeOnBoard);
    }

    /// <summary>Lays something over a cell in the middle of the level. Jelly that is not part of it stays.</summary>
    public CellLook CoverCell(Cell cell, int code)
    {
        cell.Code = code;
        CellSounds.LoadFor(code, Board.ThingSounds);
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

    // ---- When all cells are there ----

    /// <summary>Each cell gets to know its neighbours.</summary>
    public void LinkCells()
    {
        foreach (var cell in Grid)
            cell.LinkNeighbours(Grid);
    }

    /// <summary>Moves the mask of the board to the first row, which is higher on a large board.</summary>
    public void PlaceMask()
    {
        const float belowFirstRow = 0.86f;
        var mask = Object.Find("MaskObject");
        if (mask != null)
            mask.LocalPosition = mask.LocalPosition with { Y = PlaceOf(row: 0, column: 0).Y - belowFirstRow };
    }
}
