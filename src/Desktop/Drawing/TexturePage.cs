using Microsoft.Xna.Framework.Graphics;

namespace Pelloria.Desktop;

/// <summary>A large texture that many bitmaps share, filled shelf by shelf.</summary>
internal sealed class TexturePage
{
    private const int WhiteSize = 4;

    private readonly List<(int Top, int Height, int Right)> shelves = [];
    private int bottom;

    internal TexturePage(GraphicsDevice device, int width, int height)
    {
        Texture = new Texture2D(device, width, height, false, SurfaceFormat.Color);
        Width = width;
        Height = height;
        TryPlace(WhiteSize, WhiteSize, out var x, out var y);
        var white = new uint[WhiteSize * WhiteSize];
        Array.Fill(white, uint.MaxValue);
        Texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(x, y, WhiteSize, WhiteSize), white, 0, white.Length);
        // Every page has a white spot, so that plain areas never interrupt a batch.
        White = new TextureRegion(this, (x + 2f) / width, (y + 2f) / height, (x + 2f) / width, (y + 2f) / height);
    }

    internal Texture2D Texture { get; }

    internal int Width { get; }

    internal int Height { get; }

    internal TextureRegion White { get; }

    /// <summary>Frame in which something of it was drawn last.</summary>
    internal long LastUsed { get; set; }

    internal bool IsGone => Texture.IsDisposed;

    internal bool TryPlace(int width, int height, out int x, out int y)
    {
        var best = -1;
        for (var i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];
            if (shelf.Height < height || shelf.Right + width > Width)
                continue;
            if (best < 0 || shelf.Height < shelves[best].Height)
                best = i;
        }

        // A much higher shelf would waste more than a new one costs.
        if (best < 0 || (shelves[best].Height > height * 3 / 2 && bottom + height <= Height))
        {
            if (bottom + height > Height || width > Width)
            {
                (x, y) = (0, 0);
                return false;
            }

            shelves.Add((bottom, height, 0));
            best = shelves.Count - 1;
            bottom += height;
        }

        var found = shelves[best];
        (x, y) = (found.Right, found.Top);
        shelves[best] = found with { Right = found.Right + width };
        return true;
    }
}
