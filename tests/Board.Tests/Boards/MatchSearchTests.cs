using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Which sweets match with the one on a given cell, and which of them are cleared then.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class MatchSearchTests : BoardTest
{
    /// <param name="expected">
    /// The other cells of the match, in the order in which they are found: to the right and left, "|", below and above.
    /// </param>
    [Theory]
    [InlineData("1 1 1 2", "0,0", "0,1 0,2")]
    [InlineData("1 1 1 1 1", "0,2", "0,3 0,4 0,1 0,0")]
    [InlineData("1 1 2 1", "0,0", "")]
    [InlineData("2 1 2 / 1 1 1 / 2 1 2", "1,1", "1,2 1,0 | 2,1 0,1")]
    [InlineData("1 1 3 / 1 1 4", "1,1", "1,0 0,0 0,1")] // a square, up and left first
    [InlineData("1 1 1 / 2 1 1", "0,1", "0,2 1,2 1,1 0,0")] // a square takes the line with it
    [InlineData("1 1:StripeSide 1", "0,0", "0,1 0,2")] // a stripe goes with its colour
    [InlineData("1 1:Plus 1", "0,0", "")] // other things do not
    [InlineData("1 1:ColourBomb 1", "0,0", "")] // nor does a colour bomb, though it carries a colour
    [InlineData("1:CollectorJar 1 1", "0,0", "")] // no match begins with these two
    [InlineData("1:Unused 1 1", "0,0", "")]
    [InlineData("1 1 1 1 / codes / . . Stone .", "0,0", "")] // a stone on 0,2 keeps its sweet out of matches
    [InlineData("1 1 1 1 / codes / . WiredStrongJelly TrayOrWeb .", "0,0", "0,1 0,2 0,3")] // wires and trays do not
    public void Finds_what_matches_with_a_cell(string rows, string anchor, string expected)
    {
        var board = Build(rows);
        Assert.Equal(expected, Write(board.MatchFinder.FindMatches(At(anchor))));
    }

    [Theory]
    [InlineData("1 1 3 / 1 1 4", "0,0", true)]
    [InlineData("1 1 1 / 2 1 1", "0,1", true)]
    [InlineData("1 1 1 2", "0,1", false)]
    [InlineData("1 / 1 / 1 / 1", "0,0", false)]
    [InlineData("1 1 2 3 3 3 / 1 1 4 5 6 5", "0,0", true)] // the ones
    [InlineData("1 1 2 3 3 3 / 1 1 4 5 6 5", "0,3", false)] // the threes beside them
    public void A_square_is_told_from_a_line(string rows, string anchor, bool isSquare)
    {
        var group = Assert.Single(Build(rows).MatchFinder.FindMatches(At(anchor)));
        Assert.Equal(isSquare, MatchFinder.IsSquare(group, At(anchor)));
    }

    [Fact]
    public void Cells_that_cannot_be_cleared_are_not_queued_and_none_is_queued_twice()
    {
        // The sweet under the wire only loses its wire.
        var board = Build("1 1 1 / codes / . WiredStrongJelly .");
        board.HitAndQueue([At("0,0"), At("0,1"), At("0,0"), At("0,2")], HitCause.SwapMatch);
        Assert.Equal("0,0 0,2", Write([board.Unsettled.CellsToClear]));
    }

    [Theory]
    [InlineData("3:WobbleToy", false)]
    [InlineData("3:RocketSquare", true)]
    [InlineData("3", true)]
    [InlineData("4", false)]
    public void A_colour_bomb_for_colour_3_takes_these(string thing, bool isTaken)
    {
        Build(thing);
        Assert.Equal(isTaken, ColourBombTargets.CanBombClear(At("0,0"), "Candy_3"));
    }

    [Fact]
    public void A_swapped_colour_bomb_makes_specials_only_of_plain_sweets()
    {
        var board = Build("3 3:WobbleToy 3:RocketSquare 3 4");
        Assert.Equal("0,3", Write([board.ColourBombTargets.FindPlainSweets("Candy_3", except: At("0,0"))]));
    }
}
