using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The voice of the hippo; her movements ask for it. After her loudest sounds she is silent for a while.</summary>
public sealed class HippoAudio : Component
{
    private const float Silence = 10;

    private static readonly string[] Loud = ["Girl Hand Bell  Sound", "extreme happy jump_1", "happy jump"];

    public static HippoAudio? instance;

    public bool shouldPlayGirlSound = true;

    public string _girl_Hello = "hippo_hello", _girl_HappyJump = "happy jump", _girl_Bell = "Girl Hand Bell  Sound";

    protected override void OnCreate()
    {
        if (instance == null) instance = this;
    }

    public void playAudioOneShot(string clip)
    {
        if (!AudioManager.SoundStatus || !shouldPlayGirlSound) return;
        if (Loud.Contains(clip))
        {
            shouldPlayGirlSound = false;
            StopRoutine(nameof(EnableGirlSound));
            StartRoutine(nameof(EnableGirlSound));
        }

        // The bell sounds when her hand has come up.
        StartRoutine(playAudioOneShotDelay(clip, clip == _girl_Bell ? 0.5f : 0));
    }

    public IEnumerator<Wait> EnableGirlSound()
    {
        yield return Wait.Seconds(Silence);
        shouldPlayGirlSound = true;
    }

    public IEnumerator<Wait> playAudioOneShotDelay(string clip, float delay)
    {
        if (delay > 0) yield return Wait.Seconds(delay);
        Object.GetOrAdd<SoundSource>().audio_playOneShot(clip);
    }
}
