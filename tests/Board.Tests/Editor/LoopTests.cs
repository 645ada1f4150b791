using System.Numerics;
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
    /// <summary>A code that no new level has: whoever paints it can see it again.</summary>
    private const int Painting = CellCode.ChocolateFactory;

    /// <summary>Starts the whole game with the editor. <see cref="EditorTest.Open"/> opens only the editor.</summary>
    private void Begin(string name)
    {
        LevelFiles.Folder = Folder;
        GameEditor.IsMakingLevels = true;
        EditedLevel.SetNameOnly(name);
        Stage.View.Resize(960, 640);
        GameStart.OpenScene("GameEditor");
        Stage.Run(0.1f);
    }

    private void Until(Func<bool> holds)
    {
        var end = Stage.RealTime + 30;
        while (!holds())
        {
            if (Stage.RealTime > end)
            {
                var screens = ScreenStack.Instance.OpenScreens.Select(screen => screen == null ? "gone" : screen.Name);
                throw new TimeoutException($"{string.Join(", ", screens)}; {string.Join(", ", Stage.Waiting)}");
            }

            Stage.Step();
        }
    }

    /// <summary>The codes of the first row of cells, as a level's file has them.</summary>
    private string FirstRow(string name = "12") =>
        XDocument.Load(FileOf(name)).Root!.Element("Block")!.Elements().First().Value;

    [Theory]
    [InlineData("12")]
    [InlineData("draft")]
    public void Painting_and_playing_take_turns(string name)
    {
        Begin(name);
        foreach (var (round, code) in new[] { CellCode.Jelly, Painting, CellCode.Hole }.Index())
        {
            Pick(code);
            Tap(Cell(0, round));
            // The first time the level isn't saved yet, later it has changed: both are asked.
            Press("Play");
            Press("Save");
            Until(() => InputController.IsInputEnabled && Board.Instance != null && LevelScreen.Instance!.HasOpened);
            Assert.Equal(code, Board.Instance!.Grid[0, round].Code);

            // The designer makes one move.
            var moves = LevelScreen.Instance!.MovesLeft;
            var player = new SimplePlayer(Stage, new Random(1));
            Until(() =>
            {
                player.Act();
                return LevelScreen.Instance.MovesLeft < moves;
            });
            // "Edit" takes no tap while sweets fall.
            Until(() => InputController.IsInputEnabled);

            // And goes back to the editor. The selector's first control opens it; later it is open.
            Assert.NotNull(Stage.Find("CreatorUI"));
            var selector = Stage.Find("Creator")!;
            if (round == 0)
            {
                var opener = selector.GetAllBelow<Pressable>()[0].Object.Position;
                Tap(new Vector2(opener.X + 0.05f, opener.Y - 0.05f));
            }

            Press(selector, "Edit");
        }

        Assert.Equal("43,2,0,46,46,46,46,46,46", FirstRow(name));
        Assert.Equal(5, LifeController.Instance!.LivesCount);
    }

    /// <param name="typed">The name in the editor's field by then.</param>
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
        Open("12").Saving.Save();
        Paint();
        EditedLevel.SetNameOnly(typed);
        Press(button);
        Press("Cancel");
        Assert.True(IsPainted);

        // Whatever was typed meanwhile: the changes belong to the level that was opened.
        Press(button);
        Press("Save");
        Assert.StartsWith("2,", FirstRow());
        Assert.False(File.Exists(FileOf("13")));

        // The level that was typed is still the wanted one.
        var wanted = button switch
        {
            "Pre" => "11",
            "Next" => "13",
            _ => typed,
        };
        Assert.Equal(wanted, EditedLevel.Name);

        // Now there is nothing to ask.
        if (button != "Play")
            Assert.DoesNotContain("Cancel", Texts(Editor.Object));
    }

    private const string UnsavedColours = "the table ByMove",
        AreaOutside = "posArea at 7,8 sticks out",
        AreaWithoutHeight = "posArea at 7,8 is incomplete",
        UnsavedGoal = "the goal Boss",
        UnhurtBoss = "Nothing hurts the boss";

    [Theory]
    // What a save leaves out would be gone.
    [InlineData("Next", UnsavedColours)]
    [InlineData("Play", UnsavedColours)]
    [InlineData("Next", AreaOutside)]
    [InlineData("Next", AreaWithoutHeight)]
    [InlineData("Next", UnsavedGoal)]
    // Here nothing is left out.
    [InlineData("Next", UnhurtBoss)]
    public void Nobody_goes_on_from_a_level_that_was_not_saved_whole(string button, string told)
    {
        var editor = Open("12");
        editor.Saving.Save();
        switch (told)
        {
            case UnsavedColours:
                editor.Level.HasColourStages = true;
                editor.Level.StageCount = "1";
                editor.Level.ColourStages[0].Percentages[0] = "100";
                break;
            case AreaOutside:
            case AreaWithoutHeight:
                editor.Level.PositiveAreas[0].Row = "7";
                editor.Level.PositiveAreas[0].Column = "8";
                editor.Level.PositiveAreas[0].Width = "2";
                editor.Level.PositiveAreas[0].Height = told == AreaOutside ? "2" : "";
                break;
            case UnsavedGoal:
                editor.Level.HasFirstBoss = true;
                editor.Level.FirstBossHealth = "20";
                break;
            case UnhurtBoss:
                editor.Level.HasSecondBoss = true;
                break;
        }

        Press(button);
        Press("Save");
        Assert.Contains(Texts(editor.Object), text => text.Contains(told));
        Press("Ok");
        if (told == UnhurtBoss)
        {
            Assert.Equal("13", EditedLevel.Name);
            return;
        }

        // The editor stays with this level, until the designer gives up what could not be saved.
        Assert.Equal("12", EditedLevel.Name);
        Assert.Equal(editor, Editor);
        Press(button);
        Press("Discard");
        Assert.True(EditedLevel.Name == "13" || Editor == null);
    }

    [Fact]
    public void A_level_begun_anew_belongs_to_the_typed_name()
    {
        Open("12").Saving.Save();
        EditedLevel.SetNameOnly("13");
        Press("Reset");
        Paint();
        Press("Load");
        Press("Save");
        Assert.Equal("46,46", FirstRow()[..5]);
        Assert.Equal("2,46", FirstRow("13")[..4]);
    }

    // ---- Ice bags ----

    // The fields of their window, by their places on the screen. The first of a row says how many bags there are, the
    // others what each of them collects.
    private const float NumberOfBags = 30,
        FirstBag = 70,
        SecondBag = 117;

    private const float BagsOnBoard = 282;

    private static float BagsFromTop(int colour) => colour * 25 + 10;

    /// <summary>Deletes what stands in a field before something else is typed.</summary>
    private const string Delete = "\b";

    /// <summary>
    /// The window keeps the values until it is closed. The level gets them also if the whole program is closed.
    /// </summary>
    [Fact]
    public void Values_of_ice_bags_outlive_the_window()
    {
        Open("12");
        Place(LevelId.IceBags, 0, 0);
        Editor.Level.IceBagExitColumns = "0";
        Editor.Saving.Save();
        Press("Ice bags");
        Assert.True(GameEditor.MayClose());
        TypeAt(NumberOfBags, BagsOnBoard, Delete + "2");
        TypeAt(FirstBag, BagsOnBoard, "5");
        TypeAt(SecondBag, BagsOnBoard, "7");
        Assert.False(GameEditor.MayClose());
        Stage.Step();
        Press("Cancel");
        TypeAt(SecondBag, BagsOnBoard, Delete + "8");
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
        const int blue = 1,
            red = 6;
        Editor.Level.HasThingsFromTop = true;
        LetBagsEnter(blue, bags: "1", value: "4");
        LetBagsEnter(red, bags: "99", value: "3");
        Editor.Saving.Save();
        Stage.Step();
        Press("Ok");
        Press("Ice bags");
        Assert.True(GameEditor.MayClose());
        TypeAt(FirstBag, BagsFromTop(blue), Delete + "7");
        Press("Menu");
        Editor.Saving.Save();
        Assert.Equal("7,3", XDocument.Load(FileOf("12")).Root!.Element("FromTop")!.Element("Counter")!.Value);
        Stage.Step();
        Press("Ok");
        Press("Ice bags");
        TypeAt(FirstBag, BagsFromTop(red), Delete + "5");
        Press("Menu");
        Editor.Saving.Save();
        Assert.Equal("7,5", XDocument.Load(FileOf("12")).Root!.Element("FromTop")!.Element("Counter")!.Value);

        void LetBagsEnter(int colour, string bags, string value)
        {
            var settings = Editor.Level.ThingsFromTop[FromTopId.IceBags + colour - 1];
            settings.IsOn = true;
            settings.Count = bags;
            settings.Counter = value;
        }
    }

    // ---- Files ----

    [Fact]
    public void Discarded_changes_are_gone()
    {
        Open("12").Saving.Save();
        Paint();
        Press("Load");
        Press("Discard");
        Assert.Equal($"{CellCode.Plain}", GroundOf(0, 0).Tag);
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
        Assert.Equal(EditorSource.OwnFolder, EditorSource.Chosen);
        Assert.True(IsPainted);
    }

    [Fact]
    public void Unknown_level_leaves_the_open_one()
    {
        Open("12").Saving.Save();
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
        Open("12").Saving.Save();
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
        Open("12").Saving.Save();
        File.WriteAllText(FileOf("12"), "<!-- Two rooms and a chimney. -->\n" + File.ReadAllText(FileOf("12")));
        Press("Load");
        Editor.Saving.Save();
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

    /// <summary>
    /// Types into the field at this place, which counts from the upper left corner of a screen of 480 by 320.
    /// </summary>
    private void TypeAt(float x, float y, string text)
    {
        // The window has 960 by 640 pixels, from its lower left corner.
        Tap(Stage.View.ToWorld(new(x * 2, 640 - y * 2)));
        foreach (var letter in text)
            Stage.Service<InputService>().Type(letter);
        Stage.Run(0.1f);
    }

    private bool IsPainted => GroundOf(0, 0).Tag == $"{Painting}";

    /// <summary>Changes the first cell of the level.</summary>
    private void Paint()
    {
        Pick(Painting);
        Tap(Cell(0, 0));
    }
}
