using System.Buffers.Binary;
using System.Numerics;

namespace Pelloria.Engine;

/// <summary>PNG and JPEG files. Their size is read from the header, so that nothing huge is ever unpacked.</summary>
internal static class PictureFile
{
    /// <summary>The largest width and height that are accepted.</summary>
    private const int MaxSide = 2048;

    /// <summary>The mark of the picture's end has to stand among so many last bytes of the file.</summary>
    private const int TailLength = 1024;

    /// <summary>A PNG file begins with its mark and a header that has the size at these places.</summary>
    private const int PngWidthAt = 16,
        PngHeightAt = 20,
        PngHeaderEnd = 24;

    private static ReadOnlySpan<byte> PngMark => [0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A];

    private static ReadOnlySpan<byte> JpegMark => [0xFF, 0xD8];

    private static ReadOnlySpan<byte> JpegEnd => [0xFF, 0xD9];

    /// <summary>None for anything else, for what breaks off, and for what is too large to be shown.</summary>
    internal static Vector2? SizeOf(ReadOnlySpan<byte> file)
    {
        var isPng = file.StartsWith(PngMark);
        var tail = file[^Math.Min(file.Length, TailLength)..];
        var isWhole = tail.IndexOf(isPng ? "IEND"u8 : JpegEnd) >= 0;
        if (!isWhole)
            return null;
        var (width, height) = isPng ? SizeOfPng(file) : SizeOfJpeg(file);
        return width is > 0 and <= MaxSide && height is > 0 and <= MaxSide ? new Vector2(width, height) : null;
    }

    /// <summary>A drawing that shows nothing but the picture, for whoever takes only drawings.</summary>
    internal static string WriteSvg(byte[] file, Vector2 size)
    {
        var type = file.AsSpan().StartsWith(PngMark) ? "png" : "jpeg";
        var data = $"data:image/{type};base64,{Convert.ToBase64String(file)}";
        var image = $"""<image width="{size.X}" height="{size.Y}" href="{data}"/>""";
        return $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {size.X} {size.Y}">{image}</svg>""";
    }

    private static (uint Width, uint Height) SizeOfPng(ReadOnlySpan<byte> file) =>
        file.Length > PngHeaderEnd
            ? (
                BinaryPrimitives.ReadUInt32BigEndian(file[PngWidthAt..]),
                BinaryPrimitives.ReadUInt32BigEndian(file[PngHeightAt..])
            )
            : default;

    /// <summary>
    /// A JPEG file is a row of segments: 0xFF, the kind, the length of the rest in two bytes, and the content. The size
    /// stands in the frame's header, behind any number of other segments.
    /// </summary>
    private static (uint Width, uint Height) SizeOfJpeg(ReadOnlySpan<byte> file)
    {
        const int kindAt = 1,
            lengthAt = 2,
            heightAt = 5,
            widthAt = 7,
            headerEnd = 9;
        if (!file.StartsWith(JpegMark))
            return default;
        var segment = file[JpegMark.Length..];
        while (segment.Length > headerEnd && segment[0] == 0xFF)
        {
            var isFrame = segment[kindAt] is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC);
            if (isFrame)
                return (
                    BinaryPrimitives.ReadUInt16BigEndian(segment[widthAt..]),
                    BinaryPrimitives.ReadUInt16BigEndian(segment[heightAt..])
                );
            var end = lengthAt + BinaryPrimitives.ReadUInt16BigEndian(segment[lengthAt..]);
            segment = segment[Math.Min(end, segment.Length)..];
        }

        return default;
    }
}
