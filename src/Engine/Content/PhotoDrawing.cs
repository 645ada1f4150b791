using System.Buffers.Binary;

namespace Pelloria.Engine;

/// <summary>Makes a drawing of a PNG or JPEG picture, so that it is shown like all others.</summary>
public static class PhotoDrawing
{
    private const int MostPixels = 4096;

    private static ReadOnlySpan<byte> PngHead => [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    /// <summary>None if it is neither.</summary>
    public static string? Make(byte[] picture)
    {
        var (kind, size) = picture.AsSpan().StartsWith(PngHead) ? ("png", SizeOfPng(picture)) : ("jpeg", SizeOfJpeg(picture));
        if (size is not ({ } width and > 0 and <= MostPixels, { } height and > 0 and <= MostPixels)) return null;
        return $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {width} {height}"><image width="{width}" height="{height}" href="data:image/{kind};base64,{Convert.ToBase64String(picture)}"/></svg>""";
    }

    private static (int Width, int Height) SizeOfPng(ReadOnlySpan<byte> bytes) =>
        bytes.Length < 24 ? default : (BinaryPrimitives.ReadInt32BigEndian(bytes[16..]), BinaryPrimitives.ReadInt32BigEndian(bytes[20..]));

    /// <summary>Segments follow each other, each with its length; one of them tells the size.</summary>
    private static (int Width, int Height) SizeOfJpeg(ReadOnlySpan<byte> bytes)
    {
        if (bytes is not [0xff, 0xd8, ..]) return default;
        for (var at = 2; at + 9 <= bytes.Length && bytes[at] == 0xff; at += 2 + BinaryPrimitives.ReadUInt16BigEndian(bytes[(at + 2)..]))
            if (bytes[at + 1] is >= 0xc0 and <= 0xcf and not (0xc4 or 0xc8 or 0xcc))
                return (BinaryPrimitives.ReadUInt16BigEndian(bytes[(at + 7)..]), BinaryPrimitives.ReadUInt16BigEndian(bytes[(at + 5)..]));
        return default;
    }
}
