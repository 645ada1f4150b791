using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Finds what matches with one cell, the anchor.</summary>
public sealed class MatchFinder : PartOfBoard
{
    [PerMove]
    private bool hasSquare, expectsSquare;

    /// <summary>The latest match was a square: it makes a rocket square.</summary>
    internal bool HasSquare => hasSquare;

    internal void ForgetSquare() => hasSquare = false;

    /// <summary>The player has swapped, and squares count.</summary>
    internal void ExpectSquare() => expectsSquare = true;

    /// <summary>What matches with a cell, without a trace: the search itself notes what it has found for the move that is being made.</summary>
    public List<List<Cell>> Peek(Cell anchor)
    {
        var (square, wanted) = (hasSquare, expectsSquare);
        var groups = FindMatches(anchor);
        (hasSquare, expectsSquare) = (square, wanted);
        return groups;
    }

    /// <summary>
    /// The groups that match with the anchor, without itself: the row's and the column's run, or a single square, which
    /// swallows a line through the anchor.
    /// </summary>
    public List<List<Cell>> FindMatches(Cell anchor)
    {
        List<List<Cell>> groups = [];
        if (!CanBeAnchor(anchor)) return groups;

        AddLine(groups, anchor, 0, 1);
        AddLine(groups, anchor, 1, 0);
        if (groups.Count < 2 && FindSquare(anchor) is { } square)
        {
            groups = [square];
            hasSquare = expectsSquare = true;
        }

        // A flag left by an earlier search does not hold for plain lines.
        if (hasSquare && groups.Exists(group => IsLineThrough(group, anchor))) hasSquare = false;
        return groups;
    }

    private List<Cell> GetUpLeftSquare(Cell anchor) =>
        SquareAt(anchor, (0, -1), (-1, -1), (-1, 0));

    private List<Cell> GetDownLeftSquare(Cell anchor) =>
        SquareAt(anchor, (1, 0), (1, -1), (0, -1));

    private List<Cell> GetDownRightSquare(Cell anchor) =>
        SquareAt(anchor, (0, 1), (1, 1), (1, 0));

    private List<Cell> GetUpRightSquare(Cell anchor) =>
        SquareAt(anchor, (0, 1), (-1, 1), (-1, 0));

    /// <summary>What lines up can also begin a match. A plus can only begin one.</summary>
    private static bool CanBeAnchor(Cell cell)
    {
        if (!CellCode.IsMatchable(cell.Code) || cell.Piece == null) return false;
        var (kind, name) = (cell.Piece.Kind(), cell.Piece.Name);
        return (Trait.Matchable.Has(kind) || kind == PieceKind.Plus) && !name.Contains("Chocolate") && !name.Contains("ppObj");
    }

    private static bool ContinuesRun(Cell cell, string name) =>
        CellCode.IsMatchable(cell.Code) && cell.Piece != null && cell.Piece.Name == name
        && Trait.Matchable.Has(cell.Piece.Kind());

    private static bool IsLineThrough(List<Cell> group, Cell anchor) =>
        group.TrueForAll(cell => cell.Row == anchor.Row)
        || group.TrueForAll(cell => cell.Column == anchor.Column);

    private void AddLine(List<List<Cell>> groups, Cell anchor, int rowStep, int columnStep)
    {
        List<Cell> line = [];
        Walk(line, anchor, rowStep, columnStep);
        Walk(line, anchor, -rowStep, -columnStep);
        if (line.Count >= 2) groups.Add(line);
    }

    /// <summary>Appends the like cells next to the anchor, nearest first.</summary>
    private void Walk(List<Cell> found, Cell anchor, int rowStep, int columnStep)
    {
        var name = anchor.Piece!.Name;
        var cell = Grid.CellAt(anchor.Row + rowStep, anchor.Column + columnStep);
        while (cell is not null && ContinuesRun(cell, name))
        {
            found.Add(cell);
            cell = Grid.CellAt(cell.Row + rowStep, cell.Column + columnStep);
        }
    }

    private List<Cell>? FindSquare(Cell anchor)
    {
        // Most anchors have no like neighbour at all, so the four corners are cheap.
        var square = GetUpLeftSquare(anchor);
        if (square.Count < 3) square = GetDownLeftSquare(anchor);
        if (square.Count < 3) square = GetDownRightSquare(anchor);
        if (square.Count < 3) square = GetUpRightSquare(anchor);
        return square.Count < 3 ? null : [.. square.Distinct()];
    }

    /// <summary>The three other cells of a square, and with all three the runs that lead away from the anchor.</summary>
    private List<Cell> SquareAt(Cell anchor, params ReadOnlySpan<(int Row, int Column)> corner)
    {
        List<Cell> found = [];
        if (anchor.Piece == null) return found;
        foreach (var (row, column) in corner)
        {
            var cell = Grid.CellAt(anchor.Row + row, anchor.Column + column);
            if (cell is null || !ContinuesRun(cell, anchor.Piece.Name)) return found;
            found.Add(cell);
        }

        Walk(found, anchor, 0, -1);
        Walk(found, anchor, 0, 1);
        Walk(found, anchor, -1, 0);
        Walk(found, anchor, 1, 0);
        return found;
    }
}
