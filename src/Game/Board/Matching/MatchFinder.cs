using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Finds what matches with one cell, the anchor: three or more alike in a row or column, or four in a square. Alike are
/// pieces whose names are equal.
/// </summary>
public sealed class MatchFinder : PartOfBoard
{
    /// <summary>
    /// The groups that match with the anchor, without the anchor itself: a line along its row, one along its column, or
    /// both. With one line or none, the anchor may also be the corner of a square. Then there is a single group: the
    /// square, and the lines that begin at the anchor.
    /// </summary>
    public List<List<Cell>> FindMatches(Cell anchor)
    {
        List<List<Cell>> groups = [];
        if (!CanBeAnchor(anchor))
            return groups;
        AddLine(groups, anchor, rowStep: 0, columnStep: 1);
        AddLine(groups, anchor, rowStep: 1, columnStep: 0);
        if (groups.Count < 2 && FindSquare(anchor) is { } square)
            return [square];
        return groups;
    }

    /// <summary>Tells a square from a line, which has all its cells in the anchor's row or column.</summary>
    /// <param name="group">Found by <see cref="FindMatches"/>.</param>
    internal static bool IsSquare(List<Cell> group, Cell anchor) =>
        group.Exists(cell => cell.Row != anchor.Row) && group.Exists(cell => cell.Column != anchor.Column);

    // ---- Which pieces match ----

    /// <summary>What continues a line can also begin one. A plus can only begin one.</summary>
    private static bool CanBeAnchor(Cell cell)
    {
        if (!CellCode.IsMatchable(cell.Code) || cell.Piece == null)
            return false;
        var (kind, name) = (cell.Piece.Kind(), cell.Piece.Name);
        return (Trait.Matchable.Has(kind) || kind == PieceKind.Plus)
            && !name.Contains(PieceNames.BombMarker)
            && !name.Contains(PieceNames.PartyPackMarker);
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
        var name = anchor.Piece!.Name;
        foreach (var corner in Corners)
        {
            List<Cell> square = [.. corner.Select(step => Neighbour(anchor, step)).OfType<Cell>()];
            var isComplete = square.Count == corner.Length && square.TrueForAll(cell => ContinuesLine(cell, name));
            if (!isComplete)
                continue;
            AddAlike(square, anchor, rowStep: 0, columnStep: -1);
            AddAlike(square, anchor, rowStep: 0, columnStep: 1);
            AddAlike(square, anchor, rowStep: -1, columnStep: 0);
            AddAlike(square, anchor, rowStep: 1, columnStep: 0);
            return [.. square.Distinct()];
        }

        return null;
    }

    private Cell? Neighbour(Cell cell, (int Row, int Column) step) =>
        Grid.CellAt(cell.Row + step.Row, cell.Column + step.Column);
}
