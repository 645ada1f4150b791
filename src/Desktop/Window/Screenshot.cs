/*
 * Copies the device's back buffer into memory, encodes it as a PNG and writes that to a file,
 * replacing one of the same name.
 */
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Pelloria.Desktop;

/// <summary>Saves what the window shows.</summary>
internal static class Screenshot
{
    internal static unsafe void Save(GraphicsDevice device, string file)
    {
        var (width, height) = (
            device.PresentationParameters.BackBufferWidth,
            device.PresentationParameters.BackBufferHeight
        );
        // One byte each for red, green, blue and opacity.
        var pixels = new byte[width * height * 4];
        device.GetBackBufferData(pixels);
        // The image reads these bytes in place rather than copying them, so they must stay pinned
        // until it is encoded.
        fixed (byte* start = pixels)
        {
            using var image = SKImage.FromPixels(
                new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque),
                (nint)start
            );
            using var data = image.Encode(SKEncodedImageFormat.Png, quality: 100);
            // A bare name such as "a.png" gives an empty folder, which CreateDirectory would
            // refuse with an exception.
            if (Path.GetDirectoryName(file) is { Length: > 0 } folder)
                Directory.CreateDirectory(folder);
            using var stream = File.Create(file);
            data.SaveTo(stream);
        }
    }
}
