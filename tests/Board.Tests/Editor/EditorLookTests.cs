/*
 * Compares the ids of both palettes with their pictures and names directly, without opening the
 * editor. Two tests run through the whole palettes, one for ids that look the same and one for
 * pictures missing from the catalogue; the other two check the words at chosen ids.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>The pictures and words by which designers tell apart what they can paint.</summary>
public sealed class EditorLookTests
{
    [Fact]
    public void Cells_and_things_can_be_told_apart()
    {
        Assert.Empty(Alike(PaletteIds.Cells, CellPictures.InEditor));
        Assert.Empty(Alike(PaletteIds.Things, ThingPictures.InEditor));

        // Joins the pictures of an id into one key, so ids clash only with the same pictures in
        // the same order. A clash comes back as its ids and the shared key, for the failed assert
        // to show.
        static IEnumerable<string> Alike(IEnumerable<int> ids, Func<int, EditorPicture[]> look) =>
            ids.GroupBy(id => string.Join(' ', look(id)))
                .Where(group => group.Count() > 1)
                .Select(group => string.Join(", ", group) + ": " + group.Key);
    }

    [Theory]
    [InlineData(CellCode.FirstStone, "Stone, 4 hits, 2 jelly")]
    [InlineData(CellCode.TwoVacantStones - 1, "Vacant stone, 2 hits, 1 jelly")]
    [InlineData(CellCode.FirstHighLayerStack + 1, "Layers: 5")]
    [InlineData(CellCode.VacantPlain, "Vacant plain")]
    public void Words_say_what_a_cell_is(int code, string words) => Assert.Equal(words, CellNames.Of(code));

    /// <summary>
    /// An id shared by two ranges must be named as a gift box, while WantedColours + 1 already
    /// counts as a wanted colour.
    /// </summary>
    [Theory]
    [InlineData(LevelId.Sweets + 1, "Candies, Orange")]
    [InlineData(LevelId.CookieJars, "Fruit baskets, Blue")]
    [InlineData(LevelId.ColouredSpecials + 15, "Stripe side, Red")]
    [InlineData(LevelId.ChameleonOfColour3 + 2, "Object A3, Green")]
    [InlineData(LevelId.PretzelJar, "Pretzel jar")]
    [InlineData(LevelId.GiftBoxes + 1, "Gift boxes, Orange")]
    [InlineData(LevelId.GiftBoxes + 6, "Gift boxes, Pink")] // also the first of the wanted colours
    [InlineData(LevelId.WantedColours + 1, "Wanted colours, Orange")]
    public void Words_say_what_a_thing_is(int id, string words) => Assert.Equal(words, ThingNames.Of(id));

    [Fact]
    public void All_ids_have_pictures()
    {
        var ofThings = PaletteIds.Things.SelectMany(ThingPictures.InEditor);
        var ofCells = PaletteIds.Cells.SelectMany(CellPictures.InEditor);
        // The name is also the message, so a failure says which picture is missing.
        Assert.All(ofThings.Concat(ofCells), picture => Assert.True(PictureCatalog.Exists(picture.Name), picture.Name));
    }
}
