using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Moves that are left in a won level bring points, and become specials.</summary>
public sealed partial class ClosingSequence
{
    private const int PointsForMove = 1000;

    /// <summary>Moves that were left when the level was won.</summary>
    private int remainingMoves;

    /// <summary>Below this level, moves that are left are paid once more instead of becoming specials.</summary>
    private const int FirstLevelWithConversions = 5;

    /// <summary>The star of a move has the colour of the sweet that it flies to.</summary>
    private static readonly Color[] StarColours =
    [
        Color.Parse("#2c9dfc"), Color.Parse("#ff7800"), Color.Parse("#7b330c"), Color.Parse("#ece400"),
        Color.Parse("#25c700"), Color.Parse("#ff4242"), Color.Parse("#ff3ef8"),
    ];

    /// <summary>Seconds in which the last moves are seen to go, before the show continues.</summary>
    private const float RestAfterMoves = 0.8f;

    /// <summary>
    /// Pays for each move that the counter shows. In a level against the clock, that number is seconds.
    /// </summary>
    /// <returns>The special that each move will become.</returns>
    private List<int> PayRemainingMoves(LevelScreen screen)
    {
        remainingMoves = screen.MovesLeft;
        // The goals may have been met without a single match: the points count all the same.
        Board.Score.Reveal();
        List<int> specials = [];
        var movesToPay = ShownMoves(screen);
        while (specials.Count < movesToPay)
            specials.Add(Chance.Range(SpecialType.StripeUp, SpecialType.Wrapper + 1));
        // One by one: each star that they bring is announced.
        foreach (var _ in specials)
            AddPoints(PointsForMove);
        pointsIfSkipped = specials.Sum(ExpectedPoints);
        return specials;
    }

    /// <summary>The number on the level's counter: moves, or seconds in a level against the clock.</summary>
    internal static int ShownMoves(LevelScreen screen) =>
        screen.MovesText == null ? 0 : screen.MovesText.Text.ToIntOrDefault(0);

    /// <param name="specials">One for each move that was paid; there may be fewer sweets.</param>
    private IEnumerator<Wait> SpendRemainingMoves(LevelScreen screen, List<int> specials)
    {
        var sweets = Grid.CellsWhere(cell =>
            (cell.IsPlayable || CellCode.IsWired(cell.Code)) && HoldsKind(cell, PieceKind.Sweet)
        );
        DropMovesWithoutSweet(screen, sweets.Count);
        if (ConvertsMoves(screen))
        {
            yield return StartRoutine(TurnMovesIntoSpecials(screen, specials, sweets));
            yield break;
        }

        var movesToPay = ShownMoves(screen);
        if (movesToPay > 0)
            AddPoints(movesToPay * PointsForMove);
        screen.ShowMovesLeft(0);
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
            screen.ShowMovesLeft(sweets - 1);
        }

        if (ShownMoves(screen) == 0)
            screen.LeaveMoves(0);
    }

    private IEnumerator<Wait> TurnMovesIntoSpecials(LevelScreen screen, List<int> specials, List<Cell> sweets)
    {
        const float betweenStars = 0.1f;
        var shownMoves = ShownMoves(screen);
        ShuffleList(sweets);
        for (var i = 0; i < specials.Count && !isSkipped; i++)
        {
            shownMoves--;
            screen.ShowMovesLeft(shownMoves);
            if (i < sweets.Count && screen.MovesText != null)
                StartRoutine(SpendMove(screen.MovesText.Object, sweets[i], number: i + 1, specials[i]));
            yield return Wait.Seconds(betweenStars);
        }

        screen.ShowMovesLeft(0);
        if (!isSkipped)
            yield return Wait.Seconds(RestAfterMoves);
    }

    private static bool ConvertsMoves(LevelScreen screen)
    {
        var isEventLevel = UserProfile.PlayedEventName.Length > 0;
        return isEventLevel || (UserProfile.CurrentLevel >= FirstLevelWithConversions && screen.MovesLeft > 0);
    }

    /// <summary>A star flies from the counter to a sweet and makes it a special.</summary>
    /// <param name="number">1 for the first move that is spent.</param>
    private IEnumerator<Wait> SpendMove(SceneObject counter, Cell cell, int number, int special)
    {
        const float front = -9,
            flight = 0.6f,
            trailLife = 0.6f;
        var sweet = cell.Piece == null ? 0 : cell.Piece.Colour();
        var colour = sweet == 0 ? Chance.Pick(StarColours) : StarColours[sweet - 1];
        var start = counter.Position with { Z = front };
        var star = ParticleSpawner.ParticlePool.Spawn("remaining-moves-new", position: start);
        if (star != null)
        {
            Tint(star, colour);
            star.GetOrAdd<RemainingMoveFlight>().StartAnimation(star.Position, cell.Tile.Position with { Z = front });
            // Whoever skips the sequence may leave the level, and this routine with it, before the star lands.
            ParticleSpawner.ParticlePool.Despawn(star, flight + trailLife);
        }

        PlaySpentMove(number);
        yield return Wait.Seconds(flight);
        if (isSkipped)
        {
            ParticleSpawner.ParticlePool.Despawn(star);
            yield break;
        }

        Board.Specials.LetNextBeHeard();
        yield return StartRoutine(Board.Specials.TurnIntoSpecial(cell, special, SpecialOrigin.Closing));
    }

    /// <summary>Each of a few moves is heard, of many only every fifth. The sound rises each time.</summary>
    private void PlaySpentMove(int number)
    {
        const int few = 6,
            pitches = 8;
        var heardEvery = remainingMoves < few ? 1 : 5;
        if (number % heardEvery != 0)
            return;
        var timesHeard = number / heardEvery;
        StartClip(BoardClips.Rising(BoardClips.Instance.RemainingMove, timesHeard, pitches));
    }

    private static void Tint(SceneObject star, Color colour)
    {
        if (star.Get<ParticleView>() is { } particles)
            particles.Color = colour;
        if (star.Children.Count > 1 && star.Children[1].Get<TrailView>() is { } trail)
            trail.Color = colour;
    }
}
