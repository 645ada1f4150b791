using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The voice of the hippo. Her animations (content/animations/hippo.txt) ask for each clip. After her loudest ones she
/// is silent for a while.
/// </summary>
public sealed class HippoVoice : Component
{
    private const string Bell = "Girl Hand Bell  Sound",
        Jump = "happy jump",
        GreatJump = "extreme happy jump_1";

    private static readonly string[] LoudClips = [Bell, Jump, GreatJump];

    private const float SecondsOfSilence = 10;

    /// <summary>Her hand comes up before the bell sounds.</summary>
    private const float BellDelay = 0.5f;

    public static HippoVoice? Instance;

    /// <summary>Game time until which she is silent.</summary>
    private float silentUntil;

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
    }

    public void PlaySound(string clip)
    {
        if (!AudioManager.IsSoundOn || Clock.GameTime < silentUntil)
            return;
        if (LoudClips.Contains(clip))
            silentUntil = Clock.GameTime + SecondsOfSilence;
        StartRoutine(PlaySoundAfterDelay(clip, clip == Bell ? BellDelay : 0));
    }

    private IEnumerator<Wait> PlaySoundAfterDelay(string clip, float delay)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        Object.GetOrAdd<SoundSource>().PlaySound(clip);
    }
}
