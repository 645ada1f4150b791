using Pelloria.Engine;

namespace Pelloria.Game;

// Effects and parts of objects that go away by themselves.

/// <summary>Hides its object some time after each showing.</summary>
public sealed class HideAfterDelay : Component
{
    public float Delay;

    protected override void OnEnable()
    {
        StopRoutine(nameof(HideLater));
        StartRoutine(nameof(HideLater));
    }

    private IEnumerator<Wait> HideLater()
    {
        yield return Wait.Seconds(Delay);
        Object.SetActive(false);
    }
}

/// <summary>Destroys its object some time after its first frame.</summary>
public sealed class DestroyAfterDelay : Component
{
    public float Delay;

    protected override void OnStart() => Destroy(Object, Delay);
}

/// <summary>Gives its object back to the effects some time after each showing, or destroys it.</summary>
public sealed class DespawnAfterDelay : Component
{
    public float Delay;
    public bool ReturnsToPool = true;

    protected override void OnEnable()
    {
        StopRoutine(nameof(DespawnObject));
        StartRoutine(nameof(DespawnObject));
    }

    private IEnumerator<Wait> DespawnObject()
    {
        if (!ReturnsToPool)
        {
            yield return Wait.Seconds(Delay);
            Destroy(Object);
            yield break;
        }

        // Half way it leaves whatever it hung on, which may be gone before it is.
        yield return Wait.Seconds(Delay / 2);
        ParticleSpawner.ParticlePool.Despawn(Object, Delay / 2);
        Object.SetParent(ParticleSpawner.ParticlePoolRoot);
    }
}

/// <summary>Hides particles some time after each showing.</summary>
public sealed class HideParticlesAfterDelay : Component
{
    public float Delay = 0.5f;

    /// <summary>Played by whoever shows the particles.</summary>
    [Names(NameOf.Sound)]
    public string BlastClip = "";

    protected override void OnEnable() => CallLater(nameof(HideNow), Delay);

    protected override void OnDisable() => CancelCalls(nameof(HideNow));

    public void HideNow() => Object.SetActive(false);
}
