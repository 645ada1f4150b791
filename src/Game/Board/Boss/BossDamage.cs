using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hits take the boss's health, and the last one wins the level.</summary>
public sealed class BossDamage : BoardPart
{
    // Stars follow from this: "LevelWorkshop --tune" finds them anew.
    private const int PointsForVictory = 5000;

    /// <summary>A sweet sets out for him. It counts for his stun at once.</summary>
    /// <param name="percent">Of his health.</param>
    internal void ScheduleSweetHit(float percent, float flightTime)
    {
        Board.BossStun.AddDamage(percent);
        StartRoutine(ReduceHealth(percent, flightTime, isHardHit: false));
    }

    /// <summary>A bear has reached him.</summary>
    /// <inheritdoc cref="ScheduleSweetHit"/>
    internal void Hit(float percent)
    {
        Board.BossStun.AddDamage(percent);
        StartRoutine(ReduceHealth(percent));
    }

    /// <param name="flightTime">Seconds until what hits him arrives.</param>
    /// <param name="isHardHit">Sweets hit him less hard than all other things.</param>
    internal IEnumerator<Wait> ReduceHealth(float percent, float flightTime = 0, bool isHardHit = true)
    {
        if (!Board.Goals.IsOpen(Objective.BossHealth))
            yield break;
        if (flightTime > 0)
            yield return Wait.Seconds(flightTime);
        if (Board.Boss.HealthBar is not { } bar)
            yield break;

        var isBeaten = ApplyDamage(bar, percent, isHardHit);
        if (isBeaten)
            yield return StartRoutine(WinLevel());
        else
            Board.BossStun.OnHit();
    }

    /// <returns>Whether he is beaten.</returns>
    internal static bool ApplyDamage(BossHealthBar bar, float percent, bool isHardHit)
    {
        var boss = BossFigure.Animations;
        if (boss != null)
            ShowPain(boss, isHardHit);
        bar.ShowGlow(isShown: true);
        return bar.LoseHealth(percent);
    }

    private static void ShowPain(BossAnimations boss, bool isHardHit)
    {
        if (!isHardHit)
        {
            boss.PlaySmallHit();
            return;
        }

        boss.PlaySound(BossSounds.HitByRocket);
        boss.PlayBigHit();
    }

    /// <summary>A beaten boss wins the level, whatever else it asks for.</summary>
    internal IEnumerator<Wait> WinLevel()
    {
        Board.Boss.Defeat();
        Board.Goals.MarkMet(Objective.BossHealth);
        Board.Winning.Declare(lockOrientation: true);
        InputController.Instance.DisableInput();
        var boss = BossFigure.Animations;
        if (boss != null)
            boss.PlayDefeat();
        AddPoints(PointsForVictory);

        yield return Wait.Frame;
        // A move that is still running ends with the win by itself. After a late sweet or a power nothing would.
        var isMoveRunning = Board.IsEndOfMoveRunning || Board.Turn.IsCounted;
        if (!isMoveRunning && !Board.IsWinFinal)
            yield return StartRoutine(Board.EndMove(countMove: false));
    }

    /// <summary>After each move, the parts of his bar vanish that show what he has lost or gained in it.</summary>
    internal IEnumerator<Wait> HideLossAndGain()
    {
        const float timeToSeeLoss = 0.6f;

        if (Board.Boss.HealthBar is not { } bar)
            yield break;
        bar.ShowGain(isShown: false);
        // A worm that was freed in the board's own turn has just healed him, so no loss is shown.
        if (Board.BossHealing.IsWormFreed)
        {
            bar.ResetLoss();
            bar.ShowGlow(isShown: false);
            yield break;
        }

        bar.ShowLoss(isShown: true);
        yield return Wait.Seconds(timeToSeeLoss);
        // He may have been beaten meanwhile.
        if (Board.Boss.HealthBar is null)
            yield break;
        bar.ShrinkLoss();
        bar.ShowGlow(isShown: false);
    }
}
