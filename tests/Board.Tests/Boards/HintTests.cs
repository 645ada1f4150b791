using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// A player who waits is shown a move: its sweets are excited. With few moves left, what the goals still need is
/// pointed at, too. All of it ends as soon as the player acts.
/// </summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class HintTests : BoardTest
{
    /// <summary>A board with one move: the 1 of the second row goes up, to the two others.</summary>
    private const string OneMove = "1 1 2 3 / 3 4 1 5 / 4 3 2 4\nrefill 5 2 5 3 4 5 3";

    /// <summary>The cells whose sweets make that move.</summary>
    private const string Hint = "0,0 0,1 1,2";

    private const string NoHint = "";

    /// <summary>After so many seconds a player who waits sees a hint.</summary>
    private const float UntilHint = HintFinder.HintTime + 0.2f;

    private static bool IsExcited(string cell) => At(cell).Piece!.Require<FrameAnimation>().IsPlaying;

    private static string Excited() =>
        string.Join(' ', Board.Instance!.Grid.Where(cell => cell.Piece!.Require<FrameAnimation>().IsPlaying));

    /// <summary>Builds a board and does nothing for some seconds.</summary>
    private Board Wait(string board, float seconds)
    {
        var built = Build(board);
        HintFinder.ResumeHints();
        Stage.Run(seconds);
        return built;
    }

    [Fact]
    public void A_hint_comes_after_a_while_goes_and_comes_again()
    {
        Wait(OneMove, HintFinder.HintTime - 0.1f);
        Assert.Equal(NoHint, Excited());
        Stage.Run(0.3f);
        Assert.Equal(Hint, Excited());
        Stage.Run(HintFinder.ShowTime);
        Assert.Equal(NoHint, Excited());
        Assert.Equal(Vector3.One, At("1,2").Piece!.LocalScale);
        Stage.Run(HintFinder.HintTime);
        Assert.Equal(Hint, Excited());
    }

    /// <summary>The belt takes the only move away, or leaves it.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)]
    public void After_a_belt_has_run_there_is_a_hint_or_a_shuffle(int row, bool isShuffled)
    {
        var board = Build(OneMove + Belt(row, runsRight: false, interval: 6, bySeconds: true));
        board.LevelClock.StartTimer();
        var wasShuffled = false;
        // The belt runs after six seconds, which leaves time for a hint or a shuffle before it runs again.
        const double beforeSecondRun = 11.5;
        for (var end = Stage.Time + beforeSecondRun; Stage.Time < end && !wasShuffled; Stage.Step())
            wasShuffled = board.Shuffle.IsShuffling;
        Assert.Equal(isShuffled, wasShuffled);
        Assert.Equal(!isShuffled, Excited().Length > 0);
    }

    /// <param name="colour">The sweet that comes in with the belt: a third 1, or one that is like no other.</param>
    [Theory]
    [InlineData(1, false)]
    [InlineData(7, true)]
    public void With_no_move_left_the_belts_run_before_the_level_is_lost(int colour, bool isLost)
    {
        var belt = Belt(row: 1, runsRight: false, interval: 6);
        var board = Build($"1 2 3 / 4 5 6 / 2 3 1\nrefill {colour} 5 6 4 5 6 4 5{belt}");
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
        board.GoalProgress.RemoveOrders([.. board.OpenOrders.All]);
        Stage.Run(1);
        Assert.True(board.IsWinFinal);
    }

    [Fact]
    public void Under_a_wire_a_sweet_is_small_again_after_its_hint()
    {
        Wait(OneMove + "\ncodes / Wired . . . / . . . . / . . . .", UntilHint);
        Assert.True(IsExcited("0,0"));
        HintFinder.PauseHints();
        const float sizeUnderWire = 0.85f;
        Assert.Equal(sizeUnderWire, At("0,0").Piece!.LocalScale.X);
        Assert.Equal(1, At("0,1").Piece!.LocalScale.X);
    }

    [Fact]
    public void A_swipe_ends_the_hint_at_once()
    {
        Wait(OneMove, HintFinder.HintTime + 0.5f);
        Assert.NotEqual(Vector3.One, At("1,2").Piece!.LocalScale);
        HintFinder.PauseHints();
        Assert.Equal(NoHint, Excited());
        Assert.Equal(Vector3.One, At("1,2").Piece!.LocalScale);
        Stage.Run(3 * UntilHint);
        Assert.Equal(NoHint, Excited());
    }

    [Fact]
    public void No_hint_while_the_input_is_shut_or_a_lesson_is_on()
    {
        Build(OneMove);
        InputController.Instance.DisableInput();
        HintFinder.ResumeHints();
        Stage.Run(UntilHint + 2);
        Assert.Equal(NoHint, Excited());
        InputController.Instance.EnableInput();
        Stage.Run(UntilHint);
        Assert.True(IsExcited("1,2"));

        LevelScreen.Instance!.StartHelp();
        HintFinder.PauseHints();
        HintFinder.ResumeHints();
        Stage.Run(UntilHint + 2);
        Assert.Equal(NoHint, Excited());
    }

    /// <param name="expected">
    /// A part of the path of the object: the name of a sweet, or of the cell "row_column". Null for nothing.
    /// </param>
    [Theory]
    // The stripe has the colour that is asked for, but is no plain candy.
    [InlineData("3:StripeUp 2 3 / 1 4 5\nobjectives Orders\norders Sweet3=5", "Candy_3")]
    [InlineData("1 2 4 / 1 4 5 / codes / . . . / . Stone .\nobjectives Orders Stone\norders Sweet3=5", "1_1")]
    [InlineData("1 2 4 / 1 4 5 / codes / . . . / . Jelly StrongJelly\nobjectives Jelly", "1_1")]
    [InlineData("1 2 4 / 1 4 5\nobjectives Jelly", null)]
    public void What_is_still_to_be_collected_is_pointed_at(string board, string? expected)
    {
        Build(board);
        var found = GoalPieceFinder.FindFirst(Board.Instance!);
        if (expected is null)
            Assert.True(found == null);
        else
            Assert.Contains(expected, found!.Path, StringComparison.Ordinal);
    }

    [Fact]
    public void What_was_pointed_at_has_turned_both_ways_and_stands_straight_again()
    {
        Wait(OneMove + "\nmoves 5\nobjectives Orders\norders Sweet4=5", HintFinder.HintTime + HintFinder.ShowTime);
        var target = At("1,1").Piece!;

        // -1 while it leans to one side, 1 to the other. Angles lie between 0 and 360.
        HashSet<int> sides = [];
        for (var end = Stage.Time + 2.6; Stage.Time < end; Stage.Step())
        {
            var lean = MathF.Sin(target.LocalAngle / 180 * MathF.PI);
            sides.Add(Math.Sign(MathF.Round(lean, 2)));
        }

        Assert.Equal([-1, 0, 1], sides.Order());
        Assert.Equal(0, target.LocalAngle);
        Assert.Equal(1, target.LocalScale.X);
    }

    [Theory]
    [InlineData(6, false)]
    [InlineData(5, true)]
    public void Only_with_few_moves_left_a_sweet_is_pointed_at_and_the_board_can_still_move_it(int moves, bool points)
    {
        const float untilPointing = HintFinder.HintTime + HintFinder.ShowTime + 0.5f;
        var board = Wait(OneMove + $"\nmoves {moves}\nobjectives Orders\norders Sweet4=5", untilPointing);
        var target = At("1,1").Piece!;
        Assert.Equal(points, target.LocalAngle != 0);
        if (!points)
            return;

        // The player moves while the sweet turns.
        HintFinder.PauseHints();
        board.PieceMotion.Glide(target, At("2,1"), 0.2f);
        Stage.Run(2);
        Assert.Equal(At("2,1").Tile.Position.Y, target.Position.Y, 3);
        Assert.Equal(0, target.LocalAngle);
        Assert.Equal(1, target.LocalScale.X);
        Assert.Equal(0, target.LocalPosition.Z);
    }
}
