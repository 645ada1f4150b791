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

/// <summary>The same, for templates.</summary>
public sealed class s_destroyObject : Component
{
    public float delay;

    protected override void OnStart() => Destroy(Object, delay);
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

/// <summary>For animations that end with the object.</summary>
public sealed class DestroyScoop : Component
{
    public void destroySelf() => Destroy(Object);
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

/// <summary>What the animation of a jelly monster calls on its way.</summary>
public sealed class OnJellyMoveStart : Component
{
    public void onstart()
    {
        var monster = Object.Parent == null ? null : Object.Parent.Parent;
        if (monster != null && monster.Get<StateAnimator>() is { } animator) animator.SetTrigger("JellyMove");
    }

    public void DestroyObject() => Destroy(Object.Parent);
}

/// <summary>Fires a copy of its particles.</summary>
public sealed class s_cannon : Component
{
    public SceneObject? CannonParticle;

    public void ActiveParticle()
    {
        if (CannonParticle == null) return;
        var shot = CannonParticle.Copy(CannonParticle.Parent);
        shot.Position = CannonParticle.Position;
        shot.SetActive(true);
        Destroy(shot, 5);
    }

    public void DeActiveParticle()
    {
    }
}

/// <summary>Shows two of its first three particles, others each time.</summary>
public sealed class s_ActiveRandomParticle : Component
{
    public List<SceneObject> ParticleObject = [];

    protected override void OnEnable()
    {
        foreach (var particles in ParticleObject) particles.SetActive(false);
        CallLater(nameof(ActiveParticle), 0.7f);
    }

    protected override void OnDisable() => CancelCalls(nameof(ActiveParticle));

    public void ActiveParticle()
    {
        var left = ParticleObject.Take(3).ToList();
        for (var shown = 0; shown < 2; shown++)
            if (left.GetRandom(getAndRemove: true) is { } particles) particles.SetActive(true);
    }
}
