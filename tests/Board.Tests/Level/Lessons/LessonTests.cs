using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>The steps of a lesson: what is lit, what can be touched, and when the next one comes.</summary>
public sealed class LessonTests : LessonTest
{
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

        // The hand moves from the first cell towards the second, which lies below it.
        const float wayOfHand = 0.75f;
        var hand = Stage.FindFirst<LessonRunner>()!.Hand!;
        Assert.Same(At("1,1").Piece, hand.Parent);
        Stage.Run(0.8f);
        Assert.Equal(-wayOfHand, hand.LocalPosition.Y, 2);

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

        // The end of the lesson opens the layout. A step that ends after it must not lock it for good.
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
        // The first two sweets of the first row match nothing. The swap ends the first step, and on its way back it
        // ends the second one.
        var board = Begin(Swapping("0_0,0_1"), Hint, Hint, Hint);
        Swap("0,0", "0,1");
        Stage.Run(5);
        Assert.Equal(3, board.LessonCourse.StepNumber);
        Assert.Equal(1, Boxes());
    }

    [Fact]
    public void Cells_are_found_in_board_order()
    {
        Build(SmallBoard);
        Assert.Equal("2,1 2,2 2,2", Write([LessonCells.Find("2_2,2_1,9_9,2_2")]));
        Assert.Empty(LessonCells.Find(""));
    }

    [Fact]
    public void A_spotlight_lights_only_the_chosen_sweets_and_lets_them_pulse()
    {
        var board = Build(SmallBoard);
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

    private int Boxes() => Stage.FindAll<LessonTextBox>().Count;
}
