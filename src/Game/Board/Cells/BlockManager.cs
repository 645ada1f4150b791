using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One cell of the grid: where it is, what it is made of, what stands on it and who is next to it. Its place and its
/// links never change; objects move from cell to cell.
/// </summary>
public sealed class BlockManager
{
    /// <summary>Parts of a cell's own object: its tile, and the frame of an area that makes more specials.</summary>
    public const string Tile = "BgBox(Clone)", Glitters = "positive_glitters";

    /// <summary>Patterns of possible lines and squares that fit into the grid around this cell.</summary>
    public List<int> _PossibleMoves = [], _FourPossibleMoves = [];

    /// <summary>The side neighbours there are: left, right, down, up.</summary>
    public List<BlockManager> _AdjacentBlocks = [];

    public BlockManager? _LeftDownAdjacentBlock, _LeftUpperAdjacentBlock, _RightUpperAdjacentBlock,
        _RightDownAdjacentBlock;

    public BlockManager? _UpAdjacentBlock, _DownAdjacentBlock, _RightAdjacentBlock, _LeftAdjacentBlock;

    private SceneObject? candy;

    /// <summary>Told when a cell loses its object, to those who watch a board.</summary>
    public static event Action<BlockManager, SceneObject>? Emptied;

    /// <summary>What stands on the cell.</summary>
    public SceneObject? _Candy
    {
        get => candy;
        set
        {
            var before = (object?)candy;
            candy = value;
            if (before is SceneObject left && value == null) Emptied?.Invoke(this, left);
        }
    }

    /// <summary>The cell's own object, named "row_column"; its tag is the cell's index.</summary>
    public SceneObject _Block;

    public int _RowID, _ColumnID;

    /// <summary>Pictures of the covers and of the jelly.</summary>
    public sp2dSprite? _BlockOuterSprite, _BlockInnerSprite;

    /// <summary>See <see cref="CellCode"/>.</summary>
    public int _BlockType;

    /// <summary>Stores the two sprites crosswise: copying a cell with its own two exchanges them.</summary>
    public BlockManager(SceneObject Block, SceneObject? Candy, int RowId, int ColumnId, sp2dSprite? BlockOuterJelly,
        sp2dSprite? BlockInnerJelly, int BlockType)
    {
        _Block = Block;
        candy = Candy;
        _RowID = RowId;
        _ColumnID = ColumnId;
        _BlockOuterSprite = BlockInnerJelly;
        _BlockInnerSprite = BlockOuterJelly;
        _BlockType = BlockType;
    }

    public bool IsPlayable => CellCode.IsPlayable(_BlockType);

    public override string ToString() => $"{_RowID},{_ColumnID}";

    public void initUpAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_UpAdjacentBlock = b);

    public void initDownAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_DownAdjacentBlock = b);

    public void initLeftAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_LeftAdjacentBlock = b);

    public void initRightAdjacentBlock(BlockManager b) => _AdjacentBlocks.Add(_RightAdjacentBlock = b);
}
