using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>What a player who waits gets to see, and that it ends as soon as the player acts.</summary>
public sealed class HintTests : BoardTest
{
    /// <summary>One move: the 1 of the second row goes up.</summary>
    private const string OneMove = "1 1 2 3 / 3 4 1 5 / 4 3 2 4\nrefill 5 2 5 3 4 5 3";

    private static bool IsExcited(string cell) => At(cell).Piece!.Require<FrameAnimation>().IsPlaying;

    private static string Excited() =>
        string.Join(' ', Board.Instance!.Grid.Where(cell => cell.Piece!.Require<FrameAnimation>().IsPlaying));

    private Board Wait(string board, float seconds)
    {
        var built = Build(board);
        HintFinder.ResumeHints();
        Stage.Run(seconds);
        return built;
    }

    [Fact]
    public void A_hint_comes_after_three_seconds_goes_after_five_and_comes_again()
    {
        Wait(OneMove, 2.9f);
        Assert.Equal("", Excited());
        Stage.Run(0.3f);
        Assert.Equal("0,0 0,1 1,2", Excited());
        Stage.Run(5);
        Assert.Equal("", Excited());
        Assert.Equal(Vector3.One, At("1,2").Piece!.LocalScale);
        Stage.Run(3);
        Assert.Equal("0,0 0,1 1,2", Excited());
    }

    /// <summary>The belt takes the only move away, or leaves it.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)]
    public void After_a_belt_has_run_there_is_a_hint_or_a_shuffle(int row, bool isShuffled)
    {
        var board = Build(
            $"{OneMove}\nset movingMode 1\nset movingRows {row}\nset movingRowDirections 0\nset movingRowIntervals 6"
        );
        board.LevelClock.StartTimer();
        var wasShuffled = false;
        for (var end = Stage.Time + 11.5; Stage.Time < end; Stage.Step())
            wasShuffled |= board.Shuffle.IsShuffling;
        Assert.Equal(isShuffled, wasShuffled);
        Assert.Equal(!isShuffled, Excited().Length > 0);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(7, true)] // No three are ever alike.
    public void With_no_move_left_the_belts_run_before_the_level_is_lost(int colour, bool isLost)
    {
        var board = Build(
            $"1 2 3 / 4 5 6 / 2 3 1\nrefill {colour} 5 6 4 5 6 4 5\n"
                + "set movingMode 0\nset movingRows 1\nset movingRowDirections 0\nset movingRowIntervals 6"
        );
        HintFinder.ResumeHints();
        Stage.Run(20);
        Assert.Equal(isLost, board.IsGameOver);
    }

    [Fact]
    public void A_level_that_is_won_while_a_shuffle_finds_no_move_is_closed()
    {
        var board = Build("1 2 3 / 4 5 6 / 2 3 1\nmode Time\nseconds 1\nobjectives Orders\norders Sweet3=5");
        board.LevelClock.StartTimer();
        Stage.Run(0.7f);
        HintFinder.ResumeHints();
        Stage.Run(0.1f);
        Assert.True(board.Shuffle.IsShuffling);
        // What was asked for lands now, and in a moment the time is up.
        board.Goals.RemoveOrders([0]);
        Stage.Run(1);
        Assert.True(board.IsWinSettled);
    }

    [Fact]
    public void Under_a_wire_a_sweet_is_small_again_after_it()
    {
        Wait(OneMove + "\ncodes / Wired . . . / . . . . / . . . .", 3.2f);
        Assert.True(IsExcited("0,0"));
        HintFinder.PauseHints();
        Assert.Equal(0.85f, At("0,0").Piece!.LocalScale.X);
        Assert.Equal(1, At("0,1").Piece!.LocalScale.X);
    }

    [Fact]
    public void A_swipe_ends_it_at_once()
    {
        Wait(OneMove, 3.5f);
        Assert.NotEqual(Vector3.One, At("1,2").Piece!.LocalScale);
        HintFinder.PauseHints();
        Assert.Equal("", Excited());
        Assert.Equal(Vector3.One, At("1,2").Piece!.LocalScale);
        Stage.Run(12);
        Assert.Equal("", Excited());
    }

    [Fact]
    public void No_hint_while_the_input_is_shut_or_a_lesson_is_on()
    {
        Build(OneMove);
        InputController.Instance.DisableInput();
        HintFinder.ResumeHints();
        Stage.Run(5);
        Assert.Equal("", Excited());
        InputController.Instance.EnableInput();
        Stage.Run(3.2f);
        Assert.True(IsExcited("1,2"));

        LevelScreen.Instance!.BeginHelp();
        HintFinder.PauseHints();
        HintFinder.ResumeHints();
        Stage.Run(5);
        Assert.Equal("", Excited());
    }

    [Theory]
    // Orders in their order; a stripe is no plain candy.
    [InlineData("3:StripeUp 2 3 / 1 4 5\nobjectives Orders\norders Sweet3=5", "Candy_3")]
    [InlineData("1 2 4 / 1 4 5 / codes / . . . / . Stone .\nobjectives Orders Stone\norders Sweet3=5", "1_1")]
    [InlineData("1 2 4 / 1 4 5 / codes / . . . / . Jelly StrongJelly\nobjectives Jelly", "1_1")]
    [InlineData("1 2 4 / 1 4 5\nobjectives Jelly", null)]
    public void Points_at_what_is_still_to_be_collected(string board, string? expected)
    {
        Build(board);
        var found = HintFinder.Instance!.FindRemaining();
        if (expected is null)
            Assert.True(found == null);
        else
            Assert.Contains(expected, found!.Path, StringComparison.Ordinal);
    }

    [Fact]
    public void What_it_has_pointed_at_stands_straight_again()
    {
        Wait(OneMove + "\nmoves 5\nobjectives Orders\norders Sweet4=5", 8);
        var target = At("1,1").Piece!;
        HashSet<int> sides = [];
        for (var end = Stage.Time + 2.6; Stage.Time < end; Stage.Step())
            sides.Add(Math.Sign(MathF.Round(MathF.Sin(target.LocalAngle / 180 * MathF.PI), 2)));
        Assert.Equal([-1, 0, 1], sides.Order());
        Assert.Equal(0, target.LocalAngle);
        Assert.Equal(1, target.LocalScale.X);
    }

    [Theory]
    [InlineData(6, false)]
    [InlineData(5, true)]
    public void Points_only_with_few_moves_left_and_leaves_the_place_to_the_board(int moves, bool points)
    {
        var board = Wait(OneMove + $"\nmoves {moves}\nobjectives Orders\norders Sweet4=5", 8.5f);
        var target = At("1,1").Piece!;
        Assert.Equal(points, target.LocalAngle != 0);
        if (!points)
            return;

        // The player moves while it turns.
        HintFinder.PauseHints();
        board.GlidePiece(target, At("2,1"), 0.2f);
        Stage.Run(2);
        Assert.Equal(At("2,1").Tile.Position.Y, target.Position.Y, 3);
        Assert.Equal(0, target.LocalAngle);
        Assert.Equal(1, target.LocalScale.X);
        Assert.Equal(0, target.LocalPosition.Z);
    }
}
