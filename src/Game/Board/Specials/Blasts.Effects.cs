using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Blasts as players see and hear them. None of this changes the board.</summary>
public sealed partial class Blasts
{
    /// <summary>The way of a rocket over the edge of the board.</summary>
    /// <param name="EndX">Where it vanishes, in the world; null if it flies up or down.</param>
    /// <param name="EndY">The same for its height; null if it flies to a side.</param>
    private readonly record struct RocketWay(float? EndX, float? EndY, float Angle);

    /// <summary>From the middle of the board to places that no screen shows any more.</summary>
    private const float BeyondTop = 15,
        BeyondSide = 12;

    private static readonly RocketWay Up = new(EndX: null, EndY: BeyondTop, Angle: 0);
    private static readonly RocketWay Down = new(EndX: null, EndY: -BeyondTop, Angle: 180);
    private static readonly RocketWay Right = new(EndX: BeyondSide, EndY: null, Angle: -90);
    private static readonly RocketWay Left = new(EndX: -BeyondSide, EndY: null, Angle: 90);

    private const float FlashDepth = -7.55f;

    /// <summary>Columns and rows along which rockets fly in this cascade step already.</summary>
    [PerStep]
    private List<int> columnsWithRockets = [],
        rowsWithRockets = [];

    private void FireRocketsAlongColumn(Cell from, int colour)
    {
        if (!columnsWithRockets.AddOnce(from.Column))
            return;
        FireRocket(from, Up, colour);
        FireRocket(from, Down, colour);
    }

    private void FireRocketsAlongRow(Cell from, int colour)
    {
        if (!rowsWithRockets.AddOnce(from.Row))
            return;
        FireRocket(from, Right, colour);
        FireRocket(from, Left, colour);
    }

    /// <summary>
    /// The colour in which a blast from this cell is seen. Without a colour of its own, the cell gets one by chance.
    /// </summary>
    private static int BlastColour(Cell cell) =>
        cell.Piece != null && cell.Piece.Colour() is > 0 and var colour
            ? colour
            : Chance.Pick(Board.Instance!.ColourBag.Colours);

    /// <summary>A rocket flies from the cell over the edge of the board.</summary>
    private void FireRocket(Cell first, RocketWay way, int colour)
    {
        const float speed = 7;
        var template = "Rocket_" + colour.ToString(CultureInfo.InvariantCulture);
        var place = first.Tile.Position with { Z = EffectDepth };
        var rocket = ParticleSpawner.ParticlePool.Spawn(template, position: place, angle: way.Angle);
        if (rocket == null)
            return;
        var trail = rocket.Find("root");
        if (trail != null && trail.Get<TrailView>() is { } ribbon && ribbon != null)
            ribbon.Clear();
        var start = rocket.Position;
        var end = start with { X = way.EndX ?? start.X, Y = way.EndY ?? start.Y };
        // Fast at first, so that it stays ahead of what falls into its line.
        rocket
            .DoMove(end, Vector3.Distance(start, end) / speed)
            .SetEase(Ease.OutQuad)
            .OnComplete(() => ParticleSpawner.ParticlePool.Despawn(rocket));
    }

    /// <summary>A flash in the middle, and waves that push the sweets around it.</summary>
    private void ShowAreaBlast(Cell centre, int size, bool isPower)
    {
        const float ringDelay = 0.05f;
        const int rings = 7;
        if (isPower)
            ShowPowerFlash(centre);
        else if (centre.Piece != null)
            ShowFlash(centre, size);

        for (var ring = 1; ring <= rings; ring++)
        {
            StartRoutine(Board.BlastWaves.WaveAlongColumns(centre, ring, ringDelay * (ring - 1)));
            StartRoutine(Board.BlastWaves.WaveAlongRows(centre, ring, ringDelay * (ring - 1)));
        }
    }

    private static void ShowPowerFlash(Cell centre)
    {
        var flash = ParticleSpawner.ParticlePool.Spawn(
            "Bomb_power",
            position: centre.Tile.Position with
            {
                Z = FlashDepth,
            }
        );
        if (flash != null)
            flash.SetLayer(AboveDarkness, withChildren: true);
    }

    /// <summary>The flash of a small square has the colour of its special.</summary>
    private static void ShowFlash(Cell centre, int size)
    {
        var place = centre.Tile.Position;
        if (size == LargeSquare)
        {
            ParticleSpawner.ParticlePool.Spawn("bomb+bomb-final", position: place with { Z = -1 });
            return;
        }

        var colour = BlastColour(centre).ToString(CultureInfo.InvariantCulture);
        ParticleSpawner.ParticlePool.Spawn("soda_blast_" + colour, position: place with { Z = FlashDepth });
    }

    // ---- Sounds: ghosts have their own ----

    internal void PlayStripeSound(SceneObject? stripe) =>
        PlayBlastSound(isStripe: true, HasChild(stripe, PieceNames.Ghost));

    internal void PlayWrapperSound(SceneObject? wrapper) =>
        PlayBlastSound(isStripe: false, HasChild(wrapper, PieceNames.WrapperGhost));

    internal void PlayBlastSound(bool isStripe, bool isGhost)
    {
        var sounds = BoardClips.Instance;
        StartClip(
            (isStripe, isGhost) switch
            {
                (true, true) => sounds.GhostStripeBlast,
                (true, false) => sounds.StripeBlast,
                (false, true) => sounds.GhostWrapperBlast,
                (false, false) => sounds.WrapperBlast,
            }
        );
    }
}
