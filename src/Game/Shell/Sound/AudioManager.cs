using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the switches for sounds and music. They are the device's, and stay when another player takes it over.
/// </summary>
public static class AudioManager
{
    /// <summary>Stored under these keys, which say the opposite of what they hold: 0 means on, 1 means off.</summary>
    internal const string SoundKey = "isSoundEnabled",
        MusicKey = "isMusicEnabled";

    public static event Action<bool>? OnSoundChanged;

    public static event Action<bool>? OnMusicChanged;

    /// <summary>
    /// Whether sounds and music are heard now: as the player has chosen, but not while <see cref="AllowSound"/>
    /// silences them.
    /// </summary>
    public static bool IsSoundOn { get; private set; } = true;

    /// <inheritdoc cref="IsSoundOn"/>
    public static bool IsMusicOn { get; private set; } = true;

    /// <summary>Sets everything as the player has left it.</summary>
    public static void RestoreSwitches()
    {
        SetSound(IsStoredOn(SoundKey));
        SetMusic(IsStoredOn(MusicKey));
        MusicVolumeSlider.Restore();
    }

    public static void SetSound(bool isOn)
    {
        IsSoundOn = isOn;
        Store(SoundKey, isOn);
        Listeners.Call(OnSoundChanged, isOn);
    }

    public static void SetMusic(bool isOn)
    {
        IsMusicOn = isOn;
        Store(MusicKey, isOn);
        Listeners.Call(OnMusicChanged, isOn);
    }

    public static void ToggleSound() => SetSound(!IsSoundOn);

    public static void ToggleMusic() => SetMusic(!IsMusicOn);

    /// <summary>
    /// Silence while a video runs (false); back to the player's choice after it (true). The stored choice stays.
    /// </summary>
    public static void AllowSound(bool isAllowed)
    {
        IsSoundOn = isAllowed && IsStoredOn(SoundKey);
        IsMusicOn = isAllowed && IsStoredOn(MusicKey);
        Sounds.Volume = isAllowed ? 1 : 0;
        Listeners.Call(OnMusicChanged, IsMusicOn);
        Listeners.Call(OnSoundChanged, IsSoundOn);
    }

    private static bool IsStoredOn(string key) => Settings.GetInt(key, 0) == 0;

    private static void Store(string key, bool isOn) => Settings.SetInt(key, isOn ? 0 : 1);
}
