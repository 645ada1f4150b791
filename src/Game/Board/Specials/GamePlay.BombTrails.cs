using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The trails of colour bombs arrive: a burst, and for combinations a new special.</summary>
public partial class GamePlay
{
    /// <param name="powerType">What the combination makes of the target.</param>
    public IEnumerator<Wait> butterEndAnim(SceneObject t, string id, BlockManager b, bool isWithPower, string powerType)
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
            CountForBlastTournament(0.5f, b);
            var (power, shape) = PowerOfTrail(powerType);
            yield return StartRoutine(AddPowerEffectToCandy(b, power, generatedByMove: true, wrapperShape: shape));
            powerGenerated = false;
        }

        yield return Wait.Seconds(0.3f);
    }

    private static (int Power, string Shape) PowerOfTrail(string name) => name switch
    {
        IntoWrapperPlus => (PowerType.WrapperPlus, PowerType.Line),
        IntoWrapper => (PowerType.Wrapper, PowerType.Line),
        IntoStripe => (StripeOfChance(), PowerType.Line),
        IntoRockets => (PowerType.RocketSquare, PowerType.RocketBox),
        _ => (0, PowerType.Line),
    };
}
