namespace Pelloria.Game;

/// <summary>
/// Finds what matches with one cell, the anchor: three or more alike in a row or column, or four in a square. Alike are
/// pieces whose names are equal.
/// </summary>
public sealed class MatchFinder : BoardPart
{
    /// <summary>
    /// The groups that match with the anchor, without the anchor itself: a line along its row, one along its column, or
    /// both. With one line or none, the anchor may also be the corner of a square. Then there is a single group: the
    /// square, and all that are alike in line with the anchor.
    /// </summary>
    public List<List<Cell>> FindMatches(Cell anchor)
    {
        List<List<Cell>> groups = [];
        if (!CanBeAnchor(anchor))
            return groups;
        AddLine(groups, anchor, Offset.Right);
        AddLine(groups, anchor, Offset.Down);
        var isCrossing = groups.Count == 2;
        return !isCrossing && FindSquare(anchor) is { } square ? [square] : groups;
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

    /// <summary>
    /// Adds the line through the anchor that runs in a direction and its opposite, if it is long enough.
    /// </summary>
    private static void AddLine(List<List<Cell>> groups, Cell anchor, Offset direction)
    {
        List<Cell> line = [];
        AddAlike(line, anchor, direction);
        AddAlike(line, anchor, direction.Opposite);
        if (line.Count >= 2)
            groups.Add(line);
    }

    /// <summary>Walks away from the anchor and adds cells as long as they are like it, the nearest first.</summary>
    private static void AddAlike(List<Cell> found, Cell anchor, Offset direction)
    {
        var name = anchor.Piece!.Name;
        for (
            var cell = direction.From(anchor);
            cell is not null && ContinuesLine(cell, name);
            cell = direction.From(cell)
        )
            found.Add(cell);
    }

    // ---- Squares ----

    /// <summary>
    /// The three other cells of each square that the anchor can be a corner of. The first square that is found counts.
    /// </summary>
    private static readonly Offset[][] Squares =
    [
        [Offset.Left, new(Row: -1, Column: -1), Offset.Up],
        [Offset.Down, new(Row: 1, Column: -1), Offset.Left],
        [Offset.Right, new(Row: 1, Column: 1), Offset.Down],
        [Offset.Right, new(Row: -1, Column: 1), Offset.Up],
    ];

    private static List<Cell>? FindSquare(Cell anchor)
    {
        var name = anchor.Piece!.Name;
        foreach (var others in Squares)
        {
            List<Cell> square = [.. others.Select(place => place.From(anchor)).OfType<Cell>()];
            var isComplete = square.Count == others.Length && square.TrueForAll(cell => ContinuesLine(cell, name));
            if (!isComplete)
                continue;
            // A square also takes the sweets that lie in line with the anchor.
            foreach (var direction in (Offset[])[Offset.Left, Offset.Right, Offset.Up, Offset.Down])
                AddAlike(square, anchor, direction);
            return [.. square.Distinct()];
        }

        return null;
    }
}
