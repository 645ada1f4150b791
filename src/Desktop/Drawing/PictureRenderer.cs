using System.Numerics;
using Pelloria.Engine;
using Xna = Microsoft.Xna.Framework;

namespace Pelloria.Desktop;

/// <summary>Draws pictures: plain ones on the board, and those that fill rectangles of the interface.</summary>
internal sealed class PictureRenderer(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    /// <summary>Where a hand that goes round a square meets its corners, in turns.</summary>
    private static readonly float[] Corners = [0, 0.125f, 0.375f, 0.625f, 0.875f, 1];

    internal void Draw(SpriteView view, in DrawContext context)
    {
        if (view.Sprite.Length == 0)
            return;
        var picture = PictureOf(view, view.Sprite, context.Scale * SpriteView.UnitsPerPoint);
        var part = view.Part ?? PicturePart.Whole;
        var natural = picture.Size * part.Extent * SpriteView.UnitsPerPoint;
        var size = view.Size ?? natural;
        var stretch = MathF.Max(size.X / natural.X, size.Y / natural.Y);
        if (picture.GetRegion(context.Scale * stretch * SpriteView.UnitsPerPoint, pages.Frame) is not { } region)
            return;
        var half = size / 2;
        var (width, height) = (region.Right - region.Left, region.Bottom - region.Top);
        var (left, right) = (region.Left + width * part.From.X, region.Left + width * part.To.X);
        var (top, bottom) = (region.Top + height * part.From.Y, region.Top + height * part.To.Y);
        if (view.FlipX)
            (left, right) = (right, left);
        if (view.FlipY)
            (top, bottom) = (bottom, top);
        // What is cut off above and below is missing in the rectangle and in the bitmap alike.
        var (upper, lower) = (MathF.Min(half.Y, view.CutAbove), MathF.Max(-half.Y, view.CutBelow));
        if (upper <= lower)
            return;
        var bitmapPerUnit = (bottom - top) / size.Y;
        (top, bottom) = (top + bitmapPerUnit * (half.Y - upper), bottom - bitmapPerUnit * (lower + half.Y));
        var color = context.Premultiply(view.Color);
        batch.Add(
            region,
            context.Transform,
            new Vector2(-half.X, upper),
            new Vector2(half.X, lower),
            left,
            top,
            right,
            bottom,
            color
        );
    }

    internal void Draw(ImageView view, in DrawContext context)
    {
        if (view.Object.Rect is not { } rect)
            return;
        var color = context.Premultiply(view.Color);
        if (view.Sprite.Length == 0)
        {
            Fill(
                view,
                new Piece(pages.White, context.Transform, rect.Min, rect.Max, color),
                slice: default,
                natural: Vector2.One
            );
            return;
        }

        var picture = PictureOf(view, view.Sprite, context.Scale);
        var size = Vector2.Max(rect.Max - rect.Min, new Vector2(0.001f));
        var isStandIn = picture.Name != view.Sprite;
        if (isStandIn && picture.Slice.IsNone && view is { KeepAspect: false, FitDrawn: false, Fill: FillMode.None })
        {
            if (picture.GetStandIn(pages.Frame) is { } standIn)
                Cover(new Piece(standIn, context.Transform, rect.Min, rect.Max, color), size / picture.Size);
            return;
        }

        var (min, max, stretch) =
            view.FitDrawn ? FitDrawn(picture, rect, size)
            : view.KeepAspect ? FitWhole(picture, rect, size)
            : (rect.Min, rect.Max, size / picture.Size);
        // The edges of a frame keep their size, so it is drawn in that of its corners.
        var scale = context.Scale * (picture.Slice.IsNone ? MathF.Max(stretch.X, stretch.Y) : 1);
        if (picture.GetRegion(scale, pages.Frame) is not { } region)
            return;
        Fill(view, new Piece(region, context.Transform, min, max, color), picture.Slice, picture.Size);
    }

    /// <summary>The whole picture in its own proportions, in the middle of the rectangle.</summary>
    /// <returns>Its lower left and upper right corners, and the factors to its natural size.</returns>
    private static (Vector2 Min, Vector2 Max, Vector2 Stretch) FitWhole(Picture picture, RectLayout rect, Vector2 size)
    {
        var stretch = size / picture.Size;
        stretch = new Vector2(MathF.Min(stretch.X, stretch.Y));
        var half = picture.Size * stretch / 2;
        var middle = (rect.Min + rect.Max) / 2;
        return (middle - half, middle + half, stretch);
    }

    /// <summary>
    /// The same, so that not the picture but what is drawn in it fills the rectangle: the empty margin around that lies
    /// outside.
    /// </summary>
    private static (Vector2 Min, Vector2 Max, Vector2 Stretch) FitDrawn(Picture picture, RectLayout rect, Vector2 size)
    {
        var (from, to) = picture.VisibleBounds;
        var stretch = size / (picture.Size * (to - from));
        stretch = new Vector2(MathF.Min(stretch.X, stretch.Y));
        var whole = picture.Size * stretch;
        // Shares count downward.
        var middle = (rect.Min + rect.Max) / 2 - ((from + to) / 2 - new Vector2(0.5f)) * whole * new Vector2(1, -1);
        return (middle - whole / 2, middle + whole / 2, stretch);
    }

    /// <summary>Its picture has not been drawn in any size, and not been tried.</summary>
    internal bool IsNew(ImageView view) => view.Sprite.Length > 0 && pictures.Get(view.Sprite).IsNew;

    /// <summary>Makes ready what cannot be seen yet.</summary>
    internal void DrawAhead(ImageView view, in DrawContext context)
    {
        var picture = pictures.Get(view.Sprite);
        var stretch = view.Object.Rect!.Size / picture.Size;
        var scale = picture.Slice.IsNone
            ? view.KeepAspect
                ? MathF.Min(stretch.X, stretch.Y)
                : MathF.Max(stretch.X, stretch.Y)
            : 1;
        picture.DrawAhead(context.Scale * scale);
    }

    internal void Draw(WallpaperView view, in DrawContext context)
    {
        if (view.Object.Rect is not { } rect || view.Sprite.Length == 0 || view.Rows <= 0)
            return;
        var picture = PictureOf(view, view.Sprite, context.Scale);
        var size = new Vector2(rect.Size.X, rect.Size.Y / view.Rows);
        if (picture.GetRegion(context.Scale * size.X / picture.Size.X, pages.Frame) is not { } region)
            return;
        var color = context.Premultiply(view.Color);
        // The first picture begins below the rectangle, so that the last one may end above it.
        var start = rect.Min.Y - (view.Roll - MathF.Floor(view.Roll)) * size.Y;
        for (var bottom = start; bottom < rect.Max.Y; bottom += size.Y)
            batch.Add(
                region,
                context.Transform,
                new Vector2(rect.Min.X, bottom + size.Y),
                new Vector2(rect.Max.X, bottom),
                color
            );
    }

    /// <summary>The picture itself, or the one before it for as long as the new one is still being drawn.</summary>
    private Picture PictureOf(Visual view, string name, float scale)
    {
        if (view.RenderCache is Picture known && known.Name == name)
            return known;
        var picture = pictures.Get(name);
        if (
            view.RenderCache is Picture before
            && before.IsReady
            && !picture.IsReady
            && picture.GetRegion(scale, pages.Frame) is null
        )
            return before;
        view.RenderCache = picture;
        return picture;
    }

    // ---- Filled, cut and sliced rectangles ----

    /// <summary>
    /// Another picture than the wanted one, such as the upright form of a wide scenery, keeps its proportions: what is
    /// too much is cut off.
    /// </summary>
    private void Cover(in Piece piece, Vector2 stretch)
    {
        var seen = stretch / MathF.Max(stretch.X, stretch.Y) / 2;
        AddPart(piece, piece.Min, piece.Max, new Vector2(0.5f) - seen, new Vector2(0.5f) + seen, piece.Max);
    }

    /// <summary>A bitmap stretched over a local rectangle.</summary>
    private readonly record struct Piece(
        TextureRegion Region,
        Matrix3x2 Place,
        Vector2 Min,
        Vector2 Max,
        Xna.Color Color
    )
    {
        /// <summary>Texture place of a share of the bitmap, counted from its upper left corner.</summary>
        internal Vector2 Texture(Vector2 share) =>
            new(
                Region.Left + (Region.Right - Region.Left) * share.X,
                Region.Top + (Region.Bottom - Region.Top) * share.Y
            );
    }

    private void Fill(ImageView view, in Piece piece, PictureSlice slice, Vector2 natural)
    {
        var amount = view.Fill == FillMode.None ? 1 : Math.Clamp(view.FillAmount, 0, 1);
        if (amount <= 0)
            return;
        if (view.Fill == FillMode.Radial && amount < 1)
        {
            FillRound(piece, amount);
            return;
        }

        var end = piece.Max;
        if (view.Fill == FillMode.Horizontal)
            end.X = piece.Min.X + (end.X - piece.Min.X) * amount;
        if (view.Fill == FillMode.Vertical)
            end.Y = piece.Min.Y + (end.Y - piece.Min.Y) * amount;
        if (slice.IsNone)
            AddPart(piece, piece.Min, piece.Max, Vector2.Zero, Vector2.One, end);
        else
            FillSliced(piece, slice, natural, end);
    }

    private void FillSliced(in Piece piece, PictureSlice slice, Vector2 natural, Vector2 end)
    {
        // A frame too small for its own corners shrinks them.
        var size = piece.Max - piece.Min;
        var fit = MathF.Min(
            1,
            MathF.Min(
                size.X / MathF.Max(slice.Left + slice.Right, 0.001f),
                size.Y / MathF.Max(slice.Top + slice.Bottom, 0.001f)
            )
        );
        ReadOnlySpan<float> x =
        [
            piece.Min.X,
            piece.Min.X + slice.Left * fit,
            piece.Max.X - slice.Right * fit,
            piece.Max.X,
        ];
        ReadOnlySpan<float> y =
        [
            piece.Max.Y,
            piece.Max.Y - slice.Top * fit,
            piece.Min.Y + slice.Bottom * fit,
            piece.Min.Y,
        ];
        ReadOnlySpan<float> u = [0, slice.Left / natural.X, 1 - slice.Right / natural.X, 1];
        ReadOnlySpan<float> v = [0, slice.Top / natural.Y, 1 - slice.Bottom / natural.Y, 1];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                AddPart(
                    piece,
                    new Vector2(x[column], y[row + 1]),
                    new Vector2(x[column + 1], y[row]),
                    new Vector2(u[column], v[row]),
                    new Vector2(u[column + 1], v[row + 1]),
                    end
                );
    }

    /// <summary>Adds a part of a piece, as far as it does not go beyond a limit.</summary>
    /// <param name="piece">The whole.</param>
    /// <param name="min">Lower left corner of the part in local units.</param>
    /// <param name="max">Upper right corner.</param>
    /// <param name="from">Where the bitmap begins in it, in shares from the bitmap's upper left corner.</param>
    /// <param name="to">Where it ends.</param>
    /// <param name="end">The limit, on the right and above.</param>
    private void AddPart(in Piece piece, Vector2 min, Vector2 max, Vector2 from, Vector2 to, Vector2 end)
    {
        if (min.X >= max.X || min.Y >= max.Y || min.X >= end.X || min.Y >= end.Y)
            return;
        if (max.X > end.X)
        {
            to.X = from.X + (to.X - from.X) * (end.X - min.X) / (max.X - min.X);
            max.X = end.X;
        }

        if (max.Y > end.Y)
        {
            from.Y = to.Y + (from.Y - to.Y) * (end.Y - min.Y) / (max.Y - min.Y);
            max.Y = end.Y;
        }

        var (first, last) = (piece.Texture(from), piece.Texture(to));
        batch.Add(
            piece.Region,
            piece.Place,
            new Vector2(min.X, max.Y),
            new Vector2(max.X, min.Y),
            first.X,
            first.Y,
            last.X,
            last.Y,
            piece.Color
        );
    }

    /// <summary>Like the hand of a clock: from the top, to the right.</summary>
    private void FillRound(in Piece piece, float amount)
    {
        Span<Vector2> places = stackalloc Vector2[4];
        Span<Vector2> textures = stackalloc Vector2[4];
        Span<Vector2> shares = stackalloc Vector2[4];
        shares[0] = new Vector2(0.5f);
        for (var i = 0; i < 5 && Corners[i] < amount; i++)
        {
            shares[1] = OnEdge(Corners[i]);
            shares[2] = shares[3] = OnEdge(MathF.Min(Corners[i + 1], amount));
            for (var k = 0; k < 4; k++)
            {
                var local = new Vector2(
                    piece.Min.X + (piece.Max.X - piece.Min.X) * shares[k].X,
                    piece.Max.Y - (piece.Max.Y - piece.Min.Y) * shares[k].Y
                );
                places[k] = Vector2.Transform(local, piece.Place);
                textures[k] = piece.Texture(shares[k]);
            }

            batch.Add(piece.Region.Page, places, textures, piece.Color, piece.Color);
        }

        static Vector2 OnEdge(float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            var reach = 0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
            return new Vector2(0.5f + sin * reach, 0.5f - cos * reach);
        }
    }
}
