/*
 * Follows the name of a level to the path it gives, the refusal of an impossible one, and the
 * level, form and version that "Play" takes from it. Open points the level files at the test's own
 * folder before a name is resolved; the sorting into subfolders needs only the file name.
 */
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>The name of a level says in which file and folder it lies.</summary>
public sealed class EditorNameTests : EditorTest
{
    [Theory]
    [InlineData("../1", false)]
    [InlineData("a/blues", false)]
    [InlineData("12_SP", true)]
    public void Names_never_lead_out_of_the_folder(string name, bool isGood)
    {
        Open("1");
        Assert.Equal(isGood, LevelFiles.PathOf(name) is not null);
    }

    [Fact]
    public void A_level_with_an_impossible_name_is_neither_saved_nor_changed()
    {
        var level = Open("1").Level;
        // A save fills in an empty limit, so one that is still empty shows that the refusal came
        // before the level was touched.
        level.MovesOrTime = "";
        EditedLevel.SetNameOnly("a/blues");
        Editor.Saver.Save();
        Assert.Equal("", level.MovesOrTime);
        Stage.Step();
        Press("Ok");
        Assert.Empty(Directory.GetFiles(Folder));
    }

    /// <summary>The first is a file for events: level 7 in its second version.</summary>
    [Theory]
    [InlineData("7_10-p2-s5-alt", "7", "events", 2)]
    [InlineData("12_SP", "12_SP", "", 0)]
    public void Play_means_the_file_that_was_saved(string name, string level, string form, int version)
    {
        Open(name);
        Editor.Saver.Save();
        Press("Play");
        Assert.Equal(level, EditedLevel.Name);
        Assert.Equal(form, EditedLevel.Form);
        Assert.Equal(version, EditedLevel.Event.Version);
    }

    /// <summary>
    /// Level 20 is the last of the first twenty, so it stays in folder 1; 45 lies in the third, 41
    /// to 60.
    /// </summary>
    [Theory]
    [InlineData("Level-45_SPL.xml", "3/Level-45_SPL.xml")]
    [InlineData("Level-20.xml", "1/Level-20.xml")]
    [InlineData("Level-20_SP.xml", null)]
    [InlineData("readme.xml", null)]
    public void Levels_are_sorted_by_twenty(string file, string? place) =>
        Assert.Equal(place, LevelFolders.PathOf(file));
}
