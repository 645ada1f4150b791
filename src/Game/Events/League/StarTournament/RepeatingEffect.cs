using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Plays a particle effect, with all that lie below it, again and again while its object is shown.</summary>
public sealed class RepeatingEffect : Component
{
    public ParticleView? Particles;

    /// <summary>Seconds between two beginnings of the effect, and before the first.</summary>
    public float RepeatInterval = 4,
        StartDelay = 1;

    protected override void OnEnable() => CallRepeating(nameof(PlayEffect), StartDelay, RepeatInterval);

    protected override void OnDisable() => CancelCalls(nameof(PlayEffect));

    public void PlayEffect()
    {
        if (Particles == null)
            return;
        foreach (var view in Particles.Object.GetAllInChildren<ParticleView>())
            view.Play();
    }
}
