using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The voice of the hippo; her movements ask for it. After her loudest sounds she is silent for a while.
/// </summary>
public sealed class HippoVoice : Component
{
    private const float Silence = 10;

    private static readonly string[] Loud = ["Girl Hand Bell  Sound", "extreme happy jump_1", "happy jump"];

    public static HippoVoice? Instance;

    public bool CanSpeak = true;

    public string HelloSound = "hippo_hello",
        HappyJumpSound = "happy jump",
        BellSound = "Girl Hand Bell  Sound";

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    public void PlaySound(string clip)
    {
        if (!AudioManager.IsSoundOn || !CanSpeak)
            return;
        if (Loud.Contains(clip))
        {
            CanSpeak = false;
            StopRoutine(nameof(SpeakAgainLater));
            StartRoutine(nameof(SpeakAgainLater));
        }

        // The bell sounds when her hand has come up.
        StartRoutine(PlaySoundAfterDelay(clip, clip == BellSound ? 0.5f : 0));
    }

    public IEnumerator<Wait> SpeakAgainLater()
    {
        yield return Wait.Seconds(Silence);
        CanSpeak = true;
    }

    public IEnumerator<Wait> PlaySoundAfterDelay(string clip, float delay)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        Object.GetOrAdd<SoundSource>().PlaySound(clip);
    }
}
