using Pelloria.Engine;

namespace Pelloria.Game;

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
