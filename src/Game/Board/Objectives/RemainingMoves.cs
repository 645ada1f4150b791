using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Moves that are left in a won level bring points (<see cref="Pay"/>). Then the counter runs down, and each move turns
/// a sweet into a special (<see cref="Spend"/>).
/// </summary>
public sealed class RemainingMoves : PartOfBoard
{
    private const int PointsForMove = 1000;

    /// <summary>Below this level, moves that are left are paid once more instead of becoming specials.</summary>
    private const int FirstLevelWithConversions = 5;

    /// <summary>Seconds in which the last moves are seen to go, before the show continues.</summary>
    private const float RestAfterMoves = 0.8f;

    private const int FewMoves = 5;

    private int movesLeftAtWin;

    /// <summary>
    /// Pays for each move that the counter shows. In a level against the clock, that number is seconds.
    /// </summary>
    /// <returns>The special that each move will become.</returns>
    internal List<int> Pay(LevelScreen screen)
    {
        movesLeftAtWin = screen.MovesLeft;
        // The goals may have been met without a single match: the points count all the same.
        Board.Score.Reveal();
        List<int> specials = [];
        var movesToPay = screen.MovesLabel.Shown;
        while (specials.Count < movesToPay)
            specials.Add(Chance.Range(SpecialType.StripeUp, SpecialType.Wrapper + 1));
        // One by one: each star that they bring is announced.
        foreach (var _ in specials)
            AddPoints(PointsForMove);
        return specials;
    }

    /// <param name="specials">One for each move that was paid; there may be fewer sweets.</param>
    internal IEnumerator<Wait> Spend(LevelScreen screen, List<int> specials)
    {
        var sweets = Grid.CellsWhere(cell =>
            (cell.IsPlayable || CellCode.IsWired(cell.Code)) && HoldsKind(cell, PieceKind.Sweet)
        );
        DropMovesWithoutSweet(screen, sweets.Count);
        if (DoMovesBecomeSpecials(screen))
            yield return StartRoutine(Board.MoveStars.SendAll(screen, specials, sweets, HeardEvery));
        else if (screen.MovesLabel.Shown > 0)
            AddPoints(screen.MovesLabel.Shown * PointsForMove);

        screen.MovesLabel.Show(0);
        if (!Board.ClosingSkip.IsSkipped)
            yield return Wait.Seconds(RestAfterMoves);
    }

    /// <summary>
    /// Each move needs a sweet that it can turn into a special. The others leave the counter at once.
    /// </summary>
    private static void DropMovesWithoutSweet(LevelScreen screen, int sweets)
    {
        if (screen.MovesLeft > sweets)
        {
            screen.LeaveMoves(sweets);
            // The winning move is not counted yet, so the counter shows one less.
            screen.MovesLabel.Show(sweets - 1);
        }

        if (screen.MovesLabel.Shown == 0)
            screen.LeaveMoves(0);
    }

    private static bool DoMovesBecomeSpecials(LevelScreen screen)
    {
        var isEventLevel = UserProfile.PlayedEventName.Length > 0;
        return isEventLevel || (UserProfile.CurrentLevel >= FirstLevelWithConversions && screen.MovesLeft > 0);
    }

    /// <summary>Each of a few moves is heard, of many only every fifth.</summary>
    private int HeardEvery => movesLeftAtWin <= FewMoves ? 1 : 5;
}
