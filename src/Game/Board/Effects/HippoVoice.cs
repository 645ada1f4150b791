using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The voice of the hippo; her movements ask for it. After her loudest sounds she is silent for a while.
/// </summary>
public sealed class HippoVoice : Component
{
    private const float SecondsOfSilence = 10;

    /// <summary>Her hand comes up before the bell sounds.</summary>
    private const float BellDelay = 0.5f;

    private static readonly string[] LoudClips = ["Girl Hand Bell  Sound", "extreme happy jump_1", "happy jump"];

    public static HippoVoice? Instance;

    public string HelloSound = "hippo_hello",
        HappyJumpSound = "happy jump",
        BellSound = "Girl Hand Bell  Sound";

    private bool isSilent;

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    public void PlaySound(string clip)
    {
        if (!AudioManager.IsSoundOn || isSilent)
            return;
        if (LoudClips.Contains(clip))
            StartRoutine(StaySilent());
        StartRoutine(PlaySoundAfterDelay(clip, clip == BellSound ? BellDelay : 0));
    }

    private IEnumerator<Wait> StaySilent()
    {
        isSilent = true;
        yield return Wait.Seconds(SecondsOfSilence);
        isSilent = false;
    }

    private IEnumerator<Wait> PlaySoundAfterDelay(string clip, float delay)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        Object.GetOrAdd<SoundSource>().PlaySound(clip);
    }
}
