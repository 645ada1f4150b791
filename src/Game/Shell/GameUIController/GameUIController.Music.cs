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

    private readonly MusicFade musicFade = new();

    /// <summary>The clip that <see cref="MenuMusic"/> has in the template; null until it is first played.</summary>
    private string? regularMenuMusic;

    public void PlayPopupSound() => Object.PlaySound(PopupSound);

    /// <summary>Begins the music, or lets it go on if it plays already.</summary>
    public void PlayMenuMusic()
    {
        if (MenuMusic == null || !AudioManager.IsMusicOn)
            return;
        musicFade.Cancel(MenuMusic);
        if (MenuMusic.IsPlaying)
            return;
        regularMenuMusic ??= MenuMusic.Clip;
        MenuMusic.Clip = ReplacedClips.Instance.GetClipToPlay(regularMenuMusic);
        MenuMusic.Play();
    }

    /// <param name="fadeTime">Seconds.</param>
    public void FadeOutMenuMusic(float fadeTime)
    {
        if (MenuMusic != null)
            musicFade.FadeOut(MenuMusic, fadeTime);
    }
}
