using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The boss's health on the level's screen, as three bars in the same place. The green one shows his health. The red
/// one shows for a moment what he has lost, the orange one what a worm gives back.
/// </summary>
/// <param name="frame">Holds the bars (content/templates/GamePlay/BossObj.tpl).</param>
internal sealed class BossHealthBar(SceneObject frame)
{
    /// <summary>
    /// Seconds in which the red bar shrinks to the length of the green one, and the green one grows to that of the
    /// orange one.
    /// </summary>
    private const float AdjustingTime = 0.5f;

    private const float LossDisplayTime = 0.2f,
        GainDisplayTime = 0.5f;

    /// <summary>Seconds from a gift until the green bar has grown.</summary>
    internal const float TimeToRegain = GainDisplayTime + AdjustingTime;

    // The green, the red and the orange bar.
    private readonly SceneObject health = frame.Require("HealthBar");
    private readonly SceneObject loss = frame.Require("HealthBarRed");
    private readonly SceneObject gain = frame.Require("HealthBarYellow");
    private readonly TextView label = frame.Require("HealthBarText").Require<TextView>();

    /// <summary>The width of a full bar, from its template.</summary>
    private readonly float fullWidth = WidthOf(frame.Require("HealthBar"));

    /// <summary>His health, as the width of the green bar.</summary>
    private float healthLeft = WidthOf(frame.Require("HealthBar"));

    /// <summary>The green bar grows after a gift. Null before the first one.</summary>
    private TweenHandle? growth;

    /// <summary>False once the level's screen is gone.</summary>
    internal bool Exists => frame != null;

    /// <summary>What the player reads on the bars, in percent of his full health.</summary>
    internal int Percent { get; private set; }

    internal Vector3 Position => frame.Position;

    /// <summary>The level begins. Its bars are full already, as their template has them.</summary>
    internal void ShowFull() => ShowText(fullWidth);

    internal void ShowGlow(bool isShown) => frame.ShowPart("glow-image", isShown);

    // ---- Losing health ----

    /// <summary>The red bar keeps its length for now, so players see how much he loses.</summary>
    /// <returns>Whether he is beaten.</returns>
    internal bool LoseHealth(float percent)
    {
        SetHealth(healthLeft - fullWidth * percent / 100);
        return healthLeft == 0;
    }

    internal void ShowLoss(bool isShown) => loss.SetActive(isShown);

    /// <summary>The loss has been seen: the red bar shrinks to the length of the green one.</summary>
    internal void ShrinkLoss() =>
        loss.DoValue(WidthOf(loss), healthLeft, AdjustingTime, width => SetWidth(loss, width))
            .SetDelay(LossDisplayTime)
            .SetEase(Ease.Linear);

    internal void ResetLoss() => SetWidth(loss, healthLeft);

    // ---- Getting health back ----

    /// <summary>The orange bar shows his new health at once, and the green one grows after it.</summary>
    internal void RegainHealth(float percent)
    {
        var widthBefore = WidthOf(health);
        SetHealth(healthLeft + fullWidth * percent / 100);
        // The next hit shows his loss by the part of the red bar that the green one leaves free.
        ResetLoss();
        SetWidth(health, widthBefore);
        growth = health
            .DoValue(widthBefore, healthLeft, AdjustingTime, width => SetWidth(health, width))
            .SetDelay(GainDisplayTime)
            .SetEase(Ease.Linear);
    }

    internal void ShowGain(bool isShown) => gain.SetActive(isShown);

    // ---- The end ----

    /// <summary>"0 %" is seen for a moment.</summary>
    internal void Vanish()
    {
        const float seen = 0.4f,
            time = 0.25f;
        frame.DoScale(0, time).SetDelay(seen).SetEase(Ease.InBack);
        EngineObject.Destroy(frame, seen + time);
    }

    internal void Remove() => EngineObject.Destroy(frame);

    // ---- The bars ----

    private void SetHealth(float width)
    {
        growth?.Kill();
        healthLeft = Math.Clamp(width, 0, fullWidth);
        SetWidth(health, healthLeft);
        SetWidth(gain, healthLeft);
        ShowText(healthLeft);
    }

    /// <summary>Such as "12 %".</summary>
    internal static string TextOf(int percent) => percent.ToString(CultureInfo.InvariantCulture) + " %";

    private void ShowText(float width)
    {
        var percent = width * 100 / fullWidth;
        // He is not beaten while the bar shows anything.
        Percent = percent is > 0 and < 1 ? 1 : (int)Math.Clamp(MathF.Round(percent), 0, 100);
        label.Text = TextOf(Percent);
    }

    private static float WidthOf(SceneObject bar) => bar.Rect!.Size.X;

    private static void SetWidth(SceneObject bar, float width) => bar.Rect!.SetSize(bar.Rect.Size with { X = width });
}
