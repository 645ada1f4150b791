using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hits take the boss's health, and the last one wins the level.</summary>
public sealed partial class Boss
{
    private const int PointsForVictory = 5000;

    /// <summary>Null in a level without a boss, and once he is beaten.</summary>
    private BossHealthBar? healthBar;

    /// <summary>In percent of his health. A sweet counts as soon as it flies at him.</summary>
    [UntilNextMove]
    private float damageInMove;

    public float DamageInMove => damageInMove;

    /// <summary>As the player sees it: "12 %". Empty without a boss.</summary>
    internal string HealthText => HealthBar?.Text ?? "";

    private BossHealthBar? HealthBar => healthBar is { IsThere: true } ? healthBar : null;

    private void FindHealthBar()
    {
        var panel = LevelScreen.Instance!.TopPanel;
        var frame = panel != null ? panel.Find("bossObj") : null;
        if (frame == null)
            return;
        healthBar = new BossHealthBar(frame);
        healthBar.ShowFull();
    }

    /// <summary>Something flies at him, or has hit him.</summary>
    /// <param name="damage">In percent.</param>
    /// <param name="delay">Seconds until it arrives; without one it hits harder.</param>
    internal void Hit(float damage, float delay = 0)
    {
        damageInMove += damage;
        StartRoutine(ReduceHealth(damage, delay));
    }

    /// <summary>A hit lands. The last one wins the level.</summary>
    /// <param name="damage">In percent.</param>
    /// <param name="delay">Seconds until it lands; without one he is hit hard.</param>
    /// <param name="byPower">It is the rocket power, whose move ends with this routine.</param>
    internal IEnumerator<Wait> ReduceHealth(float damage, float delay = 0, bool byPower = false)
    {
        if (!Board.Goals.IsOpen(Objective.BossHealth))
            yield break;
        if (delay > 0)
            yield return Wait.Seconds(delay);
        if (HealthBar is not { } bar)
            yield break;

        var boss = BossFigure;
        if (boss != null)
            ShowPain(boss, isHardHit: delay <= 0);
        bar.ShowGlow(true);
        var isBeaten = !bar.Lose(damage);
        if (isBeaten)
        {
            // From here on there is no health, so later hits do nothing.
            healthBar = null;
            bar.Vanish();
            yield return StartRoutine(WinLevel());
            yield break;
        }

        if (byPower)
        {
            yield return Wait.Seconds(1);
            yield return StartRoutine(Board.EndMove(countMove: false));
        }

        if (IsStunned)
            Stun(boss);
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
    private IEnumerator<Wait> WinLevel()
    {
        OrientationDetector.Instance.LockOrientation(true);
        Board.Goals.Meet(Objective.BossHealth);
        Board.DeclareWin(lockOrientation: false);
        InputController.Instance.DisableInput();
        var boss = BossFigure;
        if (boss != null)
            boss.PlayDefeat();
        bossColours.Clear();
        AddPoints(PointsForVictory);
        yield return Wait.Frame;
        // A move that is still running ends with the win by itself. After a late sweet or a power, the end of a move is
        // run here.
        if (!Board.IsEndOfMoveRunning && !Board.IsWinSettled && !Board.Turn.Counts)
            yield return StartRoutine(Board.EndMove(countMove: false));
    }

    /// <summary>After each move: what he has lost or gained is no longer shown.</summary>
    internal IEnumerator<Wait> HideLossAndGain()
    {
        if (HealthBar is not { } bar)
            yield break;
        bar.ShowGain(false);
        if (healthFromWorms > 0)
        {
            bar.ForgetLoss();
            bar.ShowGlow(false);
            yield break;
        }

        bar.ShowLoss(true);
        yield return Wait.Seconds(0.6f);
        // He may have been beaten meanwhile.
        if (HealthBar is null)
            yield break;
        bar.ShrinkLoss();
        bar.ShowGlow(false);
    }
}
