using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>Pictures from files that a player or maker brings. Their size is read before they are unpacked.</summary>
public sealed class PictureFileTests
{
    /// <summary>A JPEG file of this size, without the picture itself.</summary>
    private static byte[] Jpeg(int width, int height)
    {
        byte[] begin = [0xFF, 0xD8],
            otherPart = [0xFF, 0xE0, 0, 4, 1, 2],
            frame = [0xFF, 0xC2, 0, 11, 8],
            size = [(byte)(height >> 8), (byte)height, (byte)(width >> 8), (byte)width],
            restOfFrame = [3, 1, 2],
            end = [0xFF, 0xD9];
        return [.. begin, .. otherPart, .. frame, .. size, .. restOfFrame, .. end];
    }

    [Fact]
    public void A_picture_file_is_shown_in_its_size_and_a_name_keeps_its_picture()
    {
        Assert.True(PictureCatalog.Add("from a file", Jpeg(700, 300)));
        PictureCatalog.Add("from a file", Jpeg(10, 10));
        Assert.Equal(new Vector2(700, 300), PictureCatalog.Find("from a file")!.Size);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    // Just before the size, and before the last byte.
    [InlineData(12)]
    [InlineData(21)]
    public void A_file_that_breaks_off_is_no_picture(int length) =>
        Assert.False(PictureCatalog.Add("broken", Jpeg(70, 30)[..length]));

    [Fact]
    public void A_huge_picture_is_never_unpacked() => Assert.False(PictureCatalog.Add("huge", Jpeg(60000, 60000)));
}
