using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sets how loud the music is, for all screens and the next start too.</summary>
public sealed class MusicVolumeSlider : Component
{
    private const string VolumeKey = "MusicVolume";

    public static int MusicId = 1;
    public static float MusicVolume = 1;

    /// <summary>If set, only its volume changes, not that of the other music.</summary>
    public SoundSource? Music;

    public Slider? VolumeSlider;
    public TextView? VolumeText;

    /// <summary>As the player has left it.</summary>
    public static void Restore() => Sounds.MusicVolume = MusicVolume = Math.Clamp(Settings.GetFloat(VolumeKey, 1), 0, 1);

    protected override void OnEnable()
    {
        if (VolumeSlider == null) return;
        VolumeSlider.Value = MusicVolume;
        OnVolumeChange(VolumeSlider.Value);
    }

    public void OnVolumeChange(float volume)
    {
        MusicVolume = volume;
        Settings.SetFloat(VolumeKey, volume);
        if (Music != null) Music.Volume = volume;
        else Sounds.MusicVolume = volume;
        if (VolumeText != null) VolumeText.Text = volume.ToString("00.00", CultureInfo.InvariantCulture);
    }

    public void OnMusicSelected()
    {
    }
}

/// <summary>Silence while the player is elsewhere, and the switches applied again on demand.</summary>
public sealed class AudioFocus : Component
{
    public static AudioFocus? Instance;

    protected override void OnCreate() => Instance = this;

    protected override void OnPause(bool paused) => Sounds.Volume = paused ? 0 : 1;

    public void ApplySwitches()
    {
        if (AudioManager.IsMusicOn) AudioManager.SetMusic(true);
        if (AudioManager.IsSoundOn) AudioManager.SetSound(true);
    }

    public bool IsMusicAllowed() => true;

    public bool IsSoundAllowed() => true;

    public void Initialize()
    {
    }

    public void AbandonAudioFocus()
    {
    }

    public void ReleaseSoundFocus()
    {
    }
}
