using System.Globalization;
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>Whatever the window, nothing around the board covers a cell of it, or what the level asks for.</summary>
public sealed class FreeBoardTests : StageTest
{
    /// <summary>Sweets and counters are round: their corners may overlap by so much.</summary>
    private const float Touch = 0.12f;

    /// <summary>Level 27 has the largest board, 246 a boss, and 401 a boss with a lesson.</summary>
    [Theory]
    [InlineData(27, 640, 1136)]
    [InlineData(27, 1100, 900)]
    [InlineData(27, 1136, 640)]
    [InlineData(246, 720, 1280)]
    [InlineData(246, 1100, 900)]
    [InlineData(246, 1920, 1080)]
    [InlineData(401, 720, 1280)]
    [InlineData(401, 1024, 768)]
    [InlineData(401, 1100, 900)]
    public void Nothing_stands_in_front_of_the_board(int level, int width, int height)
    {
        Stage.View.Resize(width, height);
        GameStart.OpenLevel(level.ToString(CultureInfo.InvariantCulture));
        while (LevelScreen.Instance == null || LevelController.Instance == null)
            Stage.Step();
        Stage.Run(9);
        FinishLesson();
        Assert.Empty(FindCovered());
    }

    [Theory]
    [InlineData(1000, 990)]
    [InlineData(1136, 640)]
    public void The_goals_appear_beside_the_moves(int width, int height)
    {
        Stage.View.Resize(width, height);
        GameStart.OpenLevel("246");
        for (var wait = 0; wait < 2000 && ObjectivesPanel.Instance == null; wait++)
            Stage.Step();
        Stage.Run(1);
        var goals = AreaOf(ObjectivesPanel.Instance!.Object.Require("Window"));
        Assert.False(goals.Covers(AreaOf(LevelScreen.Instance!.TopPanel!.Require("Main-Panel/back"))));
        Assert.InRange(goals.Max.X, 0, Stage.View.HalfHeight * Stage.View.Aspect);
    }

    private void FinishLesson()
    {
        var player = new SimplePlayer(Stage, new Random(1));
        for (var wait = 0; wait < 60 && Board.Instance!.LessonCourse.StepNumber > 0; wait++)
        {
            player.Act();
            Stage.Run(1);
        }

        Stage.Run(3);
        Assert.True(LevelScreen.Instance!.AcceptsTouches);
    }

    /// <summary>Shows all offers and events at once, and looks for cells and goals that something covers.</summary>
    /// <returns>Texts such as "powers covers cell 3,8".</returns>
    private List<string> FindCovered()
    {
        var around = ShowAllAround();
        var head = ("head", AreaOf(LevelScreen.Instance!.Object.Require("SafeArea/Top-Panel/Main-Panel/back")));
        var cells = FindCells();
        // The boss stands on the head, and may be covered by nothing else.
        return [.. Covered([head], cells), .. Covered(around, [.. cells, .. FindPartsOfBoss()])];

        static IEnumerable<string> Covered(
            List<(string Name, Area Area)> above,
            List<(string Name, Area Area)> below
        ) =>
            from one in above
            from other in below
            where one.Area.Covers(other.Area)
            select $"{one.Name} covers {other.Name}";
    }

    /// <summary>Everything that can stand around the board, except the panel of moves and goals.</summary>
    private List<(string Name, Area Area)> ShowAllAround()
    {
        var screen = LevelScreen.Instance!;
        SceneObject?[] offersAndEvents =
        [
            screen.PowerComboButton,
            screen.FreeMovesButton,
            screen.LeagueProgressContainer,
            screen.GhostSweetContainer,
        ];
        foreach (var part in offersAndEvents)
            part!.SetActive(true);
        Stage.Run(1.1f);
        var safe = screen.Object.Require("SafeArea");
        List<(string Name, Area Area)> around =
        [
            .. offersAndEvents.Select(part => (part!.Name, AreaOf(part))),
            ("powers", AreaOf(safe.Require("Powers-Panel/holder/bar"))),
            ("pause", AreaOf(safe.Require("Settings-Panel/btn-settings-main"))),
        ];

        // The player may look at the board when a level is lost. A note then tells the way back.
        var look = ScreenStack.Instance.OpenScreen("RescueMinimize")!;
        Stage.Run(1);
        around.Add(("way back", AreaOf(look.Require("note"))));
        return around;
    }

    private static List<(string Name, Area Area)> FindCells() =>
        [
            .. Board
                .Instance!.Grid.Where(cell => !cell.IsHole)
                .Select(cell =>
                    (
                        $"cell {cell.Row},{cell.Column}",
                        AreaOf(cell.Tile, new Vector3(-0.5f, -0.5f, 0), new Vector3(0.5f, 0.5f, 0))
                    )
                ),
        ];

    /// <summary>The colours that hurt the boss, and its health; none without a boss.</summary>
    private static List<(string Name, Area Area)> FindPartsOfBoss()
    {
        if (!Board.Instance!.Boss.IsInLevel)
            return [];
        var screen = LevelScreen.Instance!;
        var colours = screen.BossObjectiveContainer!.Children.Where(row => row.ActiveSelf);
        return
        [
            .. colours.Select(row => ("colour", AreaOf(row.Require("img-objective")))),
            ("health", AreaOf(screen.TopPanel!.Require("bossObj"))),
        ];
    }

    private static Area AreaOf(SceneObject part) =>
        AreaOf(part, new Vector3(part.Rect!.Min, 0), new Vector3(part.Rect.Max, 0));

    private static Area AreaOf(SceneObject part, Vector3 min, Vector3 max) => new(part.ToWorld(min), part.ToWorld(max));

    private readonly record struct Area(Vector3 Min, Vector3 Max)
    {
        internal bool Covers(Area other) =>
            Math.Min(Max.X, other.Max.X) - Math.Max(Min.X, other.Min.X) > Touch
            && Math.Min(Max.Y, other.Max.Y) - Math.Max(Min.Y, other.Min.Y) > Touch;
    }
}
