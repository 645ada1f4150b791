using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class PossibleMoveTests : BoardTest
{
    private static HintFinder Search(string board)
    {
        Build(board);
        HintFinder.Instance!.FindMoves();
        return HintFinder.Instance;
    }

    private static string Counts(HintFinder found) =>
        string.Join(
            ' ',
            found.SpecialMoves.Count,
            found.FiveInLineMoves.Count,
            found.CornerMoves.Count,
            found.SquareMoves.Count,
            found.FourInLineMoves.Count,
            found.LineMoves.Count
        );

    [Theory]
    // Powers, five in line, corners, squares, four in line, three in line.
    [InlineData("1 2 3 4 / 3 4 1 2 / 1 2 3 4", "0 0 0 0 0 0")]
    [InlineData("1 2 1 1 / 3 4 5 6", "0 0 0 0 0 1")]
    [InlineData("1 1 2 1 1 / 3 4 1 5 6", "0 1 0 0 2 5")]
    [InlineData("1 2 1 1 / 3 4 5 6\nstick 0,0 0,1", "0 0 0 0 0 0")]
    [InlineData("1 2 1 1 / 3 4 5 6\nstick 0,2 0,3", "0 0 0 0 0 1")]
    [InlineData("1 2 1 1 / codes / . . WiredStrongJelly Tray", "0 0 0 0 0 1")]
    [InlineData("1 2 1 1 / codes / WiredStrongJelly . . .", "0 0 0 0 0 0")]
    [InlineData("1 2 1 / 3 1 1", "0 0 0 1 0 2")]
    [InlineData("1:StripeUp 2:StripeSide 3 4", "2 0 0 0 0 0")]
    [InlineData("1:StripeUp 2:StripeSide 3 4\nlevel 11", "1 0 0 0 0 0")]
    [InlineData("1:StripeUp 2:FreezeBlast 3 4", "0 0 0 0 0 0")]
    [InlineData("1 2:ColourBomb 3 4", "1 0 0 0 0 0")]
    public void Finds_the_moves_of_a_board(string board, string expected) =>
        Assert.Equal(expected, Counts(Search(board)));

    [Fact]
    public void Only_patterns_that_fit_the_grid_are_tried()
    {
        Build("1 2 3 4 / 1 2 3 4 / 1 2 3 4 / 1 2 3 4");
        Assert.Equal([7, 11, 13, 15], At("0,0").LinePatterns);
        Assert.Equal([0, 2], At("0,0").SquarePatterns);
    }

    [Fact]
    public void Places_three_of_a_colour_where_a_swap_joins_them()
    {
        Build("1 2 3 4 / 5 6 1 2");
        var finder = HintFinder.Instance!;
        Assert.Equal("0,0 0,2 0,3", Write([finder.FindPlaceForMove([.. "0,0 0,1 0,2 0,3".Split(' ').Select(At)])]));
        List<Cell> apart = [At("0,0"), At("0,2"), At("0,3")];
        Assert.Equal("0,0 0,2 0,3", Write([finder.FindPlaceForMove(apart)]));
        At("0,1").Piece!.SetKind(PieceKind.Mine);
        Assert.Empty(finder.FindPlaceForMove(apart));
    }
}
