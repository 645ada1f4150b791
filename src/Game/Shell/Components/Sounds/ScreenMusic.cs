using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Plays music while its screen is shown and the player has music on.</summary>
public sealed class ScreenMusic : Component
{
    /// <summary>Off: it begins only when the player switches music on.</summary>
    public bool PlaysWhenShown = true;

    [Names(NameOf.Sound)]
    public string Clip = "";

    protected override void OnEnable()
    {
        AudioManager.OnMusicChanged += OnMusicChanged;
        if (PlaysWhenShown && AudioManager.IsMusicOn)
            Play();
    }

    protected override void OnDisable()
    {
        AudioManager.OnMusicChanged -= OnMusicChanged;
        var source = Object.GetSoundSource();
        if (AudioManager.IsMusicOn && source != null)
            source.Pause();
    }

    public void OnMusicChanged(bool isOn)
    {
        if (isOn)
            Play();
        else if (Object.GetSoundSource() is { } source)
            source.Stop();
    }

    private void Play()
    {
        var source = Object.GetSoundSource();
        if (source == null)
            return;
        source.Loop = true;
        if (source.IsPlaying)
        {
            source.Resume();
            return;
        }

        source.Clip = Clip;
        source.Play();
    }
}
