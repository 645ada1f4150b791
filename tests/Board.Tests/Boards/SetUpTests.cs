using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// How a board is set up before its first move: which colours come, which cells teleports join, where sticks stand.
/// </summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class SetUpTests : BoardTest
{
    /// <summary>A level document that only says what lies on the cells.</summary>
    private static LevelDocument LevelWith(params string[] things) =>
        new(new XDocument(new XElement("Level", things.Select(row => new XElement("CandyTag", row)))));

    private static ColourBag Bag => Board.Instance!.ColourBag;

    /// <summary>Makes a board without cells, for a level that has so many colours.</summary>
    private static void BeginLevel(int colours)
    {
        var panel = new SceneObject("panel");
        panel.Add<Board>();
        panel.Add<LevelReader>();
        Board.Instance!.ColourChoice.SetNumber(colours);
        panel.Add<LevelController>();
    }

    [Fact]
    public void A_bag_gives_every_colour_equally_often_and_fills_again()
    {
        const int colours = 5,
            ofEach = 30;
        BeginLevel(colours);
        Board.Instance!.ColourChoice.OfferEqually();
        for (var round = 0; round < 2; round++)
        {
            var drawn = Enumerable
                .Range(0, colours * ofEach)
                .Select(_ => Bag.DrawColour())
                .CountBy(colour => colour)
                .ToList();
            Assert.Equal(colours, drawn.Count);
            Assert.All(drawn, colour => Assert.Equal(ofEach, colour.Value));
        }
    }

    [Fact]
    public void An_empty_bag_gives_a_colour_of_the_level()
    {
        BeginLevel(colours: 5);
        Bag.Fill([4], weights: [], moves: 0);
        Assert.Equal(4, Bag.DrawColour());
    }

    /// <summary>Families of things are named by their first id, which is colour 1.</summary>
    [Fact]
    public void Colours_that_the_level_needs_come_whatever_their_number()
    {
        const int colour3 = 2,
            colour5 = 4,
            colour7 = 6;
        BeginLevel(colours: 2);
        Board.Instance!.Set("orderIds", (int[])[OrderId.Sweet6, OrderId.Mine]);
        Board.Instance!.Set("topIds", (int[])[FromTopId.HoneyJars + colour3, FromTopId.StripeSide]);
        Board.Instance!.NeededColours.Find(
            LevelWith(
                $"0,{LevelId.HoneyJars},{LevelId.CandyBags + colour7}",
                $"{LevelId.WantedColours + colour5},{LevelId.Licorice},{LevelId.Sweets + colour3}"
            )
        );
        Assert.Equal([6, 3, 1, 7, 5], Board.Instance!.NeededColours.All);

        // All five come equally often, though the level has two colours.
        Board.Instance!.ColourChoice.OfferEqually();
        Assert.Equal([6, 3, 1, 7, 5], Bag.Colours);
        Assert.Equal([20, 0, 20, 0, 20, 20, 20], Bag.ColourWeights);
    }

    [Fact]
    public void Colours_that_fill_an_ice_bag_or_hurt_the_boss_come_too()
    {
        BeginLevel(colours: 2);
        Board.Instance!.Set("topIds", (int[])[FromTopId.IceBags + 2]);
        Board.Instance!.Set("bossColours", (int[])[6]);
        Board.Instance!.NeededColours.Find(LevelWith($"0,{LevelId.IceBags + 1}"));
        Assert.Equal([3, 2, 6], Board.Instance!.NeededColours.All);
    }

    /// <summary>A level whose colours change with its moves.</summary>
    /// <param name="ends">Moves after which the stages end.</param>
    /// <param name="shares">For each stage the percentages of its first colours.</param>
    internal static LevelDocument Stages(string ends, params string[] shares) =>
        new(
            new XDocument(
                new XElement(
                    "Level",
                    new XElement(
                        "ColorToDisplay",
                        new XElement("ProbCount", ends),
                        shares.Select(share => new XElement("Probability", share))
                    )
                )
            )
        );

    [Fact]
    public void Colours_change_with_the_moves()
    {
        const int sweetsPerMove = 10;
        BeginLevel(colours: 3);
        Board.Instance!.ColourStages.Read(Stages(ends: "10,25", "40,0,-1", "0,100"));

        // Up to move 10, colour 1 has 40 %. Colour 3 and one that is drawn share the rest.
        Board.Instance!.ColourStages.Start(0);
        Assert.Equal([1, 3], Bag.Colours.Take(2));
        Assert.Equal([0, 0, 0, 0, 30, 30, 40], Bag.ColourWeights.Order());
        Assert.Equal(10 * sweetsPerMove, Bag.BagContents.Count);

        // Up to move 25, only colour 2 comes.
        Board.Instance!.ColourStages.Start(1);
        Assert.Equal(15 * sweetsPerMove, Bag.BagContents.Count(colour => colour == 2));

        // There is no third stage.
        Board.Instance!.ColourStages.Start(2);
        Assert.Equal(15 * sweetsPerMove, Bag.BagContents.Count);
    }

    /// <summary>The board has six rows and six columns.</summary>
    /// <param name="teleports">An entry, its exit, the next entry, and so on.</param>
    /// <param name="chains">The ends of each chain; chains are divided by "|".</param>
    /// <param name="paths">For each chain all cells through which sweets come.</param>
    [Theory]
    [InlineData("2,1 0,5", "2,1 0,5", "0,1 1,1 2,1 0,5 1,5 2,5 3,5 4,5 5,5")]
    [InlineData(
        "3,1 0,4 5,4 0,3",
        "3,1 0,4 5,4 0,3", // one above the other: one chain
        "0,1 1,1 2,1 3,1 0,4 1,4 2,4 3,4 4,4 5,4 0,3 1,3 2,3 4,3 3,3 5,3"
    )]
    [InlineData(
        "3,1 4,3 5,2 0,3",
        "3,1 4,3 | 5,2 0,3",
        "0,1 1,1 2,1 3,1 4,3 5,3 | 0,2 1,2 2,2 3,2 4,2 5,2 0,3 1,3 2,3 3,3"
    )]
    public void Teleports_above_each_other_make_a_chain(string teleports, string chains, string paths)
    {
        var lines = teleports.Split(' ').Chunk(2).Select(pair => $"teleport {pair[0]} {pair[1]}");
        var board = Build(string.Join('\n', [.. Enumerable.Repeat("1 2 3 4 5 6", 6), .. lines]));

        Assert.Equal(Sorted(chains), Sorted(Write([.. board.Teleports.Chains.Select(chain => chain.Ends)])));
        Assert.Equal(
            Sorted(paths).Select(path => path.Split(' ').Order()),
            Sorted(Write([.. board.Teleports.Chains.Select(chain => chain.Path)]))
                .Select(path => path.Split(' ').Order())
        );

        Assert.All(board.Teleports.Chains.SelectMany(chain => chain.Ends), cell =>
            Assert.NotNull(cell.Tile.Find("teleport/mask"))
        );

        // Both ends of a way have its colour, and no other has the same.
        var coloursOfChains = board.Teleports.Chains.Select(chain =>
            Assert.Single(chain.Ends.Select(ColourOfTeleport).Distinct())
        );
        Assert.Distinct(coloursOfChains);

        static IEnumerable<string> Sorted(string text) => text.Split(" | ").Order();
        static Color ColourOfTeleport(Cell end) => end.Tile.Require("teleport/lamp").Require<SpriteView>().Color;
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
        Assert.True(first.IsUpright);
        Assert.True(first.IsBreakable);
        Assert.Equal(2, first.HitsLeft);
        Assert.Equal(0, first.Object!.Position.X, 3);

        // The second was written without hits, so nothing breaks it.
        Assert.Equal(2, board.Sticks.All.Count);
        var second = board.Sticks.All[1];
        Assert.False(second.IsUpright);
        Assert.False(second.IsBreakable);
        Assert.Equal(1, second.HitsLeft);
        Assert.Equal(90, second.Object!.LocalAngle, 3);

        Assert.True(Sticks.AreBetween(At("0,0"), At("1,0")));
        Assert.False(Sticks.AreBetween(At("0,1"), At("1,1")));
    }
}
