using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Plays a clip when its object is shown: once, or again and again until the object is hidden.</summary>
public sealed class SoundOnShow : Component
{
    [Names(NameOf.Sound)]
    public string Clip = "";

    /// <summary>Seconds until the clip plays for the first time.</summary>
    public float StartDelay;

    /// <summary>Seconds from one start of the clip to the next; 0: it plays only once.</summary>
    public float RepeatDelay;

    protected override void OnEnable()
    {
        if (RepeatDelay > 0)
            CallRepeating(nameof(Play), StartDelay, RepeatDelay);
        else
            CallLater(nameof(Play), StartDelay);
    }

    protected override void OnDisable() => CancelCalls(nameof(Play));

    public void Play() => Object.PlaySound(Clip);
}
