using System.Numerics;
using Pelloria.Engine;
using SkiaSharp;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>
/// Pictures are SVG drawings, which are drawn beside the game in the size in which they are shown. These tests have a
/// content folder of their own.
/// </summary>
[Collection("content folder")]
public sealed class PictureTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria").FullName;
    private readonly string realContent = ContentFolder.Root;

    public PictureTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "art", "some"));
        File.WriteAllText(
            Path.Combine(folder, "art", "palette.json"),
            """{ "c": { "1": { "mid": "#ff0000", "box": "0 0 10 10" }, "2": { "mid": "#0000ff", "box": "10 0 10 10" } } }"""
        );
        ContentFolder.Root = folder;
    }

    public void Dispose()
    {
        ContentFolder.Root = realContent;
        Directory.Delete(folder, true);
    }

    /// <summary>A store without a graphics device and without a folder for what was drawn before.</summary>
    private static PictureStore NewStore() => new(new TexturePages(device: null!), new PictureCache(place: null));

    /// <summary>Writes a drawing into the content folder.</summary>
    private void Write(string name, string svg)
    {
        File.WriteAllText(Path.Combine(folder, "art", "some", name + ".svg"), svg);
        PictureCatalog.Forget();
    }

    private static Bitmap Render(string name, float scale)
    {
        var info = PictureCatalog.Find(name)!;
        using var reader = PictureRasterizer.Read(info.ReadSvg());
        return PictureRasterizer.Draw(info, reader, scale);
    }

    /// <summary>Red, green, blue and opacity, such as "FF0000FF".</summary>
    private static string PixelAt(Bitmap bitmap, int x, int y) =>
        Convert.ToHexString(bitmap.Pixels, (y * bitmap.Width + x) * 4, 4);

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
        Assert.Equal(["Box_1", "Box_2"], PictureCatalog.Names.Order());
        var info = PictureCatalog.Find("Box_1")!;
        Assert.Equal(new Vector2(40, 20), info.Size);
        Assert.Equal(new PictureSlice(5, 6, 7, 8), info.Slice);

        var red = Render("Box_1", 1.5f);
        Assert.Equal(60, red.Width);
        Assert.Equal(30, red.Height);
        Assert.Equal("FF0000FF", PixelAt(red, 15, 15));
        Assert.Equal("00000000", PixelAt(red, 45, 15));

        // A drawing of its own goes before the family's.
        Assert.Equal("00FF00FF", PixelAt(Render("Box_2", 1), 0, 0));
    }

    [Fact]
    public void Pictures_share_parts_and_show_a_piece_of_a_larger_drawing()
    {
        File.WriteAllText(
            Path.Combine(folder, "art", "some", "parts.xml"),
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
        Assert.DoesNotContain("unused", PictureCatalog.Find("Row_1")!.ReadSvg());
        Assert.Equal("00000000", PixelAt(Render("Row_1", 1), 5, 5));
        Assert.Equal("0000FFFF", PixelAt(Render("Row_2", 1), 5, 5));
    }

    [Fact]
    public void A_picture_shows_others_in_it_each_with_its_own_parts()
    {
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
        AssertWall("Wall|Nobody", left: nothing, right: blue);

        static void AssertWall(string name, string left, string right)
        {
            var wall = Render(name, scale: 2);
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
        var name = PictureCatalog.AddVersion("Photo", photo.Encode(format, 100).ToArray())!;
        Assert.Equal(new Vector2(30, 20), PictureCatalog.Find(name)!.Size);
        Assert.Equal("FFFFFFFF", PixelAt(Render(name, 1), 15, 10));
        Assert.Null(PictureCatalog.AddVersion("Photo", photo.Encode(format, 100).ToArray()[..9]));
        Assert.Null(PictureCatalog.AddVersion("Photo", []));
    }

    [Theory]
    [InlineData("<svg viewBox='0 0 10 10'><path d='M0 0")]
    [InlineData("")]
    public void A_damaged_picture_throws_and_keeps_a_size(string svg)
    {
        Write("Broken", svg);
        Assert.True(PictureCatalog.Find("Broken")!.Size.X > 0);
        Assert.ThrowsAny<Exception>(() => Render("Broken", 1));
    }

    [Fact]
    public void Pictures_that_cannot_be_shown_at_all_are_drawn_first_and_then_those_at_the_front()
    {
        var store = NewStore();
        var queue = new PictureQueue();
        // From the back to the front.
        Add("Sky", 1400, 900, isBlurred: true);
        Add("Strip", 200, 640, isBlurred: false);
        Add("Road", 640, 640, isBlurred: false);
        Add("Sign", 700, 500, isBlurred: true);
        Add("Loading", 900, 1300, isBlurred: false);
        Add("Bar", 900, 100, isBlurred: true);

        var order = new List<string>();
        while (queue.Take() is var (picture, _, _))
            order.Add(picture.Name);
        Assert.Equal(["Loading", "Road", "Strip", "Bar", "Sign", "Sky"], order);

        // A blurred one has a drawing, but too coarse a one. The others have none.
        void Add(string name, int width, int height, bool isBlurred)
        {
            var picture = Ask(store, name, width, height, frame: 1);
            picture.HasFirstForm = isBlurred;
            queue.Add(new PictureJob(picture, Step: 0));
        }
    }

    [Fact]
    public void A_land_that_the_map_has_passed_is_not_drawn_until_it_is_seen_again()
    {
        var pages = new TexturePages(device: null!);
        var store = new PictureStore(pages, new PictureCache(place: null));

        // For ten frames the map shows only the other picture.
        var passed = Ask(store, "Passed", 640, 640, frame: 0);
        for (pages.Frame = 1; pages.Frame <= 10; pages.Frame++)
        {
            store.BeginFrame(1, isCovered: false);
            Ask(store, "Seen", 640, 640, pages.Frame);
            Assert.Equal(2, store.Waiting);
        }

        store.BeginFrame(1, isCovered: false);
        Assert.Equal(1, store.Waiting);
        Assert.True(passed.IsNew);
        Ask(store, "Passed", 640, 640, pages.Frame);
        Assert.Equal(2, store.Waiting);
    }

    [Theory]
    [InlineData(1.9f, 8)]
    [InlineData(2.3f, 1)]
    public void A_finer_drawing_is_made_at_once_only_if_the_present_one_is_much_too_coarse(float scale, int frames)
    {
        // The picture is being drawn for a scale of 1.
        var store = NewStore();
        var picture = Ask(store, "Tip", 640, 640, 0);
        for (var frame = 1; frame <= frames; frame++)
        {
            Assert.Equal(1, store.Waiting);
            picture.GetRegion(scale, frame);
        }

        Assert.Equal(2, store.Waiting);
    }

    /// <summary>
    /// A bird that covers half a board is also shown as a small goal beside it. There its large drawing, made smaller,
    /// would be jagged.
    /// </summary>
    [Theory]
    [InlineData(0.1f, 2)]
    [InlineData(0.25f, 1)]
    public void A_picture_that_stays_tiny_gets_a_drawing_for_that_size(float scale, int drawings)
    {
        var store = NewStore();
        var picture = Ask(store, "Bird", 640, 640, 0, scale);
        for (var frame = 1; frame <= 8; frame++)
        {
            Assert.Equal(1, store.Waiting);
            picture.HasFirstForm = true;
            picture.GetRegion(scale, frame);
        }

        Assert.Equal(drawings, store.Waiting);
    }

    /// <summary>
    /// A frame wants to show a picture for the first time. It is too large to be drawn during the frame, so it has to
    /// wait.
    /// </summary>
    private Picture Ask(PictureStore store, string name, int width, int height, long frame, float scale = 1)
    {
        if (!PictureCatalog.Exists(name))
            Write(name, $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 {width} {height}'/>");
        var picture = store.Get(name);
        Assert.Null(picture.GetRegion(scale, frame));
        return picture;
    }

    [Fact]
    public void Kept_pictures_come_back_whole_or_not_at_all()
    {
        var cache = new PictureCache(folder);
        var bitmap = new Bitmap(30, 20, [.. Enumerable.Range(0, 30 * 20 * 4).Select(i => (byte)(i * 7))]);
        cache.Write("key", bitmap);
        Assert.Equal(bitmap.Pixels, cache.Read("key")!.Pixels);
        Assert.Null(cache.Read("other"));

        var file = Path.Combine(folder, "key");
        var good = File.ReadAllBytes(file);
        for (var at = 0; at < good.Length; at += 5)
        {
            var bad = (byte[])good.Clone();
            bad[at] ^= 0x55;
            Damage(bad);
            Damage(good[..at]);
        }

        // Some bits mean nothing: what comes back must be right, if anything does.
        void Damage(byte[] bytes)
        {
            File.WriteAllBytes(file, bytes);
            if (cache.Read("key") is { } read)
                Assert.Equal(bitmap.Pixels, read.Pixels);
        }
    }
}
