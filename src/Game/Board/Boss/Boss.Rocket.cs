using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The rocket power: a rocket rises from below the board and hits the boss.</summary>
public sealed partial class Boss
{
    /// <summary>Of his health, in percent.</summary>
    private const float RocketDamage = 8;

    private const float RocketFlightTime = 0.81f;

    /// <summary>Fires the rocket, waits for the hit and ends the power's move.</summary>
    internal IEnumerator<Wait> FireRocket()
    {
        if (!CanHitBoss)
            yield break;
        // A boss that falls here wins the level by the end of this power.
        Board.Turn.BeginPower();
        // A worm that healed him in the last move no longer counts.
        isHealedInMove = false;
        damageInMove += RocketDamage;
        var rocket = MakeRocket();
        yield return Wait.Seconds(0.1f);
        if (!CanHitBoss)
        {
            ParticleSpawner.ParticlePool.Despawn(rocket);
            yield break;
        }

        InputController.Instance.DisableInput();
        var target = BossTarget with { Z = FlightDepth };
        if (rocket != null)
            rocket.GetOrAdd<BossHitFlight>().StartAnimation(rocket.Position, target);
        if (BossFigure != null)
            BossFigure.PlaySound(BossSounds.RocketFlies);
        yield return Wait.Seconds(RocketFlightTime);
        ParticleSpawner.ParticlePool.Spawn("mole_hit", position: target);
        ParticleSpawner.ParticlePool.Despawn(rocket);
        yield return StartRoutine(ReduceHealth(RocketDamage, byPower: true));
    }

    private SceneObject? MakeRocket()
    {
        var rocket = ParticleSpawner.ParticlePool.Spawn("Candy_rocket", Object);
        if (rocket == null)
            return null;
        var belowTheBoard = new Vector3(1.5f, -10, FlightDepth);
        rocket.SetLayer(FlightLayer, withChildren: true);
        rocket.LocalPosition = belowTheBoard;
        rocket.LocalScale = Vector3.One;
        return rocket;
    }
}
