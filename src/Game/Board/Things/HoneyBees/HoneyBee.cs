using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Stands on the piece of a jar with a bee, and remembers what the bee will throw.</summary>
public sealed class HoneyBee : Component
{
    public IReadOnlyList<HoneyThrow> Throws { get; set; } = [];
}
