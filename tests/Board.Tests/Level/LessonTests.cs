using System.Numerics;
using Pelloria.Engine;
using Pelloria.Game.Tests.Boards;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// A lesson darkens the board and lifts some sweets out of the darkness, step by step. The player does what a hand
/// shows.
/// </summary>
public sealed class LessonTests : BoardTest
{
    /// <summary>Swapping the two ones of cells 1,1 and 2,1 brings three in the third row.</summary>
    private const string Text = """
        1 2 3 4
        2 1 4 3
        1 3 1 4
        3 4 2 3
        refill 2 3 4 2 3 4
        """;

    private static LevelScreen Screen => LevelScreen.Instance!;

    /// <summary>A step that asks for a swap. Lessons write the cell 1,1 as "1_1".</summary>
    /// <param name="work">The two cells to swap.</param>
    private static LessonStep Swapping(string work = "1_1,2_1") => new()
    {
        BrightSweets = "2_0,1_1,2_1,2_2",
        BrightTiles = "2_0,1_1,2_1,2_2",
        WorkCells = work,
        HasHand = true,
        TextBox = new LessonText { TextId = "ok", Place = new OrientedPlace { Portrait = new Vector2(0, -400), Landscape = new Vector2(0, -150) } },
    };

    /// <summary>A step that only tells something, until the player presses its button.</summary>
    private static LessonStep Hint => new()
    {
        IsHint = true,
        BrightSweets = "0_0",
        HasSkipButton = true,
        SkipButtonPlace = new OrientedPlace { Portrait = new Vector2(0, -500), Landscape = new Vector2(300, -250) },
    };

    /// <summary>Begins a lesson with these steps on a small board.</summary>
    private Board Begin(params LessonStep[] steps)
    {
        var board = Build(Text);
        SceneLayers.Arrange();
        GameSwitches.OfferLessons(true);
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
        board.LessonCourse.Begin(board.LessonCourse.Lesson!);
        board.Object.Add<LessonRunner>();
        Stage.Run(0.7f);
        return board;
    }

    private static void Swap(string from, string to) => PlayerSwap.Attempt(At(from), At(to));

    private int Boxes() => Stage.FindAll<LessonTextBox>().Count;

    /// <summary>Nothing of the lesson is left on the screen, nor on the board if that is still there.</summary>
    private static void AssertAllIsBack(Board? board)
    {
        Assert.True(Screen.Object.Find("lesson") == null);
        Assert.False(Screen.IsHelpOpen);
        Assert.False(InputController.Instance.BackKeyBlocks.Any);
        Assert.False(OrientationDetector.Instance.IsHardLocked || OrientationDetector.Instance.IsOrientationLocked);
        Assert.Equal(0, Screen.ObjectiveRoot!.Layer);
        if (board == null)
            return;
        Assert.Equal(0, board.LessonCourse.StepNumber);
        Assert.True(board.Object.Get<LessonRunner>() == null);
        foreach (var cell in board.Grid)
        {
            Assert.True(cell.Tile.Require<HitArea>().Enabled);
            Assert.All(cell.Tile.SelfAndBelow(), part => Assert.Equal(SceneLayers.Board, part.Layer));
            Assert.All(cell.Piece!.SelfAndBelow(), part => Assert.Equal(SceneLayers.Board, part.Layer));
            Assert.Equal(0, cell.Piece!.LocalPosition.Z, 3);
        }
    }

    [Fact]
    public void A_spotlight_lights_only_the_chosen_sweets_and_lets_them_pulse()
    {
        var board = Build(Text);
        var (chosen, other) = (board.Grid[0, 0], board.Grid[0, 1]);
        var spotlight = new SceneObject("spotlight").Add<LessonSpotlight>();
        spotlight.LightOnly([chosen]);
        Stage.Run(0.1f);
        Assert.Equal((SceneLayers.Lifted, -3f), (chosen.Piece!.Layer, chosen.Piece.LocalPosition.Z));
        Assert.Equal((SceneLayers.Board, 0f), (other.Piece!.Layer, other.Piece.LocalPosition.Z));

        spotlight.Pulse(chosen.Piece, other.Piece);
        Stage.Run(0.4f);
        Assert.InRange(chosen.Piece.LocalScale.X, 0.8f, 0.95f);
        LessonSpotlight.StopPulse(chosen.Piece, other.Piece);
        spotlight.DarkenAll();
        Assert.Equal(1, chosen.Piece.LocalScale.X);
        Assert.Equal(SceneLayers.Board, chosen.Piece.Layer);
    }

    [Fact]
    public void A_step_lifts_its_sweets_and_lets_only_its_cells_be_touched()
    {
        Begin(Swapping());
        Assert.True(InputController.IsInputEnabled && Screen.IsHelpOpen);
        // While the step waits for the player, the window may be turned.
        Assert.False(OrientationDetector.Instance.IsHardLocked);
        Assert.Equal(SceneLayers.Lifted, At("2,2").Piece!.Layer);
        Assert.Equal(SceneLayers.Board, At("0,0").Piece!.Layer);
        Assert.Equal(
            ["1,1", "2,1"],
            Board.Instance!.Grid.Where(cell => cell.Tile.Require<HitArea>().Enabled).Select(cell => cell.ToString())
        );

        // The hand moves from the first cell towards the second.
        var hand = Stage.FindFirst<LessonRunner>()!.Hand!;
        Assert.Same(At("1,1").Piece, hand.Parent);
        Stage.Run(0.8f);
        Assert.Equal(-0.75f, hand.LocalPosition.Y, 2);

        // Another swap is not taken.
        Swap("1,1", "1,2");
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>
    /// The darkness fades away. Sweets that were put back below it before it has gone would turn dark, and bright
    /// again.
    /// </summary>
    [Fact]
    public void Sweets_and_goals_stay_lit_until_the_darkness_has_gone()
    {
        Begin(Swapping());
        SceneObject[] lit = [At("2,2").Piece!, Screen.ObjectiveRoot!.Parent!];
        Swap("1,1", "2,1");
        Stage.Run(0.15f);
        Assert.All(lit, part => Assert.Equal(SceneLayers.Lifted, part.Layer));
        Stage.Run(0.1f);
        Assert.All(lit, part => Assert.NotEqual(SceneLayers.Lifted, part.Layer));
    }

    [Fact]
    public void The_layout_is_locked_only_while_a_step_changes()
    {
        Begin(Swapping(), Swapping());
        var lesson = Stage.FindFirst<LessonRunner>()!;
        lesson.FinishStep();
        Assert.True(OrientationDetector.Instance.IsHardLocked);
        lesson.FinishLesson();
        lesson.FinishStep();
        Assert.False(OrientationDetector.Instance.IsHardLocked);
    }

    [Fact]
    public void The_clock_of_the_level_waits_for_the_end_of_the_lesson()
    {
        var board = Begin(Hint);
        board.LevelClock.StopTimer();
        board.Set("mode", LevelClock.TimeMode);
        board.Set("SecondsLeft", 60);
        Stage.Run(2);
        Assert.Equal(60, board.LevelClock.SecondsLeft);
        Stage.FindFirst<LessonRunner>()!.FinishLesson();
        Stage.Run(1.5f);
        Assert.Equal(59, board.LevelClock.SecondsLeft);
    }

    public static TheoryData<string> Ends =>
        ["last swap", "button", "no step left", "a step that cannot be done", "leaving", "hidden"];

    /// <summary>Whatever ends a lesson, nothing of it stays behind.</summary>
    [Theory]
    [MemberData(nameof(Ends))]
    public void Every_end_clears_up(string end)
    {
        var board = end switch
        {
            "button" => Begin(Hint),
            "no step left" => Begin(),
            "a step that cannot be done" => Begin(Swapping("0_0,3_3")),
            _ => Begin(Swapping()),
        };

        Board? left = board;
        if (end == "last swap")
            Swap("1,1", "2,1");
        if (end == "button")
        {
            Assert.DoesNotContain(board.Grid, cell => cell.Tile.Require<HitArea>().Enabled);
            var place = Stage.FindFirst<LessonRunner>()!.SkipButton!.Position;
            var pixel = Stage.View.ToPixel(new Vector2(place.X, place.Y));
            Stage.Service<InputService>().Press(0, pixel);
            Stage.Step();
            Stage.Service<InputService>().Release(0, pixel);
        }

        if (end == "leaving")
        {
            Screen.ResetLevel();
            left = null;
        }

        if (end == "hidden")
        {
            board.Object.SetActive(false);
            left = null;
        }

        Stage.Run(6);

        AssertAllIsBack(left);
        if (left == null)
            return;
        Assert.True(InputController.IsInputEnabled);
        // The player gets hints from now on.
        Assert.Contains(board.Grid, cell => cell.Piece!.Require<FrameAnimation>().IsPlaying);
    }

    /// <summary>
    /// Level 7 has a lesson. The player swaps in the first moment that takes it, while the panels still go away, or
    /// later.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_quick_last_swap_panels_and_boosts_come(bool waits)
    {
        GameStart.OpenLevel("7");
        Until(() => LevelController.Instance != null);
        LevelController.Instance!.OfferedBoosts.Add(new PowerChoice(PowerIds.ColourBomb));
        LevelController.Instance.OfferedBoosts[0].Choose();
        Until(() => Stage.FindFirst<LessonRunner>() != null);
        if (waits)
            Stage.Run(1);
        var player = new SimplePlayer(Stage, new Random(1));
        var moves = Screen.MovesLeft;
        Until(() =>
        {
            player.Act();
            return Stage.FindFirst<LessonRunner>() == null;
        });
        Until(() => Screen.MovesLeft < moves && Screen.TakesTouches);
        Stage.Run(6);
        Assert.Equal(Vector2.Zero, Screen.PowerPanelBottom!.Parent!.AnchoredPosition);
        Assert.Equal(Vector3.One, Screen.SettingsPanel!.LocalScale);

        // At the end of a lesson about a power the panel is shown twice. It must not grow anew.
        Screen.ShowPauseButton();
        Stage.Step();
        Assert.Equal(Vector3.One, Screen.SettingsPanel.LocalScale);
        Assert.False(InputController.Instance.BackKeyBlocks.Any);
        Assert.Equal(1, Board.Instance!.Grid.Count(cell => Board.HoldsKind(cell, PieceKind.ColourBomb)));
    }

    private void Until(Func<bool> reached)
    {
        for (var wait = 0; wait < 1800 && !reached(); wait++)
            Stage.Step();
        Assert.True(reached());
    }

    [Fact]
    public void The_next_step_waits_for_the_end_of_the_move()
    {
        var board = Begin(Swapping(), Hint);
        Swap("1,1", "2,1");
        Assert.Equal(2, board.LessonCourse.StepNumber);
        Stage.Run(0.4f);
        Assert.Equal(0, Boxes());
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(1.2f);
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(2);
        Assert.Equal(1, Boxes());
        Assert.Equal(SceneLayers.Lifted, At("0,0").Piece!.Layer);
    }

    [Fact]
    public void A_swap_that_comes_back_counts_twice_but_shows_one_text()
    {
        // The first two sweets of the first row match nothing: the swap is taken back.
        var board = Begin(Swapping("0_0,0_1"), Hint, Hint, Hint);
        Swap("0,0", "0,1");
        Stage.Run(5);
        Assert.Equal(3, board.LessonCourse.StepNumber);
        Assert.Equal(1, Boxes());
    }

    [Fact]
    public void Cells_are_found_in_board_order()
    {
        Build(Text);
        Assert.Equal("2,1 2,2 2,2", Write([LessonCells.Find("2_2,2_1,9_9,2_2")]));
        Assert.Empty(LessonCells.Find(""));
    }
}
