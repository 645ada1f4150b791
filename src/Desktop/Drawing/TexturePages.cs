using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Pelloria.Desktop;

/// <summary>
/// Packs bitmaps on few textures. Around each one its edge is repeated, so that neighbours never shine in and tiles
/// meet without a seam. Pages that have not been drawn for a while make room when there are too many.
/// </summary>
internal sealed class TexturePages(GraphicsDevice device)
{
    /// <summary>Pixels on each side.</summary>
    private const int PageSize = 2048;

    /// <summary>What all pages may take together: 256 megabytes.</summary>
    private const int MaxBytes = 256 << 20;

    /// <summary>Pixels that repeat the edge of a bitmap around it, and free ones between it and the next.</summary>
    private const int Edge = 1,
        Gap = 1;

    private readonly List<TexturePage> pages = [];

    /// <summary>Room for a bitmap with its repeated edge, kept for the next one.</summary>
    private byte[] framed = [];

    /// <summary>Counts up with every drawn frame.</summary>
    internal long Frame { get; set; }

    /// <summary>What is drawn before it is seen must not push out what is seen now.</summary>
    internal bool HasRoomAhead => Bytes < MaxBytes / 4 * 3;

    private long Bytes => pages.Sum(p => 4L * p.Width * p.Height);

    /// <summary>A plain white spot. Each page has one: this is that of the first page.</summary>
    internal TextureRegion White
    {
        get
        {
            if (pages.Count == 0)
                pages.Add(new TexturePage(device, PageSize, PageSize));
            pages[0].LastUsed = Frame;
            return pages[0].White;
        }
    }

    internal TextureRegion Add(Bitmap bitmap)
    {
        var width = bitmap.Width + 2 * Edge;
        var height = bitmap.Height + 2 * Edge;
        var page = FindRoom(width + Gap, height + Gap, out var x, out var y);
        page.LastUsed = Frame;
        Upload(page.Texture, bitmap, x, y, width, height);
        return new TextureRegion(
            page,
            (x + Edge) / (float)page.Width,
            (y + Edge) / (float)page.Height,
            (x + Edge + bitmap.Width) / (float)page.Width,
            (y + Edge + bitmap.Height) / (float)page.Height
        );
    }

    private TexturePage FindRoom(int width, int height, out int x, out int y)
    {
        for (var i = pages.Count - 1; i >= 0; i--)
            if (pages[i].TryPlace(width, height, out x, out y))
                return pages[i];
        MakeRoom();
        // Large pictures that found no room get a page of their own: of those just below half a page, such as the
        // map's, only four would fill a common one.
        var isLarge = width > PageSize / 3 || height > PageSize / 3;
        var page = isLarge
            ? new TexturePage(device, width, height + TexturePage.WhiteSize)
            : new TexturePage(device, PageSize, PageSize);
        pages.Add(page);
        if (!page.TryPlace(width, height, out x, out y))
            throw new InvalidOperationException($"No room for {width} x {height}");
        return page;
    }

    private void MakeRoom()
    {
        while (Bytes > MaxBytes)
        {
            var oldest = pages.MinBy(p => p.LastUsed)!;
            // All that is left is still being shown.
            if (oldest.LastUsed >= Frame - 1)
                return;
            oldest.Texture.Dispose();
            pages.Remove(oldest);
        }
    }

    private void Upload(Texture2D texture, Bitmap bitmap, int x, int y, int width, int height)
    {
        var size = width * height * 4;
        if (framed.Length < size)
            framed = new byte[size];
        var from = MemoryMarshal.Cast<byte, uint>(bitmap.Pixels.AsSpan());
        var to = MemoryMarshal.Cast<byte, uint>(framed.AsSpan(0, size));
        for (var row = 0; row < height; row++)
        {
            var source = from.Slice(Math.Clamp(row - Edge, 0, bitmap.Height - 1) * bitmap.Width, bitmap.Width);
            var target = to.Slice(row * width, width);
            source.CopyTo(target[Edge..]);
            target[0] = source[0];
            target[^1] = source[^1];
        }

        texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(x, y, width, height), framed, 0, size);
    }
}
