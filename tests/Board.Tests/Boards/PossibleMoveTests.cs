using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Which moves a board has. The game shows one as a hint, and shuffles a board without any.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class PossibleMoveTests : BoardTest
{
    private static MoveSearch FindMoves(string board)
    {
        var search = Build(board).MoveSearch;
        search.Search();
        return search;
    }

    /// <summary>How many moves of each kind there are, like "2 four, 5 line".</summary>
    private static string Count(MoveSearch found)
    {
        (string Kind, int Count)[] moves =
        [
            ("special", found.SpecialMoves.Count),
            ("five", found.FiveInLineMoves.Count),
            ("corner", found.CrossingMoves.Count),
            ("square", found.SquareMoves.Count),
            ("four", found.FourInLineMoves.Count),
            ("line", found.LineMoves.Count),
        ];
        return string.Join(", ", moves.Where(move => move.Count > 0).Select(move => $"{move.Count} {move.Kind}"));
    }

    [Theory]
    [InlineData("1 2 3 4 / 3 4 1 2 / 1 2 3 4", "")]
    [InlineData("1 2 1 1 / 3 4 5 6", "1 line")]
    [InlineData("1 1 2 1 1 / 3 4 1 5 6", "1 five, 2 four, 5 line")]
    [InlineData("1 2 1 / 3 1 1", "1 square, 2 line")]
    // A stick between the swapped cells prevents the move, one behind them does not.
    [InlineData("1 2 1 1 / 3 4 5 6\nstick 0,0 0,1", "")]
    [InlineData("1 2 1 1 / 3 4 5 6\nstick 0,2 0,3", "1 line")]
    // A sweet under a wire can't be moved, but others can be brought to it.
    [InlineData("1 2 1 1 / codes / . . WiredStrongJelly TrayOrWeb", "1 line")]
    [InlineData("1 2 1 1 / codes / WiredStrongJelly . . .", "")]
    // Two specials side by side can be swapped from either side. From level 11 on, one such move is enough for a hint.
    [InlineData("1:StripeUp 2:StripeSide 3 4", "2 special")]
    [InlineData("1:StripeUp 2:StripeSide 3 4\nlevel 11", "1 special")]
    [InlineData("1:StripeUp 2:FreezeBlast 3 4", "")] // hints leave freeze blasts alone
    [InlineData("1 2:ColourBomb 3 4", "1 special")] // a colour bomb goes with any sweet
    public void Finds_the_moves_of_a_board(string board, string expected) =>
        Assert.Equal(expected, Count(FindMoves(board)));

    [Fact]
    public void Places_three_of_a_colour_where_a_swap_joins_them()
    {
        Build("1 2 3 4 / 5 6 1 2");
        List<Cell> row = [At("0,0"), At("0,1"), At("0,2"), At("0,3")];
        Assert.Equal("0,0 0,2 0,3", Write([ShuffleMoveFinder.Find(row)]));
        List<Cell> apart = [At("0,0"), At("0,2"), At("0,3")];
        Assert.Equal("0,0 0,2 0,3", Write([ShuffleMoveFinder.Find(apart)]));

        // A mine can't be swapped, so nothing gets past it.
        At("0,1").Piece!.SetKind(PieceKind.Mine);
        Assert.Empty(ShuffleMoveFinder.Find(apart));
    }
}
