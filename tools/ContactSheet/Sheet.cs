using System.Xml;
using Pelloria.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Pelloria.Tools.ContactSheet;

/// <summary>
/// Draws families of pictures on one sheet. Each has a block: its first picture large, then all of them small, above on
/// a light ground and below on a dark one. A family that is wider than the sheet has several blocks.
/// </summary>
internal static class Sheet
{
    private const int Width = 1200,
        SmallSize = 60,
        LargeSize = 2 * SmallSize,
        Gap = 6,
        LabelHeight = 18,
        BlockHeight = LargeSize + 2 * Gap + LabelHeight,
        MostOfBlock = (Width - LargeSize - 3 * Gap) / SmallSize;

    private static readonly SKColor Background = new(0x2c, 0x20, 0x52);

    private static readonly SKPaint DarkGround = new() { Color = new SKColor(0x4d, 0x3e, 0x93) };
    private static readonly SKPaint LightGround = new() { Color = new SKColor(0xff, 0xee, 0xd8) };
    private static readonly SKPaint Ink = new() { Color = SKColors.White, IsAntialias = true };
    private static readonly SKFont Font = new(SKTypeface.Default, 12);

    /// <returns>How many pictures could not be drawn. The console names them.</returns>
    internal static int Write(string file, List<List<PictureInfo>> families)
    {
        List<PictureInfo[]> blocks = [.. families.SelectMany(family => family.Chunk(MostOfBlock))];
        var corners = PlaceBlocks(blocks);
        using var bitmap = new SKBitmap(Width, corners[^1].Y + BlockHeight);
        using var canvas = new SKCanvas(bitmap);
        using var fewerShades = new SKPaint { ColorFilter = MakeFilterForFewerShades() };
        canvas.SaveLayer(fewerShades);
        canvas.Clear(Background);
        var faultCount = 0;
        foreach (var (block, corner) in blocks.Zip(corners))
            faultCount += DrawBlock(canvas, block, corner.X + Gap, corner.Y + Gap);
        canvas.Restore();

        using var stream = File.Create(file);
        bitmap.Encode(stream, SKEncodedImageFormat.Png, quality: 100);
        return faultCount;
    }

    /// <summary>Fills one row after the other.</summary>
    /// <returns>The upper left corner of each block.</returns>
    private static List<SKPointI> PlaceBlocks(List<PictureInfo[]> blocks)
    {
        List<SKPointI> corners = [];
        var (x, y) = (0, 0);
        foreach (var block in blocks)
        {
            var blockWidth = LargeSize + 3 * Gap + block.Length * SmallSize;
            var isRowFull = x > 0 && x + blockWidth > Width;
            if (isRowFull)
                (x, y) = (0, y + BlockHeight);
            corners.Add(new SKPointI(x, y));
            x += blockWidth;
        }

        return corners;
    }

    /// <summary>The missing shades are not seen on a sheet, and its file is much smaller without them.</summary>
    private static SKColorFilter MakeFilterForFewerShades()
    {
        const int step = 11;
        byte[] shades = [.. Enumerable.Range(0, 256).Select(shade => (byte)Math.Min(255, (shade + 5) / step * step))];
        byte[] opaque = [.. Enumerable.Repeat((byte)255, 256)];
        return SKColorFilter.CreateTable(opaque, shades, shades, shades);
    }

    /// <returns>How many pictures could not be drawn.</returns>
    private static int DrawBlock(SKCanvas canvas, PictureInfo[] block, float x, float y)
    {
        var label = block.Length > 1 ? $"{block[0].Name} .. {block[^1].Name}" : block[0].Name;
        canvas.DrawText(label, x, y + LargeSize + 14, SKTextAlign.Left, Font, Ink);
        canvas.DrawRect(x, y, LargeSize, LargeSize, DarkGround);
        var faultCount = 0;
        foreach (var (i, picture) in block.Index())
        {
            var smallX = x + LargeSize + Gap + i * SmallSize;
            canvas.DrawRect(smallX, y, SmallSize, SmallSize, LightGround);
            canvas.DrawRect(smallX, y + SmallSize, SmallSize, SmallSize, DarkGround);
            using var svg = new SKSvg();
            var drawing = TryRead(svg, picture);
            if (drawing is null)
            {
                faultCount++;
                continue;
            }

            if (i == 0)
                Draw(canvas, drawing, x, y, LargeSize);
            Draw(canvas, drawing, smallX, y, SmallSize);
            Draw(canvas, drawing, smallX, y + SmallSize, SmallSize);
        }

        return faultCount;
    }

    /// <returns>Null if there is a fault, which the console names.</returns>
    private static SKPicture? TryRead(SKSvg svg, PictureInfo picture)
    {
        var fault = "nothing is drawn";
        try
        {
            var text = picture.ReadSvg();
            if (text.Contains('{'))
                fault = "a palette entry is missing";
            else if (svg.FromSvg(text) is { CullRect.IsEmpty: false } drawing)
                return drawing;
        }
        catch (XmlException e)
        {
            fault = e.Message;
        }

        Console.Error.WriteLine($"{picture.Name}: {fault}");
        return null;
    }

    /// <summary>Draws a picture as large as it can be in a square, and in its middle.</summary>
    private static void Draw(SKCanvas canvas, SKPicture drawing, float left, float top, float size)
    {
        var box = drawing.CullRect;
        var scale = size / Math.Max(box.Width, box.Height);
        canvas.Save();
        canvas.Translate(left + (size - box.Width * scale) / 2, top + (size - box.Height * scale) / 2);
        canvas.Scale(scale);
        canvas.Translate(-box.Left, -box.Top);
        canvas.ClipRect(box);
        canvas.DrawPicture(drawing);
        canvas.Restore();
    }
}
