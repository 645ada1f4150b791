namespace Pelloria.Engine;

/// <summary>Something that comes due in a later frame.</summary>
public abstract class Pending
{
    /// <summary>When its present wait began; the order in which things due in one frame are served.</summary>
    internal long Turn { get; set; }

    /// <summary>0 for a wait for the end of the present frame.</summary>
    internal long EarliestFrame { get; set; }

    /// <summary>The game time at which it comes due.</summary>
    internal double Due { get; set; }

    /// <summary>Work on another thread, whose end counts instead of the time; none for other waits.</summary>
    internal Task? Work { get; set; }

    /// <summary>Still to be served: neither ended, stopped nor cancelled, and its object is there.</summary>
    internal abstract bool Alive { get; }

    /// <summary>
    /// "Component.Method", for those who look why a game stands still; none for what they need not know.
    /// </summary>
    internal virtual string? Name => null;
}

/// <summary>A method that is called by its name.</summary>
/// <param name="period">Seconds between repeated calls; below 0 for a single one.</param>
internal sealed class DelayedCall(Component on, string method, float period) : Pending
{
    internal Component On => on;

    internal string Method => method;

    internal float Period => period;

    internal bool Cancelled { get; set; }

    internal override bool Alive => !Cancelled && !on.IsDestroyed;

    internal override string Name => $"{on.GetType().Name}.{method}";
}

/// <summary>An object or component that is to be destroyed.</summary>
internal sealed class DelayedRemoval(EngineObject target) : Pending
{
    internal EngineObject Target => target;

    internal override bool Alive => !target.IsDestroyed;
}
