using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A colour bomb sends a trail of light to each sweet of its colour. It bursts there and, if the bomb was swapped with
/// another special, turns the sweet into one.
/// </summary>
public sealed partial class Combinations
{
    /// <summary>What a trail makes of the sweet where it lands.</summary>
    internal enum Gift
    {
        /// <summary>It stays a sweet, and is cleared.</summary>
        None,

        Stripe,
        Wrapper,
        WrapperPlus,
        RocketSquare,
    }

    private const float TrailTime = 1;

    /// <summary>Nearer to the eye than all that lies on the board.</summary>
    private const float TrailDepth = -5;

    private static Vector3 TrailStart(Cell bomb) => bomb.Tile.Position + new Vector3(0, 0, TrailDepth);

    private static Vector3 OverPiece(Cell target) => target.Piece!.Position with { Z = TrailDepth };

    private static Vector3 OverCell(Cell target) => target.Tile.Position with { Z = TrailDepth };

    /// <summary>The trail goes on coming nearer, so that it passes over everything.</summary>
    private static Vector3 OverPieceFar(Cell target) => target.Piece!.Position with { Z = TrailDepth * 2 };

    /// <summary>Sends a trail to each target, and waits until they have landed.</summary>
    private IEnumerator<Wait> SendTrails(
        List<Cell> targets,
        Vector3 from,
        Func<Cell, Vector3> end,
        Gift gift = Gift.None
    )
    {
        if (targets.Count == 0)
            yield break;
        StartClip(BoardClips.Instance.ColourBombTrails);
        foreach (var target in targets)
            if (target.Piece != null)
                SendTrail(target, from, end(target), gift);
        yield return Wait.Seconds(TrailTime);
    }

    internal void SendTrail(Cell target, Vector3 from, Vector3 to, Gift gift = Gift.None)
    {
        var colour = Math.Max(target.Piece!.Colour(), 1).ToString(CultureInfo.InvariantCulture);
        var trail = ParticleSpawner.ParticlePool.Spawn("five match trail-" + colour, position: from);
        // The landing does its work without a picture too.
        if (trail == null)
            trail = new SceneObject("trail") { Position = from };
        trail.GetOrAdd<ColourBombTrail>().StartAnimation(from, to);
        StartRoutine(LandTrail(trail, target, gift));
    }

    private IEnumerator<Wait> LandTrail(SceneObject trail, Cell cell, Gift gift)
    {
        var burstDepth = trail.Position.Z - 6;
        yield return Wait.Seconds(TrailTime);
        var colour = cell.Piece == null ? 1 : Math.Max(cell.Piece.Colour(), 1);
        var burst = "updated match 5-" + colour.ToString(CultureInfo.InvariantCulture);
        ParticleSpawner.ParticlePool.Spawn(burst, position: cell.Tile.Position with { Z = burstDepth });
        // Later, so that the particles that the trail has left on its way can fade out.
        ParticleSpawner.ParticlePool.Despawn(trail, 0.6f);
        if (gift != Gift.None)
        {
            Board.EventCounts.CountForBlastTournament(0.5f, cell);
            yield return StartRoutine(Board.Specials.TurnIntoSpecial(cell, SpecialOf(gift), SpecialOrigin.Move));
            Board.Specials.LetNextBeHeard();
        }

        yield return Wait.Seconds(0.3f);
    }

    private static int SpecialOf(Gift gift) =>
        gift switch
        {
            Gift.Stripe => Specials.StripeOfChance(),
            Gift.Wrapper => SpecialType.Wrapper,
            Gift.WrapperPlus => SpecialType.WrapperPlus,
            Gift.RocketSquare => SpecialType.SingleRocketSquare,
            _ => throw new ArgumentOutOfRangeException(nameof(gift), gift, "is no special"),
        };
}
