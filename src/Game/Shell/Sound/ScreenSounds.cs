using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sets how loud the music is, for all screens and the next start too.</summary>
public sealed class MusicSelector : Component
{
    private const string VolumeKey = "MusicVolume";

    public static int MusicID = 1;
    public static float MusicVolume = 1;

    /// <summary>If set, only its volume changes, not that of the other music.</summary>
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
