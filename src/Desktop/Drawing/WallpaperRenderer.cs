using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Fills a rectangle with copies of one picture, one above the other, which may scroll.</summary>
internal sealed class WallpaperRenderer(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    internal void Draw(WallpaperView view, in DrawContext context)
    {
        if (view.Object.Rect is not { } rect || view.Sprite.Length == 0 || view.Rows <= 0)
            return;
        var picture = pictures.GetFor(view, view.Sprite, context.Scale);
        var size = new Vector2(rect.Size.X, rect.Size.Y / view.Rows);
        var pixelsPerUnit = context.Scale * size.X / picture.Size.X;
        if (picture.GetRegion(pixelsPerUnit, pages.Frame) is not { } region)
            return;
        var color = context.Premultiply(view.Color);
        // The first picture begins below the rectangle, so that the last one may end above it.
        var start = rect.Min.Y - (view.Roll - MathF.Floor(view.Roll)) * size.Y;
        for (var bottom = start; bottom < rect.Max.Y; bottom += size.Y)
        {
            var upperLeft = new Vector2(rect.Min.X, bottom + size.Y);
            var lowerRight = new Vector2(rect.Max.X, bottom);
            batch.Add(region, context.Transform, upperLeft, lowerRight, color);
        }
    }
}
