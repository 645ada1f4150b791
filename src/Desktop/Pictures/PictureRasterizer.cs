using Pelloria.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Pelloria.Desktop;

/// <summary>Draws an SVG at a given size. May run on any thread.</summary>
internal static class PictureRasterizer
{
    /// <summary>Throws on damaged drawings.</summary>
    internal static SKSvg Read(string svg)
    {
        var reader = new SKSvg();
        if (reader.FromSvg(svg) is { CullRect.IsEmpty: false })
            return reader;
        reader.Dispose();
        throw new FormatException("nothing is drawn");
    }

    internal static Bitmap Draw(PictureInfo info, SKSvg reader, float scale)
    {
        var drawing = reader.Picture!;
        var box = drawing.CullRect;
        var width = Math.Max((int)MathF.Ceiling(info.Size.X * scale), 1);
        var height = Math.Max((int)MathF.Ceiling(info.Size.Y * scale), 1);
        return Draw(width, height, canvas =>
        {
            canvas.Scale(width / box.Width, height / box.Height);
            canvas.Translate(-box.Left, -box.Top);
            canvas.DrawPicture(drawing);
        });
    }

    /// <summary>A picture file at a given size. Throws on damaged ones.</summary>
    internal static Bitmap Unpack(PictureInfo info, float scale)
    {
        using var image = SKImage.FromEncodedData(info.Data) ?? throw new FormatException("it is damaged");
        var (width, height) = (
            Math.Max((int)MathF.Ceiling(info.Size.X * scale), 1),
            Math.Max((int)MathF.Ceiling(info.Size.Y * scale), 1)
        );
        return Draw(width, height, canvas =>
            canvas.DrawImage(
                image,
                new SKRect(0, 0, width, height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            )
        );
    }

    internal static unsafe Bitmap Draw(int width, int height, Action<SKCanvas> draw)
    {
        var pixels = new byte[width * height * 4];
        fixed (byte* start = pixels)
        {
            var format = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(format, (nint)start, width * 4);
            draw(surface.Canvas);
            surface.Canvas.Flush();
        }

        return new Bitmap(width, height, pixels);
    }
}
