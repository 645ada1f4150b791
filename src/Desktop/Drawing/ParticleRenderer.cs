using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Draws particle effects and the trails of moving things.</summary>
internal sealed class ParticleRenderer(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    internal void Draw(ParticleView view, in DrawContext context)
    {
        foreach (var particle in view.Living())
        {
            var picture = pictures.Get(particle.Sprite);
            var scale =
                context.Scale
                * MathF.Max(MathF.Abs(particle.Scale.X), MathF.Abs(particle.Scale.Y))
                * SpriteView.UnitsPerPoint;
            if (picture.GetRegion(scale, pages.Frame) is not { } region)
                continue;
            var (sin, cos) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            var place =
                new Matrix3x2(cos, sin, -sin, cos, particle.Position.X, particle.Position.Y) * context.Transform;
            var half = picture.Size * particle.Scale * (SpriteView.UnitsPerPoint / 2);
            batch.Add(
                region,
                place,
                new Vector2(-half.X, half.Y),
                new Vector2(half.X, -half.Y),
                context.Premultiply(view.Color * particle.Color, particle.Glow)
            );
        }
    }

    /// <param name="view">The trail.</param>
    /// <param name="context">Goes from world units to the window: a trail lies where its object was.</param>
    internal void Draw(TrailView view, in DrawContext context)
    {
        var points = view.Points();
        if (points.Length < 2)
            return;
        var region = pages.White;
        if (view.Sprite.Length > 0)
        {
            var picture = pictures.Get(view.Sprite);
            if (picture.GetRegion(context.Scale * view.StartWidth / picture.Size.Y, pages.Frame) is not { } found)
                return;
            region = found;
        }

        Span<Vector2> places = stackalloc Vector2[4];
        Span<Vector2> textures = stackalloc Vector2[4];
        var (left, right) = Edges(points, 0);
        for (var i = 1; i < points.Length; i++)
        {
            places[0] = Vector2.Transform(left, context.Transform);
            places[1] = Vector2.Transform(right, context.Transform);
            (left, right) = Edges(points, i);
            places[2] = Vector2.Transform(left, context.Transform);
            places[3] = Vector2.Transform(right, context.Transform);
            for (var k = 0; k < 4; k++)
            {
                // The picture's right end is the object's.
                var along = 1 - points[k < 2 ? i - 1 : i].Share;
                textures[k] = new Vector2(
                    region.Left + (region.Right - region.Left) * along,
                    k % 2 == 0 ? region.Top : region.Bottom
                );
            }

            batch.Add(
                region.Page,
                places,
                textures,
                ColorAt(view, context, points[i - 1].Share),
                ColorAt(view, context, points[i].Share)
            );
        }
    }

    private static Microsoft.Xna.Framework.Color ColorAt(TrailView view, in DrawContext context, float share) =>
        context.Premultiply(Color.Lerp(view.Color, view.EndColor, share), view.Glow);

    private static (Vector2 Left, Vector2 Right) Edges(ReadOnlySpan<TrailPoint> points, int index)
    {
        var way = points[Math.Min(index + 1, points.Length - 1)].Place - points[Math.Max(index - 1, 0)].Place;
        var length = way.Length();
        var side = length > 0 ? new Vector2(-way.Y, way.X) / length * (points[index].Width / 2) : Vector2.Zero;
        return (points[index].Place + side, points[index].Place - side);
    }
}
