using System.Numerics;
using Pelloria.Engine;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>A bitmap stretched over a rectangle.</summary>
/// <param name="ToWindow">From local units to window pixels.</param>
/// <param name="Min">Lower left corner in local units.</param>
/// <param name="Max">Upper right corner.</param>
internal readonly record struct ImageArea(
    TextureRegion Region,
    Matrix3x2 ToWindow,
    Vector2 Min,
    Vector2 Max,
    Xna.Color Color
)
{
    internal Vector2 Size => Max - Min;
}

/// <summary>
/// Fills a rectangle with a bitmap: all of it, or a part like a bar, with or without a frame.
/// </summary>
internal sealed class ImageFiller(QuadBatch batch)
{
    private static readonly Vector2 Middle = new(0.5f);

    /// <summary>A point of the area, and the point of the bitmap that is seen there.</summary>
    /// <param name="Local">In local units, which count upward.</param>
    /// <param name="OfBitmap">In shares of the bitmap from its upper left corner, which count downward.</param>
    private readonly record struct Pin(Vector2 Local, Vector2 OfBitmap);

    /// <param name="view">Says how much of the area is filled.</param>
    /// <param name="picture">What is drawn; none for a plain colour.</param>
    internal void Fill(in ImageArea area, ImageView view, Picture? picture)
    {
        var amount = view.Fill == FillMode.None ? 1 : Math.Clamp(view.FillAmount, 0, 1);
        if (amount <= 0)
            return;
        var end = area.Max;
        if (view.Fill == FillMode.Horizontal)
            end.X = area.Min.X + area.Size.X * amount;
        if (view.Fill == FillMode.Vertical)
            end.Y = area.Min.Y + area.Size.Y * amount;
        if (picture is { Slice.IsNone: false })
            FillFrame(area, picture, end);
        else
            AddPart(area, new Pin(UpperLeft(area), Vector2.Zero), new Pin(LowerRight(area), Vector2.One), end);
    }

    private static Vector2 UpperLeft(in ImageArea area) => new(area.Min.X, area.Max.Y);

    private static Vector2 LowerRight(in ImageArea area) => new(area.Max.X, area.Min.Y);

    /// <summary>Draws a picture whose corners and edges keep their size.</summary>
    /// <param name="end">How far the area is filled, to the right and upward.</param>
    private void FillFrame(in ImageArea area, Picture picture, Vector2 end)
    {
        var (slice, natural) = (picture.Slice, picture.Size);
        // A frame too small for its own corners shrinks them.
        var corners = new Vector2(slice.Left + slice.Right, slice.Top + slice.Bottom);
        var room = area.Size / Vector2.Max(corners, new Vector2(0.001f));
        var fit = MathF.Min(1, MathF.Min(room.X, room.Y));
        // Four upright lines and four level ones bound its nine parts: where they lie in the area, from left to right
        // and from top to bottom, and where in the picture.
        ReadOnlySpan<float> x = [area.Min.X, area.Min.X + slice.Left * fit, area.Max.X - slice.Right * fit, area.Max.X];
        ReadOnlySpan<float> y = [area.Max.Y, area.Max.Y - slice.Top * fit, area.Min.Y + slice.Bottom * fit, area.Min.Y];
        ReadOnlySpan<float> pictureX = [0, slice.Left / natural.X, 1 - slice.Right / natural.X, 1];
        ReadOnlySpan<float> pictureY = [0, slice.Top / natural.Y, 1 - slice.Bottom / natural.Y, 1];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var (right, below) = (column + 1, row + 1);
                var upperLeft = new Pin(new Vector2(x[column], y[row]), new Vector2(pictureX[column], pictureY[row]));
                var lowerRight = new Pin(new Vector2(x[right], y[below]), new Vector2(pictureX[right], pictureY[below]));
                AddPart(area, upperLeft, lowerRight, end);
            }
    }

    /// <summary>Fills the whole area in the bitmap's own proportions: what is too much of it is cut off.</summary>
    /// <param name="stretch">The factors from the bitmap's natural size to that of the area.</param>
    internal void Cover(in ImageArea area, Vector2 stretch)
    {
        var half = stretch / MathF.Max(stretch.X, stretch.Y) / 2;
        AddPart(
            area,
            new Pin(UpperLeft(area), Middle - half),
            new Pin(LowerRight(area), Middle + half),
            limit: area.Max
        );
    }

    /// <summary>Adds a part of an area, as far as it does not go beyond a limit on the right and above.</summary>
    private void AddPart(in ImageArea area, Pin upperLeft, Pin lowerRight, Vector2 limit)
    {
        var min = new Vector2(upperLeft.Local.X, lowerRight.Local.Y);
        var max = new Vector2(lowerRight.Local.X, upperLeft.Local.Y);
        if (min.X >= max.X || min.Y >= max.Y || min.X >= limit.X || min.Y >= limit.Y)
            return;
        var (from, to) = (upperLeft.OfBitmap, lowerRight.OfBitmap);
        // What lies beyond the limit is cut off, and as much of the bitmap: its right end, and its upper one.
        if (max.X > limit.X)
        {
            to.X = from.X + (to.X - from.X) * (limit.X - min.X) / (max.X - min.X);
            max.X = limit.X;
        }

        if (max.Y > limit.Y)
        {
            from.Y = to.Y + (from.Y - to.Y) * (limit.Y - min.Y) / (max.Y - min.Y);
            max.Y = limit.Y;
        }

        var region = area.Region;
        batch.Add(
            region.Page,
            area.ToWindow,
            new Vector2(min.X, max.Y),
            new Vector2(max.X, min.Y),
            region.At(from),
            region.At(to),
            area.Color
        );
    }
}
