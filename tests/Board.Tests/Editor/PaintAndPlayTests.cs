using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Editor;

/// <summary>
/// A designer paints, saves, plays and comes back to the editor: as often as they like, and nothing is lost unasked.
/// </summary>
public sealed class PaintAndPlayTests : PaintedLevelTest
{
    private const string UnsavedColours = "the table ByMove",
        AreaOutside = "posArea at 7,8 sticks out",
        AreaWithoutHeight = "posArea at 7,8 is incomplete",
        UnsavedGoal = "the goal Boss";

    /// <summary>What a designer does wrong to get each of these warnings.</summary>
    private static readonly Dictionary<string, Action<EditorLevel>> Mistakes = new()
    {
        [UnsavedColours] = level =>
        {
            level.HasColourStages = true;
            level.StageCount = "1";
            level.ColourStages[0].Percentages[0] = "100";
        },
        [AreaOutside] = level => PlaceArea(level, height: "2"),
        [AreaWithoutHeight] = level => PlaceArea(level, height: ""),
        [UnsavedGoal] = level =>
        {
            level.HasFirstBoss = true;
            level.FirstBossHealth = "20";
        },
    };

    /// <summary>The last column of the board is 8, so an area of two columns sticks out there.</summary>
    private static void PlaceArea(EditorLevel level, string height)
    {
        var area = level.PositiveAreas[0];
        (area.Row, area.Column, area.Width, area.Height) = ("7", "8", "2", height);
    }

    [Theory]
    [InlineData("12")]
    [InlineData("draft")]
    public void Painting_and_playing_take_turns(string name)
    {
        Begin(name);
        int[] painted = [CellCode.Jelly, Painting, CellCode.Hole];
        foreach (var (round, code) in painted.Index())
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
                var opener = selector.GetAllInChildren<Pressable>()[0].Object.Position;
                Tap(new Vector2(opener.X + 0.05f, opener.Y - 0.05f));
            }

            Press(selector, "Edit");
        }

        const int columns = 9;
        var others = Enumerable.Repeat(CellCode.Plain, columns - painted.Length);
        Assert.Equal(string.Join(',', painted.Concat(others)), FirstRow(name));
        Assert.Equal(LifeController.MaxLivesCount, LifeController.Instance!.LivesCount);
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
        Open("12").Saver.Save();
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

    /// <summary>What a save leaves out would be gone.</summary>
    /// <param name="button">Leads away from the level.</param>
    /// <param name="warning">What the editor says about the part that it could not save.</param>
    [Theory]
    [InlineData("Next", UnsavedColours)]
    [InlineData("Play", UnsavedColours)]
    [InlineData("Next", AreaOutside)]
    [InlineData("Next", AreaWithoutHeight)]
    [InlineData("Next", UnsavedGoal)]
    public void Nobody_goes_on_from_a_level_that_was_not_saved_whole(string button, string warning)
    {
        var editor = Open("12");
        editor.Saver.Save();
        Mistakes[warning](editor.Level);
        Press(button);
        Press("Save");
        Assert.Contains(Texts(editor.Object), text => text.Contains(warning));
        Press("Ok");

        // The editor stays with this level, until the designer gives up what could not be saved.
        Assert.Equal("12", EditedLevel.Name);
        Assert.Equal(editor, Editor);
        Press(button);
        Press("Discard");
        Assert.True(EditedLevel.Name == "13" || Editor == null);
    }

    [Fact]
    public void A_warning_about_what_was_saved_does_not_hold_the_designer()
    {
        const string warning = "Nothing hurts the boss";
        var editor = Open("12");
        editor.Saver.Save();
        editor.Level.HasSecondBoss = true;
        Press("Next");
        Press("Save");
        Assert.Contains(Texts(editor.Object), text => text.Contains(warning));
        Press("Ok");
        Assert.Equal("13", EditedLevel.Name);
    }

    /// <summary>The server answers only when the designer has begun to paint.</summary>
    [Fact]
    public void Changes_outlast_the_question_for_the_code()
    {
        var editor = Open("1");
        Paint();
        Settings.SetText(VersionGate.PasswordKey, PasswordHash.Make("4718"));
        editor.Gate.LockIfOld("<a><version name='8.5'/></a>");
        Stage.Run(0.1f);
        Press("Continue");
        Assert.True(editor.Gate.IsUnlocked && IsPainted);
    }

    [Fact]
    public void Discarded_changes_are_gone()
    {
        Open("12").Saver.Save();
        Paint();
        Press("Load");
        Press("Discard");
        Assert.Equal($"{CellCode.Plain}", GroundOf(0, 0).Tag);
    }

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
}
