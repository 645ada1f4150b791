/*
 * Holds clip names for the boss and plays clips by name on his own object.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The movements of the boss beside the board.</summary>
public sealed partial class BossAnimationController : Component
{
    /// <summary>
    /// Null until the first OnCreate; a later component replaces it.
    /// </summary>
    public static BossAnimationController? instance;

    public List<string> BossHitSounds =
        ["BossHitSound1", "BossHitSound2", "BossHitSound3", "BossHitSound4", "BossHitSound5", "BossHitSound6"];

    /// <summary>
    /// Renaming this field also changes the clip name it holds.
    /// </summary>
    public string BossRocketHit = nameof(BossRocketHit);

    protected override void OnCreate() => instance = this;

    /// <summary>
    /// Adds the sound source on first use if the object has none.
    /// </summary>
    public void playAudioOneShot(string clip) => Object.GetOrAdd<SoundSource>().audio_playOneShot(clip);

    public void OnLevelStartAnimation()
    {
    }

    public void OnLevelFailAnimation()
    {
    }
}
