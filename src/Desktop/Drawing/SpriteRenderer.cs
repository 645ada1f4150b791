using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>Draws plain pictures, as on the board.</summary>
internal sealed class SpriteRenderer(QuadBatch batch, TexturePages pages, PictureStore pictures)
{
    /// <summary>A rectangle in local units, and what is seen in it: a rectangle of a texture page.</summary>
    private struct Piece
    {
        internal required Vector2 UpperLeft,
            LowerRight;

        internal required Vector2 TextureFrom,
            TextureTo;
    }

    internal void Draw(SpriteView view, in DrawContext context)
    {
        if (view.Sprite.Length == 0)
            return;
        var picture = pictures.GetFor(view, view.Sprite, context.Scale * SpriteView.UnitsPerPoint);
        var part = view.Part ?? PicturePart.Whole;
        var natural = picture.Size * part.Extent * SpriteView.UnitsPerPoint;
        var size = view.Size ?? natural;
        var stretch = MathF.Max(size.X / natural.X, size.Y / natural.Y);
        var pixelsPerPoint = context.Scale * stretch * SpriteView.UnitsPerPoint;
        if (picture.GetRegion(pixelsPerPoint, pages.Frame) is not { } region)
            return;

        var half = size / 2;
        var piece = new Piece
        {
            UpperLeft = new Vector2(-half.X, half.Y),
            LowerRight = new Vector2(half.X, -half.Y),
            TextureFrom = region.At(part.From),
            TextureTo = region.At(part.To),
        };
        Flip(ref piece, view);
        if (!TryCut(ref piece, view.CutAbove, view.CutBelow))
            return;
        batch.Add(
            region.Page,
            context.Transform,
            piece.UpperLeft,
            piece.LowerRight,
            piece.TextureFrom,
            piece.TextureTo,
            context.Premultiply(view.Color)
        );
    }

    /// <summary>A flipped picture fills the same rectangle, but its texture is read the other way.</summary>
    private static void Flip(ref Piece piece, SpriteView view)
    {
        if (view.FlipX)
            (piece.TextureFrom.X, piece.TextureTo.X) = (piece.TextureTo.X, piece.TextureFrom.X);
        if (view.FlipY)
            (piece.TextureFrom.Y, piece.TextureTo.Y) = (piece.TextureTo.Y, piece.TextureFrom.Y);
    }

    /// <summary>Cuts off what lies above one height and below another, and as much of the texture.</summary>
    /// <returns>Whether anything is left.</returns>
    private static bool TryCut(ref Piece piece, float above, float below)
    {
        var (top, bottom) = (piece.UpperLeft.Y, piece.LowerRight.Y);
        var upper = MathF.Min(top, above);
        var lower = MathF.Max(bottom, below);
        if (upper <= lower)
            return false;
        var texturePerUnit = (piece.TextureTo.Y - piece.TextureFrom.Y) / (top - bottom);
        piece.TextureFrom.Y += texturePerUnit * (top - upper);
        piece.TextureTo.Y -= texturePerUnit * (lower - bottom);
        piece.UpperLeft.Y = upper;
        piece.LowerRight.Y = lower;
        return true;
    }
}
