using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stars for the moves that are left in a won level: each flies from the counter of moves to a sweet, which becomes a
/// special.
/// </summary>
public sealed class MoveStars : BoardPart
{
    /// <summary>A star has the colour of the sweet that it flies to. The first is that of sweets of colour 1.</summary>
    private static readonly Color[] Colours =
    [
        Color.Parse("#2c9dfc"), Color.Parse("#ff7800"), Color.Parse("#7b330c"), Color.Parse("#ece400"),
        Color.Parse("#25c700"), Color.Parse("#ff4242"), Color.Parse("#ff3ef8"),
    ];

    internal const float FlightTime = 0.6f;

    /// <summary>The counter runs down, and a star leaves it with each move.</summary>
    /// <param name="specials">One for each move. There may be fewer sweets.</param>
    /// <param name="heardEvery">1 if each star is heard, 5 for every fifth.</param>
    internal IEnumerator<Wait> SendAll(LevelScreen screen, List<int> specials, List<Cell> sweets, int heardEvery)
    {
        const float betweenStars = 0.1f;
        var shownMoves = screen.MovesLabel.Shown;
        ShuffleList(sweets);
        for (var i = 0; i < specials.Count && !Board.ClosingSkip.IsSkipped; i++)
        {
            shownMoves--;
            screen.MovesLabel.Show(shownMoves);
            if (i < sweets.Count && screen.MovesText != null)
            {
                StartRoutine(Send(screen.MovesText.Object, sweets[i], specials[i]));
                PlayStar(number: i + 1, heardEvery);
            }

            yield return Wait.Seconds(betweenStars);
        }
    }

    /// <summary>The sound rises with each star that is heard.</summary>
    private void PlayStar(int number, int heardEvery)
    {
        const int pitches = 8;
        if (number % heardEvery == 0)
            PlaySound(BoardClips.Rising(BoardClips.Instance.RemainingMove, number / heardEvery, pitches));
    }

    /// <summary>Flies a star to the sweet on a cell, which becomes a special as the star lands.</summary>
    private IEnumerator<Wait> Send(SceneObject counter, Cell cell, int special)
    {
        var star = Launch(counter, cell);
        yield return Wait.Seconds(FlightTime);
        if (Board.ClosingSkip.IsSkipped)
        {
            ParticleSpawner.ParticlePool.Despawn(star);
            yield break;
        }

        Board.SpecialCreation.AllowNextSound();
        yield return StartRoutine(Board.Specials.TurnIntoSpecial(cell, special, SpecialOrigin.Closing));
    }

    private static SceneObject? Launch(SceneObject counter, Cell cell)
    {
        const float depth = -9,
            trailLife = 0.6f;
        var colour = ColourFor(cell);
        var start = counter.Position with { Z = depth };
        var star = ParticleSpawner.ParticlePool.Spawn("remaining-moves-new", position: start);
        if (star == null)
            return null;

        Tint(star, colour);
        star.GetOrAdd<RemainingMoveFlight>().StartAnimation(star.Position, cell.Tile.Position with { Z = depth });
        // Whoever skips the sequence may leave the level, and this routine with it, before the star lands.
        ParticleSpawner.ParticlePool.Despawn(star, FlightTime + trailLife);
        return star;
    }

    private static Color ColourFor(Cell cell)
    {
        var colourOfSweet = cell.Piece == null ? 0 : cell.Piece.Colour();
        return colourOfSweet == 0 ? Chance.Pick(Colours) : Colours[colourOfSweet - 1];
    }

    private static void Tint(SceneObject star, Color colour)
    {
        if (star.Get<ParticleView>() is { } particles)
            particles.Color = colour;
        if (star.Find("trail") is { } part && part.Get<TrailView>() is { } trail)
            trail.Color = colour;
    }
}
