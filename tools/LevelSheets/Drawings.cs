using Pelloria.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Pelloria.Tools.LevelSheets;

/// <summary>Draws the game's own pictures. Each is read only once.</summary>
internal sealed class Drawings
{
    /// <summary>null for names without a picture.</summary>
    private readonly Dictionary<string, SKPicture?> pictures = [];

    /// <summary>Draws a picture as large as it fits, in the middle; nothing if there is none with this name.</summary>
    internal void Draw(SKCanvas canvas, string name, SKRect place)
    {
        if (Find(name) is not { } picture)
            return;
        var bounds = picture.CullRect;
        var scale = Math.Min(place.Width / bounds.Width, place.Height / bounds.Height);
        canvas.Save();
        canvas.Translate(place.MidX - bounds.MidX * scale, place.MidY - bounds.MidY * scale);
        canvas.Scale(scale);
        canvas.DrawPicture(picture);
        canvas.Restore();
    }

    private SKPicture? Find(string name)
    {
        if (!pictures.TryGetValue(name, out var picture))
        {
            var drawing = PictureCatalog.Find(name);
            picture = drawing is null ? null : new SKSvg().FromSvg(drawing.ReadSvg());
            pictures.Add(name, picture);
        }

        return picture;
    }
}
