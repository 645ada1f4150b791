using Pelloria.Engine;

namespace Pelloria.Game;

// Effects and parts of objects that go away by themselves.

/// <summary>Hides its object some time after each showing.</summary>
public sealed class disableObject : Component
{
    public float delay;

    protected override void OnEnable()
    {
        StopRoutine(nameof(disableIt));
        StartRoutine(nameof(disableIt));
    }

    private IEnumerator<Wait> disableIt()
    {
        yield return Wait.Seconds(delay);
        Object.SetActive(false);
    }
}

/// <summary>Destroys its object some time after its first frame.</summary>
public sealed class DeleteObject : Component
{
    public float Delay;

    protected override void OnStart() => Destroy(Object, Delay);
}

/// <summary>Gives its object back to the effects some time after each showing, or destroys it.</summary>
public sealed class DestroyObject : Component
{
    public float Delay;
    public bool isDespawn = true;

    protected override void OnEnable()
    {
        StopRoutine(nameof(DespawnObject));
        StartRoutine(nameof(DespawnObject));
    }

    private IEnumerator<Wait> DespawnObject()
    {
        if (!isDespawn)
        {
            yield return Wait.Seconds(Delay);
            Destroy(Object);
            yield break;
        }

        // Half way it leaves whatever it hung on, which may be gone before it is.
        yield return Wait.Seconds(Delay / 2);
        ParticleSpawner.ParticlePool.Despawn(Object, Delay / 2);
        Object.SetParent(ParticleSpawner.PartiplePoolRoot);
    }
}

/// <summary>Hides particles some time after each showing.</summary>
public sealed class s_deactiveateParticles : Component
{
    public float TimerToDeativate;

    /// <summary>Played by whoever shows the particles.</summary>
    [Names(NameOf.Sound)]
    public string BlastClip = "";

    protected override void OnEnable()
    {
        if (TimerToDeativate == 0) TimerToDeativate = 0.5f;
        CallLater(nameof(deactivateObject), TimerToDeativate);
    }

    protected override void OnDisable() => CancelCalls(nameof(deactivateObject));

    public void deactivateObject() => Object.SetActive(false);
}
