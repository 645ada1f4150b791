using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Finds what matches with one cell, the anchor: three or more alike in a row or column, or four in a square. Alike are
/// pieces whose names are equal.
/// </summary>
public sealed class MatchFinder : PartOfBoard
{
    /// <summary>Whether the latest match was a square. A search without any match leaves it as it was.</summary>
    [PerMove]
    private bool hasSquare;

    /// <summary>The latest match was a square, which makes a rocket square of its sweets.</summary>
    internal bool HasSquare => hasSquare;

    internal void ForgetSquare() => hasSquare = false;

    /// <summary>
    /// The same as <see cref="FindMatches"/>, but the move that is being made does not notice: <see cref="HasSquare"/>
    /// stays.
    /// </summary>
    public List<List<Cell>> Peek(Cell anchor)
    {
        var before = hasSquare;
        var groups = FindMatches(anchor);
        hasSquare = before;
        return groups;
    }

    /// <summary>
    /// The groups that match with the anchor, without the anchor itself: a line along its row, one along its column, or
    /// both. With one line or none it may also be the corner of a square. Then there is a single group, with the square
    /// and all its lines.
    /// </summary>
    public List<List<Cell>> FindMatches(Cell anchor)
    {
        List<List<Cell>> groups = [];
        if (!CanBeAnchor(anchor))
            return groups;

        AddLine(groups, anchor, rowStep: 0, columnStep: 1);
        AddLine(groups, anchor, rowStep: 1, columnStep: 0);
        if (groups.Count < 2 && FindSquare(anchor) is { } square)
        {
            groups = [square];
            hasSquare = true;
        }

        // An earlier square says nothing of plain lines.
        if (hasSquare && groups.Exists(group => IsLineThrough(group, anchor)))
            hasSquare = false;
        return groups;
    }

    // ---- Which pieces match ----

    /// <summary>What continues a line can also begin one. A plus can only begin one.</summary>
    private static bool CanBeAnchor(Cell cell)
    {
        if (!CellCode.IsMatchable(cell.Code) || cell.Piece == null)
            return false;
        var (kind, name) = (cell.Piece.Kind(), cell.Piece.Name);
        return (Trait.Matchable.Has(kind) || kind == PieceKind.Plus)
            && !name.Contains("Chocolate")
            && !name.Contains("ppObj");
    }

    private static bool ContinuesLine(Cell cell, string name) =>
        CellCode.IsMatchable(cell.Code)
        && cell.Piece != null
        && cell.Piece.Name == name
        && Trait.Matchable.Has(cell.Piece.Kind());

    // ---- Lines ----

    private void AddLine(List<List<Cell>> groups, Cell anchor, int rowStep, int columnStep)
    {
        List<Cell> line = [];
        AddAlike(line, anchor, rowStep, columnStep);
        AddAlike(line, anchor, -rowStep, -columnStep);
        if (line.Count >= 2)
            groups.Add(line);
    }

    /// <summary>Walks away from the anchor and adds cells as long as they are like it, the nearest first.</summary>
    private void AddAlike(List<Cell> found, Cell anchor, int rowStep, int columnStep)
    {
        var name = anchor.Piece!.Name;
        var cell = Grid.CellAt(anchor.Row + rowStep, anchor.Column + columnStep);
        while (cell is not null && ContinuesLine(cell, name))
        {
            found.Add(cell);
            cell = Grid.CellAt(cell.Row + rowStep, cell.Column + columnStep);
        }
    }

    private static bool IsLineThrough(List<Cell> group, Cell anchor) =>
        group.TrueForAll(cell => cell.Row == anchor.Row) || group.TrueForAll(cell => cell.Column == anchor.Column);

    // ---- Squares ----

    /// <summary>
    /// The three other cells of each square that the anchor can be a corner of. The first square that is found counts.
    /// </summary>
    private static readonly (int Row, int Column)[][] Corners =
    [
        [(0, -1), (-1, -1), (-1, 0)],
        [(1, 0), (1, -1), (0, -1)],
        [(0, 1), (1, 1), (1, 0)],
        [(0, 1), (-1, 1), (-1, 0)],
    ];

    private List<Cell>? FindSquare(Cell anchor)
    {
        foreach (var corner in Corners)
        {
            if (!IsSquare(anchor, corner))
                continue;
            List<Cell> square = [.. corner.Select(place => Grid[anchor.Row + place.Row, anchor.Column + place.Column])];
            AddAlike(square, anchor, 0, -1);
            AddAlike(square, anchor, 0, 1);
            AddAlike(square, anchor, -1, 0);
            AddAlike(square, anchor, 1, 0);
            return [.. square.Distinct()];
        }

        return null;
    }

    private bool IsSquare(Cell anchor, (int Row, int Column)[] corner)
    {
        foreach (var (row, column) in corner)
            if (
                Grid.CellAt(anchor.Row + row, anchor.Column + column) is not { } cell
                || !ContinuesLine(cell, anchor.Piece!.Name)
            )
                return false;
        return true;
    }
}
