using System.Xml.Linq;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>
/// Which colours a level has: those that it needs, some more by chance, and maybe others later in the level.
/// </summary>
public sealed class LevelColourTests : BoardTest
{
    private static ColourBag Bag => Board.Instance!.ColourBag;

    [Fact]
    public void A_bag_gives_every_colour_equally_often_and_fills_again()
    {
        const int colours = 5,
            ofEach = 30;
        BeginLevel(colours);
        Board.Instance!.ColourChoice.UseEqualShares();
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

        // First the order, then what comes from the top, and then the board from its upper left cell: the honey jar of
        // colour 1, the candy bag and the wanted colour. Colour 3 is there already.
        int[] needed = [6, 3, 1, 7, 5];
        Assert.Equal(needed, Board.Instance!.NeededColours.All);

        // All five come equally often, with 20 % each, though the level has two colours.
        Board.Instance!.ColourChoice.UseEqualShares();
        Assert.Equal(needed, Bag.Colours);
        Assert.Equal(Enumerable.Range(1, 7).Select(colour => needed.Contains(colour) ? 20f : 0), Bag.ColourWeights);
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

    /// <summary>A 0 stands for a stage that goes on until the level ends.</summary>
    [Fact]
    public void A_late_stage_without_an_end_has_its_colours()
    {
        BeginLevel(colours: 1);
        Board.Instance!.ColourStages.Read(Stages(ends: "15,0", "100", "0,100"));
        Board.Instance!.ColourStages.Start(1);
        Assert.Equal([2], Bag.BagContents.Distinct());
    }

    /// <summary>A level document that only says what lies on the cells.</summary>
    private static LevelDocument LevelWith(params string[] things) =>
        new(new XDocument(new XElement("Level", things.Select(row => new XElement("CandyTag", row)))));

    /// <summary>Makes a board without cells, for a level that has so many colours.</summary>
    private static void BeginLevel(int colours)
    {
        var panel = new SceneObject("panel");
        panel.Add<Board>();
        panel.Add<LevelReader>();
        Board.Instance!.ColourChoice.SetColourCount(colours);
        panel.Add<LevelController>();
    }

    /// <summary>A level whose colours change with its moves.</summary>
    /// <param name="ends">Moves after which the stages end. A 0 stands for the end of the level.</param>
    /// <param name="shares">
    /// For each stage the percentages of its first colours. A colour with 0 does not come, and those with
    /// -1 share the rest.
    /// </param>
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
}
