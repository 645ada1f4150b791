using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The dark picture behind a window: fades in to an opacity, and out before it goes.</summary>
public sealed class FadeAlpha : Component
{
    private TweenHandle? fade;

    private SpriteView? Picture => Object.Get<SpriteView>();

    public void FadeInAlpha(float time, float AlphaValue)
    {
        var picture = Picture;
        if (picture != null) picture.Alpha = 0;
        Fade(AlphaValue, time);
    }

    public void FadeOutAlpha(float time, float delay, bool Destroytransform)
    {
        Fade(0, time);
        if (Destroytransform) Destroy(Object, time + delay);
        else CallLater(nameof(DeactivateObject), time + delay + 0.1f);
    }

    public void DeactivateObject() => Object.SetActive(false);

    protected override void OnDisable()
    {
        var picture = Picture;
        if (picture != null) picture.Color = Color.Clear;
    }

    private void Fade(float alpha, float time)
    {
        fade?.Kill();
        var picture = Picture;
        if (picture != null) fade = picture.DoFade(alpha, time);
    }
}
