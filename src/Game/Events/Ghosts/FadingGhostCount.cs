/*
 * Fades a text and its outline together from opaque to clear each time the object is enabled; with
 * a FadeTime of 1, it is gone after 1.5 seconds.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lets the number fade that appears over a caught ghost.</summary>
public sealed class FadingGhostCount : Component
{
    private const float Delay = 0.5f;

    public float FadeTime = 1;

    protected override void OnEnable() =>
        Object.DoValue(1, 0, FadeTime, SetOpacity).SetDelay(Delay).SetEase(Ease.Linear);

    public void SetOpacity(float alpha)
    {
        var text = Object.Require<TextView>();
        (text.Color, text.OutlineColor) = (text.Color with { A = alpha }, text.OutlineColor with { A = alpha });
    }
}
