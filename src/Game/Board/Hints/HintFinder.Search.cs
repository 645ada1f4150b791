using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Looks for the moves that the board offers: swaps that set off specials, and swaps that make three or more alike
/// meet.
/// </summary>
public partial class HintFinder
{
    /// <summary>
    /// From this level on, players know specials: where one can be set off, no other move is looked for.
    /// </summary>
    private const int FirstLevelOfSpecials = 11;

    /// <summary>Searches the board, and has it shuffled if there is no move.</summary>
    /// <param name="showsHint">If there is one, it is shown to the player.</param>
    public IEnumerator<Wait> LookForMove(bool showsHint)
    {
        FindMoves();
        if (!HasMove)
        {
            // Not started by name: the shuffle ends this search first and must live on.
            if (!LevelIsOver)
                yield return StartRoutine(Board.Instance!.Shuffle.ShuffleBoard(false));
            yield break;
        }

        var screen = LevelScreen.Instance;
        if (!showsHint || !InputController.IsInputEnabled || (screen != null && screen.IsHelpOpen))
            yield break;
        // The board is the same as a moment ago. But a search draws random numbers, and recorded play counts on both.
        FindMoves();
        yield return StartRoutine(nameof(ShowMove));
    }

    public bool HasMove =>
        SpecialMoves.Count
            + FiveInLineMoves.Count
            + CornerMoves.Count
            + FourInLineMoves.Count
            + LineMoves.Count
            + SquareMoves.Count
        > 0;

    /// <summary>Fills the lists of moves anew.</summary>
    public void FindMoves()
    {
        linesByCell.Clear();
        SpecialMoves.Clear();
        FiveInLineMoves.Clear();
        CornerMoves.Clear();
        FourInLineMoves.Clear();
        LineMoves.Clear();
        SquareMoves.Clear();

        if (FindSpecialMoves())
            return;
        foreach (var cell in Board.Instance!.Grid)
            FindMatches(cell);
        FindShapes();
    }

    /// <summary>Whether a stick keeps these two apart.</summary>
    public static bool IsStickBetween(Cell first, Cell second) =>
        Board.Instance!.Sticks.FindStick(first, second) is not null;

    /// <summary>
    /// For a shuffle that has to leave a move: three of the given cells that make one, if their sweets are alike.
    /// </summary>
    /// <returns>None when the cells lie too far apart.</returns>
    public List<Cell> FindPlaceForMove(List<Cell> shuffledCells)
    {
        var cells = shuffledCells.ToHashSet();
        // Where no sweet can be the other half of the swap, anything else that moves will do.
        var places = FindPlace(shuffledCells, cells, cells.Contains);
        return places.Count > 0 ? places : FindPlace(shuffledCells, cells, CanSwapWith);
    }

    private List<Cell> FindPlace(List<Cell> inOrder, HashSet<Cell> cells, Func<Cell, bool> isPartner)
    {
        foreach (var cell in inOrder)
        {
            foreach (var index in cell.LinePatterns)
            {
                var pattern = MovePattern.Lines[index];
                var swap = At(cell, pattern.Swap);
                var others = Array.ConvertAll(pattern.Others, place => At(cell, place));
                if (isPartner(swap) && Array.TrueForAll(others, cells.Contains) && !IsStickBetween(cell, swap))
                    return [cell, .. others];
            }
        }

        return [];
    }

    /// <returns>Whether these are enough, so that no matches need to be looked for.</returns>
    private bool FindSpecialMoves()
    {
        var enough = UserProfile.CurrentLevel >= FirstLevelOfSpecials;
        var specials = Board
            .Instance!.Grid.Where(cell => cell.IsPlayable && cell.Piece != null && Trait.Special.Has(cell.Piece.Kind()))
            .ToList();
        foreach (var one in specials)
        {
            var other = specials.Find(cell => one.Neighbours.Contains(cell) && !IsStickBetween(one, cell));
            if (other is null || one.Piece!.IsKind(PieceKind.FreezeBlast) || other.Piece!.IsKind(PieceKind.FreezeBlast))
                continue;
            SpecialMoves.Add(new PossibleMove(one, other, null));
            if (enough)
                return true;
        }

        foreach (var bomb in specials.Where(cell => cell.Piece!.IsKind(PieceKind.ColourBomb)))
        {
            Chance.Shuffle(bomb.Neighbours);
            var other = bomb.Neighbours.Find(cell =>
                cell.IsPlayable
                && cell.Piece != null
                && Trait.BombPartner.Has(cell.Piece.Kind())
                && !IsStickBetween(bomb, cell)
            );
            if (other is null)
                continue;
            SpecialMoves.Add(new PossibleMove(bomb, other, null));
            if (enough)
                return true;
        }

        if (specials.Count == 0 || Settings.GetInt(PieceTaps.TapToFireKey) != 1)
            return false;
        var tapped = specials.Find(cell => PieceTaps.FiresByTap(cell.Piece!.Kind()));
        if (tapped is null)
            return false;
        SpecialMoves.Add(new PossibleMove(tapped, null, null));
        return enough;
    }

    /// <summary>Finds the lines of three and the squares that a swap of this cell's piece can make.</summary>
    private void FindMatches(Cell cell)
    {
        if (!cell.IsPlayable || cell.Piece == null || !IsMover(cell.Piece.Kind()))
            return;
        List<int> lines = [];
        foreach (var index in cell.LinePatterns)
        {
            if (TryMove(cell, MovePattern.Lines[index]) is not { } move)
                continue;
            lines.Add(index);
            LineMoves.Add(move);
        }

        foreach (var index in cell.SquarePatterns)
            if (TryMove(cell, MovePattern.Squares[index]) is { } move)
                SquareMoves.Add(move);
        if (lines.Count > 0)
            linesByCell.Add(new CompletableLines(cell, lines));
    }

    /// <returns>None if the pieces of the pattern are not alike, or the swap is not allowed.</returns>
    private PossibleMove? TryMove(Cell cell, MovePattern pattern)
    {
        var name = cell.Piece!.Name;
        foreach (var place in pattern.Others)
        {
            var other = At(cell, place);
            if (
                other.Piece == null
                || other.Piece.Name != name
                || !IsMatchable(other.Piece.Kind())
                || other.Code is < CellCode.FirstWired or > CellCode.Tray
            )
                return null;
        }

        var swap = At(cell, pattern.Swap);
        if (!CanSwapWith(swap) || IsStickBetween(cell, swap))
            return null;
        return new PossibleMove(cell, swap, [.. pattern.Others.Select(place => At(cell, place))]);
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
            var cells = shape.SelectMany(index => MovePattern.Lines[index].Others).Distinct();
            moves.Add(
                new PossibleMove(
                    found.Cell,
                    At(found.Cell, MovePattern.Lines[shape[0]].Swap),
                    [.. cells.Select(place => At(found.Cell, place))]
                )
            );
        }
    }

    private static Cell At(Cell cell, Offset place) =>
        Board.Instance!.Grid[cell.Row + place.Row, cell.Column + place.Column];
}
