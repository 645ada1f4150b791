using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The rocket power: a rocket rises from below the board and hits the boss.</summary>
public sealed class BossRocket : BoardPart
{
    /// <summary>Of his health, in percent. A rocket always stuns: BossStun.StunningDamage.</summary>
    private const float Damage = 8;

    /// <summary>Templates of the rocket, and of the particles where it hits.</summary>
    private const string Rocket = "Candy_rocket",
        Hit = "mole_hit";

    /// <summary>In front of the board and of him.</summary>
    private const float Depth = -1;

    /// <summary>Fires the rocket, waits for the hit and ends the power's move.</summary>
    internal IEnumerator<Wait> Fire()
    {
        const float pauseBeforeFlight = 0.1f;

        if (!Board.Boss.CanBeHit)
            yield break;

        // A boss that falls here wins the level by the end of this power.
        Board.Turn.StartPower();
        AddToStun();

        var rocket = MakeRocket();
        yield return Wait.Seconds(pauseBeforeFlight);

        // A sweet that was still flying has beaten him meanwhile. The end of the level ends this power, too.
        if (!Board.Boss.CanBeHit)
        {
            ParticleSpawner.ParticlePool.Despawn(rocket);
            yield break;
        }

        // EndMove opens the input again.
        InputController.Instance.DisableInput();
        var target = Board.BossFigure.Face with { Z = Depth };
        if (rocket != null)
            rocket.GetOrAdd<BossHitFlight>().StartAnimation(rocket.Position, target);
        var boss = BossFigure.Animations;
        if (boss != null)
            boss.PlaySound(BossSounds.RocketFlies);
        yield return Wait.Seconds(BossHitFlight.UntilHit);

        ParticleSpawner.ParticlePool.Spawn(Hit, position: target);
        ParticleSpawner.ParticlePool.Despawn(rocket);
        yield return StartRoutine(HitBoss());
    }

    /// <summary>
    /// The damage counts for his stun as the rocket sets out, and takes his health only when it hits. If a worm has
    /// healed him in this move, that no longer keeps him from getting dizzy.
    /// </summary>
    private void AddToStun()
    {
        Board.BossHealing.ResetHealing();
        Board.BossStun.AddDamage(Damage);
    }

    private SceneObject? MakeRocket()
    {
        var rocket = ParticleSpawner.ParticlePool.Spawn(Rocket, Object);
        if (rocket == null)
            return null;
        var belowTheBoard = new Vector3(1.5f, -10, Depth);
        rocket.SetLayer(FlightLayer, withChildren: true);
        rocket.LocalPosition = belowTheBoard;
        rocket.LocalScale = Vector3.One;
        return rocket;
    }

    private IEnumerator<Wait> HitBoss()
    {
        const float timeToSeeHit = 1;

        if (!Board.Goals.IsOpen(Objective.BossHealth) || Board.Boss.HealthBar is not { } bar)
            yield break;
        var isBeaten = BossDamage.ApplyDamage(bar, Damage, isHardHit: true);
        if (isBeaten)
        {
            yield return StartRoutine(Board.BossDamage.WinLevel());
            yield break;
        }

        yield return Wait.Seconds(timeToSeeHit);
        yield return StartRoutine(Board.EndMove(countMove: false));
        Board.BossStun.OnHit();
    }
}
