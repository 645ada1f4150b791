using System.Numerics;

namespace Pelloria.Desktop;

/// <summary>A finished drawing. Each pixel has four bytes: red, green, blue (premultiplied) and opacity.</summary>
internal sealed record Bitmap(int Width, int Height, byte[] Pixels)
{
    /// <summary>Bytes of a pixel, and which of them is its opacity.</summary>
    private const int PixelLength = 4,
        OpacityAt = 3;

    /// <summary>The least opacity, of 255, that is more than a shadow.</summary>
    private const byte MinVisibleAlpha = 24;

    /// <summary>The part that is more than a shadow, in shares of the whole; all of an empty one.</summary>
    internal (Vector2 Min, Vector2 Max) FindVisibleBounds()
    {
        var (left, top, right, bottom) = (Width, Height, -1, -1);
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
            {
                if (Pixels[(y * Width + x) * PixelLength + OpacityAt] < MinVisibleAlpha)
                    continue;
                (left, right) = (Math.Min(left, x), Math.Max(right, x));
                (top, bottom) = (Math.Min(top, y), y);
            }

        var isEmpty = right < 0;
        if (isEmpty)
            return (Vector2.Zero, Vector2.One);
        var size = new Vector2(Width, Height);
        return (new Vector2(left, top) / size, new Vector2(right + 1, bottom + 1) / size);
    }

    /// <summary>The same with colours that are not premultiplied.</summary>
    internal Bitmap ToStraightAlpha()
    {
        var pixels = (byte[])Pixels.Clone();
        for (var first = 0; first < pixels.Length; first += PixelLength)
        {
            var alpha = pixels[first + OpacityAt];
            if (alpha == 0)
                continue;
            for (var i = first; i < first + OpacityAt; i++)
                pixels[i] = (byte)Math.Min(pixels[i] * 255 / alpha, 255);
        }

        return this with
        {
            Pixels = pixels,
        };
    }
}
