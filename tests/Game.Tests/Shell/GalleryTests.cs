using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

public sealed class GalleryTests : StageTest
{
    [Theory]
    [InlineData("samples", "samples  1/1", 10)]
    [InlineData("Prefabs/Samples/Sweet_3", "Prefabs/Samples/Sweet_3", 1)]
    [InlineData("nothing", "No template \"nothing\"", 0)]
    public void It_shows_a_template_or_a_folder(string path, string title, int count)
    {
        var gallery = Gallery.Open(path);
        Stage.Step();
        Assert.Equal(
            (title, count),
            (gallery.Object.Require("title").Require<TextView>().Text, gallery.Object.Require("area").Children.Count)
        );
    }

    [Fact]
    public void Windows_have_their_words()
    {
        var gallery = Gallery.Open("Prefabs/UIScreeens/LegalScreen");
        Stage.Step();
        Assert.Contains("Privacy policy", gallery.Object.GetAllBelow<TextView>().Select(view => view.Text));
    }
}
