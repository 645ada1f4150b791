using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The music of a screen: plays while it is shown and the player has music on.</summary>
public sealed class PlaySounds : Component
{
    public bool isBGSound = true;

    [Names(NameOf.Sound)]
    public string SoundClip = "";

    protected override void OnEnable()
    {
        AudioManager.OnMusicStatusChangedEvent += OnMusicChangeEvent;
        if (isBGSound && AudioManager.MusicStatus) Play();
    }

    protected override void OnDisable()
    {
        AudioManager.OnMusicStatusChangedEvent -= OnMusicChangeEvent;
        var source = Object.audioSource();
        if (AudioManager.MusicStatus && source != null) source.Pause();
    }

    public void OnMusicChangeEvent(bool isOn)
    {
        if (isOn) Play();
        else if (Object.audioSource() is { } source) source.Stop();
    }

    private void Play()
    {
        var source = Object.audioSource();
        if (source == null) return;
        source.Loop = true;
        if (source.IsPlaying)
        {
            source.UnPause();
            return;
        }

        source.Clip = SoundClip;
        source.Play();
    }
}

/// <summary>Clips that animations and buttons of a template play.</summary>
public sealed class playAudios : Component
{
    [Names(NameOf.Sound)]
    public string audioClip = "", audioClip2 = "";

    public bool doPlaySounds = true;

    public void playClip() => Object.audio_playOneShot(audioClip);

    public void playClip2() => Object.audio_playOneShot(audioClip2);

    public void PlayAudioClip(string clip)
    {
        if (doPlaySounds) Object.audio_playOneShot(clip);
    }
}

/// <summary>Plays its object's own sound.</summary>
public sealed class mixerSound : Component
{
    public void playMixerSound()
    {
        var source = Object.audioSource();
        if (source != null && AudioManager.SoundStatus) source.Play();
    }
}

/// <summary>Sets how loud the music is, for all screens and the next start too.</summary>
public sealed class MusicSelector : Component
{
    private const string VolumeKey = "MusicVolume";

    public static int MusicID = 1;
    public static float MusicVolume = 1;

    /// <summary>Follows alone, without the other music.</summary>
    public SoundSource? BGAudio;

    public Slider? volumeSlider;
    public TextView? txt;

    /// <summary>As the player has left it.</summary>
    public static void Restore() => Sounds.MusicVolume = MusicVolume = Math.Clamp(Settings.GetFloat(VolumeKey, 1), 0, 1);

    protected override void OnEnable()
    {
        if (volumeSlider == null) return;
        volumeSlider.Value = MusicVolume;
        OnVolumeChange(volumeSlider.Value);
    }

    public void OnVolumeChange(float volume)
    {
        MusicVolume = volume;
        Settings.SetFloat(VolumeKey, volume);
        if (BGAudio != null) BGAudio.Volume = volume;
        else Sounds.MusicVolume = volume;
        if (txt != null) txt.Text = volume.ToString("00.00", CultureInfo.InvariantCulture);
    }

    public void OnMusicBGSelected(int musidID)
    {
    }
}

/// <summary>Silence while the player is elsewhere, and the switches applied again on demand.</summary>
public sealed class AudioChecker : Component
{
    public static AudioChecker? instance;

    protected override void OnCreate() => instance = this;

    protected override void OnPause(bool paused) => Sounds.Volume = paused ? 0 : 1;

    public void SetStatus()
    {
        if (AudioManager.MusicStatus) AudioManager.SetMusicStatus(true);
        if (AudioManager.SoundStatus) AudioManager.SetSoundStatus(true);
    }

    public bool checkForPermanentMusicStatus() => true;

    public bool CheckForAudioAvailableTrancient() => true;

    public void InitAudioChecker()
    {
    }

    public void SetAbandonAudioFocus()
    {
    }

    public void releaseSoundFocus()
    {
    }
}

/// <summary>A mark on templates of the wide desktop layout.</summary>
public sealed class BackgroundMusic_WSA : Component
{
}

/// <summary>The window in which level makers exchange sounds. In the game itself it only closes.</summary>
public sealed class ReplaceSounds : Component
{
    public TextView? replaceText;
    public Button? replaceButton;

    protected override void OnEnable()
    {
        var sounds = AudioReplaceManager.Instance;
        (sounds.replace_text, sounds.ReplaceBtn) = (replaceText, replaceButton);
    }

    public void StartReplace()
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(0.5f);
        AudioReplaceManager.Instance.StartReplace();
    }

    public void OnClose() => Destroy(Object, 0.1f);
}
