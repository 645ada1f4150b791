/*
 * Checks the way from a file in the content folder to pixels: PictureCatalog finds a picture by
 * name and tells its size, ReadSvg puts its text together, and PictureRasterizer draws that at a
 * scale. Each test writes its drawings first and then reads single pixels of the result. The
 * content folder is shared static state, so the collection keeps these tests from running beside
 * others that change it.
 */
using System.Numerics;
using Pelloria.Engine;
using SkiaSharp;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>
/// Pictures are SVG drawings, which are drawn beside the game in the size in which they are shown.
/// </summary>
[Collection("content folder")]
public sealed class PictureTests : PictureTest
{
    [Fact]
    public void A_family_is_drawn_in_its_colours_at_the_size_that_is_asked_for()
    {
        // {c} stands for the colours of the palette: 1 is red, 2 blue. The left half of the box is painted.
        Write(
            "Box_{c}",
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" data-slice="5,6,7,8"><path d="M0 0 H20 V20 H0Z" fill="{c.mid}"/></svg>"""
        );
        Write(
            "Box_2",
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20"><path d="M0 0 H20 V20 H0Z" fill="#00ff00"/></svg>"""
        );
        // The family gives one name for each colour of the palette, and the file for Box_2 adds no
        // second entry.
        Assert.Equal(["Box_1", "Box_2"], PictureCatalog.Names.Order());
        var info = PictureCatalog.Find("Box_1")!;
        Assert.Equal(new Vector2(40, 20), info.Size);
        Assert.Equal(new PictureSlice(5, 6, 7, 8), info.Slice);

        var red = Render("Box_1", 1.5f);
        Assert.Equal(60, red.Width);
        Assert.Equal(30, red.Height);
        // At scale 1.5 this pixel lies at 10,10 of the drawing, in the painted half. The next lies
        // at 30,10, where nothing is painted and the opacity stays 0.
        Assert.Equal("FF0000FF", PixelAt(red, 15, 15));
        Assert.Equal("00000000", PixelAt(red, 45, 15));

        // A drawing of its own goes before the family's.
        Assert.Equal("00FF00FF", PixelAt(Render("Box_2", 1), 0, 0));
    }

    [Fact]
    public void Pictures_share_parts_and_show_a_piece_of_a_larger_drawing()
    {
        // Written directly because Write makes only .svg files. Write comes afterwards and clears
        // the catalogue's cache.
        File.WriteAllText(
            Path.Combine(Folder, "art", "some", "parts.xml"),
            """
            <svg xmlns="http://www.w3.org/2000/svg">
            <linearGradient id="blue"><stop offset="0" stop-color="#0000ff"/></linearGradient>
            <path id="square" d="M0 0H10V10H0Z" fill="url(#blue)"/>
            <path id="unused" d="M0 0"/>
            </svg>
            """
        );
        Write(
            "Row_{c}",
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="{c.box}" data-parts="parts.xml"><use href="#square" x="10"/></svg>"""
        );
        // Only parts that are needed get into the text. The gradient is needed too, though only
        // the fill of the square refers to it.
        Assert.DoesNotContain("unused", PictureCatalog.Find("Row_1")!.ReadSvg());
        // The square lies in the part that belongs to colour 2.
        Assert.Equal("00000000", PixelAt(Render("Row_1", 1), 5, 5));
        // The square is moved to 10..20. The box of colour 2 begins at 10, so pixel 5 shows the
        // drawing at 15, inside the square.
        Assert.Equal("0000FFFF", PixelAt(Render("Row_2", 1), 5, 5));
    }

    [Fact]
    public void A_picture_shows_others_in_it_each_with_its_own_parts()
    {
        // Both drawings use the id "all" for different paths, so mixing up their parts would give
        // a wrong colour. Their boxes begin at 10,10, so their origin has to be taken into account
        // as well.
        foreach (var (name, colour) in new[] { ("Red", "#ff0000"), ("Blue", "#0000ff") })
            Write(
                name,
                $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="10 10 20 20"><defs><path id="all" d="M10 10H30V30H10Z" fill="{colour}"/></defs><use href="#all"/></svg>"""
            );
        Write(
            "Wall",
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 30 10"><picture name="Red" x="0" y="0" width="10"/><picture name="Blue" x="20" y="0" width="10"/></svg>"""
        );
        const string red = "FF0000FF",
            blue = "0000FFFF",
            nothing = "00000000";
        AssertWall("Wall", left: red, right: blue);
        // Other pictures can be named in place of those that the drawing has.
        AssertWall("Wall|Blue|Red", left: blue, right: red);
        // Names after the bar replace the inner pictures in order. An unknown one leaves its place
        // empty, and Blue stays because no second name is given.
        AssertWall("Wall|Nobody", left: nothing, right: blue);

        static void AssertWall(string name, string left, string right)
        {
            var wall = Render(name, scale: 2);
            // At scale 2 the wall is 60 by 20: the pictures cover 0..20 and 40..60 with a gap
            // between, and each sample lies in the middle of its third.
            Assert.Equal(left, PixelAt(wall, 10, 10));
            Assert.Equal(nothing, PixelAt(wall, 30, 10));
            Assert.Equal(right, PixelAt(wall, 50, 10));
        }
    }

    [Theory]
    [InlineData(SKEncodedImageFormat.Png)]
    [InlineData(SKEncodedImageFormat.Jpeg)]
    public void A_photo_is_shown_like_a_drawing(SKEncodedImageFormat format)
    {
        using var photo = new SKBitmap(30, 20);
        photo.Erase(SKColors.White);
        // The picture is looked up by the name that AddVersion returns, not by the one passed in.
        var name = PictureCatalog.AddVersion("Photo", photo.Encode(format, 100).ToArray())!;
        Assert.Equal(new Vector2(30, 20), PictureCatalog.Find(name)!.Size);
        Assert.Equal("FFFFFFFF", PixelAt(Render(name, 1), 15, 10));
        // Nine bytes are too few for an image of either format. Such data is refused with null,
        // not with an exception.
        Assert.Null(PictureCatalog.AddVersion("Photo", photo.Encode(format, 100).ToArray()[..9]));
        Assert.Null(PictureCatalog.AddVersion("Photo", []));
    }

    [Theory]
    [InlineData("<svg viewBox='0 0 10 10'><path d='M0 0")]
    [InlineData("")]
    public void A_damaged_picture_throws_and_keeps_a_size(string svg)
    {
        Write("Broken", svg);
        // Looking up a damaged drawing must not throw, and still gives a usable width. The error
        // comes only when it is read or drawn.
        Assert.True(PictureCatalog.Find("Broken")!.Size.X > 0);
        Assert.ThrowsAny<Exception>(() => Render("Broken", 1));
    }

    private static Bitmap Render(string name, float scale)
    {
        var info = PictureCatalog.Find(name)!;
        // The reader has to stay open until Draw has returned; the bitmap is used after the reader
        // is disposed.
        using var reader = PictureRasterizer.Read(info.ReadSvg());
        return PictureRasterizer.Draw(info, reader, scale);
    }

    /// <summary>Red, green, blue and opacity, such as "FF0000FF".</summary>
    private static string PixelAt(Bitmap bitmap, int x, int y) =>
        Convert.ToHexString(bitmap.Pixels, (y * bitmap.Width + x) * 4, 4);
}
