/*
 * Draws sprites as single quads and wallpaper as a column of repeated ones. Both ask the store for
 * a picture, then for a region sharp enough for its size in window pixels, and draw nothing if
 * there is none. Positions count upward but texture rows downward, so the upper left corner goes
 * with the region's first row.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Draws plain pictures, as on the board, and wallpaper.</summary>
internal sealed class PictureRenderer(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    internal void Draw(SpriteView view, in DrawContext context)
    {
        if (view.Sprite.Length == 0)
            return;
        var picture = pictures.GetFor(view, view.Sprite, context.Scale * SpriteView.UnitsPerPoint);
        var part = view.Part ?? PicturePart.Whole;
        var natural = picture.Size * part.Extent * SpriteView.UnitsPerPoint;
        var size = view.Size ?? natural;
        // The axis that is stretched more sets the sharpness: twice as wide and equally high gives
        // 2.
        var stretch = MathF.Max(size.X / natural.X, size.Y / natural.Y);
        if (picture.GetRegion(context.Scale * stretch * SpriteView.UnitsPerPoint, pages.Frame) is not { } region)
            return;

        var (from, to) = (region.At(part.From), region.At(part.To));
        // Swapping the texture ends mirrors the picture while the rectangle stays. It comes before
        // the cut, which thus removes what is seen above or below, flipped or not.
        if (view.FlipX)
            (from.X, to.X) = (to.X, from.X);
        if (view.FlipY)
            (from.Y, to.Y) = (to.Y, from.Y);

        // What is cut off above and below is missing in the rectangle and in the bitmap alike.
        var half = size / 2;
        // Both limits are heights from the middle of the sprite; one beyond its edge cuts nothing.
        var upper = MathF.Min(half.Y, view.CutAbove);
        var lower = MathF.Max(-half.Y, view.CutBelow);
        if (upper <= lower)
            return;
        // With a height of 4 and a cut above at 1, upper is 1 instead of 2, and the texture's
        // start moves by a quarter of its span. After a vertical flip this value is negative, and
        // the same sums still hold.
        var texturePerUnit = (to.Y - from.Y) / size.Y;
        from.Y += texturePerUnit * (half.Y - upper);
        to.Y -= texturePerUnit * (lower + half.Y);

        var upperLeft = new Vector2(-half.X, upper);
        var lowerRight = new Vector2(half.X, lower);
        batch.Add(region.Page, context.Transform, upperLeft, lowerRight, from, to, context.Premultiply(view.Color));
    }

    internal void Draw(WallpaperView view, in DrawContext context)
    {
        if (view.Object.Rect is not { } rect || view.Sprite.Length == 0 || view.Rows <= 0)
            return;
        var picture = pictures.GetFor(view, view.Sprite, context.Scale);
        var size = new Vector2(rect.Size.X, rect.Size.Y / view.Rows);
        if (picture.GetRegion(context.Scale * size.X / picture.Size.X, pages.Frame) is not { } region)
            return;
        var color = context.Premultiply(view.Color);
        // The first picture begins below the rectangle, so that the last one may end above it.
        var start = rect.Min.Y - (view.Roll - MathF.Floor(view.Roll)) * size.Y;
        // Only the fraction of the roll counts. With 2 rows in a height of 10 and a roll of 0.25,
        // pictures begin at -1.25, 3.75 and 8.75 from the lower edge: three, not two.
        for (var bottom = start; bottom < rect.Max.Y; bottom += size.Y)
        {
            var upperLeft = new Vector2(rect.Min.X, bottom + size.Y);
            var lowerRight = new Vector2(rect.Max.X, bottom);
            batch.Add(region, context.Transform, upperLeft, lowerRight, color);
        }
    }
}
