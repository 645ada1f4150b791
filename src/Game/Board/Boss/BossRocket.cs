using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>The rocket power: a rocket rises from below the board and hits the boss.</summary>
public sealed class BossRocket : PartOfBoard
{
    /// <summary>Of his health, in percent.</summary>
    private const float Damage = 8;

    private const float FlightTime = 0.81f;

    /// <summary>In front of the board and of him.</summary>
    private const float Depth = -1;

    /// <summary>Fires the rocket, waits for the hit and ends the power's move.</summary>
    internal IEnumerator<Wait> Fire()
    {
        const float pauseBeforeFlight = 0.1f;

        if (!Board.Boss.CanBeHit)
            yield break;
        // A boss that falls here wins the level by the end of this power.
        Board.Turn.BeginPower();
        Board.BossHealing.ForgetHealing();
        Board.BossStun.AddDamage(Damage);
        var rocket = MakeRocket();
        yield return Wait.Seconds(pauseBeforeFlight);
        if (!Board.Boss.CanBeHit)
        {
            ParticleSpawner.ParticlePool.Despawn(rocket);
            yield break;
        }

        InputController.Instance.DisableInput();
        var target = Board.Boss.Face with { Z = Depth };
        if (rocket != null)
            rocket.GetOrAdd<BossHitFlight>().StartAnimation(rocket.Position, target);
        var boss = Boss.Figure;
        if (boss != null)
            boss.PlaySound(BossSounds.RocketFlies);
        yield return Wait.Seconds(FlightTime);

        ParticleSpawner.ParticlePool.Spawn("mole_hit", position: target);
        ParticleSpawner.ParticlePool.Despawn(rocket);
        yield return StartRoutine(HitBoss());
    }

    private SceneObject? MakeRocket()
    {
        var rocket = ParticleSpawner.ParticlePool.Spawn("Candy_rocket", Object);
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
        var isBeaten = !BossDamage.TakeHealth(bar, Damage, isHardHit: true);
        if (isBeaten)
        {
            yield return StartRoutine(Board.BossDamage.WinLevel());
            yield break;
        }

        yield return Wait.Seconds(timeToSeeHit);
        yield return StartRoutine(Board.EndMove(countMove: false));
        Board.BossStun.NoteHit();
    }
}
