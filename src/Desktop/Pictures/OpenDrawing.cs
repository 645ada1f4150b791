using Pelloria.Engine;
using Svg.Skia;

namespace Pelloria.Desktop;

/// <summary>
/// The drawing of a picture, for any size. Reading it takes much of the time: whoever needs it in two sizes keeps it
/// open. For any thread, but one at a time.
/// </summary>
/// <param name="info">None for a picture that is missing: nothing of it can be drawn.</param>
internal sealed class OpenDrawing(PictureInfo? info, PictureCache cache) : IDisposable
{
    private string? text;
    private SKSvg? svg;

    /// <summary>What was drawn and put on disk before; none if it never was in this size.</summary>
    /// <param name="scale">Pixels of a unit.</param>
    internal Bitmap? FindCached(float scale) =>
        Try(picture => picture.Data is null ? cache.Read(KeyOf(picture, scale)) : null);

    /// <summary>From disk if it was made before; none if it cannot be drawn.</summary>
    /// <param name="scale">Pixels of a unit.</param>
    internal Bitmap? Draw(float scale) =>
        Try(picture =>
        {
            // A PNG or JPEG is unpacked each time: no drawing of it is kept on disk.
            if (picture.Data is not null)
                return PictureRasterizer.Unpack(picture, scale);
            var key = KeyOf(picture, scale);
            if (cache.Read(key) is { } kept)
                return kept;

            svg ??= PictureRasterizer.Read(ReadText(picture));
            var bitmap = PictureRasterizer.Draw(picture, svg, scale);
            cache.Write(key, bitmap);
            return bitmap;
        });

    public void Dispose() => svg?.Dispose();

    private string ReadText(PictureInfo picture) => text ??= picture.ReadSvg();

    /// <summary>
    /// Made from the whole text, so this has to be read even for a picture that was kept. That takes far less time than
    /// drawing it.
    /// </summary>
    private string KeyOf(PictureInfo picture, float scale)
    {
        var size = picture.Size * scale;
        return PictureCache.KeyOf(ReadText(picture), (int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
    }

    private Bitmap? Try(Func<PictureInfo, Bitmap?> make)
    {
        if (info is null)
            return null;
        try
        {
            return make(info);
        }
        catch (Exception e)
        {
            Log.ErrorOnce($"Picture \"{info.Name}\" cannot be drawn from {info.File}: {e.Message}");
            return null;
        }
    }
}
