namespace Pelloria.Engine;

/// <summary>A method that is called by its name.</summary>
/// <param name="period">Seconds between repeated calls, or <see cref="Once"/>.</param>
internal sealed class DelayedCall(Component target, string method, float period) : Pending
{
    internal const float Once = -1;

    internal Component Target => target;

    internal string Method => method;

    internal float Period => period;

    internal bool Repeats => period >= 0;

    internal bool Cancelled { get; set; }

    internal override bool IsAlive => !Cancelled && !target.IsDestroyed;

    internal override string Name => $"{target.GetType().Name}.{method}";
}
