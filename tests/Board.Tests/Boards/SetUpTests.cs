using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

public sealed class SetUpTests : BoardTest
{
    private static LevelDocument Nothing => new(new XDocument(new XElement("Level")));

    private static (LevelController Level, LevelReader Reader) Start(int colours)
    {
        var panel = new SceneObject("panel");
        panel.Add<Board>();
        var reader = panel.Add<LevelReader>();
        Board.Instance!.ColourBag.SetNumber(colours);
        return (panel.Add<LevelController>(), reader);
    }

    [Fact]
    public void A_bag_gives_every_colour_equally_often_and_fills_again()
    {
        var (level, reader) = Start(5);
        Board.Instance!.ColourBag.OfferEqually();
        for (var round = 0; round < 2; round++)
        {
            var drawn = Enumerable
                .Range(0, 150)
                .Select(_ => Board.Instance!.ColourBag.DrawColour())
                .CountBy(colour => colour)
                .ToList();
            Assert.Equal(5, drawn.Count);
            Assert.All(drawn, colour => Assert.Equal(30, colour.Value));
        }
    }

    [Fact]
    public void An_empty_bag_gives_a_colour_of_the_level()
    {
        var (level, _) = Start(5);
        Board.Instance!.Set("Colours", (int[])[4]);
        Board.Instance!.ColourBag.Fill(moves: 0);
        Assert.Equal(4, Board.Instance!.ColourBag.DrawColour());
    }

    [Fact]
    public void Colours_that_the_level_needs_come_whatever_their_number()
    {
        var (level, reader) = Start(2);
        Board.Instance!.Set("orderIds", (int[])[OrderId.Sweet6, OrderId.Mine]);
        Board.Instance!.Set("topIds", (int[])[14, 5]);
        Board.Instance!.ColourBag.FindNeededColours(
            Nothing,
            [new XElement("CandyTag", "0,21,130"), new XElement("CandyTag", "46,9,3")]
        );
        Assert.Equal([6, 3, 1, 7, 5], Board.Instance!.ColourBag.NeededColours);
        Board.Instance!.ColourBag.OfferEqually();
        Assert.Equal([6, 3, 1, 7, 5], Board.Instance!.ColourBag.Colours);
        Assert.Equal([20, 0, 20, 0, 20, 20, 20], Board.Instance!.ColourBag.ColourWeights);
    }

    [Fact]
    public void So_do_those_that_fill_an_ice_bag_or_hurt_the_boss()
    {
        var (_, reader) = Start(2);
        Board.Instance!.Set("topIds", (int[])[FromTopId.IceBags + 2]);
        Board.Instance!.Set("bossColours", (int[])[6]);
        Board.Instance!.ColourBag.FindNeededColours(Nothing, [new XElement("CandyTag", $"0,{LevelId.IceBags + 1}")]);
        Assert.Equal([3, 2, 6], Board.Instance!.ColourBag.NeededColours);
    }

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
        var (level, reader) = Start(3);
        Board.Instance!.ColourBag.ReadStages(Stages("10,25", "40,0,-1", "0,100"));
        Board.Instance!.ColourBag.StartStage(0);
        Assert.Equal([1, 3], Board.Instance!.ColourBag.Colours.Take(2));
        Assert.Equal([0, 0, 0, 0, 30, 30, 40], Board.Instance!.ColourBag.ColourWeights.Order());
        Assert.Equal(100, Board.Instance!.ColourBag.BagContents.Count);
        Board.Instance!.ColourBag.StartStage(1);
        Assert.Equal(150, Board.Instance!.ColourBag.BagContents.Count(colour => colour == 2));
        Board.Instance!.ColourBag.StartStage(2);
        Assert.Equal("25", Board.Instance!.Read("stageEnd"));
    }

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
        var places = teleports.Split(' ');
        var lines = places.Chunk(2).Select(pair => $"teleport {pair[0]} {pair[1]}");
        var board = Build(string.Join('\n', [.. Enumerable.Repeat("1 2 3 4 5 6", 6), .. lines]));
        static IEnumerable<string> Sorted(string text) => text.Split(" | ").Order();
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
        Assert.Distinct(
            board.Teleports.Chains.Select(chain =>
                Assert.Single(
                    chain.Ends.Select(cell => cell.Tile.Require("teleport/lamp").Require<SpriteView>().Color).Distinct()
                )
            )
        );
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
        Assert.Equal(
            [(Stick.Upright, true, 2), (Stick.Lying, false, 1)],
            board.Sticks.All.Select(stick => (stick.Direction, stick.IsBreakable, stick.HitsLeft))
        );
        Assert.Equal(0, board.Sticks.All[0].Object!.Position.X, 3);
        Assert.Equal(90, board.Sticks.All[1].Object!.LocalAngle, 3);
        Assert.True(HintFinder.IsStickBetween(At("0,0"), At("1,0")));
        Assert.False(HintFinder.IsStickBetween(At("0,1"), At("1,1")));
    }
}
