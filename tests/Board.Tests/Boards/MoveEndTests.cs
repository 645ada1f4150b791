using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// The end of a move: things go their ways, the move is counted, and the player has the board again.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class MoveEndTests : TurnTest
{
    [Fact]
    public void The_end_of_a_move_leaves_nothing_to_do_in_the_next_one()
    {
        var board = Build(Rows);
        board.Cascade.Begin();
        // The pause for an ice bag that has moved must not hold up anything but the next hint.
        board.Set("hasIceBagMoved", true);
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
        board.Turn.StartPower();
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
        // All moves of the level have been made.
        LevelScreen.Instance!.Moves.SetLeft(0);
        board.SpinMoves.Send(new SceneObject("prize"), moves: won);
        Stage.Run(1.5f);

        // The next move is one of those that were won. What comes every few moves goes by the moves made, which go on.
        board.StartRoutine(board.EndMove(countMove: true));
        Assert.Equal(won - 1, LevelScreen.Instance.MovesLeft);
        Assert.Equal(AllMoves + 1, board.MoveCounter.Made);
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

    [Fact]
    public void Spiders_score_more_together()
    {
        const int forSpider = 5000,
            beaten = 3;
        var board = Build(Rows + $"set spidersBeatenInMove {beaten}");
        board.StartRoutine(board.EndMove(countMove: false));
        // Several spiders are paid as if there were one more.
        Assert.Equal((beaten + 1) * forSpider, board.Score.Points);
        Assert.Equal(AllMoves, LevelScreen.Instance!.MovesLeft);
    }

    [Fact]
    public void Colours_change_with_the_moves_long_after_the_level_was_read()
    {
        var board = Build(Rows);
        Stage.Run(1);
        board.ColourChoice.SetColourCount(1);

        // Two moves with colour 1 only ("100" percent), then three with colour 7.
        board.ColourStages.Read(LevelColourTests.Stages("2,5", "100", "0,0,0,0,0,0,100"));
        board.ColourStages.Start(0);
        EndMoveWith(movesLeft: AllMoves - 1);
        Assert.NotEqual([7], board.ColourBag.Colours);
        EndMoveWith(movesLeft: AllMoves - 2);
        Assert.Equal([7], board.ColourBag.Colours);

        void EndMoveWith(int movesLeft)
        {
            LevelScreen.Instance!.Moves.SetLeft(movesLeft);
            board.StartRoutine(board.EndMove(countMove: false));
            Stage.Run(0.5f);
        }
    }
}
