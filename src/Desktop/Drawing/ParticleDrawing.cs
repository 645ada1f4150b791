/*
 * Turns particles and trails into quads for the shared batch, with pictures from the store and
 * colours mixed by the brush. A particle becomes one turned rectangle; a trail becomes a strip
 * with one quad between each two neighbouring points. A picture that yields no spot is left out
 * for this call: that one particle, or the whole trail.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Draws particle effects and the trails of moving things.</summary>
internal sealed class ParticleDrawing(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    internal void Draw(ParticleView view, in Brush brush)
    {
        foreach (var particle in view.Living())
        {
            var picture = pictures.Get(particle.Sprite);
            // The larger axis decides how sharp the picture must be, without its sign: a scale of
            // (2, -3) counts as 3.
            var scale = brush.Scale * MathF.Max(MathF.Abs(particle.Scale.X), MathF.Abs(particle.Scale.Y)) * SpriteView.UnitsPerPoint;
            if (picture.For(scale, pages.Frame) is not { } spot) continue;
            var (sin, cos) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            // The particle's own turn and shift come first, then the brush's place; the other way
            // round it would turn about the window's origin.
            var place = new Matrix3x2(cos, sin, -sin, cos, particle.Position.X, particle.Position.Y) * brush.Place;
            var half = picture.Size * particle.Scale * (SpriteView.UnitsPerPoint / 2);
            batch.Add(spot, place, new Vector2(-half.X, half.Y), new Vector2(half.X, -half.Y), brush.Mix(view.Color * particle.Color, particle.Glow));
        }
    }

    /// <param name="view">The trail.</param>
    /// <param name="brush">Goes from world units to the window: a trail lies where its object was.</param>
    internal void Draw(TrailView view, in Brush brush)
    {
        var points = view.Points();
        if (points.Length < 2) return;
        var spot = pages.White;
        if (view.Sprite.Length > 0)
        {
            var picture = pictures.Get(view.Sprite);
            // The picture's height spans the trail's width, so the width at the start sets the
            // sharpness.
            if (picture.For(brush.Scale * view.StartWidth / picture.Size.Y, pages.Frame) is not { } found) return;
            spot = found;
        }

        Span<Vector2> places = stackalloc Vector2[4];
        Span<Vector2> textures = stackalloc Vector2[4];
        // Each pair of edges ends one quad and begins the next, so the strip has no gaps at bends.
        var (left, right) = Edges(points, 0);
        for (var i = 1; i < points.Length; i++)
        {
            places[0] = Vector2.Transform(left, brush.Place);
            places[1] = Vector2.Transform(right, brush.Place);
            (left, right) = Edges(points, i);
            places[2] = Vector2.Transform(left, brush.Place);
            places[3] = Vector2.Transform(right, brush.Place);
            for (var k = 0; k < 4; k++)
            {
                // The picture's right end is the object's.
                var along = 1 - points[k < 2 ? i - 1 : i].Share;
                // Even corners lie on the left edge and show the top of the picture.
                textures[k] = new Vector2(spot.Left + (spot.Right - spot.Left) * along, k % 2 == 0 ? spot.Top : spot.Bottom);
            }

            batch.Add(spot.Page, places, textures, ColorAt(view, brush, points[i - 1].Share), ColorAt(view, brush, points[i].Share));
        }
    }

    private static Microsoft.Xna.Framework.Color ColorAt(TrailView view, in Brush brush, float share) =>
        brush.Mix(Color.Lerp(view.Color, view.EndColor, share), view.Glow);

    private static (Vector2 Left, Vector2 Right) Edges(ReadOnlySpan<TrailPoint> points, int index)
    {
        // The direction runs from the previous point to the next; at either end the point itself
        // replaces the missing neighbour.
        var way = points[Math.Min(index + 1, points.Length - 1)].Place - points[Math.Max(index - 1, 0)].Place;
        var length = way.Length();
        // A way of (1, 0) and a width of 2 give (0, 1). Points that coincide have no direction, so
        // both edges meet in the point instead of dividing by 0.
        var side = length > 0 ? new Vector2(-way.Y, way.X) / length * (points[index].Width / 2) : Vector2.Zero;
        return (points[index].Place + side, points[index].Place - side);
    }
}
