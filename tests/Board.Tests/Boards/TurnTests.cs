using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>The end of a move and what it plans for the next one.</summary>
public sealed class TurnTests : BoardTest
{
    private const string Rows = "1 2 3 4 / 3 4 1 2 / 1 2 3 4\n";

    [Fact]
    public void The_end_of_a_move_leaves_nothing_to_do_in_the_next_one()
    {
        var board = Build(Rows);
        board.isAutoMatchOn = board.PlusCells.plusPowerGenerated = true;
        BoardBuilder.SetField(board, "iceBagReplaced", "true");
        At("1,1")._Candy!.LocalPosition += new System.Numerics.Vector3(0.1f, 0, 0);
        InputController.instance.DisableInput();
        board.StartRoutine(board.afterMove(countMove: false));
        Assert.True(InputController.canInput);
        Assert.False(board.isAutoMatchOn || board.PlusCells.plusPowerGenerated);
        Assert.Equal(At("1,1")._Block.LocalPosition.X, At("1,1")._Candy!.LocalPosition.X, 3);
    }

    [Fact]
    public void A_window_that_opens_during_a_move_can_be_answered()
    {
        var board = Build("1 1 2 3 / 3 4 1 5 / 4 3 2 4 / 5 1 5 2\nrefill 2 4 5");
        StackManager.instance.PushScreen(GamePlayUI.instance!.Object);
        board.StartRoutine(board.SwipeThisCandys(At("1,2"), At("0,2")));
        Stage.Run(0.4f);
        GamePlayUI.instance!.Pauses.For("message");
        StackManager.instance.PushScreen(new SceneObject("Message"));
        Stage.Run(3);
        Assert.True(InputController.canInput);
        Assert.Equal(29, GamePlayUI.instance!.moveCount);
    }

    [Fact]
    public void A_power_that_ends_in_a_pause_leaves_the_next_move_its_price()
    {
        var board = Build("1 1 2 3 / 3 4 1 5 / 4 3 2 4 / 5 1 5 2\nrefill 2 4 5");
        board.isPowerInUseFlag = true;
        StackManager.instance.PushScreen(GamePlayUI.instance!.Object);
        using (GamePlayUI.instance.Pauses.For("menu")) board.StartRoutine(board.afterMove(countMove: false));
        board.StartRoutine(board.SwipeThisCandys(At("1,2"), At("0,2")));
        Stage.Run(3);
        Assert.Equal(29, GamePlayUI.instance.moveCount);
    }

    /// <summary>One leaves, the others move on, and a new one comes: no cell is ever empty.</summary>
    [Fact]
    public void All_sweets_of_a_belt_move_together()
    {
        var board = Build("1 2 3 4 / 3 4 1 2 / 2 1 4 3\nset MovingMode 0\nset swipeRowId 1\nset swipeRowDirection 1\nset swipeRowInterval 1");
        List<SceneObject?> before = [.. board.Grid.Rows[1].Select(cell => cell._Candy)];
        board.StartRoutine(board.Conveyors.RunBelts());
        while (At("1,3")._Candy == before[3])
        {
            Assert.Equal(before, board.Grid.Rows[1].Select(cell => cell._Candy));
            Stage.Step();
        }

        Assert.Equal(before[..3], board.Grid.Rows[1].Skip(1).Select(cell => cell._Candy));
        Assert.True(At("1,0")._Candy != null);
        Stage.Run(0.25f);
        Assert.Equal(Vector3.One, At("1,0")._Candy!.LocalScale);
    }

    [Fact]
    public void A_monster_that_steps_into_a_match_arrives_before_it_is_taken()
    {
        var board = Build("3 2:39 1 / 2 4 2 / 1 3 4 / 4 1 3");
        var monster = At("0,1")._Candy!;
        board.StartRoutine(board.JellyMonsters.MoveMovingObject());
        Stage.Step();
        Assert.Equal(monster, At("1,1")._Candy);
        while (At("1,1")._Candy == monster) Stage.Step();
        Assert.Equal((1, At("1,1")._Block.Position.Y), (board.JellyMonsters.movingObjectCounter, monster.Position.Y));
    }

    [Fact]
    public void Moves_won_at_the_wheel_do_not_turn_back_what_goes_by_moves()
    {
        var board = Build(Rows);
        board.Set("topNo", (int[])[FromTopId.Frog]);
        board.Set("topCounts", (int[])[9]);
        board.Set("topInterval", (string[])["99"]);
        GamePlayUI.instance!.moveCount = 0;
        board.SpinRewardAnim(new SceneObject("prize") { Tag = "5" });
        Stage.Run(1.5f);
        board.StartRoutine(board.afterMove(countMove: true));
        Assert.Equal((4, "32"), (GamePlayUI.instance.moveCount, board.Read("newCandyCounter")));
    }

    [Fact]
    public void The_end_of_a_move_runs_once_at_a_time()
    {
        // On the last move it waits for whatever is still flying.
        var board = Build(Rows + "moves 1");
        var flying = new SceneObject("flying");
        board.InTheAir.Add(flying);
        InputController.instance.DisableInput();
        board.StartRoutine(board.afterMove(countMove: true));
        board.StartRoutine(board.afterMove(countMove: true));
        board.StartRoutine(board.afterMove(countMove: false));
        Stage.Run(1);
        Assert.Equal(0, GamePlayUI.instance!.moveCount);
        Assert.False(InputController.canInput);

        board.InTheAir.Land(flying);
        Stage.Run(1);

        Assert.True(board.gameOver);
        Assert.True(InputController.canInput);
    }

    [Fact]
    public void What_lands_after_the_end_of_a_move_wins_without_another_one()
    {
        var board = Build(Rows + "objectives SpecialObjects");
        board.Flowers.updateSpObjTxt();
        Assert.False(GamePlayUI.instance!.ObjectiveRoot!.Require($"{ObjectiveRow.SpecialObjects}/{ObjectiveRow.Count}").ActiveSelf, "the tick does not take the place of the number");
        Stage.Run(1);
        Assert.True(board.askedOnce);
        Assert.Equal(30, GamePlayUI.instance!.moveCount);
    }

    /// <summary>The tap shuts the input for a moment, and may open a window over the board.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_last_order_may_land_just_after_a_tap(bool opensWindow)
    {
        var board = Build("1 1 2 3 / 3 4 1 5 / 4 3 2 4 / 5 1 5 2\norders 48=1\nset jarCounter 1");
        var jar = new SceneObject("jar", board.Object);
        InputController.instance.DisableInputForDelay(0.5f);
        if (opensWindow) StackManager.instance.PushScreen(new SceneObject("shop"));
        board.PretzelJars.destroyCollectJar(new collectCandyComplete(jar, null, null, 0));
        Assert.False(board.askedOnce);
        Stage.Run(1);
        Assert.Equal(!opensWindow, board.askedOnce);
        StackManager.instance.PopScreeen();
        Stage.Run(1);
        Assert.True(board.askedOnce);
    }

    [Theory]
    [InlineData(9)]
    [InlineData(1)] // The last move waits for it.
    public void An_ingredient_that_lands_after_its_move_wins(int moves)
    {
        var board = Build(Rows + $"moves {moves}\nobjectives Ingredients\nset ingCounter 1");
        var flying = new SceneObject("ingredient", board.Object);
        board.InTheAir.Add(flying);
        InputController.instance.DisableInput();
        board.StartRoutine(board.afterMove(countMove: true));
        Stage.Run(1);
        Assert.False(board.gameOver);
        board.StartRoutine(board.Ingredients.destroyCollectFish(new collectCandyComplete(flying, null, null, 0)));
        // This board has no moves: it is being shuffled.
        Stage.Run(6);
        Assert.True(board.askedOnce);
        Assert.False(InputController.canInput);
    }

    [Theory]
    [InlineData(1, "0", 5)]
    [InlineData(3, "2", 7)]
    public void Extra_moves_count_also_with_the_last_move(int moves, string shown, int left)
    {
        var board = Build($"1 1 2 3 / 3 4 1:7 5 / 4 3 2 4 / 5 1 5 2\nrefill 2 4 5\nmoves {moves}");
        var text = GamePlayUI.instance!.txtMoves!;
        GamePlayUI.instance.updateMovesCountText(moves, false);
        board.StartRoutine(board.SwipeThisCandys(At("1,2"), At("0,2")));
        while (!InputController.canInput)
        {
            // While the move runs, the number is already lower by one.
            Assert.Contains(text.Text, (string[])[$"{moves}", shown, $"{left}"]);
            Stage.Step();
        }

        Stage.Run(0.5f);
        Assert.False(board.gameOver);
        Assert.Equal((left, $"{left}"), (GamePlayUI.instance.moveCount, text.Text));
    }

    [Fact]
    public void A_flight_that_never_lands_does_not_hold_the_last_move()
    {
        var board = Build(Rows + "moves 1");
        board.InTheAir.Add(new SceneObject("lost", board.Object));
        board.StartRoutine(board.afterMove(countMove: true));
        Stage.Run(4);
        Assert.False(board.gameOver);
        Stage.Run(2);
        Assert.True(board.gameOver);
    }

    [Fact]
    public void A_level_that_time_has_won_closes_when_the_input_opens()
    {
        var board = Build(Rows + "seconds 1");
        board.Goals.Meet(Objective.Score);
        InputController.instance.DisableInput();
        Stage.Run(1.5f);
        Assert.True(board.gameComplete);
        Assert.False(board.askedOnce);

        InputController.instance.EnableInput();
        Stage.Run(0.1f);

        Assert.True(board.askedOnce);
        Assert.False(InputController.canInput);
    }

    [Fact]
    public void The_clock_stands_still_while_the_level_is_paused_or_a_window_is_open()
    {
        var board = Build(Rows + "seconds 30\nset shuffling true");
        StackManager.instance.PushScreen(GamePlayUI.instance!.Object);
        Stage.Run(2.5f);
        var pause = GamePlayUI.instance.Pauses.For("pause");
        Stage.Run(10);
        Assert.Equal(28, board.LevelClock.SecondsLeft);
        pause.Dispose();
        StackManager.instance.PushScreen(new SceneObject("QuitConfirm-Level"));
        Stage.Run(10);
        Assert.Equal(28, board.LevelClock.SecondsLeft);
        StackManager.instance.PopScreeen();
        Stage.Run(1);
        Assert.Equal(27, board.LevelClock.SecondsLeft);
    }

    [Theory]
    [InlineData(6, false)]
    [InlineData(0, true)]
    public void A_level_that_runs_out_of_time_during_a_move_is_lost_after_it(int kind, bool isLost)
    {
        var board = Build($"1 1 2 3 / 3 4 1:{kind} 5 / 4 3 2 4 / 5 1 5 2\nrefill 2 4 5\nseconds 1");
        Stage.Run(0.8f);
        board.StartRoutine(board.SwipeThisCandys(At("1,2"), At("0,2")));
        while (!InputController.canInput)
        {
            Assert.False(board.gameOver);
            Stage.Step();
        }

        Stage.Run(0.1f);
        Assert.Equal((isLost, !isLost), (board.gameOver, board.AcceptsMoves));
        if (isLost) return;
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
        Assert.True(board.gameOver);

        var screen = GamePlayUI.instance!;
        screen.StartRoutine(screen.MovesAddAnimation(false, true, 5));
        Assert.Equal(15, board.LevelClock.SecondsLeft);
        board.gameOver = false;
        // It waits until they have been seen to arrive.
        Stage.Run(1.4f);
        Assert.Equal((15, false), (board.LevelClock.SecondsLeft, screen.TakesTouches));
        Stage.Run(2.6f);

        Assert.Equal(13, board.LevelClock.SecondsLeft);
        Assert.Equal("13", screen.txtMoves!.Text);
        Assert.Equal(-1, screen.totalMoves);
    }

    [Fact]
    public void Moves_that_are_still_being_counted_up_do_not_hide_the_one_just_made()
    {
        var board = Build("1 1 2 3 / 3 4:3 1:3 5 / 4 3 2 4 / 5 1 5 2\nrefill 2 4 5\nmoves 0");
        var screen = GamePlayUI.instance!;
        screen.StartRoutine(screen.MovesAddAnimation(false, true, 5));
        // The two wrappers write "4" just when it is counted.
        Stage.Run(1.7f);
        board.StartRoutine(board.SwipeThisCandys(At("1,1"), At("1,2")));
        Stage.Run(5);
        Assert.Equal((4, "4"), (screen.moveCount, screen.txtMoves!.Text));
    }

    [Theory]
    [InlineData("1", true, "1")]
    [InlineData("2", false, "2")]
    [InlineData("1/3", true, "3")]
    [InlineData("2/5", false, "2/5")]
    [InlineData("100", false, "100")]
    public void The_first_settling_plans_what_falls_with_the_first_move(string interval, bool falls, string left)
    {
        var board = Build(Rows + "set topNo 3\nset topCounts 2");
        board.Set("topInterval", interval);
        (board.boardGenerateMove, board.finishMoveCalled) = (true, false);
        board.StartRoutine(board.CheckMatchingAutoUpdatedBlocks(true));
        Assert.Equal(falls ? "0" : "", board.Read("fromTopIdToFall"));
        Assert.Equal(left, board.Read("topInterval"));
        Assert.False(board.boardGenerateMove);
        Assert.Equal(30, GamePlayUI.instance!.moveCount);
    }

    [Fact]
    public void Matches_in_a_row_bring_drops()
    {
        var board = Build(Rows + "set topNo 62\nset topCounts 9\nset topCounterId 62\nset dropAutoMatchCount 2");
        board.Set("topCounter", (string[])["3"]);
        board.matches = 0;
        for (var match = 1; match <= 3; match++)
        {
            board.affectedColumns.Add(0);
            board.StartRoutine(board.CheckMatchingAutoUpdatedBlocks(false));
            Assert.Equal(match < 2 ? "" : "0,0,0", board.Read("fromTopIdToFall"));
            Stage.Run(2);
        }
    }

    [Fact]
    public void Spiders_score_more_together()
    {
        var board = Build(Rows + "set spiderKilledInSingleMove 3");
        board.StartRoutine(board.afterMove(countMove: false));
        Assert.Equal(20000, board.Score.Points);
        Assert.Equal(30, GamePlayUI.instance!.moveCount);
    }

    [Fact]
    public void Colours_change_with_the_moves_long_after_the_level_was_read()
    {
        var board = Build(Rows);
        Stage.Run(1);
        (board.ColourBag.ProbabilityByMove, board.ColourBag.MoveInterval, board.ColourBag.MoveIntervals, board.ColourBag._TotalColors) = (true, 2, [2, 5], 1);
        board.ColourBag.ColorToDisplayProbByMove = [[100, 0, 0, 0, 0, 0, 0], [0, 0, 0, 0, 0, 0, 100]];
        foreach (var (movesLeft, isNew) in ((int, bool)[])[(29, false), (28, true)])
        {
            GamePlayUI.instance!.moveCount = movesLeft;
            board.StartRoutine(board.afterMove(countMove: false));
            Stage.Run(0.5f);
            Assert.Equal(isNew, board.ColourBag.ColorComb.SequenceEqual([7]));
        }
    }
}
