using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// What happens at the end of a move: things go their ways, the level may be won or lost, the clock and the number of
/// moves are right, and the next move is planned.
/// </summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class TurnTests : BoardTest
{
    /// <summary>For tests that end a move by hand. The board has no move, so it is shuffled after a while.</summary>
    private const string Rows = "1 2 3 4 / 3 4 1 2 / 1 2 3 4\n";

    private const int AllMoves = BoardBuilder.DefaultMoves;

    /// <summary>A board for <see cref="MakeMatch"/>.</summary>
    /// <param name="moved">What goes up to the two sweets of colour 1. It has the same colour, or is special.</param>
    private static string RowsWithMatch(string moved = "1") =>
        $"1 1 2 3 / 3 4 {moved} 5 / 4 3 2 4 / 5 1 5 2\nrefill 2 4 5\n";

    private static void MakeMatch(Board board) => board.StartRoutine(board.SwapPieces(At("1,2"), At("0,2")));

    [Fact]
    public void The_end_of_a_move_leaves_nothing_to_do_in_the_next_one()
    {
        var board = Build(Rows);
        board.Cascade.Begin();
        NamedFields.Set(board, "hasIceBagMoved", "true");
        At("1,1").Piece!.LocalPosition += new Vector3(0.1f, 0, 0);
        InputController.Instance.DisableInput();
        board.StartRoutine(board.EndMove(countMove: false));
        Assert.True(InputController.IsInputEnabled);
        Assert.False(board.Cascade.IsCascading);
        Assert.Equal(At("1,1").Tile.LocalPosition.X, At("1,1").Piece!.LocalPosition.X, 3);
    }

    [Fact]
    public void A_window_that_opens_during_a_move_can_be_answered()
    {
        var board = Build(RowsWithMatch());
        ScreenStack.Instance.PushScreen(LevelScreen.Instance!.Object);
        MakeMatch(board);
        Stage.Run(0.4f);

        // Somebody pauses the level to show a message. Its buttons would not work if the input stayed shut.
        LevelScreen.Instance!.Pauses.For("message");
        ScreenStack.Instance.PushScreen(new SceneObject("Message"));
        Stage.Run(3);
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal(AllMoves - 1, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void A_power_that_ends_in_a_pause_leaves_the_next_move_its_price()
    {
        var board = Build(RowsWithMatch());
        board.Turn.BeginPower();
        ScreenStack.Instance.PushScreen(LevelScreen.Instance!.Object);
        using (LevelScreen.Instance.Pauses.For("menu"))
            board.StartRoutine(board.EndMove(countMove: false));
        MakeMatch(board);
        Stage.Run(3);
        Assert.Equal(AllMoves - 1, LevelScreen.Instance.MovesLeft);
    }

    /// <summary>One leaves, the others move on, and a new one comes: no cell is ever empty.</summary>
    [Fact]
    public void All_sweets_of_a_belt_move_together()
    {
        var board = Build("1 2 3 4 / 3 4 1 2 / 2 1 4 3" + Belt(row: 1, runsRight: true, interval: 1));
        List<SceneObject?> before = [.. board.Grid.Rows[1].Select(cell => cell.Piece)];
        board.StartRoutine(board.Conveyors.RunAll());
        while (At("1,3").Piece == before[3])
        {
            Assert.Equal(before, board.Grid.Rows[1].Select(cell => cell.Piece));
            Stage.Step();
        }

        // All have moved by one cell in the same frame.
        Assert.Equal(before[..3], board.Grid.Rows[1].Skip(1).Select(cell => cell.Piece));
        Assert.True(At("1,0").Piece != null);
        Stage.Run(0.25f);
        Assert.Equal(Vector3.One, At("1,0").Piece!.LocalScale);
    }

    [Fact]
    public void A_monster_that_steps_into_a_match_arrives_before_it_is_taken()
    {
        var board = Build("3 2:JellyMonster 1 / 2 4 2 / 1 3 4 / 4 1 3");
        var monster = At("0,1").Piece!;
        board.StartRoutine(board.JellyMonsterSteps.Move());
        Stage.Step();
        Assert.Equal(monster, At("1,1").Piece);
        while (At("1,1").Piece == monster)
            Stage.Step();
        Assert.Equal(1, board.Counted(OrderId.JellyMonster));
        Assert.Equal(At("1,1").Tile.Position.Y, monster.Position.Y);
    }

    [Fact]
    public void Moves_won_at_the_wheel_do_not_turn_back_what_goes_by_moves()
    {
        var board = Build(Rows);
        const int won = 5;
        LevelScreen.Instance!.SetMovesLeft(0);
        board.SpinMoves.Send(new SceneObject("prize"), moves: won);
        Stage.Run(1.5f);
        board.StartRoutine(board.EndMove(countMove: true));
        Assert.Equal(won - 1, LevelScreen.Instance.MovesLeft);
        Assert.Equal(AllMoves + 1, board.MoveCounter.Made);
    }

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
        board.Goals.Meet(Objective.Flowers);
        board.CookieDolls.ShowDollsLeft();
        Assert.False(
            LevelScreen.Instance!.ObjectiveRoot!.Require($"{ObjectiveRow.Flowers}/{ObjectiveRow.Count}").ActiveSelf,
            "the tick does not take the place of the number"
        );
        Stage.Run(1);
        Assert.True(board.IsWinSettled);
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
        Assert.False(board.IsWinSettled);
        Stage.Run(1);
        Assert.Equal(!opensWindow, board.IsWinSettled);

        // At the latest when the window is closed, the level is won.
        ScreenStack.Instance.PopScreen();
        Stage.Run(1);
        Assert.True(board.IsWinSettled);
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
        // Meanwhile the board is being shuffled.
        Stage.Run(6);
        Assert.True(board.IsWinSettled);
        Assert.False(InputController.IsInputEnabled);
    }

    /// <param name="meanwhile">The number on the screen while the move runs.</param>
    /// <param name="left">Five more than that.</param>
    [Theory]
    [InlineData(1, "0", 5)]
    [InlineData(3, "2", 7)]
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

    [Fact]
    public void A_level_that_time_has_won_closes_when_the_input_opens()
    {
        var board = Build(Rows + "seconds 1");
        board.Goals.Meet(Objective.Score);
        InputController.Instance.DisableInput();
        Stage.Run(1.5f);
        Assert.True(board.IsWon);
        Assert.False(board.IsWinSettled);

        InputController.Instance.EnableInput();
        Stage.Run(0.1f);

        Assert.True(board.IsWinSettled);
        Assert.False(InputController.IsInputEnabled);
    }

    [Fact]
    public void The_clock_stands_still_while_the_level_is_paused_or_a_window_is_open()
    {
        var board = Build(Rows + "seconds 30\nset IsShuffling true");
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
        // A move is worth three seconds.
        screen.StartRoutine(screen.Rescue.Moves.Add(5));
        Assert.Equal(15, board.LevelClock.SecondsLeft);

        // The clock waits until they have been seen to arrive.
        board.Outcome.GoOn();
        Stage.Run(1.4f);
        Assert.Equal(15, board.LevelClock.SecondsLeft);
        Assert.False(screen.TakesTouches);
        Stage.Run(2.6f);

        Assert.Equal(13, board.LevelClock.SecondsLeft);
        Assert.Equal("13", screen.MovesText!.Text);
        // Against the clock no moves are counted.
        Assert.Equal(-1, screen.TotalMoves);
    }

    [Fact]
    public void Moves_that_are_still_being_counted_up_do_not_hide_the_one_just_made()
    {
        // Two wrappers lie side by side.
        var board = Build("1 1 2 3 / 3 4:Wrapper 1:Wrapper 5 / 4 3 2 4 / 5 1 5 2\nrefill 2 4 5\nmoves 0");
        var screen = LevelScreen.Instance!;
        screen.StartRoutine(screen.Rescue.Moves.Add(5));
        // By now the screen counts up to 5. With the swap of the wrappers 4 are left, just when it shows that number.
        Stage.Run(1.7f);
        board.StartRoutine(board.SwapPieces(At("1,1"), At("1,2")));
        Stage.Run(5);
        Assert.Equal(4, screen.MovesLeft);
        Assert.Equal("4", screen.MovesText!.Text);
    }

    /// <param name="interval">
    /// "2" lets a thing fall in with every second move, "2/5" with the second one and then with every fifth.
    /// </param>
    /// <param name="left">What remains of the interval after the first settling.</param>
    [Theory]
    [InlineData("1", true, "1")]
    [InlineData("2", false, "2")]
    [InlineData("1/3", true, "3")]
    [InlineData("2/5", false, "2/5")]
    [InlineData("100", false, "100")]
    public void The_first_settling_plans_what_falls_with_the_first_move(string interval, bool falls, string left)
    {
        var board = Build(Rows + $"set topIds {FromTopId.Rock}\nset topCounts 2");
        board.Set("topIntervals", interval);
        board.Set("IsFirstSettling", true);
        board.Set("IsFinished", false);
        board.StartRoutine(board.ResolveCascadeStep(true));

        // "0" is the first of the level's rules for what enters from the top.
        Assert.Equal(falls ? "0" : "", board.Read("rulesToFall"));
        Assert.Equal(left, board.Read("topIntervals"));
        Assert.Equal("False", board.Read("IsFirstSettling"));
        Assert.Equal(AllMoves, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void Matches_in_a_row_bring_drops()
    {
        // With the second match in a row, three drops fall.
        const int drop = FromTopId.WaterDropByMatches;
        var board = Build(Rows + $"set topIds {drop}\nset topCounts 9\nset topCounterIds {drop}");
        board.DropsByMatches.SetMatchesNeeded(drop, 2);
        board.Set("topCounters", (string[])["3"]);
        board.Cascade.ResetRefills();
        for (var match = 1; match <= 3; match++)
        {
            board.Unsettled.AddToFall(0);
            board.StartRoutine(board.ResolveCascadeStep(false));
            Assert.Equal(match < 2 ? "" : "0,0,0", board.Read("rulesToFall")); // the first rule three times
            Stage.Run(2);
        }
    }

    [Fact]
    public void Spiders_score_more_together()
    {
        var board = Build(Rows + "set spidersBeatenInMove 3");
        board.StartRoutine(board.EndMove(countMove: false));
        Assert.Equal(20_000, board.Score.Points);
        Assert.Equal(AllMoves, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void Colours_change_with_the_moves_long_after_the_level_was_read()
    {
        var board = Build(Rows);
        Stage.Run(1);
        board.ColourChoice.SetNumber(1);

        // Two moves with colour 1 only, then three with colour 7.
        board.ColourStages.Read(SetUpTests.Stages("2,5", "100", "0,0,0,0,0,0,100"));
        board.ColourStages.Start(0);
        EndMoveWith(movesLeft: AllMoves - 1);
        Assert.NotEqual([7], board.ColourBag.Colours);
        EndMoveWith(movesLeft: AllMoves - 2);
        Assert.Equal([7], board.ColourBag.Colours);

        void EndMoveWith(int movesLeft)
        {
            LevelScreen.Instance!.SetMovesLeft(movesLeft);
            board.StartRoutine(board.EndMove(countMove: false));
            Stage.Run(0.5f);
        }
    }
}
