using System.Globalization;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>A board without a move is shuffled, and the player is told why.</summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class ShuffleTests : BoardTest
{
    /// <summary>No three sweets of one colour can be brought together by a swap.</summary>
    private const string NoMove = "1 2 3 4 / 3 4 1 2 / 1 2 3 4\n";

    [Fact]
    public void A_shuffled_board_that_has_no_move_again_is_shuffled_at_once()
    {
        // In one of these the matches that the shuffle has made leave no move.
        for (var seed = 315; seed <= 330; seed++)
        {
            Stage.Dispose();
            Stage = new Stage(StageOptions.Test with { Seed = seed });
            var board = Build(NoMove + "colours 6");
            FallToRest(board);
            board.MoveSearch.Search();
            Assert.True(board.MoveSearch.HasMove, $"seed {seed}\n{Draw(board)}");
        }
    }

    [Theory]
    [InlineData("EN", "GamePlay/satisfaction_text(Clone)")]
    [InlineData("FR", "GamePlay/GamePlayRootPanel/Board/noPossibleMoveText(Clone)")]
    public void A_shuffle_says_why_as_long_as_it_lasts(string language, string notice)
    {
        LocaleManager.Instance.UseWithoutTexts(new Locale { Code = language });
        var board = Build(NoMove);
        StartAction("fall");
        Stage.Run(1);
        Assert.True(Stage.Find(notice) != null);
        while (board.Shuffle.IsShuffling)
            Stage.Step();
        Assert.True(Stage.Find(notice) == null);
    }

    [Fact]
    public void A_shuffle_after_a_refused_swap_costs_no_move()
    {
        var board = Build(NoMove + "moves 1");
        board.StartRoutine(board.SwapPieces(At("1,1"), At("1,2")));
        while (!board.Shuffle.IsShuffling)
            Stage.Step();
        while (board.Shuffle.IsShuffling)
            Stage.Step();
        Assert.Equal(1, LevelScreen.Instance!.MovesLeft);
        Assert.False(board.IsGameOver);
    }

    [Fact]
    public void A_move_after_a_shuffle_keeps_the_input_shut_until_it_is_over()
    {
        var board = Build(NoMove);
        StartAction("fall");
        while (!board.Shuffle.IsShuffling)
            Stage.Step();

        // An ice bag has moved: that puts the next hint off by half a second.
        board.Set("hasIceBagMoved", true);
        while (board.Cascade.IsCascading || !InputController.IsInputEnabled)
            Stage.Step();

        // The player moves before that. What is left of the shuffle must not open the input in the middle of his move.
        Assert.True(board.AcceptsMoves);
        board.StartMove();
        Stage.Run(1);
        Assert.False(InputController.IsInputEnabled);
    }

    /// <param name="cell">It gets one of the sweets that lie ready: the first that makes no line there.</param>
    /// <param name="colours">Those of the sweets, in their order.</param>
    [Theory]
    [InlineData("1 1 5 6", "0,2", "1 3 1", 3)] // a third 1 would stand beside the two others
    [InlineData("1 5 1 6", "0,1", "1 3", 3)] // or between them
    [InlineData("1 1 5 6", "0,2", "1 1", 1)] // better a line than a gap
    [InlineData("1 1 5 6 / codes / . Cloud . .", "0,2", "1 3", 1)] // what lies under a cloud is part of no line
    public void The_shuffle_deals_no_lines_if_it_can(string rows, string cell, string colours, int expected)
    {
        var board = Build(rows);
        List<SceneObject> ready = [.. colours.Split(' ').Select(SpareOf)];

        var count = ready.Count;
        Assert.Equal(PieceNames.SweetName(expected), ShuffleDealer.TakePieceFor(At(cell), ready)!.Name);
        Assert.Equal(count - 1, ready.Count);

        // The others are dealt, too, until none is left.
        while (ready.Count > 0)
            Assert.NotNull(ShuffleDealer.TakePieceFor(At(cell), ready));
        Assert.Null(ShuffleDealer.TakePieceFor(At(cell), ready));

        SceneObject SpareOf(string colour) =>
            board.SpareSweets.All.FirstOrDefault(spare => spare.Name == "Candy_" + colour)
            ?? board.SweetMaker.MakeSpare(int.Parse(colour, CultureInfo.InvariantCulture));
    }
}
