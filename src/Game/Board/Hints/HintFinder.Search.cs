using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Looks for the moves that the board offers. Those that set off specials are found in HintFinder.Specials.cs; here are
/// the swaps that make three or more alike meet.
/// </summary>
public partial class HintFinder
{
    /// <summary>Searches the board, and has it shuffled if there is no move.</summary>
    public IEnumerator<Wait> CheckForMove()
    {
        FindMoves();
        if (!HasMove && !LevelIsOver)
            yield return StartShuffle();
    }

    /// <summary>Searches the board again, and shows a move to the player if there is one.</summary>
    private IEnumerator<Wait> LookForHint()
    {
        FindMoves();
        if (!HasMove)
        {
            if (!LevelIsOver)
                yield return StartShuffle();
            yield break;
        }

        var isLessonOpen = LevelScreen.Instance != null && LevelScreen.Instance.IsHelpOpen;
        if (!InputController.IsInputEnabled || isLessonOpen)
            yield break;
        // The board is the same as a moment ago. But a search draws random numbers, and recorded play counts on both.
        FindMoves();
        yield return StartRoutine(nameof(ShowMove));
    }

    /// <summary>
    /// Not started by name: the shuffle begins by ending the search and all that it has started by name.
    /// </summary>
    private Routine StartShuffle() => StartRoutine(Board.Instance!.Shuffle.ShuffleBoard(byPower: false));

    private List<PossibleMove>[] AllMoves =>
        [SpecialMoves, FiveInLineMoves, CornerMoves, FourInLineMoves, LineMoves, SquareMoves];

    public bool HasMove => Array.Exists(AllMoves, moves => moves.Count > 0);

    /// <summary>Fills the lists of moves anew.</summary>
    public void FindMoves()
    {
        linesByCell.Clear();
        foreach (var moves in AllMoves)
            moves.Clear();

        if (FindSpecialMoves())
            return;
        foreach (var cell in Board.Instance!.Grid)
            FindMatches(cell);
        FindShapes();
    }

    /// <summary>Whether a stick keeps these two apart.</summary>
    public static bool IsStickBetween(Cell first, Cell second) =>
        Board.Instance!.Sticks.FindStick(first, second) is not null;

    // ---- Moves that make sweets match ----

    /// <summary>Finds the lines of three and the squares that a swap of this cell's piece can make.</summary>
    private void FindMatches(Cell cell)
    {
        if (!cell.IsPlayable || cell.Piece == null || !IsMover(cell.Piece.Kind()))
            return;
        List<int> lines = [];
        foreach (var line in cell.LinePatterns)
        {
            if (MoveThatMakes(MovePattern.Lines[line], cell) is not { } move)
                continue;
            lines.Add(line);
            LineMoves.Add(move);
        }

        if (lines.Count > 0)
            linesByCell.Add(new CompletableLines(cell, lines));
        foreach (var square in cell.SquarePatterns)
            if (MoveThatMakes(MovePattern.Squares[square], cell) is { } move)
                SquareMoves.Add(move);
    }

    /// <summary>
    /// The swap of a cell's piece that makes a pattern; null if the pieces there are not alike, or the swap is not
    /// allowed.
    /// </summary>
    private static PossibleMove? MoveThatMakes(MovePattern pattern, Cell cell)
    {
        List<Cell> others = [.. pattern.Others.Select(place => At(cell, place))];
        var name = cell.Piece!.Name;
        if (!others.TrueForAll(other => MatchesWith(other, name)))
            return null;
        var partner = At(cell, pattern.Swap);
        var canSwap = CanSwapWith(partner) && !IsStickBetween(cell, partner);
        return canSwap ? new PossibleMove(cell, partner, others) : null;
    }

    private static bool MatchesWith(Cell cell, string name)
    {
        var isCovered = cell.Code is < CellCode.FirstWired or > CellCode.TrayOrWeb;
        return !isCovered && cell.Piece != null && cell.Piece.Name == name && IsMatchable(cell.Piece.Kind());
    }

    private static bool CanSwapWith(Cell cell) =>
        cell.IsPlayable && cell.Piece != null && IsSwappable(cell.Piece.Kind());

    private static bool IsMover(int kind) => IsSwappable(kind) && IsMatchable(kind);

    private static bool IsSwappable(int kind) => Trait.Swappable.Has(kind) && !Trait.NotInHints.Has(kind);

    /// <summary>The names of colour bombs and party packs are marked, so that nothing is like them.</summary>
    private static bool IsMatchable(int kind) =>
        Trait.Matchable.Has(kind)
        && !Trait.NotInHints.Has(kind)
        && kind is not (PieceKind.ColourBomb or PieceKind.PartyPack);

    /// <summary>Finds the bigger shapes among the lines: five, corners and four.</summary>
    private void FindShapes()
    {
        foreach (var found in linesByCell)
        {
            AddShapes(found, MovePattern.FiveInLine, FiveInLineMoves);
            AddShapes(found, MovePattern.Corners, CornerMoves);
            AddShapes(found, MovePattern.FourInLine, FourInLineMoves);
        }
    }

    private static void AddShapes(CompletableLines found, int[][] shapes, List<PossibleMove> moves)
    {
        foreach (var shape in shapes)
        {
            if (!Array.TrueForAll(shape, found.Lines.Contains))
                continue;
            var swap = MovePattern.Lines[shape[0]].Swap;
            var matched = shape.SelectMany(index => MovePattern.Lines[index].Others).Distinct();
            var cells = matched.Select(place => At(found.Cell, place));
            moves.Add(new PossibleMove(found.Cell, At(found.Cell, swap), [.. cells]));
        }
    }

    private static Cell At(Cell cell, Offset place) =>
        Board.Instance!.Grid[cell.Row + place.Row, cell.Column + place.Column];
}
