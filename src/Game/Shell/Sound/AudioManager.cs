using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The player's switches for sounds and music. What is stored is inverted: 1 means off.</summary>
public static class AudioManager
{
    private const string SoundKey = "isSoundEnabled";
    private const string MusicKey = "isMusicEnabled";

    public static event Action<bool>? OnSoundStatusChangedEvent;

    public static event Action<bool>? OnMusicStatusChangedEvent;

    public static bool SoundStatus { get; private set; } = true;

    public static bool MusicStatus { get; private set; } = true;

    public static bool isSoundEnabled => SoundStatus;

    public static bool isMusicEnabled => MusicStatus;

    public static void initAudioStatus()
    {
        SetSoundStatus(Settings.GetInt(SoundKey, 0) == 0);
        SetMusicStatus(Settings.GetInt(MusicKey, 0) == 0);
        MusicSelector.Restore();
    }

    public static void SetSoundStatus(bool Status)
    {
        SoundStatus = Status;
        Settings.SetInt(SoundKey, Status ? 0 : 1);
        Listeners.Call(OnSoundStatusChangedEvent, Status);
    }

    public static void SetMusicStatus(bool Status)
    {
        MusicStatus = Status;
        Settings.SetInt(MusicKey, Status ? 0 : 1);
        Listeners.Call(OnMusicStatusChangedEvent, Status);
    }

    public static void ToggleSoundStatus() => SetSoundStatus(!SoundStatus);

    public static void ToggleMusicStatus() => SetMusicStatus(!MusicStatus);

    /// <summary>Silence while a video runs (false); back to the player's choice after it (true). Nothing is stored.</summary>
    public static void StopSoundWhenPlayVideo(bool isPlaySound)
    {
        SoundStatus = isPlaySound && Settings.GetInt(SoundKey, 0) == 0;
        MusicStatus = isPlaySound && Settings.GetInt(MusicKey, 0) == 0;
        Sounds.Volume = isPlaySound ? 1 : 0;
        Listeners.Call(OnMusicStatusChangedEvent, MusicStatus);
        Listeners.Call(OnSoundStatusChangedEvent, SoundStatus);
    }
}
