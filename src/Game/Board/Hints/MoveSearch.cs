namespace Pelloria.Game;

/// <summary>Finds the moves that the board offers to the player, sorted by the shape that each makes.</summary>
public sealed class MoveSearch : BoardPart
{
    /// <summary>
    /// The lines of three that the piece on a cell can complete. Together they may be a larger shape.
    /// </summary>
    private sealed record CompletableLines(Cell Cell, List<MovePattern> Lines);

    // ---- What the last search has found ----

    /// <summary>
    /// Moves that set off specials: two of them are swapped, a colour bomb is swapped with a sweet, or one is tapped.
    /// </summary>
    public List<PossibleMove> SpecialMoves { get; } = [];

    public List<PossibleMove> FiveInLineMoves { get; } = [];

    /// <summary>Two lines that meet, as an L or a T.</summary>
    public List<PossibleMove> CrossingMoves { get; } = [];

    public List<PossibleMove> FourInLineMoves { get; } = [];

    /// <summary>Three in a line. A move that makes a larger shape is here, too, once for each three.</summary>
    public List<PossibleMove> LineMoves { get; } = [];

    public List<PossibleMove> SquareMoves { get; } = [];

    public IReadOnlyList<List<PossibleMove>> AllMoves =>
        [SpecialMoves, FiveInLineMoves, CrossingMoves, FourInLineMoves, LineMoves, SquareMoves];

    public bool HasMove => AllMoves.Any(moves => moves.Count > 0);

    // ---- Searching ----

    /// <summary>
    /// Fills the lists of moves anew. From level 11 on, a single move that sets off specials is enough, and the other
    /// lists stay empty.
    /// </summary>
    public void Search()
    {
        foreach (var moves in AllMoves)
            moves.Clear();
        SpecialMoves.AddRange(SpecialMoveSearch.Find(Grid));
        if (SpecialMoves.Count > 0 && SpecialMoveSearch.IsOneMoveEnough)
            return;

        List<CompletableLines> found = [];
        foreach (var cell in Grid)
            if (cell.IsPlayable && cell.Piece != null && IsMover(cell.Piece.Kind()))
            {
                found.Add(new CompletableLines(cell, AddLines(cell)));
                AddSquares(cell);
            }

        foreach (var lines in found)
        {
            AddShapes(lines, MovePattern.FiveInLine, FiveInLineMoves);
            AddShapes(lines, MovePattern.Crossings, CrossingMoves);
            AddShapes(lines, MovePattern.FourInLine, FourInLineMoves);
        }
    }

    /// <summary>Adds the lines of three that a swap of this cell's piece can make.</summary>
    /// <returns>These lines. Several of them may be one larger shape, which <see cref="AddShapes"/> adds.</returns>
    private List<MovePattern> AddLines(Cell cell)
    {
        List<MovePattern> lines = [];
        foreach (var line in MovePattern.Lines)
        {
            if (FindMove(line, cell) is not { } move)
                continue;
            lines.Add(line);
            LineMoves.Add(move);
        }

        return lines;
    }

    private void AddSquares(Cell cell)
    {
        foreach (var square in MovePattern.Squares)
            if (FindMove(square, cell) is { } move)
                SquareMoves.Add(move);
    }

    /// <summary>
    /// The swap of a cell's piece that makes a pattern; null if the pieces there are not alike, or the swap is not
    /// allowed.
    /// </summary>
    private static PossibleMove? FindMove(MovePattern pattern, Cell cell)
    {
        // Pieces match when their whole names are equal.
        var name = cell.Piece!.Name;
        if (pattern.Swap.From(cell) is not { } partner || !CanSwap(cell, partner))
            return null;
        List<Cell> others = [];
        foreach (var place in pattern.Others)
        {
            if (place.From(cell) is not { } other || !MatchesWith(other, name))
                return null;
            others.Add(other);
        }

        return new PossibleMove(cell, partner, others);
    }

    private static bool MatchesWith(Cell cell, string name)
    {
        if (cell.Piece == null || !CellCode.ShowsPiece(cell.Code))
            return false;
        return cell.Piece.Name == name && IsMatchable(cell.Piece.Kind());
    }

    private static void AddShapes(CompletableLines found, MovePattern[][] shapes, List<PossibleMove> moves)
    {
        foreach (var shape in shapes)
        {
            if (!Array.TrueForAll(shape, found.Lines.Contains))
                continue;
            var partner = shape[0].Swap.From(found.Cell);
            var matched = shape.SelectMany(line => line.Others).Distinct();
            moves.Add(new PossibleMove(found.Cell, partner, [.. matched.Select(place => place.From(found.Cell)!)]));
        }
    }

    // ---- Which pieces can take part ----

    private static bool CanSwap(Cell cell, Cell partner) => IsPartner(partner) && !Sticks.AnyBetween(cell, partner);

    /// <summary>Whether the piece on a cell can make way for another one.</summary>
    internal static bool IsPartner(Cell cell) =>
        cell.IsPlayable && cell.Piece != null && IsSwappable(cell.Piece.Kind());

    private static bool IsMover(int kind) => IsSwappable(kind) && IsMatchable(kind);

    private static bool IsSwappable(int kind) => Trait.Swappable.Has(kind) && !Trait.NotInHints.Has(kind);

    /// <summary>
    /// Colour bombs and party packs have the trait, too. But their names are marked, so that no match begins with them.
    /// </summary>
    private static bool IsMatchable(int kind) =>
        Trait.Matchable.Has(kind)
        && !Trait.NotInHints.Has(kind)
        && kind is not (PieceKind.ColourBomb or PieceKind.PartyPack);
}
