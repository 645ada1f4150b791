using Pelloria.Engine;
using Svg.Skia;

namespace Pelloria.Desktop;

/// <summary>
/// The drawing of a picture, for any size. Most of the time goes into reading it: whoever needs it in two sizes keeps
/// it open. For any thread, but one at a time.
/// </summary>
internal sealed class OpenDrawing(PictureInfo info, PictureCache cache) : IDisposable
{
    private string? text;
    private SKSvg? reader;

    /// <summary>From disk if it was made before; none if it cannot be drawn.</summary>
    /// <param name="scale">Pixels of a unit.</param>
    /// <param name="onlyKept">Does not draw it anew.</param>
    internal Bitmap? Draw(float scale, bool onlyKept = false)
    {
        try
        {
            if (info.Data is not null)
                return onlyKept ? null : PictureRasterizer.Unpack(info, scale);
            text ??= info.ReadSvg();
            var key = PictureCache.KeyOf(
                text,
                (int)MathF.Ceiling(info.Size.X * scale),
                (int)MathF.Ceiling(info.Size.Y * scale)
            );
            if (cache.Read(key) is { } kept)
                return kept;
            if (onlyKept)
                return null;
            reader ??= PictureRasterizer.Read(text);
            var bitmap = PictureRasterizer.Draw(info, reader, scale);
            cache.Write(key, bitmap);
            return bitmap;
        }
        catch (Exception e)
        {
            Log.ErrorOnce($"Picture \"{info.Name}\" cannot be drawn from {info.File}: {e.Message}");
            return null;
        }
    }

    public void Dispose() => reader?.Dispose();
}
