using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows an effect at random times.</summary>
public sealed class s_ParticleDelayForEpisodes : Component
{
    public SceneObject? particleObject;

    [Names(NameOf.Sound)]
    public string ClipToPlay = "";

    public bool PlaySound = true, DoLoopSound;
    public float TimeToCallDelayAgain = 4;

    protected override void OnEnable() => StartRoutine(nameof(CallParticle));

    protected override void OnDisable() => Disableparticle();

    public IEnumerator<Wait> CallParticle()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(4, 9));
            ActiveParticle();
            yield return Wait.Seconds(TimeToCallDelayAgain);
        }
    }

    /// <summary>Until the last particle has gone; without one as long as it is heard.</summary>
    private float EffectTime => particleObject!.GetBelow<ParticleView>() is { Duration: > 0 and < float.PositiveInfinity and var time } ? time : SoundLibrary.LengthOf(ClipToPlay);

    public void ActiveParticle()
    {
        if (particleObject == null) return;
        particleObject.SetActive(true);
        CallLater(nameof(Disableparticle), EffectTime);
        if (!PlaySound || !AudioManager.SoundStatus || particleObject.audioSource() is not { } source) return;
        if (!DoLoopSound)
        {
            source.audio_playOneShot(ClipToPlay);
            return;
        }

        (source.Clip, source.Loop) = (ClipToPlay, true);
        source.Play();
    }

    public void Disableparticle()
    {
        if (particleObject == null) return;
        particleObject.SetActive(false);
        if (particleObject.audioSource() is not { IsPlaying: true } source) return;
        source.Stop();
        source.Loop = false;
    }
}

/// <summary>An effect that is drawn above the map for a moment.</summary>
public sealed class EpisodeParticleLayerChange : Component
{
    private const int Above = 50;

    /// <summary>0: until it is hidden.</summary>
    public float Duration = 2;

    protected override void OnEnable()
    {
        SetOrder(Above);
        if (Duration == 0) return;
        CancelCalls(nameof(DisableThisObject));
        CallLater(nameof(DisableThisObject), Duration);
    }

    protected override void OnDisable() => DisableThisObject();

    public void DisableThisObject() => SetOrder(0);

    private void SetOrder(int order)
    {
        if (Object.Get<ParticleView>() is { } particles) particles.SortingOrder = order;
    }
}
