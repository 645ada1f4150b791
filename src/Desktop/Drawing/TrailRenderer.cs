using System.Numerics;
using Pelloria.Engine;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>Draws the trails of moving things.</summary>
internal sealed class TrailRenderer(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    /// <param name="view">The trail.</param>
    /// <param name="context">Goes from world units to the window: a trail lies where its object was.</param>
    internal void Draw(TrailView view, in DrawContext context)
    {
        var points = view.GatherPoints();
        if (points.Length < 2)
            return;
        // The picture lies along the trail, so its height is seen as the width of the trail.
        var picture = pictures.Get(view.Sprite);
        var pixelsPerUnit = context.Scale * view.StartWidth / picture.Size.Y;
        if (picture.GetRegion(pixelsPerUnit, pages.Frame) is not { } region)
            return;

        var before = EdgeAt(points, index: 0, view, region, context);
        for (var i = 1; i < points.Length; i++)
        {
            var edge = EdgeAt(points, i, view, region, context);
            batch.Add(
                region.Page,
                [before.Left, before.Right, edge.Left, edge.Right],
                [before.LeftTexture, before.RightTexture, edge.LeftTexture, edge.RightTexture],
                before.Color,
                edge.Color
            );
            before = edge;
        }
    }

    /// <summary>A trail is a strip of pieces. Each lies between the edges at two of its points.</summary>
    /// <param name="Left">In window pixels, seen in the direction of the trail.</param>
    private readonly record struct Edge(
        Vector2 Left,
        Vector2 Right,
        Vector2 LeftTexture,
        Vector2 RightTexture,
        Xna.Color Color
    );

    private static Edge EdgeAt(
        ReadOnlySpan<TrailPoint> points,
        int index,
        TrailView view,
        TextureRegion region,
        in DrawContext context
    )
    {
        var point = points[index];
        // The way from the point before to the next one, as far as there are such.
        var way = points[Math.Min(index + 1, points.Length - 1)].Position - points[Math.Max(index - 1, 0)].Position;
        var length = way.Length();
        var side = length > 0 ? new Vector2(-way.Y, way.X) / length * (point.Width / 2) : Vector2.Zero;
        // The picture's left edge lies at the far end, and its right one at the object.
        var along = 1 - point.ShareOfLife;
        return new Edge(
            Vector2.Transform(point.Position + side, context.Transform),
            Vector2.Transform(point.Position - side, context.Transform),
            region.At(new Vector2(along, 0)),
            region.At(new Vector2(along, 1)),
            context.Premultiply(Color.Lerp(view.Color, view.EndColor, point.ShareOfLife), view.Glow)
        );
    }
}
