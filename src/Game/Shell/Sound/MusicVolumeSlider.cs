using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the player choose how loud the music is. That holds for all screens, and for the next start, too.
/// </summary>
public sealed class MusicVolumeSlider : Component
{
    private const string VolumeKey = "MusicVolume";

    /// <summary>The volume as the player reads it: 00.50 for half.</summary>
    private const string ShownFormat = "00.00";

    /// <summary>From 0 to 1.</summary>
    private static float musicVolume = 1;

    /// <summary>If set, the slider is for this music alone.</summary>
    public SoundSource? Music;

    public Slider? VolumeSlider;
    public TextView? VolumeText;

    /// <summary>Makes the music as loud as the player has left it.</summary>
    public static void Restore() =>
        Sounds.MusicVolume = musicVolume = Math.Clamp(Settings.GetFloat(VolumeKey, 1), 0, 1);

    protected override void OnEnable()
    {
        if (VolumeSlider == null)
            return;
        VolumeSlider.Value = musicVolume;
        OnVolumeChange(VolumeSlider.Value);
    }

    public void OnVolumeChange(float volume)
    {
        musicVolume = volume;
        Settings.SetFloat(VolumeKey, volume);
        if (Music != null)
            Music.Volume = volume;
        else
            Sounds.MusicVolume = volume;
        if (VolumeText != null)
            VolumeText.Text = volume.ToString(ShownFormat, CultureInfo.InvariantCulture);
    }
}
