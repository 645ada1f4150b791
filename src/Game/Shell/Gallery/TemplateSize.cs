using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Measures what was made from a template, for the <see cref="Gallery"/>.</summary>
internal static class TemplateSize
{
    private const float CellSize = Board.CellSize * GallerySample.BoardUnit;

    /// <summary>
    /// How much larger than its pictures a board object counts: twice their reach from the middle, and a margin.
    /// </summary>
    private const float SizeByReach = 2.1f;

    /// <summary>A board object counts as at least so many cells wide and high.</summary>
    private const float FewestCells = 1.3f;

    /// <summary>
    /// In canvas units. Board objects have no size of their own: they get at least a cell and a margin.
    /// </summary>
    internal static Vector2 Of(SceneObject item)
    {
        if (item.Rect is { } rect)
            return Vector2.Max(rect.Size, Vector2.One);
        var size = Reach(item) * SizeByReach * GallerySample.BoardUnit;
        var leastSize = new Vector2(CellSize * FewestCells);
        return Vector2.Max(size, leastSize);
    }

    /// <summary>How far the pictures and texts of a board object go from its middle, in board units.</summary>
    private static Vector2 Reach(SceneObject item)
    {
        var reach = Vector2.Zero;
        foreach (var visual in item.GetAllInChildren<Visual>())
        {
            var half = DrawnSizeOf(visual) / 2;
            Vector2[] corners = [half, -half, half with { X = -half.X }, half with { Y = -half.Y }];
            foreach (var corner in corners)
            {
                var place = item.Parent!.ToLocal(visual.Object.ToWorld(new Vector3(corner, 0)));
                reach = Vector2.Max(reach, Vector2.Abs(new Vector2(place.X, place.Y)));
            }
        }

        return reach;
    }

    /// <summary>In units of the visual's own object.</summary>
    private static Vector2 DrawnSizeOf(Visual visual) =>
        visual switch
        {
            SpriteView { Size: { } size } => size,
            SpriteView sprite => (PictureCatalog.Find(sprite.Sprite)?.Size ?? Vector2.Zero) * SpriteView.UnitsPerPoint,
            TextView text => Stage.Current.TextMeasure.Measure(text, float.PositiveInfinity),
            _ => Vector2.Zero,
        };
}
