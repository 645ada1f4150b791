using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>Whatever ends a lesson, nothing of it stays behind.</summary>
public sealed class LessonEndTests : LessonTest
{
    [Fact]
    public void The_last_swap_ends_it()
    {
        var board = Begin(Swapping());
        Swap("1,1", "2,1");
        Stage.Run(6);
        AssertPlayGoesOn(board);
    }

    [Fact]
    public void The_button_of_a_hint_ends_it()
    {
        var board = Begin(Hint);
        // The player can touch nothing but the button.
        Assert.DoesNotContain(board.Grid, cell => cell.Tile.Require<HitArea>().Enabled);
        var place = Stage.FindFirst<LessonRunner>()!.SkipButton!.Position;
        var pixel = Stage.View.ToPixel(new Vector2(place.X, place.Y));
        Stage.Service<InputService>().Press(0, pixel);
        Stage.Step();
        Stage.Service<InputService>().Release(0, pixel);
        Stage.Run(6);
        AssertPlayGoesOn(board);
    }

    [Fact]
    public void A_lesson_without_steps_ends_at_once()
    {
        var board = Begin();
        Stage.Run(6);
        AssertPlayGoesOn(board);
    }

    [Fact]
    public void A_step_that_cannot_be_done_ends_it()
    {
        const string cellsFarApart = "0_0,3_3";
        var board = Begin(Swapping(cellsFarApart));
        Stage.Run(6);
        AssertPlayGoesOn(board);
    }

    [Fact]
    public void Leaving_the_level_ends_it()
    {
        Begin(Swapping());
        Screen.ResetLevel();
        Stage.Run(6);
        AssertAllIsBack(board: null);
    }

    [Fact]
    public void Hiding_the_board_ends_it()
    {
        var board = Begin(Swapping());
        board.Object.SetActive(false);
        Stage.Run(6);
        AssertAllIsBack(board: null);
    }

    /// <summary>The player has the board again, and gets hints from now on.</summary>
    private void AssertPlayGoesOn(Board board)
    {
        AssertAllIsBack(board);
        Assert.True(InputController.IsInputEnabled);
        Until(() => board.Grid.Any(cell => cell.Piece!.Require<FrameAnimation>().IsPlaying));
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
        LevelController.Instance!.OfferedBoosts.Add(new BoostChoice(PowerIds.ColourBomb));
        LevelController.Instance.OfferedBoosts[0].Select();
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
        Until(() => Screen.MovesLeft < moves && Screen.AcceptsTouches);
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
            Assert.All(cell.Tile.SelfAndDescendants(), part => Assert.Equal(SceneLayers.Board, part.Layer));
            Assert.All(cell.Piece!.SelfAndDescendants(), part => Assert.Equal(SceneLayers.Board, part.Layer));
            Assert.Equal(0, cell.Piece!.LocalPosition.Z, 3);
        }
    }

    private void Until(Func<bool> reached)
    {
        for (var wait = 0; wait < 1800 && !reached(); wait++)
            Stage.Step();
        Assert.True(reached());
    }
}
