using System.IO.Compression;
using System.Text;

namespace Pelloria.Desktop;

/// <summary>
/// The file in which a finished drawing is kept: a mark, its width and height, and its packed pixels.
/// </summary>
internal static class PackedBitmap
{
    /// <summary>"PILP", with which each file begins.</summary>
    private const uint Mark = 0x504C4950;

    /// <summary>No drawing has a longer side: a file that says so is damaged.</summary>
    private const int MaxSide = 8192;

    /// <summary>Throws an <see cref="IOException"/> or <see cref="InvalidDataException"/> on damaged files.</summary>
    internal static Bitmap Read(byte[] file)
    {
        using var bytes = new MemoryStream(file);
        using var reader = new BinaryReader(bytes);
        if (reader.ReadUInt32() != Mark)
            throw new InvalidDataException("no picture");
        var (width, height) = (reader.ReadInt32(), reader.ReadInt32());
        if (width is <= 0 or > MaxSide || height is <= 0 or > MaxSide)
            throw new InvalidDataException("impossible size");

        var pixels = new byte[width * height * 4];
        // The packed form has a check sum that is tested at its end.
        using var unpacked = new ZLibStream(bytes, CompressionMode.Decompress);
        unpacked.ReadExactly(pixels);
        if (unpacked.ReadByte() >= 0)
            throw new InvalidDataException("too long");
        return new Bitmap(width, height, pixels);
    }

    internal static byte[] Write(Bitmap bitmap)
    {
        using var bytes = new MemoryStream();
        using (var writer = new BinaryWriter(bytes, Encoding.UTF8, leaveOpen: true))
        {
            writer.Write(Mark);
            writer.Write(bitmap.Width);
            writer.Write(bitmap.Height);
        }

        using (var packed = new ZLibStream(bytes, CompressionLevel.Fastest, leaveOpen: true))
            packed.Write(bitmap.Pixels);
        return bytes.ToArray();
    }
}
