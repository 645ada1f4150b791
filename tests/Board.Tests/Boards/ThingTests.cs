using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Single things on the board that have once behaved oddly: honeycombs, jam, bees, dolls and others.</summary>
/// <remarks>On the boards a number is a sweet of that colour. "1,2" is a cell: row 1, column 2, both from 0.</remarks>
public sealed class ThingTests : BoardTest
{
    [Fact]
    public void A_honeycomb_without_its_number_is_full()
    {
        var board = Build("1 2 3 4 / 3 4 1 2 / 1 2 3 4 / 3 1 1 2\nlarge honeycomb 1,1 shape=1011 colour=1 count=9");
        At("1,1").Piece!.Require("shapedHC").RemovePart("badge");
        StartAction("fall");
        WaitForInput();

        Assert.Equal(1, board.Counted(OrderId.Honeycomb));
        Assert.NotEqual(PieceKind.Honeycomb, At("1,1").Piece!.Kind());
    }

    /// <summary>One cup comes with this move, and the next one with the move after it.</summary>
    [Fact]
    public void A_light_announces_a_cup_also_while_another_one_is_filled()
    {
        var board = Build("0:IceCreamMachine:3 1 2 3 / 0:IceCreamMachine:2 2 3 4 / 1 2 3 4");
        LevelScreen.Instance!.UseMove();
        LevelScreen.Instance.UseMove();
        board.StartRoutine(board.IceCreamMachines.FillCups());
        Assert.Single(board.Grid, HasLight);

        static bool HasLight(Cell cell) =>
            Board.HoldsKind(cell, PieceKind.IceCreamMachine)
            && cell.Piece!.Require("IceCreamFillerMachine/img-red-light").ActiveSelf;
    }

    /// <summary>The level wants spiders in the first column, where only one cell has room.</summary>
    [Fact]
    public void Spiders_jump_elsewhere_if_their_columns_are_full()
    {
        var board = Build(
            """
            1 2 0:Creature:2 3 4
            0:Licorice 1 2 4 3
            0:Licorice 4 1 3 2
            0:Licorice 2 4 1 0:Creature:2
            set spiderInterval 1
            set spiderColumns 0
            colours 4
            """
        );
        board.StartRoutine(board.Spiders.Move());
        Stage.Run(4);

        var spiders = board.Grid.Where(cell => Board.HoldsKind(cell, PieceKind.Creature));
        Assert.Equal([At("0,0"), At("0,1")], spiders);
    }

    [Fact]
    public void Spiders_stay_if_there_is_no_cell_for_each_of_them()
    {
        var board = Build(
            """
            0:Creature:2 0:Licorice 0:Licorice 0:Licorice
            0:Licorice 0:Licorice 0:Creature:2 0:Licorice
            0:Licorice 0:Licorice 0:Licorice 0:Licorice
            1 0:Licorice 0:Licorice 0:Licorice
            set spiderInterval 1
            colours 4
            """
        );
        board.StartRoutine(board.Spiders.Move());
        Stage.Run(4);

        var spiders = board.Grid.Where(cell => Board.HoldsKind(cell, PieceKind.Creature));
        Assert.Equal([At("0,0"), At("1,2")], spiders);
    }

    /// <param name="colours">Of its parts. An empty one was left open.</param>
    [Theory]
    [InlineData("", 1)]
    [InlineData("3,", 2)]
    public void A_jam_whose_colour_was_left_open_gets_one_of_the_level(string colours, int jams)
    {
        var board = Build($"1 2 3 4 / 3 4 1 2 / 1 2 3 4\ncolours 4\nlarge jam 1,1 colours={colours}");
        var plate = Assert.Single(board.JamSlices.JamPlatesOnBoard);
        Assert.Equal(jams, plate.Colours.Count(colour => colour is >= 1 and <= 4));
        Assert.All(Enumerable.Range(1, jams), slot =>
            Assert.True(At("1,1").Piece!.Require($"jamSlice/plate/{slot}").ActiveSelf)
        );
    }

    /// <summary>A bee throws honey jars onto the board. Makers of levels divide its columns as they please.</summary>
    [Theory]
    [InlineData("1/4")]
    [InlineData("1,4")]
    public void A_bee_flies_to_the_columns_of_its_jar(string columns)
    {
        var board = Build("1 2 1 3 5 4 / 3 1 3 2 4 5 / 4 5 3:HoneyBee:1 3 1 2 / 5 3 4 4 3 1\ncolours 5");
        At("2,2").Piece!.Require<HoneyBee>().Throws = HoneyBeePlan.Parse($"1_2_0_{columns}").Throws;
        StartAction("hit 2,2");

        HashSet<int> columnsWithJar = [];
        for (var end = Stage.Time + 6; Stage.Time < end; Stage.Step())
        {
            var jars = board.Grid.Where(cell => Board.HoldsKind(cell, PieceKind.CollectorJar));
            columnsWithJar.UnionWith(jars.Select(jar => jar.Column));
        }

        Assert.Equal([1, 4], columnsWithJar.Order());
    }

    /// <summary>The cell where it stood holds another sweet by then.</summary>
    [Fact]
    public void A_doll_is_collected_once()
    {
        var board = Build("1 2 3 4 / 3 4:CookieDoll 1 2 / 1 2 3 4\nset DollsLeft 2");
        var doll = At("1,1").Piece!;
        board.StartRoutine(board.CookieDolls.SendToGoal(doll));
        Stage.Run(0.1f);

        // A second call takes neither another doll nor what stands there now.
        var others = board.Grid.Select(cell => cell.Piece).ToList();
        board.StartRoutine(board.CookieDolls.SendToGoal(doll));
        Stage.Run(0.1f);
        Assert.Equal(1, board.CookieDolls.DollsLeft);
        Assert.Equal(others, board.Grid.Select(cell => cell.Piece).ToList());
    }

    [Theory]
    [InlineData(PieceKind.TimerBomb)]
    [InlineData(PieceKind.ExtraTime)]
    [InlineData(PieceKind.IceCreamCup)]
    public void What_is_matched_for_its_colour_splashes_like_a_sweet(int kind)
    {
        var board = Build($"1 2 3 4 / 3 4:{kind} 1 2 / 1 2 3 4");
        board.StartRoutine(board.HitPiece(At("1,1")));
        Assert.True(CountSplashes() > 0);
    }

    private static int CountSplashes() =>
        LevelController.Instance!.PieceRoot!.Children.Count(part =>
            part is { Name: "CandyBasicParticle", ActiveSelf: true }
        );

    /// <summary>Though not the sweet itself shows the stripe, but a part of it.</summary>
    [Fact]
    public void A_stripe_that_goes_off_splashes_with_its_column()
    {
        var board = Build("1 2 3 / 3 4:StripeUp 2 / 1 2 3");
        board.StartRoutine(board.HitPiece(At("1,1")));
        Assert.Equal(3, CountSplashes());
    }

    /// <summary>Their number only shows where they go: nothing waits for it.</summary>
    [Fact]
    public void Seconds_count_before_their_number_reaches_the_clock()
    {
        var board = Build($"1 2 3 4 / 3 4:{PieceKind.ExtraTime} 1 2 / 1 2 3 4\nmode Time\nseconds 30");
        var before = board.LevelClock.SecondsLeft;
        var number = At("1,1").Piece!.Require(Board.ShownNumber);
        board.StartRoutine(board.HitPiece(At("1,1")));
        Assert.Equal(before + 5, board.LevelClock.SecondsLeft);
        Assert.Equal(0, board.PendingFlights.Count);

        // The number is still on its way, and then gone.
        Stage.Run(0.4f);
        Assert.True(number.ActiveInTree);
        Stage.Run(0.4f);
        Assert.True(number == null);
    }

    /// <summary>What takes several hits gives way under each: a number alone is overlooked.</summary>
    /// <param name="look">The part that is squeezed; empty for the thing itself.</param>
    [Theory]
    [InlineData("4:GiftBox:3", "giftPacking")]
    [InlineData("4:RocketBox:3", "Rocket")]
    [InlineData("4:PartyPack:3", "")]
    public void A_hit_is_felt(string thing, string look)
    {
        var board = Build($"1 2 3 4 / 3 {thing} 1 2 / 1 2 3 4");
        var hit = look.Length > 0 ? At("1,1").Piece!.Require(look) : At("1,1").Piece!;
        board.StartRoutine(board.HitPiece(At("1,1")));
        Stage.Run(0.1f);
        Assert.NotEqual(hit.LocalScale.X, hit.LocalScale.Y);
        Stage.Run(1);
        Assert.Equal(1, hit.LocalScale.X);
    }

    [Fact]
    public void A_pineapple_is_seen_until_it_is_in_its_slicer()
    {
        var board = Build(
            "1 2 3 / 2 0:Pineapple 4 / 3 0:FruitSlicer 1\ncolours 4\nset IsShuffling true\norders Pineapple=2"
        );
        var pineapple = At("1,1").Piece!.Require("pineApple");
        StartAction("fall");
        while (board.Counted(OrderId.Pineapple) == 0)
            Stage.Step();

        // It sinks from its own cell towards that of the slicer.
        Stage.Run(0.2f);
        Assert.InRange(pineapple.Position.Y, At("2,1").Tile.Position.Y, At("1,1").Tile.Position.Y - 0.1f);
        Stage.Run(0.1f);
        Assert.True(pineapple == null);
    }
}
