using System.Numerics;
using Pelloria.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Pelloria.Tools.EffectSheet;

/// <summary>Draws particles with the pictures of the game.</summary>
internal sealed class SpritePainter : IDisposable
{
    private readonly Dictionary<string, SKImage?> images = [];

    public void Draw(SKCanvas canvas, Particle particle, Vector3 origin)
    {
        if (Image(particle.Sprite) is not { } image)
            return;
        var color = particle.Color;
        using var tint = SKColorFilter.CreateBlendMode(
            new SKColor(Part(color.R), Part(color.G), Part(color.B), Part(color.A)),
            SKBlendMode.Modulate
        );
        using var paint = new SKPaint
        {
            ColorFilter = tint,
            BlendMode = particle.Glow ? SKBlendMode.Plus : SKBlendMode.SrcOver,
            IsAntialias = true,
        };
        canvas.Save();
        canvas.Translate(origin.X + particle.Position.X, -(origin.Y + particle.Position.Y));
        canvas.RotateDegrees(-particle.Angle);
        canvas.Scale(particle.Scale.X * SpriteView.UnitsPerPoint, particle.Scale.Y * SpriteView.UnitsPerPoint);
        canvas.DrawImage(
            image,
            -image.Width / 2f,
            -image.Height / 2f,
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear),
            paint
        );
        canvas.Restore();
    }

    public void Dispose()
    {
        foreach (var image in images.Values)
            image?.Dispose();
    }

    private static byte Part(float value) => (byte)Math.Clamp(value * 255, 0, 255);

    private SKImage? Image(string sprite)
    {
        if (images.TryGetValue(sprite, out var known))
            return known;
        using var svg = new SKSvg();
        var picture = PictureCatalog.Find(sprite) is { } info ? svg.FromSvg(info.ReadSvg()) : null;
        if (picture is null)
            return images[sprite] = null;
        using var surface = SKSurface.Create(
            new SKImageInfo((int)picture.CullRect.Width, (int)picture.CullRect.Height)
        );
        surface.Canvas.DrawPicture(picture);
        return images[sprite] = surface.Snapshot();
    }
}
