/*
 * Fades the sprite on its own object with a routine that sets the opacity once a frame; a new fade
 * replaces the running one, and removal after a fade out has its own timer.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The dark picture behind a window: fades in to an opacity, and out before it goes.</summary>
public sealed class FadeAlpha : Component
{
    private Routine? fade;

    private SpriteView? Picture => Object.Get<SpriteView>();

    public void FadeInAlpha(float time, float AlphaValue)
    {
        var picture = Picture;
        if (picture != null) Begin(picture, 0, AlphaValue, time);
    }

    public void FadeOutAlpha(float time, float delay, bool Destroytransform)
    {
        var picture = Picture;
        if (picture != null) Begin(picture, picture.Alpha, 0, time);
        // The delay postpones only the removal, as the fade has already begun.
        if (Destroytransform) Destroy(Object, time + delay);
        else CallLater(nameof(DeactivateObject), time + delay + 0.1f);
    }

    public void DeactivateObject() => Object.SetActive(false);

    protected override void OnDisable()
    {
        var picture = Picture;
        if (picture != null) picture.Color = Color.Clear;
    }

    private void Begin(SpriteView picture, float from, float to, float time)
    {
        fade?.Stop();
        fade = StartRoutine(Fade(picture, from, to, time));
    }

    private static IEnumerator<Wait> Fade(SpriteView picture, float from, float to, float time)
    {
        for (var passed = 0f; passed < time; passed += Clock.Step)
        {
            // Squaring makes the change quick at first and slow at the end: from 0 to 0.8, half
            // the time gives 0.8 - 0.8 * 0.25 = 0.6.
            var left = 1 - passed / time;
            picture.Alpha = to + (from - to) * left * left;
            yield return Wait.Frame;
        }

        // The loop ends short of the exact target, and a time of 0 skips it.
        picture.Alpha = to;
    }
}
