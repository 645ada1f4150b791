using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// Paint, save, play and back to the editor: as often as a designer likes, and nothing is lost or replaced unasked.
/// </summary>
public sealed class LoopTests : EditorTest
{
    private void Begin(string name)
    {
        GameEditor.LevelsFolder = Folder;
        GameEditor.IsMakingLevels = true;
        EditedLevel.Rename(name);
        Stage.View.Resize(960, 640);
        GameStart.OpenScene("GameEditor");
        Stage.Run(0.1f);
    }

    private void Until(Func<bool> holds)
    {
        for (var end = Stage.RealTime + 30; !holds();)
        {
            if (Stage.RealTime > end)
                throw new TimeoutException(
                    $"{string.Join(", ", ScreenStack.Instance.OpenScreens.Select(w => w == null ? "gone" : w.Name))}; {FirstRow()}; {string.Join(", ", Stage.Waiting)}"
                );
            Stage.Step();
        }
    }

    private string FirstRow(string name = "12") =>
        XDocument.Load(FileOf(name)).Root!.Element("Block")!.Elements().First().Value;

    [Theory]
    [InlineData("12")]
    [InlineData("draft")]
    public void Painting_and_playing_take_turns(string name)
    {
        Begin(name);
        foreach (var (round, code) in new[] { 43, 2, 0 }.Index())
        {
            Pick($"{code}");
            Tap(Cell(0, round));
            // The first time it isn't saved yet, later it has changed: both are asked.
            Press("Play");
            Press("Save");
            Until(() => InputController.IsInputEnabled && Board.Instance != null && LevelScreen.Instance!.HasOpened);
            Assert.Equal(code, Board.Instance!.Grid[0, round].Code);
            var moves = LevelScreen.Instance!.MovesLeft;
            var player = new SimplePlayer(Stage, new Random(1));
            Until(() =>
            {
                player.Act();
                return LevelScreen.Instance.MovesLeft < moves;
            });
            // "Edit" takes no tap while sweets fall.
            Until(() => InputController.IsInputEnabled);
            Assert.NotNull(Stage.Find("CreatorUI"));
            var selector = Stage.Find("Creator")!;
            if (round == 0)
                Tap(
                    new(
                        selector.GetAllBelow<Pressable>()[0].Object.Position.X + 0.05f,
                        selector.GetAllBelow<Pressable>()[0].Object.Position.Y - 0.05f
                    )
                );
            Press(selector, "Edit");
        }

        Assert.Equal("43,2,0,46,46,46,46,46,46", FirstRow(name));
        Assert.Equal(5, LifeController.Instance!.LivesCount);
    }

    [Theory]
    [InlineData("Pre", "12")]
    [InlineData("Next", "12")]
    [InlineData("Load", "12")]
    [InlineData("Load", "13")]
    [InlineData("Reset", "12")]
    [InlineData("Reset", "13")]
    [InlineData("Play", "12")]
    public void Changes_are_lost_only_if_the_designer_says_so(string button, string typed)
    {
        Open("12").SaveLevel();
        Paint("2");
        // Whatever is typed meanwhile: the changes belong to the level that was opened.
        EditedLevel.Rename(typed);
        Press(button);
        Press("Cancel");
        Assert.Equal("2", Painted);
        Press(button);
        Press("Save");
        Assert.StartsWith("2,", FirstRow());
        Assert.False(File.Exists(FileOf("13")));
        // The level that was typed is still the wanted one.
        Assert.Equal(
            button switch
            {
                "Pre" => "11",
                "Next" => "13",
                _ => typed,
            },
            EditedLevel.Name
        );
        // Now there is nothing to ask.
        if (button != "Play")
            Assert.DoesNotContain("Cancel", Texts(Editor.Object));
    }

    [Theory]
    // What a save leaves out would be gone.
    [InlineData("Next", "the table ByMove")]
    [InlineData("Play", "the table ByMove")]
    [InlineData("Next", "posArea at 7,8 sticks out")]
    [InlineData("Next", "posArea at 7,8 is incomplete")]
    [InlineData("Next", "the goal Boss")]
    // Here nothing is left out.
    [InlineData("Next", "Nothing hurts the boss")]
    public void Nobody_goes_on_from_a_level_that_was_not_saved_whole(string button, string told)
    {
        var editor = Open("12");
        editor.SaveLevel();
        if (told.EndsWith("ByMove", StringComparison.Ordinal))
        {
            editor.HasColourStages = true;
            editor.StageCount = "1";
            editor.ColourStages[0].Percentages[0] = "100";
        }
        else if (told.StartsWith("posArea", StringComparison.Ordinal))
        {
            editor.PositiveAreas[0].Row = "7";
            editor.PositiveAreas[0].Column = "8";
            editor.PositiveAreas[0].Width = "2";
            editor.PositiveAreas[0].Height = told.EndsWith("out", StringComparison.Ordinal) ? "2" : "";
        }
        else if (told.EndsWith("Boss", StringComparison.Ordinal))
        {
            editor.HasFirstBoss = true;
            editor.FirstBossHealth = "20";
        }
        else
            editor.HasSecondBoss = true;
        Press(button);
        Press("Save");
        Assert.Contains(Texts(editor.Object), text => text.Contains(told));
        Press("Ok");
        if (told.StartsWith("Nothing", StringComparison.Ordinal))
        {
            Assert.Equal("13", EditedLevel.Name);
            return;
        }

        Assert.Equal("12", EditedLevel.Name);
        Assert.Equal(editor, Editor);
        Press(button);
        Press("Discard");
        Assert.True(EditedLevel.Name == "13" || Editor == null);
    }

    [Fact]
    public void A_level_begun_anew_belongs_to_the_typed_name()
    {
        Open("12").SaveLevel();
        EditedLevel.Rename("13");
        Press("Reset");
        Paint("2");
        Press("Load");
        Press("Save");
        Assert.Equal("46,46", FirstRow()[..5]);
        Assert.Equal("2,46", FirstRow("13")[..4]);
    }

    /// <summary>Their window holds them until it is closed, also by way of the whole program.</summary>
    [Fact]
    public void Values_of_ice_bags_outlive_the_window()
    {
        Open("12");
        Place(LevelId.IceBags, 0, 0);
        Editor.IceBagExitColumns = "0";
        Editor.SaveLevel();
        Press("Ice bags");
        Assert.True(GameEditor.MayClose());
        TypeAt(30, 282, "\b2");
        TypeAt(70, 282, "5");
        TypeAt(117, 282, "7");
        Assert.False(GameEditor.MayClose());
        Stage.Step();
        Press("Cancel");
        TypeAt(117, 282, "\b8");
        Assert.False(GameEditor.MayClose());
        Stage.Step();
        Press("Save");
        Assert.Equal("5@8", XDocument.Load(FileOf("12")).Root!.Element("ColorDiamond")!.Value);
    }

    /// <summary>A level may give one value for many bags: the others go by it.</summary>
    [Fact]
    public void Who_looks_into_the_ice_bags_changes_only_the_rows_he_types_in()
    {
        Open("12");
        Editor.HasThingsFromTop =
            Editor.ThingsFromTop[FromTopId.IceBags].IsOn =
            Editor.ThingsFromTop[FromTopId.IceBags + 5].IsOn =
                true;
        Editor.ThingsFromTop[FromTopId.IceBags].Count = "1";
        Editor.ThingsFromTop[FromTopId.IceBags].Counter = "4";
        Editor.ThingsFromTop[FromTopId.IceBags + 5].Count = "99";
        Editor.ThingsFromTop[FromTopId.IceBags + 5].Counter = "3";
        Editor.SaveLevel();
        Stage.Step();
        Press("Ok");
        Press("Ice bags");
        Assert.True(GameEditor.MayClose());
        TypeAt(70, 35, "\b7");
        Press("Menu");
        Editor.SaveLevel();
        Assert.Equal("7,3", XDocument.Load(FileOf("12")).Root!.Element("FromTop")!.Element("Counter")!.Value);
        Stage.Step();
        Press("Ok");
        Press("Ice bags");
        TypeAt(70, 160, "\b5");
        Press("Menu");
        Editor.SaveLevel();
        Assert.Equal("7,5", XDocument.Load(FileOf("12")).Root!.Element("FromTop")!.Element("Counter")!.Value);
    }

    [Fact]
    public void Discarded_changes_are_gone()
    {
        Open("12").SaveLevel();
        Paint("2");
        Press("Load");
        Press("Discard");
        Assert.Equal("46", Painted);
    }

    [Fact]
    public void Level_of_the_game_is_opened_by_its_typed_name_and_saved_beside_it()
    {
        File.WriteAllText(FileOf("5"), "mine");
        Open("1");
        Press("Level path");
        Press("Resource");
        Press("Menu");
        EditedLevel.Rename("5");
        Press("Load");
        Assert.Equal(
            XDocument.Load(ContentFolder.At("levels/Level-5.xml")).Root!.Element("Star")!.Value,
            $"{Editor.Star1Score},{Editor.Star2Score},{Editor.Star3Score}"
        );
        Press("Save");
        Press("Cancel");
        Assert.Equal("mine", File.ReadAllText(FileOf("5")));
        Press("Save");
        Press("Save");
        Paint("2");
        // From now on it is the designer's own.
        AskToSave();
        Press("Load");
        Assert.True(GameEditor.ReadsOwnFolder);
        Assert.Equal("2", Painted);
    }

    [Fact]
    public void Unknown_level_leaves_the_open_one()
    {
        Open("12").SaveLevel();
        Paint("2");
        GameEditor.ReadsOwnFolder = false;
        GameEditor.SourceName = "Res";
        EditedLevel.Rename("99999");
        Press("Load");
        Press("Discard");
        Press("Ok");
        Assert.Equal("12", EditedLevel.Name);
        Assert.Equal("2", Painted);
    }

    [Fact]
    public void Save_never_replaces_a_level_that_nobody_has_seen()
    {
        Open("12").SaveLevel();
        File.WriteAllText(FileOf("7"), "another");
        EditedLevel.Rename("7");
        AskToSave();
        Press("Cancel");
        Press("Play");
        Press("Cancel");
        Assert.Equal("another", File.ReadAllText(FileOf("7")));
        // Somebody else has saved the same level meanwhile.
        EditedLevel.Rename("12");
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
        Open("12").SaveLevel();
        File.WriteAllText(FileOf("12"), "<!-- Two rooms and a chimney. -->\n" + File.ReadAllText(FileOf("12")));
        Press("Load");
        Editor.SaveLevel();
        Assert.StartsWith("<!-- Two rooms and a chimney. -->", File.ReadAllText(FileOf("12")));
    }

    public static TheoryData<string> Samples =>
        [
            .. Directory
                .GetFiles(SampleLevelTests.Folder, "*.xml")
                .Select(path => Path.GetFileName(path))
                .Order(StringComparer.Ordinal),
        ];

    [Theory]
    [MemberData(nameof(Samples))]
    public void Looking_around_changes_nothing(string file)
    {
        File.Copy(Path.Combine(SampleLevelTests.Folder, file), FileOf("12"));
        Open("12");
        foreach (var screen in Enum.GetValues<EditorScreen>())
        {
            Editor.Open(screen);
            Stage.Run(0.35f);
            for (var presses = 0; presses < 5 && Editor.Screen != EditorScreen.Panel; presses++)
                Press(Texts(Editor.Object).Contains("Menu") ? "Menu" : "Back");
            Assert.True(GameEditor.MayClose(), $"{screen} has changed something");
        }
    }

    /// <summary>For a moment after a save the button says so.</summary>
    private void AskToSave() => Press(Texts(Editor.Object).Contains("Saved") ? "Saved" : "Save");

    /// <summary>Into the field at a place of the editor's screen.</summary>
    private void TypeAt(float x, float y, string text)
    {
        Tap(Stage.View.ToWorld(new(x * 2, 640 - y * 2)));
        foreach (var letter in text)
            Stage.Service<InputService>().Type(letter);
        Stage.Run(0.1f);
    }

    private string Painted => GroundOf(0, 0).Tag;

    private void Paint(string code)
    {
        Pick(code);
        Tap(Cell(0, 0));
    }
}
