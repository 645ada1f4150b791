using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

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
        const string row = "<BlockTag>46,46,46,46,46,46,46,46,46</BlockTag>";
        View = (1600, 900);
        OpenMap(12);
        StartLevel(SmallLevel.Replace("<BlockTag>46,46,46,46</BlockTag>", row + row + row));
        Stage.View.Resize(width, height);
        Stage.Run(1);
        var cells = Play.Grid.Rows[0].Select(cell => cell.Tile.Position.X).ToList();
        var half = (cells[1] - cells[0]) / 2;
        Assert.InRange(cells[0] - half, Edge("SafeArea/Top-Panel/Main-Panel/back", 1), float.MaxValue);
        Assert.InRange(cells[^1] + half, float.MinValue, Edge("SafeArea/Powers-Panel/holder/bar", -1));
        // Some languages need all the room of this label.
        Assert.InRange(
            Edge("SafeArea/Top-Panel/Main-Panel/Text-Moves", -1),
            Edge("SafeArea/Top-Panel/Main-Panel/icon-moves", 1),
            float.MaxValue
        );
    }

    /// <summary>Not even for a few frames.</summary>
    [Fact]
    public void A_level_that_is_made_wide_is_never_shown_in_another_size()
    {
        OpenMap(12);
        StartLevel(SmallLevel.Replace("46,46,46,46", "46,46,46,46,46,46,46,46,46"));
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
            LevelReader.GivenDocument = ("test", SmallLevel);
            OpenLevelWindow();
            Tap("btn-play");
            Until(() => Top == ScreenNames.ObjectivesPanel);
            var grid = LevelController.Instance!.BoardRoot!;
            var scale = grid.Parent!.LocalScale;
            Assert.InRange(grid.Position.X, Stage.View.HalfHeight * Stage.View.Aspect + 2, float.MaxValue);
            Until(() => Screen.IsBoardIn);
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
        const string row = "<BlockTag>46,46,46,46,46,46,46,46,46</BlockTag>";
        View = (width, height);
        OpenMap(12);
        StartLevel(SmallLevel.Replace("<BlockTag>46,46,46,46</BlockTag>", row));
        Assert.InRange(Play.BoardCentre.X, 0.4f, 1);
        var number = Screen.Object.Require("SafeArea/Level-No-Container/level-name-bg-L");
        Stands(number);
        var place = number.Position;
        Stage.Run(5);
        Assert.Equal(place, number.Position);
        Stands(ScreenStack.Instance.OpenScreen("tap_to_skip")!.Require("hint"));
        ScreenStack.Instance.Close("tap_to_skip");

        var box = RewardBoxWindow.Open()!;
        box.StartRoutine(box.ShowMoves());
        Until(() => box.GiftAnimation!.ActiveSelf);
        Stands(box.GiftAnimation!);
        Until(() => Top == ScreenNames.Level);

        Screen.StartRoutine(Screen.CreditExtraMoves(5));
        Stands(Stage.Find("MovesAddAnimation")!);
        Until(() => !Screen.IsShowingMoves);

        Play.Outcome.Lose();
        Until(() => Stage.Find("GamePlay-Failed(Clone)") != null);
        Stage.Run(1);
        Stands(Stage.Find("GamePlay-Failed(Clone)")!.Require("banner"));

        static void Stands(SceneObject shown) => Assert.Equal(Play.BoardCentre.X, shown.Position.X, 0.01f);
    }

    private static float Edge(string part, int side)
    {
        var found = Screen.Object.Require(part);
        return found.ToWorld(new Vector3(side > 0 ? found.Rect!.Max.X : found.Rect!.Min.X, 0, 0)).X;
    }
}
