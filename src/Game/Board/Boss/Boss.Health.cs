using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The health of the boss: three bars, one above the other. Green is what he has, red shows for a moment what he
/// has lost, orange what comes back. The value of a bar is its width.
/// </summary>
public sealed partial class Boss
{
    private const float BarHeight = 15;

    /// <summary>Damage in one move, in percent, that stuns him.</summary>
    private const float StunningDamage = 8;

    private const int BossPoints = 5000;

    /// <param name="damage">In percent.</param>
    /// <param name="delay">Seconds until it arrives; without one it hits harder.</param>
    internal void Hit(float damage, float delay = 0)
    {
        damageInMove += damage;
        StartRoutine(ReduceHealth(damage, delay));
    }

    /// <summary>A worm runs to him, which makes him well again.</summary>
    internal void ExpectHealth(float health) => healingInMove += health;

    /// <param name="damage">Of his whole health, in percent.</param>
    /// <param name="delay">Seconds until the hit arrives; without one it is a rocket, and hits harder.</param>
    /// <param name="byPower">The power waits for this routine to end its move.</param>
    internal IEnumerator<Wait> ReduceHealth(float damage, float delay = 0, bool byPower = false)
    {
        if (!Board.Goals.IsOpen(Objective.BossHealth)) yield break;
        if (delay > 0) yield return Wait.Seconds(delay);
        if (healthBar == null || healthBar.Rect is not { } bar || bar.Size.X < 0) yield break;

        var boss = BossFigure;
        if (boss != null)
        {
            if (delay > 0) boss.PlaySmallHit();
            else
            {
                boss.PlaySound(boss.BossRocketHit);
                boss.PlayBigHit();
            }
        }

        LightHealthBar(true);
        var left = Math.Min(bar.Size.X - FullBarWidth * damage / 100, FullBarWidth);
        SetBar(healthBar, left);
        SetBar(healthBarYellow, left);
        ShowHealthText(left);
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

        if (damageInMove >= StunningDamage || stunnedMove > 0) Stun(boss);
    }

    private void Stun(BossAnimations? boss)
    {
        if (!isHealed && boss != null)
        {
            if (!isBossDizzySoundPlayed) boss.PlaySound(boss.BossDizziness);
            isBossDizzySoundPlayed = true;
            boss.PlayDizziness();
        }

        if (stunnedMove < 1) stunnedMove = LevelScreen.Instance!.MovesLeft;
    }

    /// <summary>A worm that got away makes him well again.</summary>
    internal IEnumerator<Wait> Heal(float health)
    {
        isHealed = true;
        if (healthBar == null || healthBarYellow == null || healthBarYellow.Rect is not { } wanted) yield break;
        healthBarYellow.SetActive(true);
        if (healthBarRed != null) healthBarRed.SetActive(false);
        if (wanted.Size.X < 0) yield break;
        if (BossFigure != null) BossFigure.PlayHealing();
        ParticleSpawner.ParticlePool.Spawn("health increase", position: healthBar.Parent!.Position with { Z = -1 });
        yield return Wait.Seconds(1);
        // The last hit of this move may have landed meanwhile.
        if (healthBar == null || healthBarYellow == null) yield break;
        LightHealthBar(true);
        var width = Math.Min(wanted.Size.X + FullBarWidth * health / 100, FullBarWidth);
        SetBar(healthBarYellow, width);
        SetBar(healthBar, width);
        ShowHealthText(width);
        yield return Wait.Seconds(1.2f);
    }

    /// <summary>After a move the red bar follows the green one.</summary>
    internal IEnumerator<Wait> UpdateRedBar()
    {
        if (healthBar == null) yield break;
        if (healthBarYellow != null) healthBarYellow.SetActive(false);
        if (healingInMove > 0)
        {
            if (healthBar.Rect is { } now) SetBar(healthBarRed, now.Size.X);
            LightHealthBar(false);
            yield break;
        }

        if (healthBarRed != null) healthBarRed.SetActive(true);
        yield return Wait.Seconds(0.6f);
        if (healthBar == null || healthBarRed == null || healthBar.Rect is not { } bar || healthBarRed.Rect is not { } red) yield break;
        healthBarRed.DoValue(red.Size.X, bar.Size.X, 0.5f, width => SetBar(healthBarRed, width)).SetDelay(0.2f).SetEase(Ease.Linear);
        LightHealthBar(false);
    }

    /// <summary>A beaten boss wins the level, whatever else it asks for.</summary>
    private IEnumerator<Wait> WinLevel()
    {
        Board.Goals.Meet(Objective.BossHealth);
        Board.CloseBoardForWin(lockOrientation: false);
        InputController.Instance.DisableInput();
        var boss = BossFigure;
        if (boss != null) boss.PlayDefeat();
        bossColours.Clear();
        AddPoints(BossPoints);
        yield return Wait.Frame;
        // A move that is still running ends with the win by itself. After a late sweet or a power, the end of a move is run here.
        if (!Board.IsEndOfMoveRunning && !Board.IsWinSettled && !Board.Turn.Counts) yield return StartRoutine(Board.EndMove(countMove: false));
    }

    /// <summary>He stands where the confectioner stands in other levels; without him there is nobody to move.</summary>
    private static BossAnimations? BossFigure
    {
        get
        {
            var boss = BossAnimations.Instance;
            return boss != null && boss.Object.ActiveInTree ? boss : null;
        }
    }

    private static void SetBar(SceneObject? bar, float width)
    {
        if (bar != null && bar.Rect is { } place) place.SetSize(new Vector2(Math.Max(width, 0), BarHeight));
    }

    /// <summary>"0 %" is seen for a moment. For everybody else the bar has gone.</summary>
    private void SendBarAway()
    {
        const float seen = 0.4f, time = 0.25f;
        var frame = healthBar!.Parent!;
        healthBar = null;
        frame.DoScale(0, time).SetDelay(seen).SetEase(Ease.InBack);
        Destroy(frame, seen + time);
    }

    private void LightHealthBar(bool isLit)
    {
        if (healthBar != null && healthBar.Parent is { } frame) frame.ShowPart("glow-image", isLit);
    }

    private void ShowHealthText(float width)
    {
        var text = HealthLabel;
        if (text == null) return;
        var percent = width * 100 / FullBarWidth;
        // He is not beaten while the bar shows anything.
        var shown = percent is > 0 and < 1 ? 1 : Math.Clamp(MathF.Round(percent), 0, 100);
        text.Text = shown.ToString(CultureInfo.InvariantCulture) + " %";
    }
}
