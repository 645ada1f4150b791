/*
 * Shows an effect object with its sound again and again: a routine waits a random time, calls
 * ShowEffect and pauses, while a delayed call to HideEffect ends both picture and sound. Disabling
 * the component hides the effect too. The second component lifts the particles of its own object
 * to order 50 when enabled, and puts them back to 0 after Duration or on disable.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows an effect at random times.</summary>
public sealed class RandomMapEffect : Component
{
    public SceneObject? EffectObject;

    [Names(NameOf.Sound)]
    public string Sound = "";

    public bool HasSound = true, LoopsSound;
    public float Pause = 4;

    protected override void OnEnable() => StartRoutine(nameof(RepeatEffect));

    protected override void OnDisable() => HideEffect();

    public IEnumerator<Wait> RepeatEffect()
    {
        while (true)
        {
            // The upper bound is left out, so this waits 4 to 8 seconds; with the default Pause of
            // 4, one effect follows another after 8 to 12.
            yield return Wait.Seconds(Chance.Range(4, 9));
            ShowEffect();
            yield return Wait.Seconds(Pause);
        }
    }

    /// <summary>Until the last particle has gone; without one as long as it is heard.</summary>
    private float EffectTime => EffectObject!.GetBelow<ParticleView>() is { Duration: > 0 and < float.PositiveInfinity and var time } ? time : SoundLibrary.LengthOf(Sound);

    public void ShowEffect()
    {
        if (EffectObject == null) return;
        EffectObject.SetActive(true);
        // EffectTime reads EffectObject without a check and relies on the null test above.
        // Particles of 3 seconds are hidden after 3; a duration of 0 or infinity falls back to the
        // length of the sound.
        CallLater(nameof(HideEffect), EffectTime);
        if (!HasSound || !AudioManager.IsSoundOn || EffectObject.GetSoundSource() is not { } source) return;
        if (!LoopsSound)
        {
            source.PlaySound(Sound);
            return;
        }

        (source.Clip, source.Loop) = (Sound, true);
        // A looped sound has no end of its own: HideEffect has to stop it and clear Loop.
        source.Play();
    }

    public void HideEffect()
    {
        if (EffectObject == null) return;
        EffectObject.SetActive(false);
        if (EffectObject.GetSoundSource() is not { IsPlaying: true } source) return;
        source.Stop();
        source.Loop = false;
    }
}

/// <summary>An effect that is drawn above the map for a moment.</summary>
public sealed class EffectAboveMap : Component
{
    private const int Above = 50;

    /// <summary>0: until it is hidden.</summary>
    public float Duration = 2;

    protected override void OnEnable()
    {
        SetOrder(Above);
        if (Duration == 0) return;
        // A reset still pending from an earlier showing would otherwise end this one too soon.
        CancelCalls(nameof(ResetOrder));
        CallLater(nameof(ResetOrder), Duration);
    }

    protected override void OnDisable() => ResetOrder();

    public void ResetOrder() => SetOrder(0);

    private void SetOrder(int order)
    {
        if (Object.Get<ParticleView>() is { } particles) particles.SortingOrder = order;
    }
}
