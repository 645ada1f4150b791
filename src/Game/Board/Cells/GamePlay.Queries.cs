using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Questions about the grid. All scans go in board order: rows from the top, cells from the left. Nothing here changes
/// the board.
/// </summary>
public partial class GamePlay
{
    /// <summary>Texts of the level document by key.</summary>
    public Dictionary<string, string> CandyData = [];

    /// <summary>Playable cells with a plain candy.</summary>
    public List<BlockManager> GetNormalBlocks() => CellsWhere(HoldsPlainCandy);

    public List<BlockManager> GetNormalCandyBlock() => GetNormalBlocks();

    public int GetNoramalBlockCounts()
    {
        var count = 0;
        foreach (var row in _BlockList)
            foreach (var cell in row)
                if (HoldsPlainCandy(cell)) count++;
        return count;
    }

    /// <summary>Every cell with an object, whatever covers it.</summary>
    public List<BlockManager> GetAllBlocks() => CellsWhere(cell => cell._Candy != null);

    public BlockManager? returnBlockForCandy(SceneObject? candy) => FirstCell(cell => cell._Candy == candy);

    /// <summary>
    /// The cell of an object. One that is on no cell gets the first playable cell with any object: callers want a place
    /// to go on from.
    /// </summary>
    public BlockManager? GetBlockFromCandy(SceneObject? candy) =>
        returnBlockForCandy(candy) ?? FirstCell(cell => cell.IsPlayable && cell._Candy != null);

    /// <summary>
    /// The neighbours that count, sides before corners: those where a creature can go, or those whose candies carry a
    /// count.
    /// </summary>
    public List<BlockManager> getAdjecentBlockList(BlockManager b, bool requiredBlocksOnly)
    {
        List<BlockManager> found = [];
        ReadOnlySpan<BlockManager?> neighbours =
        [
            b._UpAdjacentBlock, b._RightAdjacentBlock, b._DownAdjacentBlock, b._LeftAdjacentBlock,
            b._LeftUpperAdjacentBlock, b._RightUpperAdjacentBlock, b._LeftDownAdjacentBlock, b._RightDownAdjacentBlock,
        ];
        foreach (var cell in neighbours)
        {
            if (cell is null) continue;
            var counts = requiredBlocksOnly
                ? cell._BlockType >= CellCode.FirstCell && (cell._Candy == null || !smallYetiContainer.Contains(cell._Candy))
                : cell._Candy != null && Trait.Counted.Has(cell._Candy.Kind());
            if (counts) found.Add(cell);
        }

        return found;
    }

    /// <summary>The middle cell of a line, across the last swipe.</summary>
    public BlockManager getCenterBlock(List<BlockManager> bList)
    {
        Func<BlockManager, int>? place = TouchSwipeDirection switch
        {
            VerticalSwipe => cell => cell._ColumnID,
            HorizontalSwipe => cell => cell._RowID,
            _ => null,
        };
        if (place is null) return bList[0];
        var middle = bList.Sum(place) / bList.Count;
        return bList.Find(cell => place(cell) == middle) ?? bList[0];
    }

    public string GetCandyData(string key) => CandyData.GetValueOrDefault(key, "-1");

    /// <summary>The up to eight cells around one.</summary>
    internal static IEnumerable<BlockManager> NeighboursOf(BlockManager cell) => cell._AdjacentBlocks
        .Concat(new[] { cell._LeftDownAdjacentBlock, cell._LeftUpperAdjacentBlock, cell._RightUpperAdjacentBlock, cell._RightDownAdjacentBlock }.OfType<BlockManager>());

    public void ShuffleGenericList<T>(List<T> list) => Chance.Shuffle(list);

    /// <summary>None outside the grid.</summary>
    public BlockManager? CellAt(int row, int column) =>
        row >= 0 && row < _BlockList.Count && column >= 0 && column < _BlockList[row].Count
            ? _BlockList[row][column]
            : null;

    public static bool HoldsKind(BlockManager cell, int kind) => cell._Candy != null && cell._Candy.IsKind(kind);

    private static bool HoldsPlainCandy(BlockManager cell) => cell.IsPlayable && HoldsKind(cell, ObjectKind.Candy);

    internal List<BlockManager> CellsWhere(Func<BlockManager, bool> test)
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
}
