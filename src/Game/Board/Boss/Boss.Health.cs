using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The health of the boss, as three bars that lie one above the other. The green one is his health: nothing else keeps
/// it. The red one shows for a moment what he has lost, the orange one what a worm gives back.
/// </summary>
public sealed partial class Boss
{
    /// <summary>The size of a full bar. The width of the green one says how healthy he is.</summary>
    private const float FullBarWidth = 104,
        BarHeight = 15;

    /// <summary>So much damage in one move, in percent, stuns him.</summary>
    private const float StunningDamage = 8;

    private const int BossPoints = 5000;

    /// <summary>The green bar. None in a level without a boss, and once he is beaten.</summary>
    private SceneObject? healthBar;

    private SceneObject? healthBarRed;

    /// <summary>The orange one.</summary>
    private SceneObject? healthBarYellow;

    /// <summary>In percent. A sweet counts as soon as it flies at him.</summary>
    [UntilNextMove]
    private float damageInMove;

    /// <summary>In percent. A worm counts as soon as it is free.</summary>
    [UntilNextMove]
    private float healingInMove;

    /// <summary>A worm has reached him in this move.</summary>
    [UntilNextMove]
    private bool isHealed;

    [UntilNextMove]
    private bool isBossDizzySoundPlayed;

    /// <summary>
    /// How many moves were left when he was last stunned; 0 while he is not. One move later he has recovered.
    /// </summary>
    private int stunnedMove;

    public float DamageInMove => damageInMove;

    internal bool IsHealed => isHealed;

    /// <summary>As the player sees it: "12 %". Empty without a boss.</summary>
    internal string HealthText => HealthLabel is var label && label != null ? label.Text : "";

    private TextView? HealthLabel =>
        healthBar == null || healthBar.Parent!.Find("HealthBarText") is not { } text ? null : text.Get<TextView>();

    /// <summary>His stun is remembered by the moves that are left, so it has to rise with them.</summary>
    internal void NoteNewMoves(int moves)
    {
        if (stunnedMove >= 1)
            stunnedMove += moves;
    }

    // ---- Hits ----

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
        if (healthBar == null || healthBar.Rect is not { } bar || bar.Size.X < 0)
            yield break;

        var boss = BossFigure;
        if (boss != null)
            ShowPain(boss, isHard: delay <= 0);
        LightHealthBar(true);
        var left = Math.Min(bar.Size.X - FullBarWidth * damage / 100, FullBarWidth);
        ShowHealth(left);
        if (left <= 0)
        {
            OrientationDetector.Instance.LockOrientation(true);
            SendBarAway();
            yield return StartRoutine(WinLevel());
            yield break;
        }

        if (byPower)
        {
            yield return Wait.Seconds(1);
            yield return StartRoutine(Board.EndMove(countMove: false));
        }

        if (damageInMove >= StunningDamage || stunnedMove > 0)
            Stun(boss);
    }

    private static void ShowPain(BossAnimations boss, bool isHard)
    {
        if (!isHard)
        {
            boss.PlaySmallHit();
            return;
        }

        boss.PlaySound(boss.BossRocketHit);
        boss.PlayBigHit();
    }

    private void Stun(BossAnimations? boss)
    {
        if (!isHealed && boss != null)
        {
            if (!isBossDizzySoundPlayed)
                boss.PlaySound(boss.BossDizziness);
            isBossDizzySoundPlayed = true;
            boss.PlayDizziness();
        }

        if (stunnedMove < 1)
            stunnedMove = LevelScreen.Instance!.MovesLeft;
    }

    /// <summary>A beaten boss wins the level, whatever else it asks for.</summary>
    private IEnumerator<Wait> WinLevel()
    {
        Board.Goals.Meet(Objective.BossHealth);
        Board.CloseBoardForWin(lockOrientation: false);
        InputController.Instance.DisableInput();
        var boss = BossFigure;
        if (boss != null)
            boss.PlayDefeat();
        bossColours.Clear();
        AddPoints(BossPoints);
        yield return Wait.Frame;
        // A move that is still running ends with the win by itself. After a late sweet or a power, the end of a move is
        // run here.
        if (!Board.IsEndOfMoveRunning && !Board.IsWinSettled && !Board.Turn.Counts)
            yield return StartRoutine(Board.EndMove(countMove: false));
    }

    // ---- Healing ----

    /// <summary>A worm is free, and will run to him.</summary>
    internal void ExpectHealth(float health) => healingInMove += health;

    /// <summary>A worm has reached him.</summary>
    /// <param name="health">In percent.</param>
    internal IEnumerator<Wait> Heal(float health)
    {
        isHealed = true;
        if (healthBar == null || healthBarYellow == null || healthBarYellow.Rect is not { } before)
            yield break;
        healthBarYellow.SetActive(true);
        if (healthBarRed != null)
            healthBarRed.SetActive(false);
        if (before.Size.X < 0)
            yield break;
        if (BossFigure != null)
            BossFigure.PlayHealing();
        ParticleSpawner.ParticlePool.Spawn("health increase", position: healthBar.Parent!.Position with { Z = -1 });
        yield return Wait.Seconds(1);
        // The last hit of this move may have landed meanwhile.
        if (healthBar == null || healthBarYellow == null)
            yield break;
        LightHealthBar(true);
        ShowHealth(Math.Min(before.Size.X + FullBarWidth * health / 100, FullBarWidth));
        yield return Wait.Seconds(1.2f);
    }

    /// <summary>A worm has reached him in this move: the end of the move has to show what he gained.</summary>
    internal bool IsHealingDue => healingInMove > 0 && isHealed;

    internal IEnumerator<Wait> EndHealing()
    {
        if (
            healthBar != null
            && healthBarYellow != null
            && healthBar.Rect is { } bar
            && healthBarYellow.Rect is { } wanted
        )
        {
            healthBar
                .DoValue(bar.Size.X, wanted.Size.X, 0.5f, width => bar.SetSize(new Vector2(width, bar.Size.Y)))
                .SetEase(Ease.Linear);
            yield return Wait.Seconds(0.6f);
            LightHealthBar(false);
        }

        healingInMove = 0;
        DrawUnusedTargets();
    }

    // ---- The bars ----

    private void FindHealthBar()
    {
        var panel = LevelScreen.Instance!.TopPanel;
        var boss = panel != null ? panel.Find("bossObj") : null;
        if (boss == null)
            return;
        healthBar = boss.Find("HealthBar");
        healthBarRed = boss.Find("HealthBarRed");
        healthBarYellow = boss.Find("HealthBarYellow");
        ShowHealthText(FullBarWidth);
    }

    /// <summary>After each move the red bar shrinks to the length of the green one.</summary>
    internal IEnumerator<Wait> UpdateRedBar()
    {
        if (healthBar == null)
            yield break;
        if (healthBarYellow != null)
            healthBarYellow.SetActive(false);
        if (healingInMove > 0)
        {
            if (healthBar.Rect is { } now)
                SetBar(healthBarRed, now.Size.X);
            LightHealthBar(false);
            yield break;
        }

        if (healthBarRed != null)
            healthBarRed.SetActive(true);
        yield return Wait.Seconds(0.6f);
        if (
            healthBar == null
            || healthBarRed == null
            || healthBar.Rect is not { } bar
            || healthBarRed.Rect is not { } red
        )
            yield break;
        healthBarRed
            .DoValue(red.Size.X, bar.Size.X, 0.5f, width => SetBar(healthBarRed, width))
            .SetDelay(0.2f)
            .SetEase(Ease.Linear);
        LightHealthBar(false);
    }

    private void ShowHealth(float width)
    {
        SetBar(healthBar, width);
        SetBar(healthBarYellow, width);
        ShowHealthText(width);
    }

    private static void SetBar(SceneObject? bar, float width)
    {
        if (bar != null && bar.Rect is { } place)
            place.SetSize(new Vector2(Math.Max(width, 0), BarHeight));
    }

    private void ShowHealthText(float width)
    {
        var text = HealthLabel;
        if (text == null)
            return;
        var percent = width * 100 / FullBarWidth;
        // He is not beaten while the bar shows anything.
        var shown = percent is > 0 and < 1 ? 1 : Math.Clamp(MathF.Round(percent), 0, 100);
        text.Text = shown.ToString(CultureInfo.InvariantCulture) + " %";
    }

    private void LightHealthBar(bool isLit)
    {
        if (healthBar != null && healthBar.Parent is { } frame)
            frame.ShowPart("glow-image", isLit);
    }

    /// <summary>"0 %" is seen for a moment. The rest of the game finds no bar from now on.</summary>
    private void SendBarAway()
    {
        const float seen = 0.4f,
            time = 0.25f;
        var frame = healthBar!.Parent!;
        healthBar = null;
        frame.DoScale(0, time).SetDelay(seen).SetEase(Ease.InBack);
        Destroy(frame, seen + time);
    }
}
