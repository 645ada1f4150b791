using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows an effect on the map, such as the sparks around the current level, again and again at random times.
/// </summary>
public sealed class RandomMapEffect : Component
{
    /// <summary>
    /// Seconds from one effect to the next, without <see cref="Pause"/>: drawn from these, both included.
    /// </summary>
    private const int ShortestWait = 4,
        LongestWait = 8;

    public SceneObject? EffectObject;

    [Names(NameOf.Sound)]
    public string Sound = "";

    public bool HasSound = true;

    /// <summary>The sound goes on as long as the effect is seen.</summary>
    public bool LoopsSound;

    /// <summary>Seconds that are added to the random time from one effect to the next.</summary>
    public float Pause = 4;

    protected override void OnEnable() => StartRoutine(nameof(RepeatEffect));

    protected override void OnDisable() => HideEffect();

    public IEnumerator<Wait> RepeatEffect()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(ShortestWait, LongestWait + 1));
            ShowEffect();
            yield return Wait.Seconds(Pause);
        }
    }

    /// <summary>
    /// Seconds until the last particle has gone. An effect without particles, or with endless ones, lasts as long as
    /// its sound.
    /// </summary>
    private float LengthOf(SceneObject effect)
    {
        var particleTime = effect.GetInChildren<ParticleView>() is { } particles ? particles.Duration : 0;
        var hasEnd = particleTime is > 0 and < float.PositiveInfinity;
        return hasEnd ? particleTime : SoundLibrary.LengthOf(Sound);
    }

    public void ShowEffect()
    {
        if (EffectObject == null)
            return;
        EffectObject.SetActive(true);
        CallLater(nameof(HideEffect), LengthOf(EffectObject));
        if (!HasSound || !AudioManager.IsSoundOn || EffectObject.GetSoundSource() is not { } source)
            return;
        if (!LoopsSound)
        {
            source.PlaySound(Sound);
            return;
        }

        (source.Clip, source.Loop) = (Sound, true);
        source.Play();
    }

    public void HideEffect()
    {
        if (EffectObject == null)
            return;
        EffectObject.SetActive(false);
        if (EffectObject.GetSoundSource() is not { IsPlaying: true } source)
            return;
        source.Stop();
        source.Loop = false;
    }
}
