using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Worms that the player frees run to the boss, and give him back some health.</summary>
public sealed partial class Boss
{
    /// <summary>In percent of his health. A worm counts as soon as it is free.</summary>
    [UntilNextMove]
    private float healingInMove;

    /// <summary>A worm has reached him in this move.</summary>
    [UntilNextMove]
    private bool isHealed;

    internal bool IsHealed => isHealed;

    /// <summary>A worm has reached him in this move: the end of the move has to show what he gained.</summary>
    internal bool IsHealingDue => healingInMove > 0 && isHealed;

    /// <summary>A worm is free, and will run to him.</summary>
    internal void ExpectHealth(float health) => healingInMove += health;

    /// <summary>A worm has reached him.</summary>
    /// <param name="health">In percent.</param>
    internal IEnumerator<Wait> Heal(float health)
    {
        isHealed = true;
        if (HealthBar is not { } bar)
            yield break;
        bar.ShowGain(true);
        bar.ShowLoss(false);
        if (BossFigure != null)
            BossFigure.PlayHealing();
        ParticleSpawner.ParticlePool.Spawn("health increase", position: bar.Position with { Z = -1 });
        yield return Wait.Seconds(1);
        // The last hit of this move may have landed meanwhile.
        if (HealthBar is null)
            yield break;
        bar.ShowGlow(true);
        bar.Regain(health);
        yield return Wait.Seconds(1.2f);
    }

    internal IEnumerator<Wait> EndHealing()
    {
        if (HealthBar is { } bar)
        {
            bar.GrowToGain();
            yield return Wait.Seconds(0.6f);
            HealthBar?.ShowGlow(false);
        }

        healingInMove = 0;
        Board.BossSnowballs.DrawUnusedTargets();
    }
}
