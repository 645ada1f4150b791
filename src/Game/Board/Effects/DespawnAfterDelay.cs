using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives its object back to the effects some seconds after each showing, or destroys it.</summary>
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

        // Half way it leaves what it hangs on: that may be gone before the delay is over, and would take it along.
        var half = Delay / 2;
        yield return Wait.Seconds(half);
        ParticleSpawner.ParticlePool.Despawn(Object, half);
        Object.SetParent(ParticleSpawner.ParticlePoolRoot);
    }
}
