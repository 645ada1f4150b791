using System.Numerics;
using Pelloria.Engine;
using Pelloria.Game.Tests.Boards;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>A lesson from its first step to each of its ends.</summary>
public sealed class LessonTests : BoardTest
{
    private const string Text = "1 2 3 4 / 2 1 4 3 / 1 3 1 4 / 3 4 2 3 / refill 2 3 4 2 3 4";

    private static LevelScreen Screen => LevelScreen.Instance!;

    /// <summary>The swap that matches: 1 1 1 in the third row.</summary>
    private static LessonStep Step(string work = "1_1,2_1") => new()
    {
        BrightSweets = "2_0,1_1,2_1,2_2",
        BrightTiles = "2_0,1_1,2_1,2_2",
        WorkCells = work,
        HasHand = true,
        TextBox = new LessonText { TextId = "ok", Place = new OrientedPlace { Portrait = new Vector2(0, -400), Landscape = new Vector2(0, -150) } },
    };

    private static LessonStep Hint => new()
    {
        IsHint = true,
        BrightSweets = "0_0",
        HasSkipButton = true,
        SkipButtonPlace = new OrientedPlace { Portrait = new Vector2(0, -500), Landscape = new Vector2(300, -250) },
    };

    private Board Begin(params LessonStep[] steps)
    {
        var board = Build(Text.Replace(" / refill", "\nrefill"));
        SceneLayers.Arrange();
        Constants.OfferLessons(true);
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
        board.ChooseLesson();
        board.BeginLesson(board.CurrentLesson!);
        board.Object.Add<LessonRunner>();
        Stage.Run(0.7f);
        return board;
    }

    private static void Swap(string from, string to) => BoardInput.Instance!.AttemptSwap(At(from), At(to));

    private int Boxes() => Stage.FindAll<LessonTextBox>().Count;

    private static void AssertAllIsBack(Board? board)
    {
        Assert.True(Screen.Object.Find("lesson") == null);
        Assert.False(Screen.IsHelpOpen);
        Assert.False(InputController.Instance.BackKeyBlocks.Any);
        Assert.False(OrientationDetector.Instance.IsHardLocked || OrientationDetector.Instance.IsOrientationLocked);
        Assert.Equal(0, Screen.ObjectiveRoot!.Layer);
        if (board == null)
            return;
        Assert.Equal(0, board.LessonStepNumber);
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
    public void A_step_lifts_its_sweets_and_lets_only_its_cells_be_touched()
    {
        Begin(Step());
        Assert.True(InputController.IsInputEnabled && Screen.IsHelpOpen);
        // While it waits for the player, the window may be turned.
        Assert.False(OrientationDetector.Instance.IsHardLocked);
        Assert.Equal(SceneLayers.Lifted, At("2,2").Piece!.Layer);
        Assert.Equal(SceneLayers.Board, At("0,0").Piece!.Layer);
        Assert.Equal(
            ["1,1", "2,1"],
            Board.Instance!.Grid.Where(cell => cell.Tile.Require<HitArea>().Enabled).Select(cell => cell.ToString())
        );

        var hand = Stage.FindFirst<LessonRunner>()!.Hand!;
        Assert.Same(At("1,1").Piece, hand.Parent);
        Stage.Run(0.8f);
        Assert.Equal(-0.75f, hand.LocalPosition.Y, 2);

        Swap("1,1", "1,2");
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>Put back below the darkness while that still fades, they would turn dark, and bright again.</summary>
    [Fact]
    public void Sweets_and_goals_stay_lit_until_the_darkness_has_gone()
    {
        Begin(Step());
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
        Begin(Step(), Step());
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
        board.Set("secondsLeft", 60);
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
            "a step that cannot be done" => Begin(Step("0_0,3_3")),
            _ => Begin(Step()),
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

    /// <summary>The swap comes in the first moment that takes one, before the panels have gone away.</summary>
    [Theory]
    [InlineData("7", false)]
    [InlineData("7", true)]
    public void After_a_quick_last_swap_panels_and_boosts_come(string level, bool waits)
    {
        GameStart.OpenLevel(level);
        Until(() => LevelController.Instance != null);
        LevelController.Instance!.OfferedBoosts.Add(new PowerChoice(PowerIds.ColourBomb));
        LevelController.Instance.OfferedBoosts[0].Choose();
        Until(() => Stage.FindFirst<LessonRunner>() != null);
        if (waits)
            Stage.Run(1);
        var (player, moves) = (new SimplePlayer(Stage, new Random(1)), Screen.MovesLeft);
        Until(() =>
        {
            player.Act();
            return Stage.FindFirst<LessonRunner>() == null;
        });
        Until(() => Screen.MovesLeft < moves && Screen.TakesTouches);
        Stage.Run(6);
        Assert.Equal(Vector2.Zero, Screen.PowerPanelBottom!.Parent!.AnchoredPosition);
        Assert.Equal(Vector3.One, Screen.SettingsPanel!.LocalScale);
        // Who ends a lesson about a power says so twice.
        Screen.ShowSettingsPanel();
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
        var board = Begin(Step(), Hint);
        Swap("1,1", "2,1");
        Assert.Equal(2, board.LessonStepNumber);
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
        // 2 and 1 of the first row match nothing.
        var board = Begin(Step("0_0,0_1"), Hint, Hint, Hint);
        Swap("0,0", "0,1");
        Stage.Run(5);
        Assert.Equal(3, board.LessonStepNumber);
        Assert.Equal(1, Boxes());
    }

    [Fact]
    public void Cells_are_found_in_board_order()
    {
        Build(Text.Replace(" / refill", "\nrefill"));
        Assert.Equal("2,1 2,2 2,2", Write([LessonCells.Find("2_2,2_1,9_9,2_2")]));
        Assert.Empty(LessonCells.Find(""));
    }
}
