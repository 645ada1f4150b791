using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Where a picture lies that fills a rectangle of the interface.</summary>
/// <param name="Min">Lower left corner in local units.</param>
/// <param name="Max">Upper right corner.</param>
/// <param name="Stretch">The factors from its natural size to this one.</param>
internal readonly record struct ImageFit(Vector2 Min, Vector2 Max, Vector2 Stretch)
{
    private static readonly Vector2 Middle = new(0.5f);

    /// <summary>The size of a rectangle, but never 0, so that it can be divided by.</summary>
    internal static Vector2 SizeOf(RectLayout rect) => Vector2.Max(rect.Max - rect.Min, new Vector2(0.001f));

    /// <summary>Stretched, whole, or without its margin, as the view asks for it.</summary>
    internal static ImageFit Of(ImageView view, Picture picture, RectLayout rect)
    {
        if (view.IgnoreMargin)
            return WithoutMargin(picture, rect);
        return view.KeepAspect ? Whole(picture, rect) : new ImageFit(rect.Min, rect.Max, SizeOf(rect) / picture.Size);
    }

    /// <summary>The whole picture in its own proportions, in the middle of the rectangle.</summary>
    private static ImageFit Whole(Picture picture, RectLayout rect)
    {
        var stretch = KeepProportions(SizeOf(rect) / picture.Size);
        return Around((rect.Min + rect.Max) / 2, picture.Size * stretch, stretch);
    }

    /// <summary>
    /// The same, but what is drawn in the picture fills the rectangle: the empty margin around that lies outside.
    /// </summary>
    private static ImageFit WithoutMargin(Picture picture, RectLayout rect)
    {
        // In shares of the picture, which count downward.
        var (from, to) = picture.VisibleBounds;
        var stretch = KeepProportions(SizeOf(rect) / (picture.Size * (to - from)));
        var size = picture.Size * stretch;
        // What is drawn may lie beside the middle of the picture: as far as that, the picture lies beside the middle of
        // the rectangle, on the other side. The rectangle counts upward.
        var besideMiddle = ((from + to) / 2 - Middle) * size * new Vector2(1, -1);
        return Around((rect.Min + rect.Max) / 2 - besideMiddle, size, stretch);
    }

    private static ImageFit Around(Vector2 middle, Vector2 size, Vector2 stretch) =>
        new(middle - size / 2, middle + size / 2, stretch);

    private static Vector2 KeepProportions(Vector2 stretch) => new(MathF.Min(stretch.X, stretch.Y));
}
