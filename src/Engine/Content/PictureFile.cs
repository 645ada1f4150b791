using System.Buffers.Binary;
using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// PNG and JPEG files. Their size is read from the first bytes, so that nothing huge is ever unpacked.
/// </summary>
internal static class PictureFile
{
    private const int MostPixels = 2048;

    /// <summary>How far the mark of the picture's end may be from the end of the file.</summary>
    private const int MostBehind = 1024;

    private static ReadOnlySpan<byte> PngMark => [0x89, (byte)'P', (byte)'N', (byte)'G', 0x0D, 0x0A, 0x1A, 0x0A];

    /// <summary>None for anything else, for what breaks off, and for what is too large to be shown.</summary>
    internal static Vector2? SizeOf(ReadOnlySpan<byte> file)
    {
        ReadOnlySpan<byte> end = file.StartsWith(PngMark) ? "IEND"u8 : [0xFF, 0xD9];
        if (file[^Math.Min(file.Length, MostBehind)..].IndexOf(end) < 0)
            return null;
        var (width, height) =
            file.StartsWith(PngMark) && file.Length > 24
                ? (BinaryPrimitives.ReadUInt32BigEndian(file[16..]), BinaryPrimitives.ReadUInt32BigEndian(file[20..]))
                : OfJpeg(file);
        return width is > 0 and <= MostPixels && height is > 0 and <= MostPixels ? new Vector2(width, height) : null;
    }

    /// <summary>A drawing that shows nothing but the picture, for whoever takes only drawings.</summary>
    internal static string WriteSvg(byte[] file, Vector2 size) =>
        $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {size.X} {size.Y}"><image width="{size.X}" height="{size.Y}" href="data:image/{(file.AsSpan().StartsWith(PngMark) ? "png" : "jpeg")};base64,{Convert.ToBase64String(file)}"/></svg>""";

    /// <summary>It stands in the head of the frame, behind any number of other parts.</summary>
    private static (uint Width, uint Height) OfJpeg(ReadOnlySpan<byte> file)
    {
        if (!file.StartsWith((ReadOnlySpan<byte>)[0xFF, 0xD8]))
            return default;
        for (var at = 2; at + 9 < file.Length && file[at] == 0xFF;)
        {
            var isFrame = file[at + 1] is >= 0xC0 and <= 0xCF and not (0xC4 or 0xC8 or 0xCC);
            if (isFrame)
                return (
                    BinaryPrimitives.ReadUInt16BigEndian(file[(at + 7)..]),
                    BinaryPrimitives.ReadUInt16BigEndian(file[(at + 5)..])
                );
            at += 2 + BinaryPrimitives.ReadUInt16BigEndian(file[(at + 2)..]);
        }

        return default;
    }
}
