using System.Numerics;
using Pelloria.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Pelloria.Tools.EffectSheet;

/// <summary>Draws the particles of effects. Each picture is made into an image once, at its natural size.</summary>
internal sealed class SpritePainter : IDisposable
{
    private readonly Dictionary<string, SKImage?> images = [];

    /// <param name="canvas">In units of the board, with y going down.</param>
    /// <param name="particle">Its place is local to the effect.</param>
    /// <param name="origin">Where the effect is.</param>
    public void Draw(SKCanvas canvas, Particle particle, Vector3 origin)
    {
        if (FindImage(particle.Sprite) is not { } image)
            return;
        using var tint = SKColorFilter.CreateBlendMode(ToSkiaColor(particle.Color), SKBlendMode.Modulate);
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

    private static SKColor ToSkiaColor(Color color)
    {
        return new SKColor(ToByte(color.R), ToByte(color.G), ToByte(color.B), ToByte(color.A));

        static byte ToByte(float part) => (byte)Math.Clamp(part * 255, 0, 255);
    }

    /// <returns>Null if there is no such picture.</returns>
    private SKImage? FindImage(string sprite)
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
