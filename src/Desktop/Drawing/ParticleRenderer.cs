using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Draws particle effects.</summary>
internal sealed class ParticleRenderer(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    internal void Draw(ParticleView view, in DrawContext context)
    {
        view.NotePlace();
        foreach (var particle in view.Living())
        {
            var picture = pictures.Get(particle.Sprite);
            var scale =
                context.Scale
                * MathF.Max(MathF.Abs(particle.Scale.X), MathF.Abs(particle.Scale.Y))
                * SpriteView.UnitsPerPoint;
            if (picture.GetRegion(scale, pages.Frame) is not { } region)
                continue;
            var (sin, cos) = MathF.SinCos(particle.Angle * Angles.ToRadians);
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
}
