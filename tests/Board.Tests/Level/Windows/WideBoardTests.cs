using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>Where the board and what is shown over it stand, above all in wide windows.</summary>
public sealed class WideBoardTests : WindowPlayTest
{
    /// <summary>
    /// Goals, board and powers never cover each other, also after the window was resized in the middle of a level.
    /// </summary>
    [Theory]
    [InlineData(1200, 900)]
    [InlineData(1100, 1000)]
    [InlineData(1920, 1080)]
    public void The_board_stands_free_between_the_panels(int width, int height)
    {
        View = (1600, 900);
        OpenMap(12);
        StartLevel(SmallLevel.WithCells(rows: 9, columns: 9));
        Stage.View.Resize(width, height);
        Stage.Run(1);
        // From left to right: goals, board, powers.
        var cells = Play.Grid.Rows[0].Select(cell => cell.Tile.Position.X).ToList();
        var halfCell = (cells[1] - cells[0]) / 2;
        Assert.True(RightEdge("SafeArea/Top-Panel/Main-Panel/back") <= cells[0] - halfCell);
        Assert.True(cells[^1] + halfCell <= LeftEdge("SafeArea/Powers-Panel/holder/bar"));

        // Some languages need all the room of the label beside the icon.
        Assert.True(
            RightEdge("SafeArea/Top-Panel/Main-Panel/icon-moves")
                <= LeftEdge("SafeArea/Top-Panel/Main-Panel/Text-Moves")
        );
    }

    /// <summary>The board has its new size in the very frame in which the window is wide.</summary>
    [Fact]
    public void A_level_that_is_made_wide_is_never_shown_in_another_size()
    {
        OpenMap(12);
        StartLevel(SmallLevel.WithCells(rows: 3, columns: 9));
        Stage.View.Resize(1136, 640);
        Until(() => OrientationDetector.IsLandscape);
        var atOnce = Shown();
        Stage.Run(1);
        Assert.Equal(Shown(), atOnce);

        static (Vector3 Board, float Girl) Shown() =>
            (LevelController.Instance!.BoardRoot!.Parent!.LocalScale, Screen.Girl!.Require<GroupAlpha>().Alpha);
    }

    /// <summary>
    /// Each level's board waits beside the window while the goals are told, as large as it will be, however the window
    /// was turned on the map.
    /// </summary>
    [Fact]
    public void Every_board_slides_in_and_keeps_its_size()
    {
        OpenMap(12);
        foreach (var (width, height) in ((int, int)[])[(640, 1136), (1920, 1080), (1920, 1080), (640, 1136)])
        {
            Stage.View.Resize(width, height);
            Stage.Run(1);
            LevelSource.OverrideDocument = ("test", SmallLevel);
            OpenLevelWindow();
            Tap("btn-play");
            Until(() => Top == ScreenNames.ObjectivesPanel);
            var grid = LevelController.Instance!.BoardRoot!;
            var scale = grid.Parent!.LocalScale;
            Assert.InRange(grid.Position.X, Stage.View.HalfHeight * Stage.View.Aspect + 2, float.MaxValue);
            Until(() => Screen.HasBoardEntered);
            Assert.Equal(scale, grid.Parent.LocalScale);
            Until(() => Screen.HasOpened);
            Win(stars: 3, score: 1000);
            Tap("btn-close");
            Until(() => Top == ScreenNames.Map);
            ToMap();
        }
    }

    /// <summary>
    /// In a wide window the board stands right of the middle, and the narrower the window, the farther the panel pushes
    /// it.
    /// </summary>
    [Theory]
    [InlineData(1136, 640)]
    [InlineData(1200, 900)]
    [InlineData(1920, 1200)]
    public void What_is_shown_for_the_board_stands_over_its_middle(int width, int height)
    {
        View = (width, height);
        OpenMap(12);
        StartLevel(SmallLevel.WithCells(rows: 3, columns: 9));
        // This is far enough from the middle of the window to notice what ignores the board's place.
        Assert.InRange(Play.BoardCentre.X, 0.4f, 1);
        var number = Screen.Object.Require("SafeArea/Level-No-Container/level-name-bg-L");

        // The number of the level, and later the note how to skip the show.
        AssertOverBoard(number);
        var place = number.Position;
        Stage.Run(5);
        Assert.Equal(place, number.Position);
        AssertOverBoard(ScreenStack.Instance.OpenScreen("tap_to_skip")!.Require("hint"));
        ScreenStack.Instance.Close("tap_to_skip");

        // A gift of moves.
        var box = RewardBoxWindow.Open()!;
        box.StartRoutine(new LevelRewardBox(box).ShowMoves(3));
        Until(() => box.GiftAnimation!.ActiveSelf);
        AssertOverBoard(box.GiftAnimation!);
        Until(() => Top == ScreenNames.Level);

        // Moves that were bought.
        Screen.StartRoutine(Screen.MovesBadge.ShowAndCredit(5));
        AssertOverBoard(Stage.Find("MovesAddAnimation")!);
        Until(() => !Screen.MovesBadge.IsShown);

        // The banner of a lost level.
        Play.Outcome.Lose();
        Until(() => Stage.Find("GamePlay-Failed(Clone)") != null);
        Stage.Run(1);
        AssertOverBoard(Stage.Find("GamePlay-Failed(Clone)")!.Require("banner"));

        static void AssertOverBoard(SceneObject shown) => Assert.Equal(Play.BoardCentre.X, shown.Position.X, 0.01f);
    }

    private static float LeftEdge(string name)
    {
        var part = Screen.Object.Require(name);
        return part.ToWorld(new Vector3(part.Rect!.Min.X, 0, 0)).X;
    }

    private static float RightEdge(string name)
    {
        var part = Screen.Object.Require(name);
        return part.ToWorld(new Vector3(part.Rect!.Max.X, 0, 0)).X;
    }
}
