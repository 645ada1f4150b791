using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Finds the topmost <see cref="HitArea"/> at a point.</summary>
/// <param name="layerMask">Has a bit for each layer that counts.</param>
internal sealed class AreaQuery(Stage stage, Vector2 point, int layerMask) : PointQuery(stage, point)
{
    internal HitArea? Find() => (HitArea?)FindTopmost();

    protected override bool Includes(SceneObject item) => ((layerMask >> item.Layer) & 1) != 0;

    protected override bool IsHit(Component component) =>
        component is HitArea area && area.Contains(LocalPoint(area.Object));
}
