using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>How long a picture takes to draw, which decides what is seen of it at first.</summary>
internal enum PictureKind
{
    /// <summary>Seen at once, in a coarse form of half the size.</summary>
    Small,

    /// <summary>Seen at once, in a coarse form of a quarter of the size.</summary>
    Figure,

    /// <summary>
    /// Seen after a few frames, in a coarse form of an eighth of the size: even that takes too long for a frame.
    /// </summary>
    Scenery,

    /// <summary>A PNG or JPEG: it unpacks too slowly for a frame, and a coarse form of it would be no faster.</summary>
    ImageFile,
}

/// <summary>Tells how long a picture takes to draw, and how coarse it may be at first.</summary>
internal static class PictureKinds
{
    /// <summary>Pictures with a larger area than these, in their own units, are figures or scenery.</summary>
    private const float FigureArea = 250 * 250,
        SceneryArea = 500 * 500;

    /// <summary>
    /// A picture with a side of at least this length is scenery, too: strips beside the road are narrow, but drawn from
    /// the whole land.
    /// </summary>
    private const float ScenerySide = 640;

    /// <param name="info">None for a picture that is missing.</param>
    /// <param name="size">In units of the drawing.</param>
    internal static PictureKind KindOf(PictureInfo? info, Vector2 size)
    {
        if (info?.Data is not null)
            return PictureKind.ImageFile;
        var area = size.X * size.Y;
        if (area > SceneryArea || Math.Max(size.X, size.Y) >= ScenerySide)
            return PictureKind.Scenery;
        return area > FigureArea ? PictureKind.Figure : PictureKind.Small;
    }

    /// <summary>By how many <see cref="SizeSteps"/> the coarse form is smaller.</summary>
    internal static int CoarseSteps(this PictureKind kind) =>
        kind switch
        {
            PictureKind.Scenery => 3 * SizeSteps.PerDoubling,
            PictureKind.Figure => 2 * SizeSteps.PerDoubling,
            _ => SizeSteps.PerDoubling,
        };
}
