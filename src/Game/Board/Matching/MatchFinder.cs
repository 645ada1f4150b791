using static Pelloria.Game.GamePlay;

namespace Pelloria.Game;

/// <summary>Finds what matches with one cell, the anchor.</summary>
public sealed class MatchFinder : PartOfBoard
{
    [PerMove]
    private bool generateSquareMatch, shouldGenerateSquareMatch;

    /// <summary>The latest match was a square: it makes a rocket square.</summary>
    internal bool HasSquare => generateSquareMatch;

    internal void ForgetSquare() => generateSquareMatch = false;

    /// <summary>The player has swapped, and squares count.</summary>
    internal void ExpectSquare() => shouldGenerateSquareMatch = true;

    /// <summary>What matches with a cell, without a trace: the search itself notes what it has found for the move that is being made.</summary>
    public List<List<BlockManager>> Peek(BlockManager anchor)
    {
        var (square, wanted) = (generateSquareMatch, shouldGenerateSquareMatch);
        var groups = GetAllMatchedAdjacentCandys(anchor);
        (generateSquareMatch, shouldGenerateSquareMatch) = (square, wanted);
        return groups;
    }

    /// <summary>
    /// The groups that match with the anchor, without itself: the row's and the column's run, or a single square, which
    /// swallows a line through the anchor.
    /// </summary>
    public List<List<BlockManager>> GetAllMatchedAdjacentCandys(BlockManager endBlock)
    {
        List<List<BlockManager>> groups = [];
        if (!CanBeAnchor(endBlock)) return groups;

        AddLine(groups, endBlock, 0, 1);
        AddLine(groups, endBlock, 1, 0);
        if (groups.Count < 2 && FindSquare(endBlock) is { } square)
        {
            groups = [square];
            generateSquareMatch = shouldGenerateSquareMatch = true;
        }

        // A flag left by an earlier search does not hold for plain lines.
        if (generateSquareMatch && groups.Exists(group => IsLineThrough(group, endBlock))) generateSquareMatch = false;
        return groups;
    }

    private List<BlockManager> GetLeftUpperAdjBlocks(BlockManager endBlock) =>
        SquareAt(endBlock, (0, -1), (-1, -1), (-1, 0));

    private List<BlockManager> GetLeftDownAdjBlocks(BlockManager endBlock) =>
        SquareAt(endBlock, (1, 0), (1, -1), (0, -1));

    private List<BlockManager> GetRightDownAdjBlocks(BlockManager endBlock) =>
        SquareAt(endBlock, (0, 1), (1, 1), (1, 0));

    private List<BlockManager> GetRightUpperAdjBlocks(BlockManager endBlock) =>
        SquareAt(endBlock, (0, 1), (-1, 1), (-1, 0));

    /// <summary>What lines up can also begin a match. A plus can only begin one.</summary>
    private static bool CanBeAnchor(BlockManager cell)
    {
        if (!CellCode.IsMatchable(cell._BlockType) || cell._Candy == null) return false;
        var (kind, name) = (cell._Candy.Kind(), cell._Candy.Name);
        return (Trait.Matchable.Has(kind) || kind == ObjectKind.Plus) && !name.Contains("Chocolate") && !name.Contains("ppObj");
    }

    private static bool ContinuesRun(BlockManager cell, string name) =>
        CellCode.IsMatchable(cell._BlockType) && cell._Candy != null && cell._Candy.Name == name
        && Trait.Matchable.Has(cell._Candy.Kind());

    private static bool IsLineThrough(List<BlockManager> group, BlockManager anchor) =>
        group.TrueForAll(cell => cell._RowID == anchor._RowID)
        || group.TrueForAll(cell => cell._ColumnID == anchor._ColumnID);

    private void AddLine(List<List<BlockManager>> groups, BlockManager anchor, int rowStep, int columnStep)
    {
        List<BlockManager> line = [];
        Walk(line, anchor, rowStep, columnStep);
        Walk(line, anchor, -rowStep, -columnStep);
        if (line.Count >= 2) groups.Add(line);
    }

    /// <summary>Appends the like cells next to the anchor, nearest first.</summary>
    private void Walk(List<BlockManager> found, BlockManager anchor, int rowStep, int columnStep)
    {
        var name = anchor._Candy!.Name;
        var cell = Grid.CellAt(anchor._RowID + rowStep, anchor._ColumnID + columnStep);
        while (cell is not null && ContinuesRun(cell, name))
        {
            found.Add(cell);
            cell = Grid.CellAt(cell._RowID + rowStep, cell._ColumnID + columnStep);
        }
    }

    private List<BlockManager>? FindSquare(BlockManager anchor)
    {
        // Most anchors have no like neighbour at all, so the four corners are cheap.
        var square = GetLeftUpperAdjBlocks(anchor);
        if (square.Count < 3) square = GetLeftDownAdjBlocks(anchor);
        if (square.Count < 3) square = GetRightDownAdjBlocks(anchor);
        if (square.Count < 3) square = GetRightUpperAdjBlocks(anchor);
        return square.Count < 3 ? null : [.. square.Distinct()];
    }

    /// <summary>The three other cells of a square, and with all three the runs that lead away from the anchor.</summary>
    private List<BlockManager> SquareAt(BlockManager anchor, params ReadOnlySpan<(int Row, int Column)> corner)
    {
        List<BlockManager> found = [];
        if (anchor._Candy == null) return found;
        foreach (var (row, column) in corner)
        {
            var cell = Grid.CellAt(anchor._RowID + row, anchor._ColumnID + column);
            if (cell is null || !ContinuesRun(cell, anchor._Candy.Name)) return found;
            found.Add(cell);
        }

        Walk(found, anchor, 0, -1);
        Walk(found, anchor, 0, 1);
        Walk(found, anchor, -1, 0);
        Walk(found, anchor, 1, 0);
        return found;
    }
}
