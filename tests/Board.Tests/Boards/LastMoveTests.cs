using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// The last move, or the last thing that the level asks for: what is still in flight may win the level, and is waited
/// for.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class LastMoveTests : TurnTest
{
    [Fact]
    public void The_end_of_a_move_runs_once_at_a_time()
    {
        // The end of the last move waits for whatever is still flying.
        var board = Build(Rows + "moves 1");
        var flying = new SceneObject("flying");
        board.PendingFlights.Add(flying);
        InputController.Instance.DisableInput();
        board.StartRoutine(board.EndMove(countMove: true));
        board.StartRoutine(board.EndMove(countMove: true));
        board.StartRoutine(board.EndMove(countMove: false));
        Stage.Run(1);
        Assert.Equal(0, LevelScreen.Instance!.MovesLeft);
        Assert.False(InputController.IsInputEnabled);

        board.PendingFlights.Land(flying);
        Stage.Run(1);

        Assert.True(board.IsGameOver);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void What_lands_after_the_end_of_a_move_wins_without_another_one()
    {
        var board = Build(Rows + "objectives Flowers");
        board.Goals.MarkMet(Objective.Flowers);
        board.CookieDolls.UpdateGoal();
        Assert.False(
            LevelScreen.Instance!.ObjectiveRoot!.Require($"{ObjectiveRow.Flowers}/{ObjectiveRow.Count}").ActiveSelf,
            "the tick does not take the place of the number"
        );
        Stage.Run(1);
        Assert.True(board.IsWinFinal);
        Assert.Equal(AllMoves, LevelScreen.Instance!.MovesLeft);
    }

    /// <summary>The tap shuts the input for a moment, and may open a window over the board.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_last_order_may_land_just_after_a_tap(bool opensWindow)
    {
        var board = Build(RowsWithMatch() + "orders PretzelJar=1\nset filledPretzelJars 1");
        var jar = new SceneObject("jar", board.Object);
        InputController.Instance.DisableInputFor(0.5f);
        if (opensWindow)
            ScreenStack.Instance.PushScreen(new SceneObject("shop"));
        board.PretzelJars.CollectJar(new FlightArrival(jar, null));
        Assert.False(board.IsWinFinal);
        Stage.Run(1);
        Assert.Equal(!opensWindow, board.IsWinFinal);

        // At the latest when the window is closed, the level is won.
        ScreenStack.Instance.PopScreen();
        Stage.Run(1);
        Assert.True(board.IsWinFinal);
    }

    [Theory]
    [InlineData(9)]
    [InlineData(1)] // The last move waits for it.
    public void An_ingredient_that_lands_after_its_move_wins(int moves)
    {
        var board = Build(Rows + $"moves {moves}\nobjectives Ingredients\nset IngredientsLeft 1");
        var flying = new SceneObject("ingredient", board.Object);
        board.PendingFlights.Add(flying);
        InputController.Instance.DisableInput();
        board.StartRoutine(board.EndMove(countMove: true));
        Stage.Run(1);
        Assert.False(board.IsGameOver);
        board.StartRoutine(board.IngredientFlights.Land(new FlightArrival(flying, null)));

        // If moves are left, the board is being shuffled by now, for it offers none. The level is won after that.
        const float longerThanShuffle = 6;
        Stage.Run(longerThanShuffle);
        Assert.True(board.IsWinFinal);
        Assert.False(InputController.IsInputEnabled);
    }

    /// <param name="meanwhile">The number on the screen while the move runs.</param>
    /// <param name="left">What the sweet brings, and the moves that are left.</param>
    [Theory]
    [InlineData(1, "0", ExtraMoves.UsualMoves)]
    [InlineData(3, "2", 2 + ExtraMoves.UsualMoves)]
    public void Extra_moves_count_also_with_the_last_move(int moves, string meanwhile, int left)
    {
        var board = Build(RowsWithMatch("1:ExtraMoves") + $"moves {moves}");
        var text = LevelScreen.Instance!.MovesText!;
        LevelScreen.Instance.MovesLabel.Show(moves);
        MakeMatch(board);
        while (!InputController.IsInputEnabled)
        {
            Assert.Contains(text.Text, (string[])[$"{moves}", meanwhile, $"{left}"]);
            Stage.Step();
        }

        Stage.Run(0.5f);
        Assert.False(board.IsGameOver);
        Assert.Equal(left, LevelScreen.Instance.MovesLeft);
        Assert.Equal($"{left}", text.Text);
    }

    /// <summary>The game waits five seconds for what is still flying.</summary>
    [Fact]
    public void A_flight_that_never_lands_does_not_hold_the_last_move()
    {
        var board = Build(Rows + "moves 1");
        board.PendingFlights.Add(new SceneObject("lost", board.Object));
        board.StartRoutine(board.EndMove(countMove: true));
        Stage.Run(4);
        Assert.False(board.IsGameOver);
        Stage.Run(2);
        Assert.True(board.IsGameOver);
    }
}
