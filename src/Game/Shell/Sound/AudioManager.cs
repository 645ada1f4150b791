using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's switches for sounds and music. They are stored the other way round: 1 means off.
/// </summary>
public static class AudioManager
{
    private const string SoundKey = "isSoundEnabled";
    private const string MusicKey = "isMusicEnabled";

    public static event Action<bool>? OnSoundChanged;

    public static event Action<bool>? OnMusicChanged;

    public static bool IsSoundOn { get; private set; } = true;

    public static bool IsMusicOn { get; private set; } = true;

    /// <summary>Sets everything as the player has left it.</summary>
    public static void RestoreSwitches()
    {
        SetSound(Settings.GetInt(SoundKey, 0) == 0);
        SetMusic(Settings.GetInt(MusicKey, 0) == 0);
        MusicVolumeSlider.Restore();
    }

    public static void SetSound(bool isOn)
    {
        IsSoundOn = isOn;
        Settings.SetInt(SoundKey, isOn ? 0 : 1);
        Listeners.Call(OnSoundChanged, isOn);
    }

    public static void SetMusic(bool isOn)
    {
        IsMusicOn = isOn;
        Settings.SetInt(MusicKey, isOn ? 0 : 1);
        Listeners.Call(OnMusicChanged, isOn);
    }

    public static void ToggleSound() => SetSound(!IsSoundOn);

    public static void ToggleMusic() => SetMusic(!IsMusicOn);

    /// <summary>
    /// Silence while a video runs (false); back to the player's choice after it (true). Nothing is stored.
    /// </summary>
    public static void AllowSound(bool isAllowed)
    {
        IsSoundOn = isAllowed && Settings.GetInt(SoundKey, 0) == 0;
        IsMusicOn = isAllowed && Settings.GetInt(MusicKey, 0) == 0;
        Sounds.Volume = isAllowed ? 1 : 0;
        Listeners.Call(OnMusicChanged, IsMusicOn);
        Listeners.Call(OnSoundChanged, IsSoundOn);
    }
}
