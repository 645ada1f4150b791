using SkiaSharp;

namespace Pelloria.Tools.GamePictures;

/// <summary>Puts vector drawings into new bitmaps.</summary>
internal static class Painting
{
    internal static SKBitmap Paint(int width, int height, Action<SKCanvas> paint)
    {
        var bitmap = new SKBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        paint(canvas);
        return bitmap;
    }

    /// <summary>Draws the whole drawing as large as its place allows, in the middle of the lower edge.</summary>
    internal static void DrawInside(this SKCanvas canvas, SKPicture drawing, SKRect place)
    {
        var box = drawing.CullRect;
        var scale = Math.Min(place.Width / box.Width, place.Height / box.Height);
        canvas.Save();
        canvas.Translate(place.MidX - box.Width * scale / 2, place.Bottom - box.Height * scale);
        canvas.Scale(scale);
        canvas.Translate(-box.Left, -box.Top);
        canvas.DrawPicture(drawing);
        canvas.Restore();
    }

    /// <summary>Fills the place with the drawing, and cuts off what is too much of it.</summary>
    /// <param name="cutAbove">
    /// How much of the height that is too much is cut off above: 0 for none of it, 1 for all of it.
    /// </param>
    internal static void DrawCovering(this SKCanvas canvas, SKPicture drawing, SKRect place, float cutAbove)
    {
        var box = drawing.CullRect;
        var scale = Math.Max(place.Width / box.Width, place.Height / box.Height);
        var heightCutOff = box.Height * scale - place.Height;
        canvas.Save();
        canvas.ClipRect(place);
        canvas.Translate(place.MidX - box.Width * scale / 2, place.Top - heightCutOff * cutAbove);
        canvas.Scale(scale);
        canvas.Translate(-box.Left, -box.Top);
        canvas.DrawPicture(drawing);
        canvas.Restore();
    }
}
