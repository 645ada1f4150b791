using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// How a board comes in when a level begins: after its goals were shown, cell by cell, and in its place however the
/// window is turned meanwhile.
/// </summary>
public sealed class BoardEntranceTests : LevelPlayTest
{
    [Fact]
    public void The_board_comes_in_whole_after_the_objectives_have_gone()
    {
        Start();
        Stage.Run(1.7f);
        Assert.Equal(ScreenNames.ObjectivesPanel, Top);
        Assert.True(Play.Grid.All(cell => cell.Piece!.LocalScale.X == 0), "The board waits empty");
        Stage.Run(2);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.False(InputController.IsInputEnabled);
        // Later, a hint might move some of the sweets.
        for (var end = Stage.Time + 4; !Screen.HasOpened && Stage.Time < end;)
            Stage.Step();
        Assert.True(InputController.IsInputEnabled && !Screen.IsGamePaused && Screen.HasOpened);
        Assert.Equal(0, LevelController.Instance!.BoardRoot!.Position.X, 3);
        Assert.True(Play.Grid.All(cell => Vector3.Distance(cell.Piece!.LocalScale, Vector3.One) < 0.01f));
    }

    [Fact]
    public void Cells_pop_up_by_diagonals()
    {
        Start();
        Stage.Run(1);
        Assert.Equal([1, 2, 3, 3, 2, 1], BoardEntrance.Diagonals(Play).Select(diagonal => diagonal.Count));
    }

    [Theory]
    [InlineData(33, "FrozenFruit")]
    [InlineData(61, "princess")]
    public void What_is_larger_than_a_cell_pops_up_with_its_cells(int level, string name)
    {
        Start(File.ReadAllText(ContentFolder.At($"levels/Level-{level}.xml")));
        Stage.Run(1.7f);
        var parts = Play.Grid.SelectMany(cell => cell.Tile.Children).Where(part => part.Name == name).ToList();
        Assert.NotEmpty(parts);
        Assert.All(parts, part => Assert.Equal(0, part.LocalScale.X));
        Stage.Run(5);
        Assert.All(parts, part => Assert.True(part.LocalScale.X > 0));
    }

    /// <summary>Neither the areas of a board nor its sweets change in one step while it comes in.</summary>
    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void What_comes_in_does_not_jump(int width, int height)
    {
        // A large board with an area of two by two cells that glitter.
        const string area = """
            <posAreaX>0</posAreaX><posAreaY>0</posAreaY>
            <posAreaWidth>2</posAreaWidth><posAreaHeight>2</posAreaHeight>
            """;
        Stage.View.Resize(width, height);
        Start(TestLevel.Small.WithCells(rows: 9, columns: 9).With(area));
        while (!Screen.HasBoardEntered)
            Stage.Step();
        while (!Play.AcceptsMoves || !InputController.IsInputEnabled)
            Step();
        var last = Play.Grid.Last.Piece!;
        HintFinder.PauseHints();
        Assert.Equal(0, last.LocalScale.X);

        // The quick player swaps the last two sweets while they are still too small to be seen.
        PlayerSwap.TrySwap(Play.Grid[Play.Grid.RowCount - 1, 7], Play.Grid.Last);
        Assert.True(InputController.IsInputEnabled, "sweets are swapped that nobody sees yet");
        for (var end = Stage.Time + 2; Stage.Time < end;)
            Step();
        Assert.Equal(1, last.LocalScale.X, 3);

        void Step()
        {
            Assert.All(Play.PositiveAreas.Cells, cell =>
                Assert.True(cell.Tile.Require(PositiveAreas.Glitter).ActiveInTree)
            );
            Stage.Step();
        }
    }

    /// <summary>
    /// Whenever the window is turned, the board stands where it would if the level had begun that way.
    /// </summary>
    /// <param name="seconds">From the start of the level until the window is turned.</param>
    [Theory]
    [InlineData(3f)] // the goals are shown
    [InlineData(4.5f)] // the board slides in
    [InlineData(4.9f)] // its first cells pop up
    [InlineData(5.3f)] // most of them are there
    [InlineData(9f)] // the player has the board
    public void The_board_finds_its_place_also_when_the_window_is_turned(float seconds)
    {
        // Large boards take their time to come in.
        var document = TestLevel.Small.WithCells(rows: 9, columns: 9);
        (int Width, int Height) upright = (640, 1136),
            wide = (1136, 640);
        AssertSamePlace(from: wide, to: upright);
        AssertSamePlace(from: upright, to: wide);

        void AssertSamePlace((int Width, int Height) from, (int Width, int Height) to)
        {
            Start(to);
            Stage.Run(TimeToEnter);
            var expected = LevelController.Instance!.BoardRoot!.Position;

            Start(from);
            Stage.Run(seconds);
            Stage.View.Resize(to.Width, to.Height);
            Stage.Run(TimeToEnter);
            var place = LevelController.Instance!.BoardRoot!.Position;
            Assert.True(Vector3.Distance(expected, place) < 0.02f, $"turned to {to}: {place}, not {expected}");
        }

        void Start((int Width, int Height) window)
        {
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test);
            Stage.View.Resize(window.Width, window.Height);
            this.Start(document);
        }
    }

    [Fact]
    public void A_hard_level_has_its_own_look_from_its_first_frame()
    {
        Start();
        HardLevels.AddToRoad(1);
        while (Play.Grid.Count() == 0)
            Stage.Step();
        Stage.Step();
        var look = Screen.Object.Require<HardLevelHeader>();
        Assert.Equal("hud-panel-hard", look.Head!.Sprite);
        Assert.Equal("moves-hard", look.MovesIcon!.Sprite);
    }

    [Fact]
    public void The_confectioner_stands_beside_the_board_or_beside_her_words()
    {
        GameStart.OpenLevel("1");
        while (Stage.FindAll<LessonTextBox>().Count == 0)
            Stage.Step();
        for (var end = Stage.Time + 1; Stage.Time < end; Stage.Step())
            Assert.Equal(
                1,
                GirlCharacter.Instance!.Object.Require<GroupAlpha>().Alpha
                    + Stage.FindAll<LessonTextBox>()[0].Object.Require<GroupAlpha>().Alpha,
                2
            );
    }
}
