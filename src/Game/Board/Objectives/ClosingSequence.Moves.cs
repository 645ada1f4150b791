using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Moves that are left in a won level become specials, and all specials of the board go off.</summary>
public sealed partial class ClosingSequence
{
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

    /// <param name="specials">One for each move that was paid; there may be fewer sweets.</param>
    private IEnumerator<Wait> SpendRemainingMoves(LevelScreen screen, List<int> specials)
    {
        var sweets = Grid.CellsWhere(cell =>
            (cell.IsPlayable || CellCode.IsWired(cell.Code)) && HoldsKind(cell, PieceKind.Sweet)
        );
        if (screen.MovesLeft > sweets.Count)
        {
            screen.LeaveMoves(sweets.Count);
            screen.ShowMovesLeft(screen.MovesLeft - 1);
        }

        var shown = ShownMoves(screen);
        if (shown == 0)
            screen.LeaveMoves(0);
        if (!ConvertsMoves(screen))
        {
            if (shown > 0)
                AddPoints(shown * PointsForMove);
            screen.ShowMovesLeft(0);
            yield return Wait.Seconds(RestAfterMoves);
            yield break;
        }

        const float betweenStars = 0.1f;
        ShuffleList(sweets);
        for (var i = 0; i < specials.Count && !isSkipped; i++)
        {
            screen.ShowMovesLeft(--shown);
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
        var star = ParticleSpawner.ParticlePool.Spawn(
            "remaining-moves-new",
            position: counter.Position with
            {
                Z = front,
            }
        );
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
        yield return StartRoutine(Board.Specials.TurnIntoSpecial(cell, special, inClosing: true));
    }

    /// <summary>Each of a few moves is heard, of many only every fifth. The sound rises each time.</summary>
    private void PlaySpentMove(int number)
    {
        const int few = 6,
            every = 5,
            steps = 8;
        var isEachHeard = remainingMoves < few;
        if (isEachHeard || number % every == 0)
            StartClip(
                BoardClips.Rising(BoardClips.Instance.RemainingMove, isEachHeard ? number : number / every, steps)
            );
    }

    private static void Tint(SceneObject star, Color colour)
    {
        if (star.Get<ParticleView>() is { } particles)
            particles.Color = colour;
        if (star.Children.Count > 1 && star.Children[1].Get<TrailView>() is { } trail)
            trail.Color = colour;
    }

    // ---- The specials ----

    internal bool HasSpecialToFire() => Grid.FirstCell(IsReadyToFire) is not null;

    private static bool IsReadyToFire(Cell cell) =>
        cell.IsPlayable && cell.Piece != null && Trait.FiresAtTheEnd.Has(cell.Piece.Kind());

    /// <summary>Fires the specials of the board, and those that fall or are made meanwhile.</summary>
    private IEnumerator<Wait> FireAllSpecials()
    {
        List<(Cell, SceneObject)> before = [];
        while (Grid.CellsWhere(IsReadyToFire) is { Count: > 0 } cells)
        {
            var found = cells.ConvertAll(cell => (cell, cell.Piece!));
            // Something keeps them from going off; trying again would never end.
            if (found.SequenceEqual(before))
                break;
            before = found;
            foreach (var cell in cells)
                NoteToFall(cell);
            Board.HitAndQueue(cells);
            yield return StartRoutine(Board.ClearQueuedCells(isOneByOne: true));
            yield return StartRoutine(LetPiecesFall(finishMove: true));
            if (isSkipped)
                yield break;
        }

        if (!LevelScreen.Instance!.IsGamePaused && !IsWon && !Board.IsGameOver)
            InputController.Instance.EnableInput();
    }
}
