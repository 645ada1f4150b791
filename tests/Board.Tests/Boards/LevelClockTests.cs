using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>The clock of levels that have seconds in place of moves.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class LevelClockTests : TurnTest
{
    [Fact]
    public void The_clock_stands_still_while_the_level_is_paused_or_a_window_is_open()
    {
        var board = Build(Rows + "seconds 30\n" + NoShuffle);
        ScreenStack.Instance.PushScreen(LevelScreen.Instance!.Object);
        Stage.Run(2.5f);

        // Paused after two seconds.
        var pause = LevelScreen.Instance.Pauses.For("pause");
        Stage.Run(10);
        Assert.Equal(28, board.LevelClock.SecondsLeft);
        pause.Dispose();

        // Then a window is open.
        ScreenStack.Instance.PushScreen(new SceneObject("QuitConfirm-Level"));
        Stage.Run(10);
        Assert.Equal(28, board.LevelClock.SecondsLeft);

        // Now the clock goes on.
        ScreenStack.Instance.PopScreen();
        Stage.Run(1);
        Assert.Equal(27, board.LevelClock.SecondsLeft);
    }

    [Fact]
    public void A_level_that_time_has_won_closes_when_the_input_opens()
    {
        var board = Build(Rows + "seconds 1");
        board.Goals.MarkMet(Objective.Score);
        InputController.Instance.DisableInput();
        Stage.Run(1.5f);
        Assert.True(board.IsWon);
        Assert.False(board.IsWinFinal);

        InputController.Instance.EnableInput();
        Stage.Run(0.1f);

        Assert.True(board.IsWinFinal);
        Assert.False(InputController.IsInputEnabled);
    }

    /// <param name="moved">A thing that brings five seconds saves the level.</param>
    [Theory]
    [InlineData("1:ExtraTime", false)]
    [InlineData("1", true)]
    public void A_level_that_runs_out_of_time_during_a_move_is_lost_after_it(string moved, bool isLost)
    {
        var board = Build(RowsWithMatch(moved) + "seconds 1");
        Stage.Run(0.8f);
        MakeMatch(board);
        while (!InputController.IsInputEnabled)
        {
            Assert.False(board.IsGameOver);
            Stage.Step();
        }

        Stage.Run(0.1f);
        Assert.Equal(isLost, board.IsGameOver);
        Assert.Equal(!isLost, board.AcceptsMoves);
        if (isLost)
            return;

        // The clock runs on from what the thing has brought.
        var seconds = board.LevelClock.SecondsLeft;
        Assert.InRange(seconds, 3, 5);
        Stage.Run(2);
        Assert.Equal(seconds - 2, board.LevelClock.SecondsLeft);
    }

    [Fact]
    public void Moves_for_a_level_that_time_has_lost_are_seconds_and_the_clock_runs_on()
    {
        var board = Build(Rows + "seconds 1");
        Stage.Run(1.5f);
        Assert.True(board.IsGameOver);

        var screen = LevelScreen.Instance!;
        const int seconds = 5 * MoveCredit.SecondsPerMove;
        screen.StartRoutine(screen.Rescue.Moves.Add(5));
        Assert.Equal(seconds, board.LevelClock.SecondsLeft);

        // The clock waits until they have been seen to arrive.
        board.Outcome.ResumeAfterLoss();
        Stage.Run(1.4f);
        Assert.Equal(seconds, board.LevelClock.SecondsLeft);
        Assert.False(screen.AcceptsTouches);
        Stage.Run(2.6f);

        Assert.Equal(seconds - 2, board.LevelClock.SecondsLeft);
        Assert.Equal($"{seconds - 2}", screen.MovesText!.Text);
        // Against the clock no moves are counted.
        Assert.Equal(-1, screen.TotalMoves);
    }

    /// <summary>Their number only shows where they go: nothing waits for it.</summary>
    [Fact]
    public void Seconds_count_before_their_number_reaches_the_clock()
    {
        var board = Build($"1 2 3 4 / 3 4:{PieceKind.ExtraTime} 1 2 / 1 2 3 4\nseconds 30");
        var before = board.LevelClock.SecondsLeft;
        var number = At("1,1").Piece!.Require(Board.LabelPart);
        board.StartRoutine(board.HitPiece(At("1,1")));
        Assert.Equal(before + 5, board.LevelClock.SecondsLeft);
        Assert.Equal(0, board.PendingFlights.CountFlying());

        // The number is still on its way, and then gone.
        Stage.Run(0.4f);
        Assert.True(number.ActiveInTree);
        Stage.Run(0.4f);
        Assert.True(number == null);
    }
}
