using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Teleports join cells, and sticks stand between them.</summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class CellLinkTests : BoardTest
{
    /// <summary>The board has six rows and six columns.</summary>
    /// <param name="teleports">An entry, its exit, the next entry, and so on.</param>
    /// <param name="chains">The ends of each chain; chains are divided by "|".</param>
    /// <param name="paths">For each chain the columns above its entries and below its exits.</param>
    [Theory]
    [InlineData("2,1 0,5", "2,1 0,5", "0,1 1,1 2,1 0,5 1,5 2,5 3,5 4,5 5,5")]
    [InlineData(
        "3,1 0,4 5,4 0,3",
        "3,1 0,4 5,4 0,3", // what comes out at 0,4 falls into 5,4: one chain
        "0,1 1,1 2,1 3,1 0,4 1,4 2,4 3,4 4,4 5,4 0,3 1,3 2,3 4,3 3,3 5,3"
    )]
    [InlineData(
        "3,1 4,3 5,2 0,3",
        "3,1 4,3 | 5,2 0,3", // what comes out at 4,3 falls into no other entry: two chains
        "0,1 1,1 2,1 3,1 4,3 5,3 | 0,2 1,2 2,2 3,2 4,2 5,2 0,3 1,3 2,3 3,3"
    )]
    public void Teleports_above_each_other_make_a_chain(string teleports, string chains, string paths)
    {
        var board = BuildWithTeleports(teleports);
        Assert.Equal(Chains(chains), Chains(Write([.. board.Teleports.Chains.Select(chain => chain.Ends)])));
        Assert.Equal(Cells(paths), Cells(Write([.. board.Teleports.Chains.Select(chain => chain.Path)])));

        // Neither the order of the chains matters nor that of the cells on a path.
        static IEnumerable<string> Chains(string text) => text.Split(" | ").Order();

        static IEnumerable<string> Cells(string text) =>
            Chains(text).Select(path => string.Join(' ', path.Split(' ').Order()));
    }

    [Fact]
    public void Both_ends_of_a_chain_have_a_colour_that_no_other_has()
    {
        var board = BuildWithTeleports("3,1 4,3 5,2 0,3");
        Assert.All(board.Teleports.Chains.SelectMany(chain => chain.Ends), cell =>
            Assert.NotNull(cell.Tile.Find("teleport/mask"))
        );
        var coloursOfChains = board.Teleports.Chains.Select(chain =>
            Assert.Single(chain.Ends.Select(ColourOfTeleport).Distinct())
        );
        Assert.Distinct(coloursOfChains);

        static Color ColourOfTeleport(Cell end) => end.Tile.Require("teleport/lamp").Require<SpriteView>().Color;
    }

    /// <param name="teleports">An entry, its exit, the next entry, and so on.</param>
    private static Board BuildWithTeleports(string teleports)
    {
        var lines = teleports.Split(' ').Chunk(2).Select(pair => $"teleport {pair[0]} {pair[1]}");
        return Build(string.Join('\n', [.. Enumerable.Repeat("1 2 3 4 5 6", 6), .. lines]));
    }

    [Fact]
    public void Teleports_that_lead_back_into_themselves_end()
    {
        var board = Build("1 2 / 3 4 / 5 6\nteleport 2,0 0,1\nteleport 2,1 0,0");
        Assert.Equal(
            "2,0 0,1 2,1 0,0".Split(' ').Order(),
            Assert.Single(board.Teleports.Chains).Ends.Select(cell => cell.ToString()).Order()
        );
    }

    [Fact]
    public void Sticks_stand_between_their_cells()
    {
        var board = Build("1 2 / 3 4\nstick 0,0 0,1 2\nstick 1,0 0,0");

        // The first stick breaks with its second hit.
        var first = board.Sticks.All[0];
        Assert.True(first.IsVertical);
        Assert.True(first.IsBreakable);
        Assert.Equal(2, first.HitsLeft);
        Assert.Equal(0, first.Object!.Position.X, 3);

        // The second was written without hits, so nothing breaks it.
        Assert.Equal(2, board.Sticks.All.Count);
        var second = board.Sticks.All[1];
        Assert.False(second.IsVertical);
        Assert.False(second.IsBreakable);
        Assert.Equal(1, second.HitsLeft);
        Assert.Equal(90, second.Object!.LocalAngle, 3);

        Assert.True(Sticks.AnyBetween(At("0,0"), At("1,0")));
        Assert.False(Sticks.AnyBetween(At("0,1"), At("1,1")));
    }
}
