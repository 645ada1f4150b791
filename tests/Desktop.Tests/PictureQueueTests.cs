using Pelloria.Engine;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>
/// In which order pictures are drawn, and which are drawn anew because they are too coarse or too fine.
/// </summary>
[Collection("content folder")]
public sealed class PictureQueueTests : PictureTest
{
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
            picture.HasCoarseForm = isBlurred;
            queue.Add(new PictureJob(picture, Step: 0));
        }
    }

    [Fact]
    public void A_land_that_the_map_has_passed_is_not_drawn_until_it_is_seen_again()
    {
        var pages = new TexturePages(device: null!);
        var store = new PictureStore(pages, new PictureCache(wantedFolder: null));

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

    /// <summary>At more than twice its size, a drawing is too coarse to wait. Otherwise the size has to last.</summary>
    /// <param name="scale">How much larger than its drawing the picture is shown.</param>
    /// <param name="frames">Frames in this size until another drawing is asked for.</param>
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
            picture.HasCoarseForm = true;
            picture.GetRegion(scale, frame);
        }

        Assert.Equal(drawings, store.Waiting);
    }

    /// <summary>A store without a graphics device and without a folder for what was drawn before.</summary>
    private static PictureStore NewStore() =>
        new(new TexturePages(device: null!), new PictureCache(wantedFolder: null));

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
}
