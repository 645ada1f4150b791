using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Worms that the player frees run to the boss, and give him back some health.</summary>
public sealed class BossHealing : PartOfBoard
{
    /// <summary>A worm has been freed in this move, and runs to him or has reached him.</summary>
    [UntilNextMove]
    private bool isWormFree;

    /// <summary>At least one worm has reached him in this move.</summary>
    [UntilNextMove]
    private bool isHealedInMove;

    internal bool IsWormFree => isWormFree;

    internal bool HasHealed => isHealedInMove;

    /// <summary>The end of the move has to show what he gained.</summary>
    internal bool IsDue => isWormFree && isHealedInMove;

    internal void NoteFreeWorm() => isWormFree = true;

    /// <summary>A rocket has set out. What healed him before no longer keeps him from getting dizzy.</summary>
    internal void Forget() => isHealedInMove = false;

    /// <summary>A worm has reached him.</summary>
    /// <param name="health">In percent.</param>
    internal IEnumerator<Wait> Heal(float health)
    {
        isHealedInMove = true;
        if (Board.Boss.HealthBar is not { } bar)
            yield break;
        bar.ShowGain(true);
        bar.ShowLoss(false);
        var boss = Boss.Figure;
        if (boss != null)
            boss.PlayHealing();
        ParticleSpawner.ParticlePool.Spawn("health increase", position: bar.Position with { Z = -1 });

        yield return Wait.Seconds(1);
        // The last hit of this move may have landed meanwhile.
        if (Board.Boss.HealthBar is null)
            yield break;
        bar.ShowGlow(true);
        bar.Regain(health);
        yield return Wait.Seconds(1.2f);
    }

    /// <summary>At the end of the move, the bar of his health grows by what the worms gave him.</summary>
    internal IEnumerator<Wait> ShowGain()
    {
        if (Board.Boss.HealthBar is { } bar)
        {
            bar.GrowToGain();
            yield return Wait.Seconds(0.6f);
            Board.Boss.HealthBar?.ShowGlow(false);
        }

        isWormFree = false;
        Board.SnowballTargets.DrawUnused();
    }
}
