using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// The editor as a designer uses it: clicks on its controls and cells, the ways between its windows, and what is asked
/// before something is lost.
/// </summary>
public sealed class GameEditorTests : EditorTest
{
    [Fact]
    public void Level_is_painted_by_mouse_alone()
    {
        Open("1");
        Pick(CellCode.Jelly);
        Tap(Cell(0, 0));
        Tap(Cell(0, 1));

        // The second click on 2,1 takes its end away again, and 5,5 becomes the exit of 2,0.
        Pick(PaletteIds.Teleport);
        Tap(Cell(2, 0));
        Tap(Cell(2, 1));
        Tap(Cell(2, 2));
        Tap(Cell(2, 1));
        Tap(Cell(5, 5));

        // In the window for things, nothing is picked at first.
        Press("Del Row");
        Press("Candy");
        Tap(Cell(0, 0));
        Pick(LevelId.Mine);
        Tap(Cell(0, 3));
        Press("Menu");

        // "Snow" is the goal of jelly.
        Press("Objectives");
        Press("Snow");
        Press("Menu");

        var level = Saved();
        Assert.Equal("43,43,46,46,46,46,46,46,46", level.Element("Block")!.Elements().First().Value);
        Assert.Equal("0,0,0,10,0,0,0,0,0", level.Element("Candy")!.Elements().First().Value);
        Assert.Equal(8, level.Element("Block")!.Elements().Count());
        Assert.Equal("2_0;5_5;2_2", Value(level, "teleportBlocks"));
        Assert.Equal("False,True,False,False,False,False,False,False,False,False,False", Value(level, "Objectives"));
        Assert.Equal("2", Value(level, "JellyObjectiveCount"));
    }

    [Fact]
    public void Sticks_lie_between_cells_and_go_again()
    {
        Open("1");
        Press("Sticks");
        var place = Editor.InnerGridContainer.Require("StickBlock_2_4").Position;
        var cell = new Vector2(place.X, place.Y);
        Tap(cell);

        // Another kind of stick is laid there, and the second click takes it away.
        Press("NonBreakable H");
        Tap(cell);
        Tap(cell);
        Press("Menu");
        var stick = Assert.Single(Saved().Elements("Stick"));
        Assert.Equal("2 4 2 5 True 1", string.Join(' ', stick.Elements().Select(part => part.Value)));
    }

    [Fact]
    public void Belts_lie_below_what_is_painted_and_point_where_they_run()
    {
        var editor = Open("1");
        Press("Move candy");
        editor.Level.HasMovingRows = true;
        editor.Level.MovingRows[3].IsOn = true;
        editor.Level.MovingRows[3].Direction = "1";
        editor.Level.HasMovingColumns = true;
        editor.Level.MovingColumns[4].IsOn = true;
        Press("Menu");
        Pick(CellCode.Jelly);
        Tap(Cell(3, 1));

        // Picture and angle of the ground: a plain one, the belt of the row, also below the jelly, and that of the
        // column.
        Assert.Equal("bgBox1 0", LookOfGround(2, 1));
        Assert.Equal("pet 90", LookOfGround(3, 0));
        Assert.Equal("pet 90", LookOfGround(3, 1));
        Assert.Equal("pet 180", LookOfGround(3, 4));

        string LookOfGround(int row, int column)
        {
            var picture = GroundOf(row, column).Require("picture0");
            return $"{picture.Require<SpriteView>().Sprite} {picture.LocalAngle}";
        }
    }

    [Theory]
    [InlineData("Candy")]
    [InlineData("Sticks")]
    public void A_window_asks_before_it_empties_the_board(string window)
    {
        Open("1").Saving.Save();
        var mine = $"{LevelId.Mine}";
        Place(LevelId.Mine, 0, 0);
        Editor.Level.Sticks.Add(new StickSettings());
        Press(window);
        Press("Reset");
        Press("Cancel");
        Assert.Equal(mine, ThingOn(0, 0).Tag);
        Assert.Single(Editor.Level.Sticks);

        // Each window empties only what belongs to it.
        Press("Reset");
        Press("Discard");
        Assert.Equal(window == "Candy" ? "0" : mine, ThingOn(0, 0).Tag);
        Assert.Equal(window == "Candy" ? 1 : 0, Editor.Level.Sticks.Count);
    }

    [Theory]
    [InlineData(EditorScreen.Conveyors)]
    [InlineData(EditorScreen.Birds)]
    [InlineData(EditorScreen.BigWorms)]
    [InlineData(EditorScreen.PositiveAreas)]
    public void A_window_asks_before_it_takes_its_things_from_the_board(EditorScreen screen)
    {
        Open("1").Saving.Save();
        Editor.Level.HasMovingRows = Editor.Level.HasBirds = Editor.Level.HasBigWorms = true;
        Editor.Level.Birds[0].Row = Editor.Level.BigWorms[0].Row = Editor.Level.PositiveAreas[0].Row = "2";
        Editor.Open(screen);
        Stage.Run(0.35f);

        Press("Reset");
        Press("Cancel");
        Assert.Equal(4, CountThings());

        // Only the things of this window go.
        Press("Reset");
        Press("Discard");
        Assert.Equal(3, CountThings());

        int CountThings()
        {
            bool[] areThere =
            [
                Editor.Level.HasMovingRows,
                Editor.Level.Birds[0].Row == "2",
                Editor.Level.BigWorms[0].Row == "2",
                Editor.Level.PositiveAreas[0].Row == "2",
            ];
            return areThere.Count(isThere => isThere);
        }
    }

    /// <param name="name">A setting of this window.</param>
    [Theory]
    [InlineData(EditorScreen.Mysteries, "GoodMysteryChance")]
    [InlineData(EditorScreen.RocketBoxes, "RocketBoxHits")]
    [InlineData(EditorScreen.GiftBoxes, "GiftBoxHits")]
    [InlineData(EditorScreen.CandyBags, "CandyBagSpecials")]
    [InlineData(EditorScreen.JellyMonsters, "MonsterTopExits")]
    [InlineData(EditorScreen.PowerGenerators, "PowerGeneratorSpecialsOnBoard")]
    [InlineData(EditorScreen.ColourGenerators, "SprayCounts")]
    public void A_window_asks_before_it_takes_what_was_typed(EditorScreen screen, string name)
    {
        Open("1").Saving.Save();
        const string typed = "77";
        var field = typeof(EditorLevel).GetField(name)!;
        if (field.GetValue(Editor.Level) is List<ChanceSettings> chances)
            chances[0].Percentage = typed;
        else
            field.SetValue(Editor.Level, typed);
        Editor.Open(screen);
        Stage.Run(0.35f);

        Press("Reset");
        Press("Cancel");
        Assert.Equal(typed, Read());
        Press("Reset");
        Press("Discard");
        Assert.NotEqual(typed, Read());

        object? Read() =>
            field.GetValue(Editor.Level) is List<ChanceSettings> now ? now[0].Percentage : field.GetValue(Editor.Level);
    }

    /// <summary>
    /// What is pressed gives way to another window, and the second click would hit something there: where "Sticks" was,
    /// sticks are laid; below "Cancel" lies "Objectives", below "CANCEL" a cell, and below "Menu" "Update Levels".
    /// </summary>
    [Fact]
    public void The_second_click_of_a_double_click_changes_nothing()
    {
        Open("1");
        DoubleClick("Sticks", new(1.5f, -0.2f));
        Assert.Equal(EditorScreen.Sticks, Editor.Screen);
        Assert.True(GameEditor.MayClose());

        Press("Menu");
        Pick(CellCode.ChocolateFactory);
        Tap(Cell(0, 0));
        Press("Reset");
        DoubleClick("Cancel", default);
        Assert.Equal(EditorScreen.Panel, Editor.Screen);
        Assert.Equal($"{CellCode.ChocolateFactory}", GroundOf(0, 0).Tag);

        var update = Stage.FindFirst<LevelCopyWindow>()!.Object;
        Press("Candy");
        DoubleClick("Menu", default);
        Assert.Equal(["Update Levels"], Texts(update));

        Press(update, "Update Levels");
        DoubleClick("CANCEL", default, update);
        Assert.Equal(["Update Levels"], Texts(update));
        Assert.Equal(1, Editor.CellContainer.Children.Count(cell => cell.Tag == $"{CellCode.ChocolateFactory}"));
    }

    /// <param name="offset">From the corner of the control, for one that is large.</param>
    private void DoubleClick(string text, Vector2 offset, SceneObject? tool = null)
    {
        var place = PlaceOf(text, tool) + offset;
        Click(place);
        Stage.Run(0.2f);
        Tap(place);
    }

    /// <summary>
    /// A small button in the corner of the game opens the selector of levels, in which "Pre" lies at its place. "Edit"
    /// opens the editor, which has a button that adds a row there.
    /// </summary>
    [Fact]
    public void A_double_click_on_the_way_from_the_game_into_the_editor_changes_nothing()
    {
        var smallButton = new Vector2(60, 557);
        var editButton = new Vector2(150, 513);
        LevelFiles.Folder = Folder;
        GameEditor.IsMakingLevels = true;
        UserProfile.SetCurrentLevel(7);
        Stage.View.Resize(960, 640);
        var display = new SceneObject("display");
        display.Add<SmallLevelSelector>();
        Stage.Step();

        ClickTwice(smallButton);
        Assert.Equal("Level Selector", Texts(display).First());
        Assert.Equal(7, UserProfile.CurrentLevel);

        // A board with nine rows is full, so one is removed between the clicks.
        ClickTwice(editButton, between: () => Editor.Board.RemoveRow());
        Assert.Equal(8, Editor.Board.Rows);

        // A later click does add a row.
        Tap(Stage.View.ToWorld(editButton));
        Assert.Equal(9, Editor.Board.Rows);

        void ClickTwice(Vector2 pixel, Action? between = null)
        {
            Click(Stage.View.ToWorld(pixel));
            Stage.Run(0.2f);
            between?.Invoke();
            Tap(Stage.View.ToWorld(pixel));
        }
    }

    [Theory]
    [InlineData("../1", false)]
    [InlineData("a/blues", false)]
    [InlineData("12_SP", true)]
    public void Names_never_lead_out_of_the_folder(string name, bool isGood) =>
        Assert.Equal(isGood, Open("1") is not null && LevelFiles.PathOf(name) is not null);

    /// <summary>The first is a file for events: level 7 in its second version.</summary>
    [Theory]
    [InlineData("7_10-p2-s5-alt", "7", "events", 2)]
    [InlineData("12_SP", "12_SP", "", 0)]
    public void Play_means_the_file_that_was_saved(string name, string level, string form, int version)
    {
        Open(name);
        Editor.Saving.Save();
        Press("Play");
        Assert.Equal(level, EditedLevel.Name);
        Assert.Equal(form, EditedLevel.Form);
        Assert.Equal(version, EditedLevel.Event.Version);
    }

    [Fact]
    public void Update_of_all_levels_lies_over_the_board_and_below_questions()
    {
        Open("1");
        var update = Stage.FindFirst<LevelCopyWindow>()!.Object;
        Pick(CellCode.ChocolateFactory);
        Tap(Cell(8, 8));

        // The window covers this cell.
        Press(update, "Update Levels");
        Tap(Cell(5, 4));
        Assert.Equal($"{CellCode.Plain}", GroundOf(5, 4).Tag);

        // A question covers the window.
        Assert.False(GameEditor.MayClose());
        Stage.Step();
        Assert.Empty(Texts(update));
        Press("Cancel");
        Assert.Contains("CANCEL", Texts(update));
    }

    [Fact]
    public void Name_can_be_emptied_to_type_another()
    {
        Open("1");
        // The field with the name of the level.
        Press("1");
        const string deleteAndType2 = "\b2";
        foreach (var letter in deleteAndType2)
        {
            Stage.Service<InputService>().Type(letter);
            Stage.Run(0.1f);
        }

        Assert.Equal("2", EditedLevel.Name);
    }

    [Fact]
    public void Every_window_opens_and_leads_back()
    {
        var editor = Open("1");
        foreach (var screen in Enum.GetValues<EditorScreen>())
        {
            editor.Open(screen);
            Stage.Run(0.05f);
            for (var presses = 0; presses < 5 && editor.Screen != EditorScreen.Panel; presses++)
                Press(Texts(editor.Object).Contains("Menu") ? "Menu" : "Back");
            Assert.Equal(EditorScreen.Panel, editor.Screen);
        }
    }

    /// <summary>The server says which version is the newest.</summary>
    [Theory]
    [InlineData("<a><version name='8.5'/></a>", false)]
    [InlineData("<a><version name='8.4'/></a>", true)]
    [InlineData("<a><version/></a>", true)]
    [InlineData("nonsense", true)]
    public void Older_editor_asks_for_its_code(string config, bool isCurrent)
    {
        var editor = Open("1");
        editor.Gate.LockIfOld(config);
        Assert.Equal(isCurrent, editor.Gate.IsUnlocked);
        // What is stored proves that somebody knew the code. It is never the code itself.
        Assert.False(CodeProof.IsOf("4718", "4718"));
    }

    [Theory]
    [InlineData("Level-45_SPL.xml", "3/Level-45_SPL.xml")]
    [InlineData("Level-20.xml", "1/Level-20.xml")]
    [InlineData("Level-20_SP.xml", null)]
    [InlineData("readme.xml", null)]
    public void Levels_are_sorted_by_twenty(string file, string? place) =>
        Assert.Equal(place, LevelFolders.PlaceOf(file));
}
