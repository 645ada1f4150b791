using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stands on the piece of one of the <see cref="RocketBoxes"/>, and remembers what the level says of it.
/// </summary>
public sealed class RocketBox : Component
{
    /// <summary>How many hits it takes until it paints, each time anew.</summary>
    public int HitsToPaint { get; set; } = 1;

    /// <summary>Where it points, see <see cref="PaintDirection"/>.</summary>
    public int Direction { get; set; }
}
