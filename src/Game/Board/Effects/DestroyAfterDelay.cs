using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Destroys its object some seconds after its first frame.</summary>
public sealed class DestroyAfterDelay : Component
{
    public float Delay;

    protected override void OnStart() => Destroy(Object, Delay);
}
