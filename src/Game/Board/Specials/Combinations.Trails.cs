using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Colour trails fly from a colour bomb to its targets: a burst there, and for some pairs a new special.
/// </summary>
public sealed partial class Combinations
{
    private const float TrailTime = 1;

    // What a trail makes of its target.
    private const string IntoStripe = "stripe", IntoWrapper = "bomb", IntoWrapperPlus = "plus", IntoRockets = "boxRocket";

    private const float TrailDepth = -5;

    private static Vector3 TrailStart(BlockManager bomb) => bomb._Block.Position + new Vector3(0, 0, TrailDepth);

    private static Vector3 OverObject(BlockManager target) => target._Candy!.Position with { Z = TrailDepth };

    private static Vector3 OverCell(BlockManager target) => target._Block.Position with { Z = TrailDepth };

    /// <summary>The trail goes on coming nearer, so that it passes over everything.</summary>
    private static Vector3 OverObjectFar(BlockManager target) => target._Candy!.Position with { Z = TrailDepth * 2 };

    // ---- Colour trails ----

    /// <summary>Sends a trail to each target. With a power, the object there becomes that special as the trail lands.</summary>
    private IEnumerator<Wait> SendTrails(List<BlockManager> targets, Vector3 from, Func<BlockManager, Vector3> end,
        string power)
    {
        if (targets.Count == 0) yield break;
        StartClip(GamePlaySounds.instance.match5TrailSound);
        foreach (var target in targets)
            if (target._Candy != null) SendTrail(target, from, end(target), power);
        yield return Wait.Seconds(TrailTime);
    }

    internal void SendTrail(BlockManager target, Vector3 from, Vector3 to, string power)
    {
        var colour = Math.Max(target._Candy!.Colour(), 1).ToString(CultureInfo.InvariantCulture);
        var trail = ParticleSpawner.ParticlePool.Spawn("five match trail-" + colour, position: from);
        // The landing does its work without a picture too.
        if (trail == null) trail = new SceneObject("trail") { Position = from };
        trail.GetOrAdd<SlerpTest1>().startAnimation(from, to);
        StartRoutine(butterEndAnim(trail, colour, target, power.Length > 0, power));
    }

    /// <param name="powerType">What the combination makes of the target.</param>
    private IEnumerator<Wait> butterEndAnim(SceneObject t, string id, BlockManager b, bool isWithPower, string powerType)
    {
        var depth = t.Position.Z - 6;
        yield return Wait.Seconds(TrailTime);
        var colour = b._Candy == null ? 1 : Math.Max(b._Candy.Colour(), 1);
        ParticleSpawner.ParticlePool.Spawn("updated match 5-" + colour.ToString(CultureInfo.InvariantCulture),
            position: b._Block.Position with { Z = depth });
        // Later, so that the particles that it left on its way can fade out.
        ParticleSpawner.ParticlePool.Despawn(t, 0.6f);
        if (isWithPower)
        {
            Board.EventCounts.CountForBlastTournament(0.5f, b);
            var (power, shape) = PowerOfTrail(powerType);
            yield return StartRoutine(Board.Specials.AddPowerEffectToCandy(b, power, generatedByMove: true, wrapperShape: shape));
            Board.Specials.trophySoundEnabel();
        }

        yield return Wait.Seconds(0.3f);
    }

    private static (int Power, string Shape) PowerOfTrail(string name) => name switch
    {
        IntoWrapperPlus => (PowerType.WrapperPlus, PowerType.Line),
        IntoWrapper => (PowerType.Wrapper, PowerType.Line),
        IntoStripe => (Specials.StripeOfChance(), PowerType.Line),
        IntoRockets => (PowerType.RocketSquare, PowerType.RocketBox),
        _ => (0, PowerType.Line),
    };
}
