using Pelloria.Game;

namespace Pelloria.Tools.LevelCheck;

/// <summary>
/// Chooses moves like somebody who knows the rules: likes what helps the objectives and what makes specials, but
/// overlooks some moves and misjudges the others. Powers are never used.
/// </summary>
public sealed class Player(Board board, Random random, Skill skill)
{
    private readonly SweetWorth sweetWorth = new(board);

    /// <summary>How many moves there were at the last choice, overlooked ones too.</summary>
    public int MovesOffered { get; private set; }

    /// <returns>The best move that was seen, or the best of all if none was; null if no swap does anything.</returns>
    public (Cell From, Cell To)? Choose()
    {
        (Cell, Cell)? best = null;
        var bestWorth = 0.0;
        var isBestSeen = false;
        MovesOffered = 0;
        foreach (var (one, other) in NeighboursToSwap())
        {
            var misjudgement = 1 + skill.Misjudged * (2 * random.NextDouble() - 1);
            var worth = WorthOfSwap(one, other) * misjudgement;
            if (worth <= 0)
                continue;
            MovesOffered++;
            // An overlooked move is made only when nothing else was seen.
            var isSeen = random.NextDouble() >= skill.Overlooked;
            var isBetter = isSeen == isBestSeen ? worth > bestWorth : isSeen;
            if (isBetter)
                (best, bestWorth, isBestSeen) = ((one, other), worth, isSeen);
        }

        return best;
    }

    private IEnumerable<(Cell One, Cell Other)> NeighboursToSwap()
    {
        foreach (var cell in board.Grid)
            foreach (var other in new[] { cell.Right, cell.Down })
                if (other is not null && CanMove(cell) && CanMove(other) && !Sticks.AnyBetween(cell, other))
                    yield return (cell, other);
    }

    private static bool CanMove(Cell cell) => cell.IsPlayable && PlayerSwap.IsMovable(cell);

    /// <returns>0 when nothing would come of the swap.</returns>
    private double WorthOfSwap(Cell one, Cell other)
    {
        const double twoSpecials = 14,
            extraForBomb = 5,
            bombAndSweet = 11,
            twoBombs = 25;
        var (first, second) = (one.Piece!.Kind(), other.Piece!.Kind());
        var bombs = (first == PieceKind.ColourBomb ? 1 : 0) + (second == PieceKind.ColourBomb ? 1 : 0);
        if (bombs == 2)
            return twoBombs;
        if (Trait.Special.Has(first) && Trait.Special.Has(second))
            return twoSpecials + bombs * extraForBomb;
        if (bombs == 1 && (Trait.BombPartner.Has(first) || Trait.BombPartner.Has(second)))
            return bombAndSweet;

        // The sweets change places for a moment, to see what would match.
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        var worth = WorthOfMatch(one) + WorthOfMatch(other);
        (one.Piece, other.Piece) = (other.Piece, one.Piece);
        return worth;
    }

    /// <returns>0 if the sweet on the cell matches nothing.</returns>
    private double WorthOfMatch(Cell swapped)
    {
        const double eachSweet = 1;
        var groups = board.MatchFinder.FindMatches(swapped);
        if (groups.Count == 0)
            return 0;
        var cells = groups.SelectMany(group => group).Append(swapped).Distinct().ToList();
        return WorthOfShape(groups, cells.Count) + cells.Sum(cell => eachSweet + sweetWorth.Of(cell));
    }

    /// <summary>Larger matches make better specials.</summary>
    private static double WorthOfShape(List<List<Cell>> groups, int sweets)
    {
        const double fiveInLine = 9,
            corner = 6,
            four = 4;
        // The swapped sweet is in none of the groups.
        if (groups.Exists(group => group.Count >= 4))
            return fiveInLine;
        if (groups.Count > 1)
            return corner;
        return sweets >= 4 ? four : 0;
    }
}
