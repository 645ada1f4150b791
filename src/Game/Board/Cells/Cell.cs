using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One cell of the board: where it is, what it is made of, which piece lies on it and who is next to it. Place and
/// neighbours never change; pieces move from cell to cell.
/// </summary>
public sealed class Cell(
    SceneObject tile,
    SceneObject? firstPiece,
    int row,
    int column,
    BoardSprite? cover,
    BoardSprite? jelly,
    int code
)
{
    /// <summary>Parts of a cell's own object: its ground, and the frame of an area that makes more specials.</summary>
    public const string TilePicture = "BgBox(Clone)",
        AreaFrame = "positive_glitters";

    private SceneObject? piece = firstPiece;

    /// <summary>Told when a piece leaves its cell and no other takes its place. Only tests and tools listen.</summary>
    public static event Action<Cell, SceneObject>? Emptied;

    /// <summary>From 0, the top row first.</summary>
    public int Row { get; } = row;

    public int Column { get; } = column;

    /// <summary>What the cell is made of: see <see cref="CellCode"/>.</summary>
    public int Code = code;

    /// <summary>The cell's own object, named "row_column".</summary>
    public SceneObject Tile { get; } = tile;

    /// <summary>The picture that lies over the piece, such as a stone.</summary>
    public BoardSprite? Cover { get; } = cover;

    /// <summary>The picture that lies under the piece.</summary>
    public BoardSprite? Jelly { get; } = jelly;

    /// <summary>What lies on the cell: a sweet, a special, a creature, a box.</summary>
    public SceneObject? Piece
    {
        get => piece;
        set
        {
            // As a plain object: a piece that has been destroyed equals null, but it has left its cell, too.
            var former = (object?)piece;
            piece = value;
            if (former is SceneObject left && value == null)
                Emptied?.Invoke(this, left);
        }
    }

    public bool IsPlayable => CellCode.IsPlayable(Code);

    public bool IsHole => CellCode.IsHole(Code);

    // ---- Neighbours ----

    public Cell? Up { get; private set; }

    public Cell? Down { get; private set; }

    public Cell? Left { get; private set; }

    public Cell? Right { get; private set; }

    public Cell? UpLeft { get; private set; }

    public Cell? UpRight { get; private set; }

    public Cell? DownLeft { get; private set; }

    public Cell? DownRight { get; private set; }

    private readonly List<Cell> neighbours = [];

    /// <summary>The two to four cells at its sides, in no fixed order.</summary>
    public IReadOnlyList<Cell> Neighbours => neighbours;

    /// <summary>For hints that point at any of the neighbours.</summary>
    internal void ShuffleNeighbours() => Chance.Shuffle(neighbours);

    /// <summary>Notes who is next to the cell, holes included. The grid must be complete.</summary>
    internal void LinkNeighbours(Grid grid)
    {
        Up = grid.CellAt(Row - 1, Column);
        Down = grid.CellAt(Row + 1, Column);
        Left = grid.CellAt(Row, Column - 1);
        Right = grid.CellAt(Row, Column + 1);
        UpLeft = grid.CellAt(Row - 1, Column - 1);
        UpRight = grid.CellAt(Row - 1, Column + 1);
        DownLeft = grid.CellAt(Row + 1, Column - 1);
        DownRight = grid.CellAt(Row + 1, Column + 1);
        neighbours.AddRange(new[] { Left, Right, Down, Up }.OfType<Cell>());
    }

    public override string ToString() => $"{Row},{Column}";
}
