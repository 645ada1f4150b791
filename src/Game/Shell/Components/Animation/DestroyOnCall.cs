using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Destroys its object when an animation or a button calls <see cref="DestroySelf"/>.</summary>
public sealed class DestroyOnCall : Component
{
    public void DestroySelf() => Destroy(Object);
}
