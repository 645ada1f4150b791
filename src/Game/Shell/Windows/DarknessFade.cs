using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fades the dark picture over the board in and out.</summary>
public sealed class DarknessFade : Component
{
    private TweenHandle? fade;

    private SpriteView? Picture => Object.Get<SpriteView>();

    /// <summary>
    /// Begins with the darkness that is there. If it was just fading out, it comes back from where it is.
    /// </summary>
    public void FadeInAlpha(float time, float opacity)
    {
        CancelCalls(nameof(DeactivateObject));
        Fade(opacity, time, Ease.OutQuad);
    }

    /// <param name="time">Seconds until it can no longer be seen.</param>
    /// <param name="delay">Further seconds until its object is hidden.</param>
    /// <param name="destroys">Destroys the object instead.</param>
    public void FadeOutAlpha(float time, float delay, bool destroys)
    {
        // Slowly at first: another darkness may be coming in its place.
        Fade(0, time, Ease.InQuad);
        if (destroys)
            Destroy(Object, time + delay);
        else
            CallLater(nameof(DeactivateObject), time + delay + 0.1f);
    }

    public void DeactivateObject() => Object.SetActive(false);

    protected override void OnDisable()
    {
        var picture = Picture;
        if (picture != null)
            picture.Color = picture.Color.WithAlpha(0);
    }

    private void Fade(float alpha, float time, Ease ease)
    {
        fade?.Kill();
        var picture = Picture;
        if (picture != null)
            fade = picture.DoFade(alpha, time).SetEase(ease);
    }
}
