using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fades the dark picture over the board in and out.</summary>
public sealed class DarknessFade : Component
{
    /// <summary>Seconds from the end of the fade until the object is hidden.</summary>
    private const float HideDelay = 0.1f;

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

    public void FadeOutAlpha(float time)
    {
        // Slowly at first: another darkness may be coming in its place.
        Fade(0, time, Ease.InQuad);
        CallLater(nameof(DeactivateObject), time + HideDelay);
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
