using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Worms that the player frees run to the boss, and give him back some health.</summary>
public sealed class BossHealing : PartOfBoard
{
    /// <summary>
    /// The player has freed a worm, and has not seen yet what it brings: <see cref="ShowGain"/> shows that after the
    /// move.
    /// </summary>
    [UntilNextMove]
    private bool isGainExpected;

    /// <summary>A worm has reached him in this move. A boss who feels well does not get dizzy.</summary>
    [UntilNextMove]
    private bool isHealedInMove;

    internal bool IsGainExpected => isGainExpected;

    internal bool IsHealedInMove => isHealedInMove;

    /// <summary>The end of the move has to show what he gained.</summary>
    internal bool IsGainDue => isGainExpected && isHealedInMove;

    internal void NoteFreeWorm() => isGainExpected = true;

    /// <summary>Called when the rocket power sets out, which makes him dizzy in any case.</summary>
    internal void ForgetHealing() => isHealedInMove = false;

    /// <summary>A worm has reached him.</summary>
    /// <param name="health">In percent.</param>
    internal IEnumerator<Wait> Heal(float health)
    {
        const float timeToLaugh = 1,
            timeToSeeGain = 1.2f;

        isHealedInMove = true;
        if (Board.Boss.HealthBar is not { } bar)
            yield break;
        bar.ShowGain(isShown: true);
        bar.ShowLoss(isShown: false);
        var boss = Boss.Figure;
        if (boss != null)
            boss.PlayHealing();
        ParticleSpawner.ParticlePool.Spawn("health increase", position: bar.Position with { Z = -1 });

        yield return Wait.Seconds(timeToLaugh);
        // The last hit of this move may have landed meanwhile.
        if (Board.Boss.HealthBar is null)
            yield break;
        bar.ShowGlow(isShown: true);
        bar.Regain(health);
        yield return Wait.Seconds(timeToSeeGain);
    }

    /// <summary>At the end of the move, the bar of his health grows by what the worms gave him.</summary>
    internal IEnumerator<Wait> ShowGain()
    {
        const float timeToGrow = 0.6f;

        if (Board.Boss.HealthBar is { } bar)
        {
            bar.GrowToGain();
            yield return Wait.Seconds(timeToGrow);
            Board.Boss.HealthBar?.ShowGlow(isShown: false);
        }

        isGainExpected = false;
        // Chooses nothing: recorded play relies on these random numbers being drawn.
        Board.SnowballTargets.TakeRandomNumbers();
    }
}
