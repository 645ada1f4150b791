using System.Runtime.CompilerServices;

namespace Pelloria.Engine;

/// <summary>
/// Base of scene objects and components. A destroyed one compares as absent at once:
/// <c>x == null</c> holds for it in fields, statics and lists, though its data stay readable.
/// </summary>
public abstract class EngineObject
{
    /// <summary>Set by <see cref="Destroy"/>; never cleared.</summary>
    internal bool IsDestroyed;

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        if (a is null)
            return b is null || b.IsDestroyed;
        if (b is null)
            return a.IsDestroyed;
        return ReferenceEquals(a, b);
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    /// <summary>Lists and sets use this, and still find what is destroyed.</summary>
    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    public sealed override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    /// <summary>
    /// Removes an object with all below it, or a single component; after a delay in game seconds when asked.
    /// </summary>
    public static void Destroy(EngineObject? target, float delay = 0)
    {
        if (target is null || target.IsDestroyed)
            return;
        if (delay > 0)
            Stage.Current.Scheduler.DestroyLater(target, delay);
        else
            target.Remove();
    }

    internal abstract void Remove();
}
