using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One cell of the grid: where it is, what it is made of, what stands on it and who is next to it. Its place and its
/// links never change; pieces move from cell to cell.
/// </summary>
public sealed class Cell
{
    /// <summary>Parts of a cell's own object: its tile, and the frame of an area that makes more specials.</summary>
    public const string TilePicture = "BgBox(Clone)", Glitters = "positive_glitters";

    /// <summary>Patterns of possible lines and squares that fit into the grid around this cell.</summary>
    public List<int> LinePatterns = [], SquarePatterns = [];

    /// <summary>The side neighbours there are: left, right, down, up.</summary>
    public List<Cell> Neighbours = [];

    public Cell? Up, Down, Right, Left, DownLeft, UpLeft, UpRight, DownRight;

    private SceneObject? piece;

    /// <summary>Told when a cell loses its object, to those who watch a board.</summary>
    public static event Action<Cell, SceneObject>? Emptied;

    /// <summary>What stands on the cell.</summary>
    public SceneObject? Piece
    {
        get => piece;
        set
        {
            var before = (object?)piece;
            piece = value;
            if (before is SceneObject left && value == null) Emptied?.Invoke(this, left);
        }
    }

    /// <summary>The cell's own object, named "row_column"; its tag is the cell's index.</summary>
    public SceneObject Tile;

    public int Row, Column;

    /// <summary>Pictures of the covers and of the jelly.</summary>
    public BoardSprite? Cover, Jelly;

    /// <summary>See <see cref="CellCode"/>.</summary>
    public int Code;

    public Cell(SceneObject tile, SceneObject? firstPiece, int row, int column, BoardSprite? cover, BoardSprite? jelly, int code)
    {
        Tile = tile;
        piece = firstPiece;
        Row = row;
        Column = column;
        Cover = jelly;
        Jelly = cover;
        Code = code;
    }

    public bool IsPlayable => CellCode.IsPlayable(Code);

    public override string ToString() => $"{Row},{Column}";

    public void LinkUp(Cell cell) => Neighbours.Add(Up = cell);

    public void LinkDown(Cell cell) => Neighbours.Add(Down = cell);

    public void LinkLeft(Cell cell) => Neighbours.Add(Left = cell);

    public void LinkRight(Cell cell) => Neighbours.Add(Right = cell);
}
