/*
 * Turns SVG text or an encoded image into a Bitmap of RGBA pixels. A caller can keep what Read
 * returns and pass it to Draw at several scales, while Unpack decodes its image in each call. Both
 * get their pixel size from PixelsOf and hand Paint an action that fills the canvas. Where Read or
 * Unpack throws, OpenDrawing logs it and returns null, for which PictureStore paints the
 * placeholder.
 */
using System.Numerics;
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
        var drawing = new SKSvg();
        // Null and empty bounds both fail this pattern.
        if (drawing.FromSvg(svg) is { CullRect.IsEmpty: false })
            return drawing;
        drawing.Dispose();
        throw new FormatException("nothing is drawn");
    }

    /// <summary>Whoever changes the pixels raises <c>PictureCache.Version</c>.</summary>
    internal static Bitmap Draw(PictureInfo info, SKSvg svg, float scale)
    {
        var drawing = svg.Picture!;
        var box = drawing.CullRect;
        var (width, height) = PixelsOf(info, scale);
        return Paint(width, height, canvas =>
        {
            // The translation acts on the points first: with a box from x = 10 to 60 and a width
            // of 100, 10 lands on 0 and 60 on 100.
            canvas.Scale(width / box.Width, height / box.Height);
            canvas.Translate(-box.Left, -box.Top);
            canvas.DrawPicture(drawing);
        });
    }

    /// <summary>A picture file at a given size. Throws on damaged ones.</summary>
    internal static Bitmap Unpack(PictureInfo info, float scale)
    {
        using var image = SKImage.FromEncodedData(info.Data) ?? throw new FormatException("it is damaged");
        var (width, height) = PixelsOf(info, scale);
        return Paint(width, height, canvas =>
            canvas.DrawImage(
                image,
                new SKRect(0, 0, width, height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            )
        );
    }

    /// <summary>What stands for a missing picture: plain, and plainly not part of the game.</summary>
    /// <param name="size">In pixels.</param>
    internal static Bitmap DrawPlaceholder(Vector2 size)
    {
        var (width, height) = (Math.Max((int)size.X, 2), Math.Max((int)size.Y, 2));
        return Paint(width, height, canvas =>
        {
            using var paint = new SKPaint { Color = new SKColor(0xc0, 0xb8, 0xc8, 0xa0), IsAntialias = true };
            var inset = Math.Min(width, height) * 0.08f;
            var box = new SKRect(inset, inset, width - inset, height - inset);
            canvas.DrawRoundRect(box, inset * 2, inset * 2, paint);
        });
    }

    /// <summary>
    /// Must round as OpenDrawing.KeyOf does, since the cache key holds the size: 7.5 pixels become
    /// 8.
    /// </summary>
    private static (int Width, int Height) PixelsOf(PictureInfo info, float scale) =>
        (Math.Max((int)MathF.Ceiling(info.Size.X * scale), 1), Math.Max((int)MathF.Ceiling(info.Size.Y * scale), 1));

    internal static unsafe Bitmap Paint(int width, int height, Action<SKCanvas> paint)
    {
        var pixels = new byte[width * height * 4];
        // Skia writes straight into the array, so it stays pinned until the surface is disposed
        // of.
        fixed (byte* start = pixels)
        {
            var format = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(format, (nint)start, width * 4);
            paint(surface.Canvas);
            surface.Canvas.Flush();
        }

        return new Bitmap(width, height, pixels);
    }
}
