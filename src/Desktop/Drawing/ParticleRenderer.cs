using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Draws particle effects.</summary>
internal sealed class ParticleRenderer(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    internal void Draw(ParticleView view, in DrawContext context)
    {
        // Particles that stay behind are drawn from where the effect was in earlier frames.
        view.RecordPosition();
        foreach (var particle in view.GatherParticles())
        {
            var picture = pictures.Get(particle.Sprite);
            var largerScale = MathF.Max(MathF.Abs(particle.Scale.X), MathF.Abs(particle.Scale.Y));
            var pixelsPerUnit = context.Scale * largerScale * SpriteView.UnitsPerPoint;
            if (picture.GetRegion(pixelsPerUnit, pages.Frame) is not { } region)
                continue;

            var half = picture.Size * particle.Scale * (SpriteView.UnitsPerPoint / 2);
            var upperLeft = new Vector2(-half.X, half.Y);
            var lowerRight = new Vector2(half.X, -half.Y);
            var color = context.Premultiply(view.Color * particle.Color, particle.Glow);
            batch.Add(region, TransformOf(particle) * context.Transform, upperLeft, lowerRight, color);
        }
    }

    /// <summary>Turns the particle, and puts it where it is in its effect.</summary>
    private static Matrix3x2 TransformOf(in Particle particle)
    {
        var (sin, cos) = MathF.SinCos(particle.Angle * Angles.ToRadians);
        return new Matrix3x2(cos, sin, -sin, cos, particle.Position.X, particle.Position.Y);
    }
}
