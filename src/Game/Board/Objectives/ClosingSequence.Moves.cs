using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Moves that are left in a won level become specials, and all specials of the board go off.</summary>
public sealed partial class ClosingSequence
{
    private int colourIndex, movesSpent;

    /// <summary>The colour of each sweet, 0 to 255, to tint effects with.</summary>
    private List<int> reds = [44, 255, 123, 236, 37, 255, 255], greens = [157, 120, 51, 228, 199, 66, 62],
        blues = [252, 0, 12, 0, 0, 66, 248];

    /// <param name="specials">One for each move that was paid; there may be fewer sweets.</param>
    private IEnumerator<Wait> SpendRemainingMoves(LevelScreen screen, List<int> specials)
    {
        var pieces = Grid.CellsWhere(cell => (cell.IsPlayable || CellCode.IsWired(cell.Code)) && HoldsKind(cell, PieceKind.Sweet));
        if (screen.MovesLeft > pieces.Count)
        {
            screen.LeaveMoves(pieces.Count);
            screen.ShowMovesLeft(screen.MovesLeft - 1);
        }

        var shown = ShownMoves(screen);
        if (shown == 0) screen.LeaveMoves(0);
        if (!ConvertsMoves(screen))
        {
            if (shown > 0) AddPoints(shown * PointsForMove);
            screen.ShowMovesLeft(0);
            yield return Wait.Seconds(0.8f);
            yield break;
        }

        ShuffleList(pieces);
        for (var i = 0; i < specials.Count && !isSkipped; i++)
        {
            screen.ShowMovesLeft(--shown);
            if (i < pieces.Count && screen.MovesText != null)
                StartRoutine(SpendMove(screen.MovesText.Object, pieces, i, specials[i]));
            yield return Wait.Seconds(0.1f);
        }

        screen.ShowMovesLeft(0);
        if (!isSkipped) yield return Wait.Seconds(0.8f);
    }

    private static bool ConvertsMoves(LevelScreen screen) =>
        (UserProfile.CurrentLevel >= FirstLevelWithConversions && screen.MovesLeft > 0)
        || UserProfile.PlayedEventName.Length > 0;

    /// <summary>A star flies from the counter to a sweet and makes it a special.</summary>
    private IEnumerator<Wait> SpendMove(SceneObject counter, List<Cell> cells, int i, int special)
    {
        const float front = -9, flight = 0.6f, trailLife = 0.6f;
        movesSpent++;
        var cell = cells[i];
        colourIndex = cell.Piece == null || cell.Piece.Colour() == 0 ? Chance.Range(0, reds.Count) : cell.Piece.Colour() - 1;
        var star = ParticleSpawner.ParticlePool.Spawn("remaining-moves-new", position: counter.Position with { Z = front });
        if (star != null)
        {
            Tint(star, new Color(ToFraction(reds[colourIndex]), ToFraction(greens[colourIndex]), ToFraction(blues[colourIndex]), 1));
            star.GetOrAdd<RemainingMoveFlight>().StartAnimation(star.Position, cell.Tile.Position with { Z = front });
            // Whoever skips the sequence may leave the level, and this routine with it, before the star lands.
            ParticleSpawner.ParticlePool.Despawn(star, flight + trailLife);
        }

        const int few = 6, every = 5, steps = 8;
        if (remainingMoves < few || movesSpent % every == 0)
            StartClip(BoardClips.Rising(BoardClips.Instance.RemainingMove, remainingMoves < few ? movesSpent : movesSpent / every, steps));
        yield return Wait.Seconds(flight);
        if (isSkipped)
        {
            ParticleSpawner.ParticlePool.Despawn(star);
            yield break;
        }

        Board.Specials.LetNextBeHeard();
        yield return StartRoutine(Board.Specials.TurnIntoSpecial(cell, special, inClosing: true));
    }

    private static void Tint(SceneObject star, Color colour)
    {
        if (star.Get<ParticleView>() is { } particles) particles.Color = colour;
        if (star.Children.Count > 1 && star.Children[1].Get<TrailView>() is { } trail) trail.Color = colour;
    }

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
            if (found.SequenceEqual(before)) break;
            before = found;
            foreach (var cell in cells) NoteToFall(cell);
            Board.HitAndQueue(cells);
            yield return StartRoutine(Board.ClearQueuedCells(mode: 13));
            yield return StartRoutine(LetPiecesFall(true));
            if (isSkipped) yield break;
        }

        if (!LevelScreen.Instance!.IsGamePaused && !IsWon && !Board.IsGameOver) InputController.Instance.EnableInput();
    }
}
