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
    internal void FadeIn(float time, float opacity)
    {
        CancelCalls(nameof(DeactivateObject));
        Fade(opacity, time, Ease.OutQuad);
    }

    internal void FadeOut(float time)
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

/// <summary>Shows and hides dark pictures that have a <see cref="DarknessFade"/>.</summary>
public static class DarknessFadeExtensions
{
    /// <summary>Shows a dark picture that has a <see cref="DarknessFade"/>.</summary>
    public static void ShowDarkness(this SceneObject darkness, float time, float opacity)
    {
        var fade = darkness.Get<DarknessFade>();
        if (fade == null)
            return;
        darkness.SetActive(true);
        fade.FadeIn(time, opacity);
    }

    /// <summary>Fades out what <see cref="ShowDarkness"/> has shown, and hides it then.</summary>
    public static void HideDarkness(this SceneObject darkness, float time)
    {
        var fade = darkness.Get<DarknessFade>();
        if (fade != null)
            fade.FadeOut(time);
    }
}
