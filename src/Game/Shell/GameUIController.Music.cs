using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Plays the music of menu and map, which fades out when a level begins, and the sound of windows that open.
/// </summary>
public partial class GameUIController
{
    public SoundSource? MenuMusic;

    [Names(NameOf.Sound)]
    public string PopupSound = "";

    private Routine? fading;

    /// <summary>The music's volume before it began to fade.</summary>
    private float fullVolume;

    public void PlayPopupSound() => Object.PlaySound(PopupSound);

    /// <summary>Begins the music, or lets it go on if it plays already.</summary>
    public void PlayMenuMusic()
    {
        if (MenuMusic == null || !AudioManager.IsMusicOn)
            return;
        // Back before it has gone: it must not end while the map is shown.
        if (fading is { IsRunning: true })
        {
            StopRoutine(fading);
            MenuMusic.Volume = fullVolume;
        }

        if (MenuMusic.IsPlaying)
            return;
        MenuMusic.Clip = AudioReplaceManager.Instance.GetClipToPlay(MenuMusic.Clip);
        MenuMusic.Play();
    }

    /// <param name="fadeTime">Seconds.</param>
    public void FadeOutMenuMusic(float fadeTime)
    {
        if (MenuMusic == null || !MenuMusic.IsPlaying || fading is { IsRunning: true })
            return;
        fullVolume = MenuMusic.Volume;
        fading = StartRoutine(FadeOut(MenuMusic, fadeTime));
    }

    private IEnumerator<Wait> FadeOut(SoundSource source, float fadeTime)
    {
        while (source != null && source.Volume > 0 && fadeTime > 0)
        {
            source.Volume = MathF.Max(source.Volume - fullVolume * Clock.Step / fadeTime, 0);
            yield return Wait.Frame;
        }

        if (source == null)
            yield break;
        source.Stop();
        source.Volume = fullVolume;
    }
}
