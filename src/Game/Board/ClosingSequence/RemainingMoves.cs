using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Moves that are left in a won level bring points (<see cref="AwardPoints"/>). Then the counter runs down, and each
/// move turns a sweet into a special (<see cref="Spend"/>).
/// </summary>
/// <remarks>
/// What the player sees on the counter counts (MovesLabel.Shown). If the last move has won the level, MovesLeft still
/// has it.
/// </remarks>
public sealed class RemainingMoves : BoardPart
{
    private MoveStars MoveStars => field ??= Create<MoveStars>();

    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForMove = 1000;

    /// <summary>Below this level, the moves bring their points a second time instead of becoming specials.</summary>
    private const int FirstLevelWithSpecials = 5;

    /// <summary>Each of a few moves is heard as it leaves the counter, of many only every fifth.</summary>
    private int heardEvery = 1;

    /// <summary>
    /// Pays for each move that the counter shows. In a level against the clock, that number is seconds.
    /// </summary>
    /// <returns>The special that each move will become.</returns>
    internal List<int> AwardPoints(LevelScreen screen)
    {
        const int fewMoves = 5;
        heardEvery = screen.MovesLeft <= fewMoves ? 1 : 5;

        List<int> specials = [];
        for (var move = 0; move < screen.MovesLabel.Shown; move++)
            specials.Add(Chance.Range(SpecialType.StripeUp, SpecialType.Wrapper + 1));

        // The goals may have been met without a single match: the points count all the same.
        Board.Score.Reveal();
        // One by one: each star that they bring is announced.
        foreach (var _ in specials)
            AddPoints(PointsForMove);
        return specials;
    }

    /// <param name="specials">One for each move that was paid; there may be fewer sweets.</param>
    internal IEnumerator<Wait> Spend(LevelScreen screen, List<int> specials)
    {
        const float restAfterMoves = MoveStars.FlightTime + 0.2f;

        var sweets = Grid.CellsWhere(cell => CellCode.IsOpenOrWired(cell.Code) && HoldsKind(cell, PieceKind.Sweet));
        DropMovesWithoutSweet(screen, sweets.Count);
        if (DoMovesBecomeSpecials(screen))
            yield return StartRoutine(MoveStars.SendAll(screen, specials, sweets, heardEvery));
        else if (screen.MovesLabel.Shown > 0)
            AddPoints(screen.MovesLabel.Shown * PointsForMove);

        screen.MovesLabel.Show(0);
        if (!Board.ClosingSkip.IsSkipped)
            yield return Wait.Seconds(restAfterMoves);
    }

    /// <summary>
    /// Each move needs a sweet that it can turn into a special. The others leave the counter at once.
    /// </summary>
    private static void DropMovesWithoutSweet(LevelScreen screen, int sweets)
    {
        const int winningMove = 1;
        if (screen.MovesLeft > sweets)
        {
            screen.Moves.SetLeft(sweets);
            screen.MovesLabel.Show(sweets - winningMove);
        }

        if (screen.MovesLabel.Shown == 0)
            screen.Moves.SetLeft(0);
    }

    /// <summary>The levels of events have numbers of their own, which say nothing about the player.</summary>
    private static bool DoMovesBecomeSpecials(LevelScreen screen)
    {
        var isEventLevel = UserProfile.PlayedEventName.Length > 0;
        return isEventLevel || (UserProfile.CurrentLevel >= FirstLevelWithSpecials && screen.MovesLeft > 0);
    }
}
