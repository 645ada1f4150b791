namespace Pelloria.Engine;

/// <summary>An object or component that is destroyed once its wait is over.</summary>
internal sealed class DelayedRemoval(EngineObject target) : Pending
{
    internal EngineObject Target => target;

    internal override bool IsAlive => !target.IsDestroyed;
}
