using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Worms that the player frees run to the boss, and give him back some health.</summary>
public sealed partial class Boss
{
    /// <summary>
    /// What the worms of this move bring him, in percent of his health. A worm counts as soon as it is free, before it
    /// has reached him.
    /// </summary>
    [UntilNextMove]
    private float healthFromWorms;

    /// <summary>At least one worm has reached him in this move.</summary>
    [UntilNextMove]
    private bool isHealedInMove;

    internal bool IsHealedInMove => isHealedInMove;

    /// <summary>The end of the move has to show what he gained.</summary>
    internal bool IsHealingDue => healthFromWorms > 0 && isHealedInMove;

    /// <summary>A worm is free, and will run to him.</summary>
    internal void ExpectHealth(float health) => healthFromWorms += health;

    /// <summary>A worm has reached him.</summary>
    /// <param name="health">In percent.</param>
    internal IEnumerator<Wait> Heal(float health)
    {
        isHealedInMove = true;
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

    /// <summary>At the end of the move, the bar of his health grows by what the worms gave him.</summary>
    internal IEnumerator<Wait> EndHealing()
    {
        if (HealthBar is { } bar)
        {
            bar.GrowToGain();
            yield return Wait.Seconds(0.6f);
            HealthBar?.ShowGlow(false);
        }

        healthFromWorms = 0;
        Board.BossSnowballs.DrawUnusedTargets();
    }
}
