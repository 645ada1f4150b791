using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Worms that the player frees run to the boss, and give him back some health.</summary>
public sealed class BossHealing : BoardPart
{
    private SkippedThrow SkippedThrow => field ??= Create<SkippedThrow>();

    // ---- What happens in a move, in this order. The next one forgets it ----

    /// <summary>1. The player has freed a worm, which runs to the boss. Cleared when its gain was shown.</summary>
    [field: UntilNextMove]
    internal bool IsWormFreed { get; private set; }

    /// <summary>
    /// 2. A worm has reached him. A boss who feels well does not get dizzy, unless the rocket power hits him
    /// (<see cref="ResetHealing"/>).
    /// </summary>
    [field: UntilNextMove]
    internal bool IsHealedInMove { get; private set; }

    /// <summary>3. The move ends, and has to show what the worm has brought him (<see cref="ShowGain"/>).</summary>
    internal bool ShouldShowGain => IsWormFreed && IsHealedInMove;

    /// <summary>4. That was shown. He throws no snowball after this move, but may take aim for the next one.</summary>
    [field: PerMove]
    internal bool IsGainShown { get; private set; }

    internal void OnWormFreed() => IsWormFreed = true;

    /// <summary>Called when the rocket power sets out, which makes him dizzy in any case.</summary>
    internal void ResetHealing() => IsHealedInMove = false;

    // ---- What the player sees ----

    /// <summary>A worm has reached him: he laughs, and his bar tells how much he gets back.</summary>
    /// <param name="percent">Of his health.</param>
    internal IEnumerator<Wait> Heal(float percent)
    {
        const float timeToLaugh = 1,
            timeToSeeGain = BossHealthBar.TimeToRegain + 0.2f;

        IsHealedInMove = true;
        if (Board.Boss.HealthBar is not { } bar)
            yield break;
        bar.ShowGain(isShown: true);
        bar.ShowLoss(isShown: false);
        var boss = BossFigure.Animations;
        if (boss != null)
            boss.PlayHealing();
        ParticleSpawner.ParticlePool.Spawn("health increase", position: bar.Position with { Z = -1 });

        yield return Wait.Seconds(timeToLaugh);
        // The last hit of this move may have landed meanwhile.
        if (Board.Boss.HealthBar is null)
            yield break;
        bar.ShowGlow(isShown: true);
        bar.RegainHealth(percent);
        yield return Wait.Seconds(timeToSeeGain);
    }

    /// <summary>At the end of the move, his bar still glows for a moment from what the worms gave him.</summary>
    internal IEnumerator<Wait> ShowGain()
    {
        const float timeToGlow = 0.6f;

        IsGainShown = true;
        if (Board.Boss.HealthBar is not null)
        {
            yield return Wait.Seconds(timeToGlow);
            Board.Boss.HealthBar?.ShowGlow(isShown: false);
        }

        IsWormFreed = false;
        // He throws no snowball after this move, but its random numbers are drawn all the same.
        SkippedThrow.ConsumeRandomNumbers();
    }
}
