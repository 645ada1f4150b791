using Pelloria.Engine;

namespace Pelloria.Game;

// Music that a screen or the map brings along. The scene "Components" shows them at work.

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
            source.UnPause();
            return;
        }

        source.Clip = Clip;
        source.Play();
    }
}

/// <summary>
/// Gives the map other music while a season is shown. The player hears it from the next start of the music on.
/// </summary>
public sealed class SeasonMapMusic : Component
{
    /// <summary>If there is none, the season has the regular music, too.</summary>
    [Names(NameOf.Sound)]
    public string SeasonMusic = "";

    /// <summary>The clip that the source has in the template.</summary>
    [Names(NameOf.Sound)]
    public string RegularMusic = "";

    public SoundSource? MusicSource;

    protected override void OnCreate()
    {
        MusicSource = Object.Get<SoundSource>();
        if (MusicSource != null)
            RegularMusic = MusicSource.Clip;
    }

    protected override void OnEnable()
    {
        MapController.OnThemeChanged += OnThemeChanged;
        OnThemeChanged(UserProfile.PlayedEventName.Length > 0);
    }

    protected override void OnDisable() => MapController.OnThemeChanged -= OnThemeChanged;

    public void OnThemeChanged(bool isTheme)
    {
        if (MusicSource == null)
            return;
        var chosen = isTheme && SeasonMusic.Length > 0 ? SeasonMusic : RegularMusic;
        MusicSource.Clip = AudioReplaceManager.Instance.GetClipToPlay(chosen);
        // Those who make levels have put another clip in its place, and want to hear it at once.
        if (MusicSource.Clip != chosen && AudioManager.IsMusicOn)
            MusicSource.Play();
    }
}
