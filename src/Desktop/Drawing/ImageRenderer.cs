using System.Numerics;
using Pelloria.Engine;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>Draws pictures that fill rectangles of the interface.</summary>
internal sealed class ImageRenderer(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    private readonly ImageFiller filler = new(batch);

    internal void Draw(ImageView view, in DrawContext context)
    {
        if (view.Object.Rect is not { } rect)
            return;
        var color = context.Premultiply(view.Color);
        if (view.Sprite.Length == 0)
        {
            var area = new ImageArea(pages.White, context.Transform, rect.Min, rect.Max, color);
            filler.Fill(area, view, picture: null);
            return;
        }

        var picture = pictures.GetFor(view, view.Sprite, context.Scale);
        // Only a stretched stand-in would be seen out of shape.
        var isStandIn = picture.Name != view.Sprite;
        if (isStandIn && IsStretched(view, picture))
            DrawStandIn(picture, rect, context.Transform, color);
        else
            DrawFitted(view, picture, rect, context, color);
    }

    /// <summary>Whether the picture fills the whole rectangle, whatever its proportions.</summary>
    private static bool IsStretched(ImageView view, Picture picture) =>
        picture.Slice.IsNone && view is { KeepAspect: false, IgnoreMargin: false, Fill: FillMode.None };

    /// <summary>
    /// Fills the rectangle with another picture than the wanted one, such as the upright form of a wide scenery. It
    /// keeps its own proportions, and what is too much of it is cut off.
    /// </summary>
    private void DrawStandIn(Picture picture, RectLayout rect, in Matrix3x2 place, Xna.Color color)
    {
        if (picture.GetStandIn(pages.Frame) is { } region)
            filler.Cover(new ImageArea(region, place, rect.Min, rect.Max, color), ImageFit.SizeOf(rect) / picture.Size);
    }

    /// <summary>Draws the picture as the view asks for it: stretched, whole, or without its margin.</summary>
    private void DrawFitted(ImageView view, Picture picture, RectLayout rect, in DrawContext context, Xna.Color color)
    {
        var fit = ImageFit.Of(view, picture, rect);
        // The edges of a frame keep their size, so it is drawn in that of its corners.
        var enlargement = picture.Slice.IsNone ? MathF.Max(fit.Stretch.X, fit.Stretch.Y) : 1;
        if (picture.GetRegion(context.Scale * enlargement, pages.Frame) is not { } region)
            return;
        var area = new ImageArea(region, context.Transform, fit.Min, fit.Max, color);
        filler.Fill(area, view, picture);
    }

    // ---- Views that are not in sight yet ----

    /// <summary>Its picture has not been drawn in any size, and not been tried.</summary>
    internal bool IsNew(ImageView view) => view.Sprite.Length > 0 && pictures.Get(view.Sprite).IsNew;

    /// <summary>Makes ready what cannot be seen yet.</summary>
    internal void DrawAhead(ImageView view, in DrawContext context)
    {
        var picture = pictures.Get(view.Sprite);
        var stretch = view.Object.Rect!.Size / picture.Size;
        // Nearly the size in which it will be shown. ImageFit would have to look at the drawing, which is not there
        // yet.
        var enlargement =
            !picture.Slice.IsNone ? 1
            : view.KeepAspect ? MathF.Min(stretch.X, stretch.Y)
            : MathF.Max(stretch.X, stretch.Y);
        picture.DrawAhead(context.Scale * enlargement);
    }
}
