using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests;

/// <summary>The gallery, in which developers look at templates.</summary>
public sealed class GalleryTests : StageTest
{
    /// <summary>A template or a folder, the title above it, and how many templates are shown.</summary>
    [Theory]
    [InlineData("samples", "samples  1/1", 10)]
    [InlineData("Prefabs/Samples/Sweet_3", "Prefabs/Samples/Sweet_3", 1)]
    [InlineData("nothing", "No template \"nothing\"", 0)]
    public void It_shows_a_template_or_a_folder(string path, string title, int count)
    {
        var gallery = Gallery.Open(path);
        Stage.Step();
        Assert.Equal(title, gallery.Object.Require("title").Require<TextView>().Text);
        Assert.Equal(count, gallery.Object.Require("area").Children.Count);
    }

    [Fact]
    public void Windows_have_their_words()
    {
        var gallery = Gallery.Open("Prefabs/UIScreeens/LegalScreen");
        Stage.Step();
        Assert.Contains(Words.Of("txt_privacyPolicy"), gallery.Object.GetAllInChildren<TextView>().Select(view => view.Text));
    }
}
