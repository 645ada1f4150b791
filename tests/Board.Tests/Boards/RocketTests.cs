using Xunit;

namespace Pelloria.Game.Tests.Boards;

/// <summary>Which cells rockets choose to strike.</summary>
/// <remarks>
/// On the boards a number is a sweet of that colour and "2:Key" a key of colour 2.
/// "1,2" is a cell: row 1, column 2, both from 0.
/// </remarks>
public sealed class RocketTests : BoardTest
{
    /// <summary>A level weighs what its goals ask for, specials, obstacles and plain sweets, in this order.</summary>
    private const string OnlyGoals = "100,0,0,0",
        OnlySpecials = "0,100,0,0",
        OnlyObstacles = "0,0,100,0";

    [Theory]
    [InlineData(OnlyGoals, "1,0 1,2")]
    [InlineData(OnlySpecials, "0,1 1,1")]
    [InlineData(OnlyObstacles, "0,0 2,2")]
    public void The_weights_of_the_level_choose_the_group(string weights, string expected)
    {
        var board = Build(
            $"""
            1 2:StripeUp 3
            4 0:WrapperPlus 2
            3 1 2:Licorice
            codes
            Stone . .
            StrongJelly . StrongJelly
            . . .
            objectives jelly
            set targetChances {weights}
            """
        );
        Assert.Equal(expected, Targets(board, count: 2));
    }

    [Fact]
    public void Plain_candies_are_left_when_the_other_groups_are_used_up()
    {
        var board = Build($"1 2:StripeUp 3\nset targetChances {OnlySpecials}");
        Assert.Equal("0,0 0,1 0,2", Targets(board, count: 5));
    }

    [Fact]
    public void A_large_object_is_aimed_at_once_and_a_ring_never()
    {
        var board = Build(
            $"""
            1 2 3 4
            2 3 4 1
            objectives orders
            set orderIds {OrderId.Popsicle},{OrderId.SlottedBomb}
            set targetChances {OnlyGoals}
            """
        );
        List<Cell> popsicle = [At("0,0"), At("0,1"), At("1,0"), At("1,1")];
        List<Cell> ring = [At("0,2"), At("1,2")];
        board.Popsicles.Add(new Popsicle(popsicle));
        board.SlottedBombs.BombsWithSlots.Add(
            new SlottedThing(ring, [new WantedSweets(Colour: 1, Count: 9)], _ => { })
        );

        var first = board.RocketTargets.Pick(1, [])[0];
        Assert.Contains(first, popsicle);
        var all = board.RocketTargets.Pick(8, []);
        Assert.DoesNotContain(all, ring.Contains);
    }

    [Fact]
    public void A_cone_is_aimed_at_only_where_it_has_ice()
    {
        var board = Build("1 2 3 / 2 3 4 / 3 4 1\norders Cone=1\nset targetChances 50,0,50,0\nlarge cone 0,0 shape=1");

        // Three of its four cells lose their ice, then the last one.
        foreach (var cell in (string[])["0,0", "0,1", "1,0"])
            board.HitCell(At(cell));
        Assert.Equal("1,1", Targets(board, count: 1));
        board.HitCell(At("1,1"));
        Assert.DoesNotContain(board.RocketTargets.Pick(5, []), board.Cones.AnyOn);
    }

    [Fact]
    public void Launchers_share_one_list_of_targets()
    {
        var board = Build("1 2 3 4 / 3 4 1 2");
        List<Cell> targets = [At("0,1"), At("0,2"), At("0,3")];
        board.StartRoutine(board.Rockets.FireVolley(At("1,0"), colour: 1, targets, RocketVolley.FromSquare));
        board.StartRoutine(board.Rockets.FireVolley(At("1,1"), colour: 0, targets, RocketVolley.FromSquare));

        // Three rockets are in the air, and bring their points already. No cell is cleared before they strike.
        const int pointsForRocket = 50;
        Assert.Empty(targets);
        Assert.Equal(3 * pointsForRocket, board.Score.Points);
        Assert.Empty(board.Unsettled.CellsToClear);

        // Then they strike.
        Stage.Run(Rockets.FlightTime + 0.1f);
        Assert.Equal("0,1 0,2 0,3", Write([board.Unsettled.CellsToClear]));
    }

    private static string Targets(Board board, int count) =>
        string.Join(' ', board.RocketTargets.Pick(count, []).Select(cell => cell.ToString()).Order());
}
