using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>The editor as a designer uses it: clicks on its controls and on the cells of the board.</summary>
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

    /// <summary>Files may have more columns than the editor adds.</summary>
    [Fact]
    public void Sticks_lie_between_all_cells_of_a_wide_board()
    {
        var editor = Open("1");
        while (editor.Board.Columns < 11)
            editor.Board.AddColumn();
        Press("Sticks");
        foreach (var column in (int[])[8, 9, 10])
            editor.Window.OnCellClicked(editor.InnerGridContainer.Require($"StickBlock_2_{column}"));
        Press("NonBreakable H");
        editor.Window.OnCellClicked(editor.InnerGridContainer.Require("StickBlock_2_9"));
        editor.Window.OnCellClicked(editor.InnerGridContainer.Require("StickBlock_8_9"));
        // The edge of the board needs none.
        Assert.Equal(
            ["2 8 2 9", "2 9 2 10", "2 9 3 9"],
            Saved().Elements("Stick").Select(stick => string.Join(' ', stick.Elements().Take(4).Select(part => part.Value)))
        );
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
        foreach (var screen in Enum.GetValues<EditorWindowId>())
        {
            editor.Open(screen);
            Stage.Run(0.05f);
            for (var presses = 0; presses < 5 && editor.Screen != EditorWindowId.Panel; presses++)
                Press(Texts(editor.Object).Contains("Menu") ? "Menu" : "Back");
            Assert.Equal(EditorWindowId.Panel, editor.Screen);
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
        // No server answers, so the editor stays open.
        editor.StartRoutine(editor.Gate.Check());
        Stage.Run(0.1f);
        Assert.True(editor.Gate.IsUnlocked);
        editor.Gate.LockIfOld(config);
        Assert.Equal(isCurrent, editor.Gate.IsUnlocked);
        // What is stored only proves that somebody knew the code. The code itself would be no such proof.
        Assert.False(PasswordHash.Verify("4718", "4718"));
    }
}
