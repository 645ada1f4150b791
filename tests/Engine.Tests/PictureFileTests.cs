using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

public sealed class PictureFileTests
{
    /// <summary>The head of a frame behind another part, as cameras write it, and the end of the file.</summary>
    private static byte[] Jpeg(int width, int height) =>
        [
            0xFF,
            0xD8,
            0xFF,
            0xE0,
            0,
            4,
            1,
            2,
            0xFF,
            0xC2,
            0,
            11,
            8,
            (byte)(height >> 8),
            (byte)height,
            (byte)(width >> 8),
            (byte)width,
            3,
            1,
            2,
            0xFF,
            0xD9,
        ];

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
    [InlineData(12)]
    [InlineData(21)]
    public void What_breaks_off_is_no_picture(int length) =>
        Assert.False(PictureCatalog.Add("broken", Jpeg(70, 30)[..length]));

    [Fact]
    public void A_huge_picture_is_never_unpacked() => Assert.False(PictureCatalog.Add("huge", Jpeg(60000, 60000)));
}
