using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows a blast that takes a square: a flash in the middle, and waves that push the sweets around it.
/// </summary>
public sealed class BlastFlashes : BoardPart
{
    private const float FlashDepth = -7.55f;

    /// <param name="size"><see cref="SquareBlast.Small"/> or <see cref="SquareBlast.Large"/>.</param>
    internal void Show(Cell centre, int size, bool isPower)
    {
        // Sweets leave at this pace: EarlyHiddenSweets.FollowBlast.
        const float betweenRings = 0.05f;
        const int rings = 7;
        if (isPower)
            ShowPowerFlash(centre);
        else if (centre.Piece != null)
            ShowFlash(centre, size);
        Board.BlastWaves.Spread(centre, rings, betweenRings);
    }

    private static void ShowPowerFlash(Cell centre)
    {
        var place = centre.Tile.Position with { Z = FlashDepth };
        var flash = ParticleSpawner.ParticlePool.Spawn("Bomb_power", position: place);
        if (flash != null)
            flash.SetLayer(LitLayer, withChildren: true);
    }

    /// <summary>The flash of a small square has the colour of its special.</summary>
    private static void ShowFlash(Cell centre, int size)
    {
        var place = centre.Tile.Position;
        if (size == SquareBlast.Large)
        {
            ParticleSpawner.ParticlePool.Spawn("bomb+bomb-final", position: place with { Z = -1 });
            return;
        }

        var colour = FormatNumber(BlastRockets.ColourAt(centre));
        ParticleSpawner.ParticlePool.Spawn("soda_blast_" + colour, position: place with { Z = FlashDepth });
    }
}
