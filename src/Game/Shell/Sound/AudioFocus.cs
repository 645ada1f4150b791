using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Silences the game while the player is elsewhere.</summary>
public sealed class AudioFocus : Component
{
    public static AudioFocus? Instance;

    protected override void OnCreate() => Instance = this;

    protected override void OnPause(bool paused) => Sounds.Volume = paused ? 0 : 1;

    /// <summary>Tells everybody once more that music and sounds are on, if they are.</summary>
    public void ApplySwitches()
    {
        if (AudioManager.IsMusicOn)
            AudioManager.SetMusic(true);
        if (AudioManager.IsSoundOn)
            AudioManager.SetSound(true);
    }

    // ---- On phones a program has to ask whether it may be heard. On a desktop it always may. ----

    public bool IsMusicAllowed() => true;

    public bool IsSoundAllowed() => true;

    public void Initialize() { }

    public void AbandonAudioFocus() { }

    public void ReleaseSoundFocus() { }
}
