using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A box that can be hit by a press, in the object's own units. The object need not show anything, but has to be
/// active.
/// </summary>
public sealed class HitArea : Component
{
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>The topmost area under a window pixel, on the layers of the mask.</summary>
    public static HitArea? At(Vector2 pixel, int layerMask = ~0) =>
        AtWorld(Stage.Current.View.ToWorld(pixel), layerMask);

    public static HitArea? AtWorld(Vector2 point, int layerMask = ~0) =>
        new AreaQuery(Stage.Current, point, layerMask).Find();

    /// <param name="local">A place in the object's units.</param>
    /// <param name="tolerance">How far beside the box still counts, as a share of its size.</param>
    internal bool Contains(Vector2 local, float tolerance = 0)
    {
        // Twice the way from the middle, to be compared with the whole size.
        var needed = Vector2.Abs(local) * 2 / (1 + tolerance * 2);
        return needed.X <= Size.X && needed.Y <= Size.Y;
    }
}
