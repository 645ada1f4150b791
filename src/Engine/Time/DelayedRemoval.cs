namespace Pelloria.Engine;

/// <summary>An object or component that is to be destroyed.</summary>
internal sealed class DelayedRemoval(EngineObject target) : Pending
{
    internal EngineObject Target => target;

    internal override bool IsAlive => !target.IsDestroyed;
}
