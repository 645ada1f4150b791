using System.Numerics;
using Pelloria.Engine;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>Draws pictures that fill rectangles of the interface.</summary>
internal sealed class ImageRenderer(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    private readonly ImageFiller filler = new(batch);

    /// <summary>Where a picture is drawn.</summary>
    /// <param name="Min">Lower left corner in local units.</param>
    /// <param name="Max">Upper right corner.</param>
    /// <param name="Stretch">The factors to its natural size.</param>
    private readonly record struct Fit(Vector2 Min, Vector2 Max, Vector2 Stretch);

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
        // Another picture than the wanted one, such as the upright form of a wide scenery, keeps its proportions.
        var isStandIn = picture.Name != view.Sprite;
        var isPlain = picture.Slice.IsNone && view is { KeepAspect: false, FitDrawn: false, Fill: FillMode.None };
        if (isStandIn && isPlain)
            DrawStandIn(picture, rect, context.Transform, color);
        else
            DrawFitted(view, picture, rect, context, color);
    }

    /// <summary>Fills the rectangle with a picture in its own proportions, and cuts off what is too much.</summary>
    private void DrawStandIn(Picture picture, RectLayout rect, in Matrix3x2 place, Xna.Color color)
    {
        if (picture.GetStandIn(pages.Frame) is { } region)
            filler.Cover(new ImageArea(region, place, rect.Min, rect.Max, color), SizeOf(rect) / picture.Size);
    }

    /// <summary>Draws the picture as the view asks for it: stretched, whole, or without its margin.</summary>
    private void DrawFitted(ImageView view, Picture picture, RectLayout rect, in DrawContext context, Xna.Color color)
    {
        var size = SizeOf(rect);
        var fit =
            view.FitDrawn ? FitDrawn(picture, rect, size)
            : view.KeepAspect ? FitWhole(picture, rect, size)
            : new Fit(rect.Min, rect.Max, size / picture.Size);
        // The edges of a frame keep their size, so it is drawn in that of its corners.
        var stretch = picture.Slice.IsNone ? MathF.Max(fit.Stretch.X, fit.Stretch.Y) : 1;
        if (picture.GetRegion(context.Scale * stretch, pages.Frame) is not { } region)
            return;
        var area = new ImageArea(region, context.Transform, fit.Min, fit.Max, color);
        filler.Fill(area, view, picture);
    }

    /// <summary>Never 0, so that it can be divided by.</summary>
    private static Vector2 SizeOf(RectLayout rect) => Vector2.Max(rect.Max - rect.Min, new Vector2(0.001f));

    /// <summary>Its picture has not been drawn in any size, and not been tried.</summary>
    internal bool IsNew(ImageView view) => view.Sprite.Length > 0 && pictures.Get(view.Sprite).IsNew;

    /// <summary>Makes ready what cannot be seen yet.</summary>
    internal void DrawAhead(ImageView view, in DrawContext context)
    {
        var picture = pictures.Get(view.Sprite);
        var stretch = view.Object.Rect!.Size / picture.Size;
        // Nearly the size in which DrawFitted will show it: exactly that can depend on the drawing, which is not there
        // yet.
        var scale =
            !picture.Slice.IsNone ? 1
            : view.KeepAspect ? MathF.Min(stretch.X, stretch.Y)
            : MathF.Max(stretch.X, stretch.Y);
        picture.DrawAhead(context.Scale * scale);
    }

    /// <summary>The whole picture in its own proportions, in the middle of the rectangle.</summary>
    private static Fit FitWhole(Picture picture, RectLayout rect, Vector2 size)
    {
        var stretch = KeepProportions(size / picture.Size);
        var half = picture.Size * stretch / 2;
        var middle = (rect.Min + rect.Max) / 2;
        return new Fit(middle - half, middle + half, stretch);
    }

    /// <summary>
    /// The same, so that not the picture but what is drawn in it fills the rectangle: the empty margin around that lies
    /// outside.
    /// </summary>
    private static Fit FitDrawn(Picture picture, RectLayout rect, Vector2 size)
    {
        var (from, to) = picture.VisibleBounds;
        var stretch = KeepProportions(size / (picture.Size * (to - from)));
        var whole = picture.Size * stretch;
        // How far the middle of what is drawn lies from the middle of the picture. Shares count downward.
        var offset = ((from + to) / 2 - new Vector2(0.5f)) * whole * new Vector2(1, -1);
        var middle = (rect.Min + rect.Max) / 2 - offset;
        return new Fit(middle - whole / 2, middle + whole / 2, stretch);
    }

    private static Vector2 KeepProportions(Vector2 stretch) => new(MathF.Min(stretch.X, stretch.Y));
}
