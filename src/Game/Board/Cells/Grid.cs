using System.Collections;
using Pelloria.Engine;
using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>The cells of a board, and what can be asked of them. It knows no rule and changes nothing.</summary>
public sealed class Grid : PartOfBoard, IEnumerable<BlockManager>
{
    /// <summary>By rows, the top row first. Every place has a cell, holes too.</summary>
    private List<List<BlockManager>> _BlockList = [];

    private int TotalRowCount, TotalColumnCount;

    private List<BlockManager> totalBlockList = [], totalUsebleBlockList = [];

    public int RowCount => TotalRowCount;

    public int ColumnCount => TotalColumnCount;

    /// <summary>The top row first.</summary>
    public IReadOnlyList<List<BlockManager>> Rows => _BlockList;

    /// <summary>The cells that could hold something when the level began.</summary>
    internal IReadOnlyList<BlockManager> FirstUsable => totalUsebleBlockList;

    public bool IsEmpty => _BlockList.Count == 0;

    public BlockManager this[int row, int column] => _BlockList[row][column];

    internal BlockManager Last => _BlockList[^1][^1];

    /// <summary>From the top.</summary>
    internal List<BlockManager> Column(int column) => _BlockList.ConvertAll(row => row[column]);

    /// <summary>Row by row from the top, each from the left.</summary>
    public IEnumerator<BlockManager> GetEnumerator() => _BlockList.SelectMany(row => row).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Levels say it before the first row.</summary>
    internal void SetSize(int rows, int columns) => (TotalRowCount, TotalColumnCount) = (rows, columns);

    internal void AddRow(List<BlockManager> cells) => _BlockList.Add(cells);

    /// <summary>All rows are there.</summary>
    internal void Complete()
    {
        totalBlockList = [.. this];
        totalUsebleBlockList = totalBlockList.FindAll(cell => cell._BlockType >= CellCode.FirstCell);
    }

    /// <summary>None outside the grid.</summary>
    internal BlockManager? CellAt(int row, int column) =>
        row >= 0 && row < _BlockList.Count && column >= 0 && column < _BlockList[row].Count
            ? _BlockList[row][column]
            : null;

    /// <summary>Playable cells with a plain candy.</summary>
    internal List<BlockManager> GetNormalBlocks() => CellsWhere(HoldsPlainCandy);

    internal List<BlockManager> GetNormalCandyBlock() => GetNormalBlocks();

    internal int GetNoramalBlockCounts()
    {
        var count = 0;
        foreach (var row in _BlockList)
            foreach (var cell in row)
                if (HoldsPlainCandy(cell)) count++;
        return count;
    }

    /// <summary>Every cell with an object, whatever covers it.</summary>
    internal List<BlockManager> GetAllBlocks() => CellsWhere(cell => cell._Candy != null);

    internal BlockManager? returnBlockForCandy(SceneObject? candy) => FirstCell(cell => cell._Candy == candy);

    /// <summary>
    /// The cell of an object. One that is on no cell gets the first playable cell with any object: callers want a place
    /// to go on from.
    /// </summary>
    internal BlockManager? GetBlockFromCandy(SceneObject? candy) =>
        returnBlockForCandy(candy) ?? FirstCell(cell => cell.IsPlayable && cell._Candy != null);

    /// <summary>The up to eight cells around one.</summary>
    internal static IEnumerable<BlockManager> NeighboursOf(BlockManager cell) => cell._AdjacentBlocks
        .Concat(new[] { cell._LeftDownAdjacentBlock, cell._LeftUpperAdjacentBlock, cell._RightUpperAdjacentBlock, cell._RightDownAdjacentBlock }.OfType<BlockManager>());

    public List<BlockManager> CellsWhere(Func<BlockManager, bool> test)
    {
        List<BlockManager> found = [];
        foreach (var row in _BlockList)
            foreach (var cell in row)
                if (test(cell)) found.Add(cell);
        return found;
    }

    internal BlockManager? FirstCell(Func<BlockManager, bool> test)
    {
        foreach (var row in _BlockList)
            foreach (var cell in row)
                if (test(cell)) return cell;
        return null;
    }

    internal IEnumerable<BlockManager> LowestCells() =>
        Enumerable.Range(0, ColumnCount).Select(column => EndCell(column, false)).OfType<BlockManager>();

    /// <summary>The first cell from the top or from below that things can pass.</summary>
    internal BlockManager? EndCell(int column, bool fromTop)
    {
        var cells = Column(column).Where(cell => cell._BlockType > CellCode.ChocolateFactory);
        return fromTop ? cells.FirstOrDefault() : cells.LastOrDefault();
    }
}
