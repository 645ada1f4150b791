using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class PossibleMoveTests : BoardTest
{
    private static MatchIndicator Search(string board)
    {
        Build(board);
        MatchIndicator.instance!.FindMoves();
        return MatchIndicator.instance;
    }

    private static string Counts(MatchIndicator found) => string.Join(' ', found.PowerProbability.Count,
        found.ButterflyMatchProbalility.Count, found.BombMatchProbalility.Count, found.FourMatchProbability.Count,
        found.StripeMatchProbability.Count, found.NormalMatchProbability.Count);

    [Theory]
    // Powers, five in line, corners, squares, four in line, three in line.
    [InlineData("1 2 3 4 / 3 4 1 2 / 1 2 3 4", "0 0 0 0 0 0")]
    [InlineData("1 2 1 1 / 3 4 5 6", "0 0 0 0 0 1")]
    [InlineData("1 1 2 1 1 / 3 4 1 5 6", "0 1 0 0 2 5")]
    [InlineData("1 2 1 1 / 3 4 5 6\nstick 0,0 0,1", "0 0 0 0 0 0")]
    [InlineData("1 2 1 1 / 3 4 5 6\nstick 0,2 0,3", "0 0 0 0 0 1")]
    [InlineData("1 2 1 1 / codes / 46 46 39 48", "0 0 0 0 0 1")]
    [InlineData("1 2 1 1 / codes / 39 46 46 46", "0 0 0 0 0 0")]
    [InlineData("1 2 1 / 3 1 1", "0 0 0 1 0 2")]
    [InlineData("1:1 2:2 3 4", "2 0 0 0 0 0")]
    [InlineData("1:1 2:2 3 4\nlevel 11", "1 0 0 0 0 0")]
    [InlineData("1:1 2:32 3 4", "0 0 0 0 0 0")]
    [InlineData("1 2:4 3 4", "1 0 0 0 0 0")]
    public void Finds_the_moves_of_a_board(string board, string expected) => Assert.Equal(expected, Counts(Search(board)));

    [Fact]
    public void Only_patterns_that_fit_the_grid_are_tried()
    {
        Build("1 2 3 4 / 1 2 3 4 / 1 2 3 4 / 1 2 3 4");
        Assert.Equal([7, 11, 13, 15], At("0,0")._PossibleMoves);
        Assert.Equal([0, 2], At("0,0")._FourPossibleMoves);
    }

    [Fact]
    public void Places_three_of_a_colour_where_a_swap_joins_them()
    {
        Build("1 2 3 4 / 5 6 1 2");
        var finder = MatchIndicator.instance!;
        Assert.Equal("0,0 0,2 0,3", Write([finder.findBlockPlace([.. "0,0 0,1 0,2 0,3".Split(' ').Select(At)])]));
        List<BlockManager> apart = [At("0,0"), At("0,2"), At("0,3")];
        Assert.Equal("0,0 0,2 0,3", Write([finder.findBlockPlace(apart)]));
        At("0,1")._Candy!.SetKind(ObjectKind.Mine);
        Assert.Empty(finder.findBlockPlace(apart));
    }
}
