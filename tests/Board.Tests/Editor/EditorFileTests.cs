using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// From which file a level is read, into which one it is saved, and what is never overwritten unasked.
/// </summary>
public sealed class EditorFileTests : PaintedLevelTest
{
    [Fact]
    public void A_level_begun_anew_belongs_to_the_typed_name()
    {
        Open("12").Saver.Save();
        EditedLevel.SetNameOnly("13");
        Press("Reset");
        Paint();

        // "Load" would lose the painting, so the editor offers to save it.
        Press("Load");
        Press("Save");
        Assert.StartsWith($"{CellCode.Plain},{CellCode.Plain},", FirstRow(), StringComparison.Ordinal);
        Assert.StartsWith($"{Painting},{CellCode.Plain},", FirstRow("13"), StringComparison.Ordinal);
    }

    [Fact]
    public void Level_of_the_game_is_opened_by_its_typed_name_and_saved_beside_it()
    {
        File.WriteAllText(FileOf("5"), "mine");
        Open("1");

        // From now on levels of the game are opened.
        Press("Level path");
        Press("Resource");
        Press("Menu");
        EditedLevel.SetNameOnly("5");
        Press("Load");
        Assert.Equal(
            XDocument.Load(ContentFolder.At("levels/Level-5.xml")).Root!.Element("Star")!.Value,
            $"{Editor.Level.Star1Score},{Editor.Level.Star2Score},{Editor.Level.Star3Score}"
        );

        // The designer's folder has a level of this name, so the first "Save" asks.
        Press("Save");
        Press("Cancel");
        Assert.Equal("mine", File.ReadAllText(FileOf("5")));
        Press("Save");
        Press("Save");

        // Once saved, it is the designer's own, and is also read from there.
        Paint();
        AskToSave();
        Press("Load");
        Assert.Equal(EditorSource.LocalFolder, EditorSource.Chosen);
        Assert.True(IsPainted);
    }

    [Fact]
    public void Unknown_level_leaves_the_open_one()
    {
        Open("12").Saver.Save();
        Paint();
        EditorSource.Chosen = EditorSource.GameLevels;
        EditedLevel.SetNameOnly("99999");
        Press("Load");
        Press("Discard");
        Press("Ok");
        Assert.Equal("12", EditedLevel.Name);
        Assert.True(IsPainted);
    }

    [Fact]
    public void Save_never_replaces_a_level_that_nobody_has_seen()
    {
        Open("12").Saver.Save();
        File.WriteAllText(FileOf("7"), "another");
        EditedLevel.SetNameOnly("7");
        AskToSave();
        Press("Cancel");
        Press("Play");
        Press("Cancel");
        Assert.Equal("another", File.ReadAllText(FileOf("7")));

        // Somebody else has saved the same level meanwhile.
        EditedLevel.SetNameOnly("12");
        File.WriteAllText(FileOf("12"), "newer");
        AskToSave();
        Press("Cancel");
        Assert.Equal("newer", File.ReadAllText(FileOf("12")));
    }

    /// <summary>
    /// They lie beside the folder of whoever saved them: first that was the player's, now it is the makers' own.
    /// </summary>
    [Fact]
    public void Levels_saved_without_a_named_folder_are_found_by_makers_and_players() =>
        Assert.Equal(Path.GetDirectoryName(PlayerFolder.Default), Path.GetDirectoryName(PlayerFolder.Editor));

    [Fact]
    public void Notes_of_a_file_stay()
    {
        Open("12").Saver.Save();
        File.WriteAllText(FileOf("12"), "<!-- Two rooms and a chimney. -->\n" + File.ReadAllText(FileOf("12")));
        Press("Load");
        Editor.Saver.Save();
        Assert.StartsWith("<!-- Two rooms and a chimney. -->", File.ReadAllText(FileOf("12")));
    }

    [Fact]
    public void Next_level_has_the_same_form()
    {
        Open("12_SP");
        Press("Next");
        Assert.Equal("13_SP", EditedLevel.Name);
    }

    /// <summary>An element, what it holds, and how often it stands in the file.</summary>
    public static TheoryData<string, string, int> TooLong => new()
    {
        { "coneBlockX", string.Join(',', Enumerable.Range(0, EditorLevel.MaxCones + 1)), 1 },
        { "BeeCount", "5_3_2", EditorLevel.MaxHoneyBees + 1 },
    };

    /// <summary>The editor has room for so many cones and bees. A save would lose the rest.</summary>
    [Theory]
    [MemberData(nameof(TooLong))]
    public void Level_with_more_than_the_editor_can_keep_is_not_replaced(string element, string value, int count)
    {
        Open("12").Saver.Save();
        var level = XDocument.Load(FileOf("12"));
        var elements = Enumerable.Range(0, count).Select(_ => new XElement(element, value));
        level.Root!.Add(element == "BeeCount" ? new XElement("HoneyBee", elements) : elements);
        level.Save(FileOf("12"));
        var content = File.ReadAllText(FileOf("12"));

        Press("Load");
        Assert.Contains(Texts(Editor.Object), text => text.Contains(element));
        Press("Ok");
        Editor.Saver.Save();
        Assert.Equal(content, File.ReadAllText(FileOf("12")));
    }

    /// <summary>For a moment after a save the button says so.</summary>
    private void AskToSave() => Press(Texts(Editor.Object).Contains("Saved") ? "Saved" : "Save");
}
