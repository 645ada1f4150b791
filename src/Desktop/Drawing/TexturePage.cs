using Microsoft.Xna.Framework.Graphics;

namespace Pelloria.Desktop;

/// <summary>A large texture that many bitmaps share, filled shelf by shelf.</summary>
internal sealed class TexturePage
{
    /// <summary>Height and width of the white spot that each page has.</summary>
    internal const int WhiteSize = 4;

    private readonly List<Shelf> shelves = [];

    /// <summary>Where the next shelf begins.</summary>
    private int bottom;

    /// <summary>A strip of the page on which bitmaps stand side by side.</summary>
    private sealed record Shelf(int Top, int Height)
    {
        /// <summary>Where the next one has room.</summary>
        internal int Right { get; set; }
    }

    internal TexturePage(GraphicsDevice device, int width, int height)
    {
        Texture = new Texture2D(device, width, height, mipmap: false, SurfaceFormat.Color);
        Width = width;
        Height = height;
        // Plain areas use the white spot of the first page, and any page may become the first.
        TryPlace(WhiteSize, WhiteSize, out var x, out var y);
        var white = new uint[WhiteSize * WhiteSize];
        Array.Fill(white, uint.MaxValue);
        Texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(x, y, WhiteSize, WhiteSize), white, 0, white.Length);
        // Only its middle is used, where no neighbour shines in.
        var (middleX, middleY) = ((x + WhiteSize / 2f) / width, (y + WhiteSize / 2f) / height);
        White = new TextureRegion(this, middleX, middleY, middleX, middleY);
    }

    internal Texture2D Texture { get; }

    internal int Width { get; }

    internal int Height { get; }

    internal TextureRegion White { get; }

    /// <summary>Frame in which something of it was drawn last.</summary>
    internal long LastUsed { get; set; }

    internal bool IsGone => Texture.IsDisposed;

    /// <summary>Finds room for a bitmap, and keeps it.</summary>
    internal bool TryPlace(int width, int height, out int x, out int y)
    {
        if (FindOrAddShelf(width, height) is not { } shelf)
        {
            (x, y) = (0, 0);
            return false;
        }

        (x, y) = (shelf.Right, shelf.Top);
        shelf.Right += width;
        return true;
    }

    /// <returns>None if the page is full.</returns>
    private Shelf? FindOrAddShelf(int width, int height)
    {
        var lowest = FindLowestShelf(width, height);
        var hasRoomForShelf = bottom + height <= Height && width <= Width;
        // A much higher shelf would waste more than a new one costs.
        var isGood = lowest is not null && lowest.Height <= height * 3 / 2;
        if (isGood || !hasRoomForShelf)
            return lowest;

        var added = new Shelf(bottom, height);
        shelves.Add(added);
        bottom += height;
        return added;
    }

    /// <summary>The shelf of the least height that has room; none if no shelf has.</summary>
    private Shelf? FindLowestShelf(int width, int height)
    {
        Shelf? lowest = null;
        foreach (var shelf in shelves)
        {
            var hasRoom = shelf.Height >= height && shelf.Right + width <= Width;
            if (hasRoom && (lowest is null || shelf.Height < lowest.Height))
                lowest = shelf;
        }

        return lowest;
    }
}
