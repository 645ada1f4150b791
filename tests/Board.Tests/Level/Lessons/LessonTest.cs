using System.Numerics;
using Pelloria.Engine;
using Pelloria.Game.Tests.Boards;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Base of tests with lessons on a small board. A lesson darkens the board and lifts some sweets out of the darkness,
/// step by step, and the player does what a hand shows.
/// </summary>
public abstract class LessonTest : BoardTest
{
    /// <summary>Swapping the cells 1,1 and 2,1 brings three ones into the third row.</summary>
    protected const string SmallBoard = """
        1 2 3 4
        2 1 4 3
        1 3 1 4
        3 4 2 3
        refill 2 3 4 2 3 4
        """;

    protected static LevelScreen Screen => LevelScreen.Instance!;

    /// <summary>A step that only tells something, until the player presses its button.</summary>
    protected static LessonStep Hint => new()
    {
        IsHint = true,
        BrightSweets = "0_0",
        HasSkipButton = true,
        SkipButtonPlace = new OrientedPlace { Portrait = new Vector2(0, -500), Landscape = new Vector2(300, -250) },
    };

    /// <summary>A step that asks for a swap. Lessons write the cell 1,1 as "1_1".</summary>
    /// <param name="work">The two cells to swap.</param>
    protected static LessonStep Swapping(string work = "1_1,2_1") => new()
    {
        BrightSweets = "2_0,1_1,2_1,2_2",
        BrightTiles = "2_0,1_1,2_1,2_2",
        WorkCells = work,
        HasHand = true,
        TextBox = new LessonText { TextId = "ok", Place = new OrientedPlace { Portrait = new Vector2(0, -400), Landscape = new Vector2(0, -150) } },
    };

    /// <summary>Begins a lesson with these steps on a small board.</summary>
    protected Board Begin(params LessonStep[] steps)
    {
        var board = Build(SmallBoard);
        SceneLayers.Arrange();
        GameSwitches.SetLessonsEnabled(true);
        Screen.Object.Add<Canvas>();
        Screen.ObjectiveRoot!.SetParent(new SceneObject("Top-Panel", Screen.Object));
        ScreenStack.Instance.PushScreen(Screen.Object);
        board.Object.Add<BoardInput>();
        Screen.Lessons.All.Add(
            new Lesson
            {
                Name = "lesson",
                LevelNo = 1,
                StepCount = steps.Length,
                Steps = [.. steps],
            }
        );
        board.LessonCourse.Choose();
        board.LessonCourse.Start(board.LessonCourse.Lesson!);
        board.Object.Add<LessonRunner>();
        Stage.Run(0.7f);
        return board;
    }

    protected static void Swap(string from, string to) => PlayerSwap.TrySwap(At(from), At(to));
}
