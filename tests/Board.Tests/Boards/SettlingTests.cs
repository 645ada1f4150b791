using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Once all sweets have fallen, things that were hit do their work, and the player gets the board back.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour, "2:Key" a key of colour 2, "2:Key:5" one with a 5 on it
/// and "-" an empty cell.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class SettlingTests : BoardTest
{
    [Fact]
    public void A_painter_that_was_hit_colours_its_line_and_turns()
    {
        const int toTheRight = 2;
        var board = Build($"1 2:Painter 3 4:ColourBomb 5\ntext 0,1 direction {toTheRight}");
        board.Set("Colours", (int[])[6]);
        board.Painters.Hit(At("0,1"));
        board.StartRoutine(board.EndSettling(finishMove: false));
        Stage.Run(0.1f);

        // All but the colour bomb take the only colour of the level.
        Assert.Equal([1, 2, 6, 4, 6], board.Grid.Rows[0].Select(cell => cell.Piece!.Colour()));
        Assert.Equal("", board.Read("hitPainters"));
    }

    [Fact]
    public void Ready_locks_are_opened_one_after_the_other()
    {
        const int pointsForLock = 2000;
        var board = Build("1:Lock:1 2 3:Lock:1");
        board.Locks.LocksOnBoard.ForEach(one => board.Locks.UseKey(one));
        board.StartRoutine(board.EndSettling(finishMove: false));
        Stage.Run(3);
        Assert.Equal(2, board.Counted(OrderId.Lock));
        Assert.Empty(board.Locks.LocksOnBoard);
        Assert.False(board.Locks.HasReadyLocks);
        Assert.True(board.Score.Points >= 2 * pointsForLock);
    }

    [Fact]
    public void Skipping_the_closing_sequence_hands_the_input_back_at_once()
    {
        var board = Build("1 2 / - 3");
        InputController.Instance.DisableInput();
        board.Set("IsSkipped", true);
        board.Unsettled.AddToFall(0);
        board.StartRoutine(board.LetPiecesFall(finishMove: true));
        Stage.Run(0.35f);
        Assert.True(board.ClosingSequence.IsOver && InputController.IsInputEnabled);
        Assert.NotEmpty(board.Unsettled.LandedCells);
    }
}
