using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the player choose how loud the music is. That holds for all screens, and for the next start, too.
/// </summary>
public sealed class MusicVolumeSlider : Component
{
    /// <summary>Settings key: from 0 to 1.</summary>
    internal const string VolumeKey = "MusicVolume";

    public Slider? VolumeSlider;

    /// <summary>
    /// Makes the music as loud as the player has left it. Whoever has opened the settings once keeps the loudness that was
    /// usual then.
    /// </summary>
    public static void Restore() => Sounds.MusicVolume = Math.Clamp(Settings.GetFloat(VolumeKey, 1), 0, 1);

    protected override void OnEnable() => VolumeSlider!.Value = Sounds.MusicVolume;

    public void OnVolumeChange(float volume)
    {
        Sounds.MusicVolume = volume;
        Settings.SetFloat(VolumeKey, volume);
    }
}
